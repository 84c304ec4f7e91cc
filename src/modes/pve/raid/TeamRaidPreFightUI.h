#pragma once

#include <string>

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Before a raid with other players.
class TeamRaidPreFightUI : public ModuleUI {
public:
    static TeamRaidPreFightUI* create() { return createObject<TeamRaidPreFightUI>(); }
    bool init() override;
    void setStage(const std::string& stageName);
};

}  // namespace Orvanta
