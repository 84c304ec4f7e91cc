#include "record/RecordTest.h"
#include "record/types/ActivityInfo.h"
#include "record/types/FirstChargeData.h"
#include "record/types/FulikaData.h"
#include "record/types/MailData.h"
#include "record/types/ServerCardData.h"
#include "record/types/SevenDaySignData.h"
#include "record/types/SevenDayTargetData.h"
#include "record/types/TowerParam.h"
#include "server/NetWorkTime.h"

namespace Orvanta {
namespace {

class GameRecordFeaturesTest : public RecordTest {};

TEST_F(GameRecordFeaturesTest, theTutorialRemembersItsSteps) {
    record().registerToGuideMap("forge", "forgeButton");
    record().registerToGuideMap("forge", "other");
    EXPECT_EQ(record().getWidgetIdByGuideId("forge"), "forgeButton");
    EXPECT_EQ(record().getWidgetIdByGuideId("shop"), "");

    record().setGuideStatus("forge", true);
    record().setGuideStatus("shop", true);
    record().setGuideStatus("shop", false);
    EXPECT_TRUE(record().getIsCompletedByGuideId("forge"));
    EXPECT_FALSE(record().getIsCompletedByGuideId("shop"));
    EXPECT_EQ(WaitingChanges::getInstance()->list().size(), 1u);
    isDebugMode = true;
    EXPECT_TRUE(record().getIsCompletedByGuideId("shop"));
}

TEST_F(GameRecordFeaturesTest, aMonthOfSigningInBeginsAnew) {
    const long now = NetWorkTime::getTime();
    record().m_lastSignUpTime = now - 86399;
    EXPECT_TRUE(record().getTodayIsSign());
    record().m_lastSignUpTime = now - 86400;
    EXPECT_FALSE(record().getTodayIsSign());

    for (const auto& [before, after] : {std::pair{5, 6}, {28, 29}, {29, 0}, {40, 0}}) {
        record().setSaveSignInDays(before);
        record().getTodaySignReward();
        EXPECT_EQ(record().getSaveSignInDays(), after);
    }
    const std::time_t signedIn = record().m_lastSignUpTime;
    EXPECT_LE(signedIn, now);
    EXPECT_GT(signedIn, now - 86400);
    std::tm date{};
    localtime_r(&signedIn, &date);
    EXPECT_EQ(date.tm_hour + date.tm_min + date.tm_sec, 0);
}

TEST_F(GameRecordFeaturesTest, aDayOfTwentyFiveHoursHasOneSignIn) {
    constexpr int kHour = 3600;
    constexpr double kMidnight = 1730606400;  // in New York, on 3 November 2024
    setenv("TZ", "EST5EDT,M3.2.0,M11.1.0", 1);
    tzset();
    clock_control::setNow(kMidnight + 10 * kHour);
    record().getTodaySignReward();
    for (const auto& [hours, isSigned] : {std::pair{10.0, true}, {24.5, true}, {25.0, false}}) {
        clock_control::setNow(kMidnight + hours * kHour);
        EXPECT_EQ(record().getTodayIsSign(), isSigned) << hours;
    }
    // Activities begin by the same clock.
    EXPECT_EQ(getTimeFromString("2024-07-01"), 1719806400);
    setenv("TZ", "UTC0", 1);
    tzset();
}

TEST_F(GameRecordFeaturesTest, aNewMonthOfSigningInHasItsChestsAgain) {
    record().setSaveSignInDays(28);
    record().setWeekSignInStatus(28, true);
    record().getTodaySignReward();
    EXPECT_TRUE(record().getIsWeekSignIn(28));
    record().getTodaySignReward();
    EXPECT_FALSE(record().getIsWeekSignIn(28));
}

TEST_F(GameRecordFeaturesTest, aFlagThatIsPresentIsDone) {
    record().setWeekSignInStatus(3, false);
    record().setGetVipStatus(2, true);
    record().setVipTequanStatus(1, true);
    record().setShopPromotionTypeStatus("first", true);
    EXPECT_TRUE(record().getIsWeekSignIn(3));
    EXPECT_TRUE(record().getIsGetSendVip(2));
    EXPECT_FALSE(record().getIsGetSendVip(1));
    EXPECT_TRUE(record().getIsGetVipTequan(1));
    EXPECT_TRUE(record().getShopPromotionIsDone("first"));
    record().clearWeekSignInStatus();
    EXPECT_FALSE(record().getIsWeekSignIn(3));
}

TEST_F(GameRecordFeaturesTest, cardsWithoutTypeAreKnownByTheirEnd) {
    record().setServerCardData("week", {7, 5});
    EXPECT_EQ(record().getServerCardDataByType(11), nullptr);
    record().setServerCardData("month", {0, 5});
    record().setServerCardData("lifelong", {0, -1});
    EXPECT_EQ(record().getServerCardDataByType(11), record().getServerCardDataById("month"));
    EXPECT_EQ(record().getServerCardDataByType(16), record().getServerCardDataById("lifelong"));
    EXPECT_EQ(record().getServerCardDataByType(12), nullptr);
    EXPECT_EQ(record().getServerCardDataByIdOrType("month", 7)->end_time, 5);
    EXPECT_EQ(record().getServerCardDataByIdOrType("none", 7)->type, 7);
    record().setServerCardData("week", {11, 9});
    EXPECT_EQ(record().getServerCardDataByType(11)->end_time, 9);
}

TEST_F(GameRecordFeaturesTest, offersRunOut) {
    const int now = static_cast<int>(NetWorkTime::getTime());
    for (const auto& [end, left] : {std::pair{0, 0}, {100, 0}, {101, 0}, {now - 1, 0}, {now + 30, 30}}) {
        record().setDiscountChargeEntTime(end);
        record().setLimitTimeChargeEndTime(end);
        EXPECT_EQ(record().getDiscountChargeLeftTime(), left);
        EXPECT_EQ(record().getLimitTimeChargeLeftTime(), left);
    }
}

TEST_F(GameRecordFeaturesTest, onlyKnownOffersChange) {
    FirstChargeData charge;
    charge.type = 2;
    charge.money = 6;
    record().setFirstChargeData("a", charge);
    EXPECT_TRUE(record().m_firstChargeDataMap.empty());
    record().m_firstChargeDataMap["a"];
    record().setFirstChargeData("a", charge);
    EXPECT_EQ(record().getFirstChargeDataByType(2).money, 6);
    EXPECT_EQ(record().getFirstChargeDataByType(3).money, 0);

    FulikaData card;
    card.price = 30;
    record().setFulikaData(4, card);
    EXPECT_EQ(record().getFulikaDataByType(4), nullptr);
    record().m_fulikaDataMap[4];
    record().setFulikaData(4, card);
    EXPECT_EQ(record().getFulikaDataByType(4)->price, 30);
}

TEST_F(GameRecordFeaturesTest, theCarnivalTellsWhenNoRewardIsLeft) {
    record().m_carnivalInfoDataMap["login"].task = {{1, 3, "x", ""}, {1, 0, "", ""}};
    record().setCanGetCarnivalReward(true);
    record().setCarnivalInfoData("login", 0, {2, 9, "other", ""});
    EXPECT_TRUE(record().getCanGetCarnivalReward());
    EXPECT_EQ(record().getCarnivalDataByType("login")->task[0].status, 2);
    EXPECT_EQ(record().getCarnivalDataByType("login")->task[0].num, 3);
    for (const int outside : {-1, 2}) record().setCarnivalInfoData("login", outside, {2, 0, "", ""});
    EXPECT_TRUE(record().getCanGetCarnivalReward());
    record().setCarnivalInfoData("login", 1, {2, 0, "", ""});
    EXPECT_FALSE(record().getCanGetCarnivalReward());
}

TEST_F(GameRecordFeaturesTest, mailsAreMarked) {
    record().m_mailDataMap["a"];
    record().m_mailDataMap["b"];
    record().setMailDataStatus("a", true, true);
    record().setMailDataRewardHasGot("b");
    record().setMailDataStatus("none", true, true);
    record().setMailDataRewardHasGot("none");
    EXPECT_EQ(record().m_mailDataMap.size(), 2u);
    EXPECT_TRUE(record().m_mailDataMap["a"].hasRead && record().m_mailDataMap["a"].hasDelete);
    EXPECT_FALSE(record().m_mailDataMap["a"].hasGetReward);
    EXPECT_TRUE(record().m_mailDataMap["b"].hasGetReward);
    record().setAllMailDataRewardHasGot();
    EXPECT_TRUE(record().m_mailDataMap["a"].hasGetReward);
    record().removeMailDataFromMap("a");
    EXPECT_FALSE(record().m_mailDataMap.contains("a"));
}

TEST_F(GameRecordFeaturesTest, targetsCountWhatThePlayerHas) {
    record().m_teamLevel = 11;
    StageRecordManager::getInstance()->setMaxUnlockStageIdx(12);
    record().m_curDayEnergyBuyTimes = 13;
    record().statistics_maxCharPower = 14;
    record().m_characterDataMap[1];
    record().m_curDayShopBuyTimes = 16;
    record().setVipLev(5);
    record().m_curTowerParams.resize(1);
    record().m_curTowerParams[0].curFloorIdx = 17;
    record().m_serverCardDataMap["month"] = {11, 1};
    std::vector<SevenDayTargetData>& targets = record().m_sevenDayTargetStatusMap[2];
    targets.resize(1);
    const std::vector<int> expected{11, 12, 13, 14, 1, 16, 5, 18, 1, -7};
    for (std::size_t i = 0; i < expected.size(); ++i) {
        int progress = -7;
        targets[0].type = static_cast<int>(i) + 1;
        targets[0].num = expected[i];
        EXPECT_TRUE(record().checkSevenDayTargetStatus(2, 0, progress));
        EXPECT_EQ(progress, expected[i]) << targets[0].type;
        ++targets[0].num;
        EXPECT_FALSE(record().checkSevenDayTargetStatus(2, 0, progress));
    }
    int progress = 0;
    record().setCurTowerIdx(3);
    targets[0].type = 8;
    targets[0].num = 1;
    EXPECT_FALSE(record().checkSevenDayTargetStatus(2, 0, progress));
    for (const auto& [day, index] : {std::pair{1, 0}, {2, 1}, {2, -1}}) {
        EXPECT_FALSE(record().checkSevenDayTargetStatus(day, index, progress));
        record().setSevenDayTargetData(day, index, {});
    }
    EXPECT_EQ(progress, 0);
}

TEST_F(GameRecordFeaturesTest, threeTargetsMakeADay) {
    record().m_sevenDayTargetStatusMap[2].resize(4);
    record().m_sevenDayTargetStatusMap[3].resize(4);
    SevenDayTargetData done;
    done.getNormal = true;
    for (const int index : {0, 1}) record().setSevenDayTargetData(2, index, done);
    EXPECT_FALSE(record().checkCurDayTargetDone(2));
    record().setSevenDayTargetData(2, 3, done);
    EXPECT_TRUE(record().checkCurDayTargetDone(2));
    EXPECT_EQ(record().getDoneDayTargetNum(), 1);
}

TEST_F(GameRecordFeaturesTest, aSignInWaitsForItsTime) {
    const int now = static_cast<int>(NetWorkTime::getTime());
    EXPECT_FALSE(record().haveNewSevenDaySignCanGet());
    record().m_sevenDaySignDataVec = {{"a", true}, {"b", false}};
    record().setSevenDaySignNextTime(now);
    EXPECT_TRUE(record().haveNewSevenDaySignCanGet());
    record().setSevenDaySignNextTime(now + 1);
    EXPECT_FALSE(record().haveNewSevenDaySignCanGet());
    record().setSevenDaySignNextTime(now);
    record().m_sevenDaySignDataVec[1].haveGet = true;
    EXPECT_FALSE(record().haveNewSevenDaySignCanGet());
}

}  // namespace
}  // namespace Orvanta
