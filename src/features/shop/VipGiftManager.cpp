#include "features/shop/VipGiftManager.h"

namespace Orvanta {

VipGiftManager* VipGiftManager::getInstance() {
    static VipGiftManager instance;
    return &instance;
}

void VipGiftManager::loadRecord(JsonValue&, JsonAllocator&) {
    NOT_BUILT("VipGiftManager::loadRecord");
}

}  // namespace Orvanta
