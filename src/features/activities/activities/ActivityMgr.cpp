#include "features/activities/activities/ActivityMgr.h"

#include "config/tables/getWholeParam.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/tabs/offers/ExchageGoodsMgr.h"
#include "features/items/ExtraItemMgr.h"
#include "player/items/RewardNotices.h"
#include "player/money/Payment.h"
#include "record/GameRecord.h"
#include "record/types/ActivityReply.h"
#include "server/functions/WebServersActivities.h"
#include "server/transport/DeedQueue.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

void addProgress(ActivityType type, int count) {
    for (auto& [id, activity] : ActivityRecord::getInstance()->m_activityContainer) {
        if (activity.getType() == type) activity.basic.progress = clampedSum(activity.basic.progress, count);
    }
}

void earnEgg(ActivityBasicInfo& eggs, int gold) {
    if (gold < getWholeParam("breakEggPerMoney", 1) ||
        eggs.dayTimes >= getWholeParam("breakEggLimitTimes", 1))
        return;
    ++eggs.dayTimes;
    eggs.total = clampedSum(eggs.total, 1);
}

// They are claimed until their count is used up.
bool isSoldByCount(ActivityType type) {
    using enum ActivityType;
    return type == ExchangeGoods || type == Words || type == DiscountGifts;
}

// The server takes the goods of an exchange without telling; of gold and counts its reply may speak.
void payForStep(ActivityType type, ActivityExtraInfo& step, const ActivityReply& told) {
    using enum ActivityType;
    if (isSoldByCount(type) && !told.hasActivity) step.curProcess = clampedSum(step.curProcess, 1);
    if (type == ExchangeGoods) ExchageGoodsMgr::reduceIngredients(splitToStringVector(step.strTarget, ","));
    if (type == Words) ExtraItemMgr::getInstance()->reduce(splitToStringVector(step.strTarget, ","));
    if (type == DiscountGifts && !told.hasGold) GameRecord::getInstance()->addGoldCoin(-step.cntTarget);
    if (type != GrowthFund) return;
    if (!told.hasGold) GameRecord::getInstance()->addGoldCoin(-step.cost);
    countGoldSpent(step.cost);
}

void markClaimed(ActivityInfo& activity, ActivityExtraInfo& step) {
    using enum ActivityType;
    const ActivityType type = activity.getType();
    if (type == SevenDaySpending || type == OneTimeGift)
        activity.basic.cost = ActivityExtraInfo::kClaimed;
    else if (!isSoldByCount(type))
        step.status = ActivityExtraInfo::kClaimed;
    if (type == Meal)
        step.curProcess = ActivityRecord::getInstance()->m_energyConfig.getTimePt().getCurStartTime();
}

void takeClaim(const std::string& id, int index, bool showReward, const ActivityReply& told) {
    ActivityInfo* activity = ActivityRecord::getInstance()->findActivity(id);
    if (ActivityExtraInfo* step = activity ? findRecordAt(activity->extras, index) : nullptr) {
        markClaimed(*activity, *step);
        payForStep(activity->getType(), *step, told);
        if (showReward) showRewards(step->rewardIds);
    }
    NoticeManager::getInstance()->updateActivity(id);
}

}  // namespace

void ActivityMgr::claimActivity(const std::string& id, int index, bool showReward,
                                const std::function<void(const ActivityReply&)>& onSuccess) {
    if (DeedQueue::isBusy())
        return notify(&IActivityObserver::OBS_OnClaimActivity, id, index, false, std::string("ing"));
    WebServersActivities::claimActivityReward(
        id, index, [=, this](bool isOk, const std::string& refusal, const ActivityReply& told) {
            if (isOk) takeClaim(id, index, showReward, told);
            notify(&IActivityObserver::OBS_OnClaimActivity, id, index, isOk, refusal);
            if (isOk && onSuccess) onSuccess(told);
        });
}

void ActivityMgr::statusChanged(const std::string& id, int status) {
    notify(&IActivityObserver::OBS_OnStatusChanged, id, status);
}

void ActivityMgr::onCostGold(int amount) {
    ActivityRecord::getInstance()->finishActivity(ActivityType::SevenDaySpending, "", amount);
    ActivityRecord::getInstance()->finishActivity(ActivityType::TotalGoldSpent, "", amount);
}

void ActivityMgr::onCostCopper(int amount) {
    ActivityRecord::getInstance()->finishActivity(ActivityType::TotalCopperSpent, "", amount);
}

void ActivityMgr::onChargeGold(int gold) {
    using enum ActivityType;
    for (auto& [id, activity] : ActivityRecord::getInstance()->m_activityContainer) {
        const ActivityType type = activity.getType();
        int& progress = activity.basic.progress;
        if (type == ChargeGacha) earnEgg(activity.basic, gold);
        if (type == SingleCharge)
            progress = std::max(progress, gold);
        else if (type == TotalCharge)
            progress = clampedSum(progress, gold);
        else if (type == ChargeDays && !std::exchange(m_isChargeDayCounted, true))
            progress = clampedSum(progress, 1);
        else
            continue;
        NoticeManager::getInstance()->updateActivity(id);
    }
}

void ActivityMgr::onUseItem(const std::string&, int count) {
    addProgress(ActivityType::TotalItemsUsed, count);
}

void ActivityMgr::onPassNormalStage(const std::string&, int count) {
    addProgress(ActivityType::TotalStagesPassed, count);
}

}  // namespace Orvanta
