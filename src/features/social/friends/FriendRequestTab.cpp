#include "features/social/friends/FriendRequestTab.h"

#include <climits>

#include "config/LocaleManager.h"
#include "core/text/TimeTexts.h"
#include "player/time/secondsUntil.h"
#include "record/types/FriendData.h"

namespace Orvanta {

void FriendRequestTab::setData(const FriendData& data) {
    const int seconds = std::abs(secondsUntil(data.req_time));
    bindChildren(m_root, {showText("name-Label", data.name),
                          showText("time-Label", localized("id_logExistTime_%s", getAboutTime(seconds)))});
}

}  // namespace Orvanta
