#include "record/types/ActivityInfo.h"

#include <ranges>

#include "core/text/TextHelpers.h"
#include "features/activities/activities/ActivityRecord.h"
#include "player/time/secondsUntil.h"
#include "record/GameRecord.h"
#include "record/types/ServerCardData.h"
#include "record/types/StoreProductData.h"

namespace Orvanta {

namespace {

using Step = ActivityExtraInfo;

template <class Steps>
bool hasOpenStepWithin(const Steps& steps, int reached) {
    return std::ranges::any_of(steps,
                               [=](const Step& step) { return step.isOpen() && step.cntTarget <= reached; });
}

bool canBuy(const Step& step) {
    return !step.isClaimed() && step.limit <= GameRecord::getUserLevel() &&
           step.cost <= GameRecord::getInstance()->m_saveGold;
}

bool isMealServed(const Step& step) {
    return ActivityRecord::getInstance()->m_energyConfig.getMealStatus(step) == Step::kClaimable;
}

}  // namespace

int getTimeFromString(const std::string& text) {
    const std::vector<int> parts = splitToIntVector(text, "-");
    if (text.size() < 6 || parts.size() < 3) return -1;
    // Whether it is summer time, the system knows.
    std::tm time{.tm_mday = parts[2],
                 .tm_mon = clampedSum(parts[1], -1),
                 .tm_year = clampedSum(parts[0], -1900),
                 .tm_isdst = -1};
    if (parts.size() >= 6)
        std::tie(time.tm_hour, time.tm_min, time.tm_sec) = std::tie(parts[3], parts[4], parts[5]);
    return clampToInt(std::mktime(&time));
}

bool ActivityInfo::isActived() const {
    return secondsUntil(getTimeFromString(basic.startTime)) <= 0 && !hasEnded();
}

bool ActivityInfo::hasEnded() const {
    const int end = getTimeFromString(basic.endTime);
    return end >= 1 && secondsUntil(end) < 0;
}

bool ActivityInfo::isInTrailer() const {
    const int trailer = getTimeFromString(basic.trailerStartTime);
    return trailer > 0 && secondsUntil(trailer) <= 0 && secondsUntil(getTimeFromString(basic.startTime)) > 0;
}

bool ActivityInfo::isPassHeld() const {
    const bool isForLife = getType() == ActivityType::ForeverCard;
    if ((!isForLife && getType() != ActivityType::MonthCard) || extras.size() < 2) return false;
    GameRecord& record = *GameRecord::getInstance();
    const std::string& id = extras[1].strTarget;
    const ServerCardData* card = record.getServerCardDataByIdOrType(id, StoreProductData::kTimedCard);
    // A month's pass may be found in the place of the one that never ends.
    const bool mayEnd = !isForLife || record.getServerCardDataById(id);
    return card && (card->end_time < 0 || (mayEnd && secondsUntil(card->end_time) > 0));
}

bool ActivityInfo::canClaim() const {
    using enum ActivityType;
    constexpr int kChests = 4;
    const GameRecord& record = *GameRecord::getInstance();
    switch (getType()) {
        case ChargeCount:
            return hasOpenStepWithin(extras, record.getServerUserChargeCount());
        case TotalCharge:
        case ChargeDays:
        case ActivityGacha:
        case TotalItemsUsed:
        case TotalStagesPassed:
        case TotalGoldSpent:
        case TotalCopperSpent:
            return hasOpenStepWithin(extras, basic.progress);
        case GachaScore:
            return hasOpenStepWithin(extras | std::views::take(kChests),
                                     ActivityRecord::getInstance()->m_gachaScore);
        case LevelRewards:
            return hasOpenStepWithin(extras, GameRecord::getUserLevel());
        case SignIn:
            return !record.getTodayIsSign();
        case GrowupRewards:
            return record.getGrowthMoney() != 0 && std::ranges::any_of(extras, &Step::isCanbeClimed);
        case SevenDaySpending:
        case OneTimeGift:
            return basic.cost == Step::kClaimable;
        case GrowthFund:
            return record.getVipLev() >= basic.vipLimitLevel && std::ranges::any_of(extras, canBuy);
        case RedeemCode:
        case ChatGroup:
        case Unused:
        case GachaChanceUp:
        case VipGifts:
        case AdvanceNotice:
            return false;
        case Meal:
            return std::ranges::any_of(extras, isMealServed);
        default:
            return std::ranges::any_of(extras, &Step::isCanbeClimed);
    }
}

}  // namespace Orvanta
