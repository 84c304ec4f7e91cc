#include "features/activities/activities/ActivityMgr.h"

#include "config/tables/getWholeParam.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/tabs/offers/ExchageGoodsMgr.h"
#include "features/items/ExtraItemMgr.h"
#include "player/items/RewardNotices.h"
#include "player/money/DeedPrice.h"
#include "record/GameRecord.h"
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

ActivityExtraInfo* findStep(const std::string& id, int index) {
    ActivityInfo* activity = ActivityRecord::getInstance()->findActivity(id);
    return activity ? findRecordAt(activity->extras, index) : nullptr;
}

int getGoldPrice(const std::string& id, int index) {
    const ActivityExtraInfo* step = findStep(id, index);
    if (!step) return 0;
    const ActivityType type = ActivityRecord::getInstance()->findActivity(id)->getType();
    if (type == ActivityType::DiscountGifts) return step->cntTarget;
    return type == ActivityType::GrowthFund ? step->cost : 0;
}

// A claim that goes out, with what its reply may leave to the game.
struct Claim {
    std::string id;
    int index;
    DeedPrice price{getGoldPrice(id, index), CoinType::Gold};
    Untold isCountUntold{{id}};
    // Until a whole record tells.
    Untold isUnpaid{};
};

// The server takes the goods of an exchange without telling.
void payForStep(ActivityType type, ActivityExtraInfo& step, const Claim& claim) {
    using enum ActivityType;
    if (isSoldByCount(type) && claim.isCountUntold) step.curProcess = clampedSum(step.curProcess, 1);
    if (type == ExchangeGoods) ExchageGoodsMgr::reduceIngredients(splitToStringVector(step.strTarget, ","));
    if (type == Words) ExtraItemMgr::getInstance()->reduce(splitToStringVector(step.strTarget, ","));
    claim.price.take();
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

void takeClaim(const Claim& claim, bool showReward) {
    if (ActivityExtraInfo* step = findStep(claim.id, claim.index)) {
        ActivityInfo& activity = *ActivityRecord::getInstance()->findActivity(claim.id);
        markClaimed(activity, *step);
        if (claim.isUnpaid) payForStep(activity.getType(), *step, claim);
        if (showReward) showRewards(step->rewardIds);
    }
    NoticeManager::getInstance()->updateActivity(claim.id);
}

}  // namespace

void ActivityMgr::claimActivity(const std::string& id, int index, bool showReward,
                                const std::function<void()>& onSuccess) {
    if (DeedQueue::isBusy())
        return notify(&IActivityObserver::OBS_OnClaimActivity, id, index, false, std::string("ing"));
    WebServersActivities::claimActivityReward(
        id, index, [=, this, claim = Claim{id, index}](bool isOk, const std::string& refusal) {
            if (isOk) takeClaim(claim, showReward);
            notify(&IActivityObserver::OBS_OnClaimActivity, id, index, isOk, refusal);
            if (isOk && onSuccess) onSuccess();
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
