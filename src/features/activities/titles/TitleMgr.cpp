#include "features/activities/titles/TitleMgr.h"

#include "core/base/FindRecord.h"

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

const CriteriaProgress* TitleMgr::GetProgress(const std::string& titleId) const {
    return findRecord(m_progresses, titleId);
}

bool TitleMgr::asyncActiveTitle(const std::string&) {
    return NOT_BUILT("TitleMgr::asyncActiveTitle");
}

bool TitleMgr::asyncClaimTitle(const std::string&) {
    return NOT_BUILT("TitleMgr::asyncClaimTitle");
}

}  // namespace Orvanta
