// What missions, mails, calendars and activities pay.
#include "journeys/deeds/Doer.h"

namespace Orvanta {
namespace {

const std::string kDone = R"({"isComplete": true, "isShow": true, "percent": 1})";

std::vector<Step> toActivity(const std::string& id) {
    return {"actBtn", pause(), reach("leftList/" + id), pause()};
}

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
     Deed::Again::never},
    {"OpensDailyChest",
     {"claimChestForDM"},
     {"questBtn", pause(), beside("Try your luck", "getBtn"), beside("At the anvil", "getBtn")},
     {[](Doer& player) { player.tapAt(Screen::middleOf(player.find("rwBtn1"))); }},
     R"({"dayMissionMap": {"draws": )" + kDone + R"(, "reinforce": )" + kDone + "}}",
     Deed::Again::never},
    {"ClaimsTitle",
     {"userTitleClaim"},
     {[](Doer& player) { player.tapAt(Screen::middleOf(player.find("headNode"))); }, "title-tab"},
     {beside(textWith("Win stage 10"), "btn")},
     "{}",
     Deed::Again::never},

    {"SignsIn", {"getSignDayReward"}, {"signBtn", pause()}, {"d_7/box"}, R"({"saveSignInDays": 6})",
     Deed::Again::never},
    {"OpensSignInChest",
     {"getSignWeekRewards"},
     {"signBtn", pause(), "d_7/box", pause()},
     {"b1-btn"},
     R"({"saveSignInDays": 6})",
     Deed::Again::never},
    {"ClaimsFirstOfSevenGifts", {"get7DaySignReward"}, {"sevenDaySignBtn"}, {"getBtn"}, "{}",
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
     {toActivity("redeem")[0], pause(), reach("leftList/redeem"), type("jihuotext", "WELCOME"), pause()},
     {"duihuanButton"},
     "{}",
     Deed::Again::never},
    {"DrawsFromCauldron", {"claimActivityReward"}, toActivity("cauldron"), {"gacha-btn"}},
    {"TurnsTheWheel", {"activityGacha"}, toActivity("wheel"), {"one-btn"}},
    {"BuysDiscount",
     {"claimActivityReward"},
     {toActivity("discounts")[0], pause(), reach("leftList/discounts"), "step0/buy-btn", pause()},
     {beside("close-btn", "buy-bwl")}},
};

}  // namespace
}  // namespace Orvanta
