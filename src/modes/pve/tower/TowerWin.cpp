#include "modes/pve/tower/TowerWin.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool TowerWin::init(const std::string&, int, bool, const TowerFloorReward&, bool, const std::function<void()>&) {
    return NOT_BUILT_WINDOW("TowerWin");
}

}  // namespace Orvanta
