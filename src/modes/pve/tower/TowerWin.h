#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "modes/pve/TowerFloorReward.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The end of a won floor of the tower.
class TowerWin : public ModuleUI, public GuideHelper {
public:
    static TowerWin* create(const std::string& title, int floor, bool hasNext, const TowerFloorReward& reward, bool grantsLocally, const std::function<void()>& onNext) { return createObject<TowerWin>(title, floor, hasNext, reward, grantsLocally, onNext); }
    using ModuleUI::init;
    bool init(const std::string& title, int floor, bool hasNext, const TowerFloorReward& reward, bool grantsLocally, const std::function<void()>& onNext);
};

}  // namespace Orvanta
