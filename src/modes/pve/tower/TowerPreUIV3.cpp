#include "modes/pve/tower/TowerPreUIV3.h"

namespace Orvanta {

TowerPreUIV3* TowerPreUIV3::getInstance() {
    return NOT_BUILT("TowerPreUIV3::getInstance");
}

void TowerPreUIV3::setCurTowerIdx(int) {
    NOT_BUILT("TowerPreUIV3::setCurTowerIdx");
}

}  // namespace Orvanta
