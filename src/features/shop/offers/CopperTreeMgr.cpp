#include "features/shop/offers/CopperTreeMgr.h"

namespace Orvanta {

CopperTreeMgr* CopperTreeMgr::getInstance() {
    static CopperTreeMgr instance;
    return &instance;
}

void CopperTreeMgr::loadRecord(JsonValue&, JsonAllocator&) {
    NOT_BUILT("CopperTreeMgr::loadRecord");
}

void CopperTreeMgr::loadLastMoneyHits(JsonValue&, JsonAllocator&) {
    NOT_BUILT("CopperTreeMgr::loadLastMoneyHits");
}

void CopperTreeMgr::loadConfig(const JsonValue&) {
    NOT_BUILT("CopperTreeMgr::loadConfig");
}

}  // namespace Orvanta
