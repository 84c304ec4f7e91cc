/*
 * Keeps one manager for the whole program, made at the first getInstance call; both loaders just
 * pass their names to NOT_BUILT.
 */
#include "features/shop/VipGiftManager.h"

namespace Orvanta {

VipGiftManager* VipGiftManager::getInstance() {
    static VipGiftManager instance;
    return &instance;
}

void VipGiftManager::loadRecord(JsonValue&, JsonAllocator&) {
    NOT_BUILT("VipGiftManager::loadRecord");
}

void VipGiftManager::loadConfig(const JsonValue&) {
    NOT_BUILT("VipGiftManager::loadConfig");
}

}  // namespace Orvanta
