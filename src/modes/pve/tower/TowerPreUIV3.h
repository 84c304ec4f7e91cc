#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// The tower's window before a fight.
class TowerPreUIV3 : public ModuleUI {
public:
    // Null while it is not open.
    static TowerPreUIV3* getInstance();

    // Shows this floor, from 0.
    void setCurTowerIdx(int floor);
};

}  // namespace Orvanta
