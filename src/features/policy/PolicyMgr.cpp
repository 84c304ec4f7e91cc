#include "features/policy/PolicyMgr.h"

namespace Orvanta {

PolicyMgr* PolicyMgr::getInstance() {
    static PolicyMgr instance;
    return &instance;
}

int PolicyMgr::getActivedAidSlotCount() {
    return NOT_BUILT("PolicyMgr::getActivedAidSlotCount");
}

void PolicyMgr::loadRecord(JsonValue&, JsonAllocator&) {
    NOT_BUILT("PolicyMgr::loadRecord");
}

void PolicyMgr::loadConfig(const JsonValue&) {
    NOT_BUILT("PolicyMgr::loadConfig");
}

const std::map<int, int>& PolicyMgr::getCharPolicyContentMap(int) const {
    static const std::map<int, int> none = NOT_BUILT("PolicyMgr::getCharPolicyContentMap");
    return none;
}

const std::array<int, 4>& PolicyMgr::getCharPolicyColorNum(int) const {
    static const std::array<int, 4> none = NOT_BUILT("PolicyMgr::getCharPolicyColorNum");
    return none;
}

int PolicyMgr::getActivedSlotCount() {
    return NOT_BUILT("PolicyMgr::getActivedSlotCount");
}

}  // namespace Orvanta
