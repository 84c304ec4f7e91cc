#include "features/equipment/dhamma/DhammaManager.h"

namespace Orvanta {

void DhammaManager::loadRecord(JsonValue&, JsonAllocator&) {
    NOT_BUILT("DhammaManager::loadRecord");
}

bool DhammaManager::checkCanUpgradeLevel(int, int*, bool, bool) const {
    return NOT_BUILT("DhammaManager::checkCanUpgradeLevel");
}

bool DhammaManager::checkCanEquipSlot(int, int) const {
    return NOT_BUILT("DhammaManager::checkCanEquipSlot");
}

DhammaSlotStatus DhammaManager::getSlotStatus(int, int) const {
    NOT_BUILT("DhammaManager::getSlotStatus");
    return DhammaSlotStatus::NoSlot;
}

}  // namespace Orvanta
