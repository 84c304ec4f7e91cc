#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Picks two other players' characters to fight a chapter's stage with.
class TeamFightUI : public ModuleUI, public GuideHelper {
public:
    static TeamFightUI* create() { return createObject<TeamFightUI>(); }
    bool init() override;

    // The team stands.
    std::function<void()> m_fightCallback;
};

}  // namespace Orvanta
