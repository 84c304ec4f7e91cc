#include "features/social/friends/FriendRequestTab.h"

#include <climits>

#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/text/TimeTexts.h"
#include "record/types/FriendData.h"
#include "server/NetWorkTime.h"

namespace Orvanta {

void FriendRequestTab::setData(const FriendData& data) {
    const int seconds = clampToInt(std::abs(NetWorkTime::getTime() - data.req_time));
    bindChildren(m_root, {showText("name-Label", data.name),
                          showText("time-Label", localized("id_logExistTime_%s", getAboutTime(seconds)))});
}

}  // namespace Orvanta
