#include "features/equipment/dhamma/DhammaManager.h"

namespace Orvanta {

void DhammaManager::loadRecord(JsonValue&, JsonAllocator&) {
    NOT_BUILT("DhammaManager::loadRecord");
}

}  // namespace Orvanta
