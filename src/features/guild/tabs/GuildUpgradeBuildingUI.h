#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Compares a building's level with the next one, and orders the upgrade.
class GuildUpgradeBuildingUI : public ModuleUI {
public:
    static GuildUpgradeBuildingUI* create(const std::string& building) {
        return createObject<GuildUpgradeBuildingUI>(building);
    }

    using ModuleUI::init;
    bool init(const std::string& building);
};

}  // namespace Orvanta
