/*
 * Repeats the server's broadcasts by a count kept in the player's record and a countdown kept
 * here. Each update first shows those whose time has run out, then those with no showing yet.
 * showSysBroadcast sets the next countdown itself, so the series carries on until maxShowTimes is
 * reached.
 */
#include "battle/ui/overlay/SystemBroadcasts.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "config/LocaleManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "features/social/chat/ChatMgr.h"
#include "record/GameRecord.h"
#include "record/types/SystemBroadcastData.h"

namespace Orvanta {
namespace {

constexpr int kOnMarquee = 0;
// Above the broadcasts of players.
constexpr int kLowestPriority = 10005;
// Between two times that one is shown.
constexpr int kShortestPause = 1;

}  // namespace

void SystemBroadcasts::showSysBroadcast(int id) {
    SystemBroadcastData* broadcast = findRecord(GameRecord::getInstance()->m_systemBroadcastDataMap, id);
    if (!broadcast || broadcast->shownTimes >= broadcast->maxShowTimes) return;
    // With maxShowTimes 3 and perShowTime 60, the first two showings each start a countdown of 60
    // seconds and the third starts none.
    if (++broadcast->shownTimes < broadcast->maxShowTimes)
        m_sysBroadcastTimers[id] = static_cast<float>(std::max(broadcast->perShowTime, kShortestPause));
    if (broadcast->showType == kOnMarquee) {
        OverlapHint::showRollText(broadcast->msg, clampedSum(id, kLowestPriority));
    } else {
        ChatMgr::getInstance()->pushSystemMessage(localized("id_init_gm_name"), "[]" + broadcast->msg,
                                                  ChatMessageType::Text);
    }
}

void SystemBroadcasts::updateSysBroadcast(float dt) {
    std::vector<int> due;
    for (auto& [id, seconds] : m_sysBroadcastTimers)
        if ((seconds -= dt) <= 0) due.push_back(id);
    // The due ids are gathered first because showSysBroadcast writes to the timer map. Each old
    // entry goes before the call, since erasing it afterwards would drop the countdown just set.
    for (const int id : due) {
        m_sysBroadcastTimers.erase(id);
        showSysBroadcast(id);
    }
    for (const auto& [id, broadcast] : GameRecord::getInstance()->m_systemBroadcastDataMap)
        if (broadcast.shownTimes <= 0) showSysBroadcast(id);
}

}  // namespace Orvanta
