#include "features/activities/titles/TitleMgr.h"

namespace Orvanta {

void TitleMgr::loadRecord(JsonValue&, JsonAllocator&) {
    NOT_BUILT("TitleMgr::loadRecord");
}

BaseAdds TitleMgr::GetTotalADD() const {
    return NOT_BUILT("TitleMgr::GetTotalADD");
}

}  // namespace Orvanta
