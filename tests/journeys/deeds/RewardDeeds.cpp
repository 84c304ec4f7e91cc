// What missions, mails, calendars and activities pay.
#include "journeys/deeds/Doer.h"
#include "testing/server/JsonText.h"

namespace Orvanta {
namespace {

// The state of one mission that is complete but not yet claimed. The rows put it under a mission's
// key, as in `{"achMap": {"4200": ...}}`, and add the two braces that are still open after it.
const std::string kDone = R"({"isComplete": true, "isShow": true, "percent": 1})";

// The entries of the list on the left go by the activity's id: "meal" becomes `leftList/meal`. The
// first pause gives the list time to appear, the second gives the chosen activity time to take its
// place. What has to be tapped within the activity is added with `onward`.
std::vector<Step> toActivity(const std::string& id) {
    return {"actBtn", pause(), reach("leftList/" + id), pause()};
}

// A payment brings nothing but its gold.
const std::string kNoOffer = R"({"limitTimeCharge": {"haveLimitTimeCharge": false}})";

// Claims every target that the loops name, so that `OpensFinalSevenDayChest` finds only the last
// chest left to open. Days count from 1 and targets from 0: the first claim is day 1, target 0,
// and the last is day 7, target 2. With the request for the record in front, that makes 1 + 7 * 3
// = 22 calls.
std::vector<Call> claimAllTargets() {
    std::vector<Call> calls{{kVeteran, "getAllRecord"}};
    for (int day = 1; day <= 7; ++day)
        for (int target = 0; target < 3; ++target)
            calls.push_back(
                {kVeteran, "getSevenDayTargetReward",
                 jsonOfValue(ValueMap{{"dayIndex", day}, {"dataIndex", target}, {"isLimit", false}})});
    return calls;
}

// The data puts the player right before the reward. `SignsIn` starts with 6 days saved and taps
// the seventh, while `OpensSignInChest` starts with all 7 and goes for the chest. The card of
// `ClaimsWelfareCard` has its next reward due since time 0 and its end far in the future.
// `OpensEgg` has to pay before it goes to the activity, so its payment stands first in the inner
// `onward`. Where many rows of a list share a button's name, `beside` picks one by a text next to
// it; a change of that text breaks the row. `KnownRewardsTest.cpp` picks `OpensSignInChest` by
// name.
const Deeds kRewards{
    {"ClaimsAchievement",
     {"getAchReward"},
     {"achBtn", pause(5)},
     {beside("Victor", "getBtn")},
     R"({"achMap": {"4200": )" + kDone + "}}",
     Deed::Again::never},
    {"ClaimsDailyMission",
     {"getAchRewardForDM"},
     {"questBtn", pause()},
     {beside("Try your luck", "getBtn")},
     R"({"dayMissionMap": {"draws": )" + kDone + "}}",
     Deed::Again::notTomorrow},
    {"OpensDailyChest",
     {"claimChestForDM"},
     {"questBtn", pause()},
     {[](Doer& player) { player.tapAt(Screen::middleOf(player.find("rwBtn1"))); }},
     R"({"daymission_vitality": 20})",
     Deed::Again::notTomorrow},
    {"ClaimsTitle",
     {"userTitleClaim"},
     {[](Doer& player) { player.tapAt(Screen::middleOf(player.find("headNode"))); }, "title-tab"},
     {beside(textWith("Win stage 10"), "btn")},
     "{}",
     Deed::Again::never},

    {"SignsIn",
     {"getSignDayReward"},
     {"signBtn", pause()},
     {"d_7/box"},
     R"({"saveSignInDays": 6})",
     Deed::Again::never},
    {"OpensSignInChest",
     {"getSignWeekRewards"},
     {"signBtn", pause()},
     {"b1-btn"},
     R"({"saveSignInDays": 7})",
     Deed::Again::never},
    {"ClaimsFirstOfSevenGifts",
     {"get7DaySignReward"},
     {"sevenDaySignBtn"},
     {"getBtn"},
     "{}",
     Deed::Again::never},
    {"ClaimsSevenDayTarget",
     {"getSevenDayTargetReward"},
     {"sevenDayTargetBtn", pause()},
     {"upRewardBox1"},
     R"({"curDayStatis": {"curDayShopBuyTimes": 1}})",
     Deed::Again::never},
    {"ClaimsCarnivalTask",
     {"carnival/getTaskReward"},
     {"carnivalBtn", pause()},
     {beside("Reach level 3", "getBtn")},
     "{}",
     Deed::Again::never},

    {"OpensFinalCarnivalChest",
     {"carnival/getFinalReward"},
     {"carnivalBtn", pause(), "lastRewardBtn", pause()},
     {"CarnivalLastRewardLayer/getBtn"},
     R"({"statistics_normalGatyaTimes": 30, "statistics_rareGatyaTimes": 30})",
     Deed::Again::never},
    {"OpensFinalSevenDayChest",
     {"getSevenDayFinalReward"},
     {"sevenDayTargetBtn", pause()},
     {"finalGetBtn"},
     "{}",
     Deed::Again::never,
     claimAllTargets()},
    {"ClaimsWelfareCard",
     {"serverCard/getReward"},
     {"mothCardBtn", pause()},
     {"infoNode1/getBtn"},
     R"({"card_map": {"1": {"type": 1, "item_id": "weekCard", "price": 12, "buyStatus": 1, "next_reward_time": 0,
                            "end_time": 2000000000, "buy_reward": "Ore_2:3", "day_reward": "Gold_Coin:30"}}})",
     Deed::Again::nextDay},
    {"OpensEgg",
     {"chargeGacha"},
     onward(onward({"addBtn2", pause(), "gold60", awaitPayment(), "closeBtn", pause()}, toActivity("eggs")),
            {"open-bwl", pause()}),
     {"w3"},
     kNoOffer},
    {"GetsMissedCopperBack",
     {"getOfflineReward"},
     toActivity("missed"),
     {"doubleCopperBtn"},
     R"({"offlineReward": {"offlineCopperNum": 5000, "offlineDoubleCopperNum": 10000,
                           "offlineGetDoubleCopperCost": 20}})",
     Deed::Again::never},
    {"BuysVipGift",
     {"buy_vip_gift"},
     onward(toActivity("vipGifts"), {"step0/buy-btn", pause()}),
     {beside("close-btn", "buy-bwl")}},

    {"ClaimsVipPoints",
     {"getSendVip"},
     {"vipBtn", pause()},
     {beside("60", "lingquBtn")},
     R"({"saveSignInDays": 4, "vipLev": 0})",
     Deed::Again::never},

    {"ClaimsMail", {"getOneMailReward"}, {"mailBtn", pause()}, {"getOneBtn"}, "{}", Deed::Again::never},
    {"ClaimsAllMails", {"getAllMailReward"}, {"mailBtn", pause()}, {"getAllBtn"}, "{}", Deed::Again::never},

    {"EatsMeal", {"claimActivityReward"}, toActivity("meal"), {"eat-bwl"}, "{}", Deed::Again::nextDay},
    {"ClaimsWelcomeGift", {"getReturnGifts"}, toActivity("welcome"), {"get-btn"}, "{}", Deed::Again::never},
    {"RedeemsCode",
     {"redeemCodeReward"},
     onward(toActivity("redeem"), {type("jihuotext", "WELCOME"), pause()}),
     {"duihuanButton"},
     "{}",
     Deed::Again::never},
    {"DrawsFromCauldron", {"claimActivityReward"}, toActivity("cauldron"), {"gacha-btn"}},
    {"TurnsTheWheel", {"activityGacha"}, toActivity("wheel"), {"one-btn"}},
    {"BuysDiscount",
     {"claimActivityReward"},
     onward(toActivity("discounts"), {"step0/buy-btn", pause()}),
     {beside("close-btn", "buy-bwl")}},
};

}  // namespace
}  // namespace Orvanta
