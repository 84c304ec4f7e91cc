/*
 * Shows a gift that is claimed as a whole, with its state in basic.cost and not in a step. A tap
 * sends getReturnGifts, and success, whether from that reply or through onClaimed, ends in
 * onCollected.
 */
#include "features/activities/tabs/gifts/RewardsGiftTab.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "config/LocaleManager.h"
#include "core/text/TextHelpers.h"
#include "features/activities/window/ActivityWidgets.h"
#include "features/activities/window/RewardSlots.h"
#include "server/functions/WebServersCustom.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

bool RewardsGiftTab::init(const ActivityInfo* activity) {
    constexpr RewardSlots kSlots{.first = 1, .placing = RewardSlots::Placing::row, .hasNames = true};
    constexpr int kSecondTitle = 1;
    const bool isBuilt = initWithLayout(
        activity, "UI/ActivityUI/RewardsTabNode.csb",
        {
            kSlots.show(splitToStringVector(activity->basic.rewards, ",")),
            showText("desc-richlabel", localized(activity->basic.desc)),
            showPicture("title-sprite",
                        activity->basic.subtype == kSecondTitle ? "UI/ActivityUI/Hd_Zls1.png" : ""),
            onTap("get-btn", [this] { onBtnClicked(); }),
        });
    if (isBuilt) refresh();
    return isBuilt;
}

void RewardsGiftTab::refresh() {
    redraw({showRedButton("get-btn", isWaiting() ? "GetReward" : "getAlready", isWaiting())});
}

void RewardsGiftTab::onBtnClicked() {
    // The flag is tested and cleared in one go, so a second tap before the reply stops here. A
    // gift that isn't waiting returns earlier and leaves the flag alone.
    if (!isWaiting() || !std::exchange(m_isReady, false)) return;
    // The RefPtr keeps the tab alive until the reply. The flag is set again on failure too, so the
    // player can retry.
    WebServersCustom::sendCustomMsg("getReturnGifts", ValueMap{{"activityId", m_activity.id()}},
                                    [tab = RefPtr(this)](bool isOk, const Value&) {
                                        tab->m_isReady = true;
                                        if (isOk) tab->onCollected();
                                    });
}

void RewardsGiftTab::onClaimed(int, bool isOk, const std::string& text) {
    if (isOk) return onCollected();
    showRefusal(text);
    refresh();
}

void RewardsGiftTab::onCollected() {
    // Must come before refresh, which reads this value through isWaiting and would otherwise offer
    // the gift again.
    if (ActivityInfo* activity = m_activity.find()) activity->basic.cost = ActivityExtraInfo::kClaimed;
    for (const std::string& reward : splitToStringList(m_activity->basic.rewards, ","))
        OverlapHint::showGetRewards("", reward, 1);
    refresh();
    NoticeManager::getInstance()->updateActivity(m_activity.id());
}

}  // namespace Orvanta
