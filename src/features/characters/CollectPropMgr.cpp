#include "features/characters/CollectPropMgr.h"

namespace Orvanta {

CollectPropMgr* CollectPropMgr::getInstance() {
    static CollectPropMgr instance;
    return &instance;
}

void CollectPropMgr::loadConfigFromFile() {
    NOT_BUILT("CollectPropMgr::loadConfigFromFile");
}

}  // namespace Orvanta
