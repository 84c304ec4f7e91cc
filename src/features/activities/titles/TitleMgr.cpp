#include "features/activities/titles/TitleMgr.h"

namespace Orvanta {

void TitleMgr::loadRecord(JsonValue&, JsonAllocator&) {
    NOT_BUILT("TitleMgr::loadRecord");
}

BaseAdds TitleMgr::GetTotalADD() const {
    return NOT_BUILT("TitleMgr::GetTotalADD");
}

void TitleMgr::loadConfig(const JsonValue&) {
    NOT_BUILT("TitleMgr::loadConfig");
}

std::string TitleMgr::GetActivedTitleName() const {
    return NOT_BUILT("TitleMgr::GetActivedTitleName");
}

bool TitleMgr::hasClaimableTitle() const {
    return NOT_BUILT("TitleMgr::hasClaimableTitle");
}

}  // namespace Orvanta
