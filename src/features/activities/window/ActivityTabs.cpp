#include "features/activities/window/ActivityTabs.h"

#include "core/base/FindRecord.h"
#include "features/activities/signin/SignInTab.h"
#include "features/activities/tabs/draws/ActivitGachaTab.h"
#include "features/activities/tabs/draws/GachaChanceUpTab.h"
#include "features/activities/tabs/draws/GachaScoreRewardsTab.h"
#include "features/activities/tabs/draws/LuckyGachaTab.h"
#include "features/activities/tabs/draws/TotalChargeGachaTab.h"
#include "features/activities/tabs/gifts/BugRedeemActivityTab.h"
#include "features/activities/tabs/gifts/CopperExpGetBackActivityTab.h"
#include "features/activities/tabs/gifts/EnergyActivityTab.h"
#include "features/activities/tabs/gifts/ForeverCardActivityTab.h"
#include "features/activities/tabs/gifts/GodEquipActivityTab.h"
#include "features/activities/tabs/gifts/OpenServiceRedeemCodeActivityTab.h"
#include "features/activities/tabs/gifts/RewardsGiftTab.h"
#include "features/activities/tabs/gifts/ServerCardTab.h"
#include "features/activities/tabs/ladders/FightPowerRankRewardsTab.h"
#include "features/activities/tabs/ladders/GrowupRewardTab.h"
#include "features/activities/tabs/ladders/LadderTab.h"
#include "features/activities/tabs/ladders/OpenServerCostGoldTab.h"
#include "features/activities/tabs/ladders/PvpRankRewardsTab.h"
#include "features/activities/tabs/offers/DiscountGiftsTab.h"
#include "features/activities/tabs/offers/ExchangeGoodsTab.h"
#include "features/activities/tabs/offers/GetTheWordsTab.h"
#include "features/activities/tabs/offers/VipGiftTab.h"
#include "player/rules/GuideStatus.h"
#include "town/notices/ActivityNotices.h"

namespace Orvanta {

namespace {

using enum ActivityType;

enum class AttachInfo { shown, hidden };

struct TabKind {
    ActivityTab* (*create)(const ActivityInfo*);
    AttachInfo attachInfo = AttachInfo::shown;
};

template <class Tab>
ActivityTab* make(const ActivityInfo* activity) {
    return Tab::create(activity);
}

const std::map<ActivityType, TabKind> kTabs{
    {Meal, {make<EnergyActivityTab>}},
    {ChargeCount, {make<LadderTab>}},
    {SingleCharge, {make<LadderTab>, AttachInfo::hidden}},
    {TotalCharge, {make<LadderTab>, AttachInfo::hidden}},
    {ChargeDays, {make<LadderTab>, AttachInfo::hidden}},
    {RedeemCode, {make<OpenServiceRedeemCodeActivityTab>}},
    {SignIn, {make<SignInTab>, AttachInfo::hidden}},
    {GrowupRewards, {make<GrowupRewardTab>}},
    {GodEquip, {make<GodEquipActivityTab>, AttachInfo::hidden}},
    {ServerCard, {make<ServerCardTab>}},
    {SevenDaySpending, {make<OpenServerCostGoldTab>}},
    {PowerRank, {make<FightPowerRankRewardsTab>, AttachInfo::hidden}},
    {GachaScore, {make<GachaScoreRewardsTab>}},
    {ActivityGacha, {make<ActivitGachaTab>}},
    {LevelRewards, {make<LadderTab>}},
    {TotalItemsUsed, {make<LadderTab>}},
    {TotalStagesPassed, {make<LadderTab>}},
    {ChatGroup, {make<BugRedeemActivityTab>, AttachInfo::hidden}},
    {ForeverCard, {make<ForeverCardActivityTab>, AttachInfo::hidden}},
    {GachaChanceUp, {make<GachaChanceUpTab>}},
    {VipGifts, {make<VipGiftTab>}},
    {PvpRank, {make<PvpRankRewardsTab>}},
    {TotalGoldSpent, {make<LadderTab>, AttachInfo::hidden}},
    {TotalCopperSpent, {make<LadderTab>, AttachInfo::hidden}},
    {LuckyGacha, {make<LuckyGachaTab>, AttachInfo::hidden}},
    {ChargeGacha, {make<TotalChargeGachaTab>, AttachInfo::hidden}},
    {Words, {make<GetTheWordsTab>}},
    {DiscountGifts, {make<DiscountGiftsTab>, AttachInfo::hidden}},
    {OneTimeGift, {make<RewardsGiftTab>, AttachInfo::hidden}},
    {OfflineRewards, {make<CopperExpGetBackActivityTab>}},
    {MonthCard, {make<ForeverCardActivityTab>}},
    {ExchangeGoods, {make<ExchangeGoodsTab>}},
};

}  // namespace

bool isListedInActivityWindow(const ActivityInfo& activity) {
    return activity.getType() == GachaChanceUp ? getIsGuideDramaDone() : ActivityNotices::isListed(activity);
}

bool hasActivityTab(const ActivityInfo& activity) {
    return kTabs.contains(activity.getType());
}

ActivityTab* createActivityTab(const ActivityInfo& activity) {
    const TabKind* kind = findRecord(kTabs, activity.getType());
    return kind ? kind->create(&activity) : nullptr;
}

bool hidesAttachInfo(const ActivityInfo& activity) {
    const TabKind* kind = findRecord(kTabs, activity.getType());
    return kind && kind->attachInfo == AttachInfo::hidden;
}

}  // namespace Orvanta
