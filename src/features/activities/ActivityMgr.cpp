#include "features/activities/ActivityMgr.h"
#include "core/base/FindRecord.h"
#include "core/player/RewardNotices.h"
#include "features/activities/ActivityRecord.h"
#include "server/WebServers.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

void ActivityMgr::onCostGold(int) {
    NOT_BUILT("ActivityMgr::onCostGold");
}

void ActivityMgr::onCostCopper(int) {
    NOT_BUILT("ActivityMgr::onCostCopper");
}

void ActivityMgr::onChargeGold(int) {
    NOT_BUILT("ActivityMgr::onChargeGold");
}

void ActivityMgr::resetOnceRecordFlag() {
    NOT_BUILT("ActivityMgr::resetOnceRecordFlag");
}

void ActivityMgr::claimActivity(const std::string& id, int index, bool showReward) {
    if (std::exchange(m_isClaiming, true))
        return notify(&IActivityObserver::OBS_OnClaimActivity, id, index, false, std::string("ing"));
    WebServers::claimActivityReward(id, index, [=, this](bool isOk, const std::string& refusal) {
        m_isClaiming = false;
        if (isOk) takeClaim(id, index, showReward);
        notify(&IActivityObserver::OBS_OnClaimActivity, id, index, isOk, refusal);
    });
}

void ActivityMgr::takeClaim(const std::string& id, int index, bool showReward) {
    constexpr int kTypesWithOwnRules[] = {6, 21, 42, 49, 50};
    constexpr int kClaimed = 2;
    ActivityInfo* activity = findRecord(ActivityRecord::getInstance()->m_activityContainer, id);
    if (ActivityExtraInfo* step = activity ? findRecordAt(activity->extras, index) : nullptr) {
        if (std::ranges::count(kTypesWithOwnRules, activity->basic.type) > 0)
            NOT_BUILT("ActivityMgr::takeClaim");
        else
            step->status = kClaimed;
        if (showReward) showRewardNotice(step->rewardIds, nullptr, false, 1);
    }
    NoticeManager::getInstance()->hadClaimActivity(id);
}

}  // namespace Orvanta
