/*
 * Checks how activities advance, pay out, expire, are saved and are shown. Most tests put
 * activities into the shared ActivityRecord, report something through finishActivity() or the
 * ActivityMgr, and read the result from the reference that add() returned. Where the server takes
 * part, a test first stores its answer in replies, then makes the claim and calls
 * waitForReplies(), since the answer arrives later than the call. The last tests check texts, the
 * chest bar and the running light, which are computed from plain values.
 */
#include <gtest/gtest.h>

#include "config/ConfigDataManager.h"
#include "core/files/OctetsStream.h"
#include "core/text/TextHelpers.h"
#include "engine/io/FileUtils.h"
#include "features/activities/activities/ActivityMgr.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/activities/ActivityRef.h"
#include "features/activities/activities/ActivityTimeTexts.h"
#include "features/activities/tabs/draws/ChestTab.h"
#include "features/activities/tabs/draws/RunningLight.h"
#include "record/GameRecord.h"
#include "support/ServerTest.h"

namespace Orvanta {

namespace {

using enum ActivityType;
using Steps = std::vector<ActivityExtraInfo>;

// At noon of 1 January 2024.
class ActivityRules : public ServerTest {
protected:
    // The zone is fixed before the base class sets up, so that the dates in the tests mean the
    // same moment on every machine. tzset() makes the C library take over the changed variable.
    void SetUp() override {
        setenv("TZ", "UTC", 1);
        tzset();
        ServerTest::SetUp();
    }
    // The record is a singleton that outlives a test, so gold, level and the like would otherwise
    // carry over into the next one.
    void TearDown() override {
        GameRecord::clearAll();
        ServerTest::TearDown();
    }
    static ActivityRecord& activities() { return *ActivityRecord::getInstance(); }
    static GameRecord& record() { return *GameRecord::getInstance(); }
    // Returns the stored activity, not a copy, so a test can change it afterwards or watch it
    // advance. Adding an id that is already there replaces the activity, which lets the loops
    // below reuse "a".
    static ActivityInfo& add(ActivityType type, Steps steps, const std::string& id = "a") {
        activities().addActivity({{.id = id, .type = static_cast<int>(type)}, std::move(steps)});
        return *activities().findActivity(id);
    }
};

TEST_F(ActivityRules, ReportsAdvanceTheFirstStepByTheRuleOfItsType) {
    struct Case {
        ActivityType type;
        const char* key;
        int progress;
        int status;
    };
    // The report is 6 on a step that stands at 4 of 10. Counter adds up to 10 and completes,
    // CharacterPower and GodEquip take over the 6 itself, and StagePassed needs its exact key, so
    // "Stage2" leaves the 4 as it was. ItemUsed and RedeemCode do not move on such a report.
    for (const auto& [type, key, progress, status] : std::vector<Case>{{Counter, "", 10, 1},
                                                                       {StagePassed, "stage2", 10, 1},
                                                                       {StagePassed, "Stage2", 4, 0},
                                                                       {EnemyKilled, "stage2", 10, 1},
                                                                       {CharacterPower, "", 6, 0},
                                                                       {GodEquip, "", 6, 0},
                                                                       {ItemUsed, "stage2", 4, 0},
                                                                       {RedeemCode, "", 4, 0}}) {
        const ActivityInfo& activity =
            add(type, {{.strTarget = "stage2", .cntTarget = 10, .curProcess = 4}, {.cntTarget = 1}});
        activities().finishActivity(type, key, 6);
        EXPECT_EQ(std::pair(activity.extras[0].curProcess, activity.extras[0].status),
                  std::pair(progress, status))
            << activity.basic.type << key;
        // One report goes to the first step alone, although the second would need just 1.
        EXPECT_EQ(activity.extras[1].status, 0);
    }
}

TEST_F(ActivityRules, ALevelReachesEveryStepOfTheFundWhichPaysOnlyItsBuyer) {
    const ActivityInfo& fund = add(GrowupRewards, {{.cntTarget = 5}, {.cntTarget = 20}, {.cntTarget = 21}});
    record().m_teamLevel = 20;
    // The level comes from the record, not from the reported 99: at level 20 the steps for 5 and
    // 20 complete and the one for 21 stays open.
    activities().finishActivity(TeamLevel, "", 99);
    EXPECT_EQ(std::tuple(fund.extras[0].status, fund.extras[1].status, fund.extras[2].status),
              std::tuple(1, 1, 0));
    EXPECT_FALSE(fund.canClaim());
    record().setGrowthMoney(1);
    EXPECT_TRUE(fund.canClaim());
}

TEST_F(ActivityRules, WhatIsOverIsMarkedAndWhatIsToComeBeginsOnTime) {
    // Against a clock at noon, this one ended a second ago, the next begins tomorrow and the third
    // has 30 seconds left. Only the third may supply the factor; with none running, the factor is
    // 1.
    add(NormalDropFactor, {{.cntTarget = 5}}, "over").basic.endTime = "2024-1-1-11-59-59";
    add(HardDropFactor, {{.cntTarget = 4}}, "early").basic.startTime = "2024-1-2";
    add(NormalDropFactor, {{.cntTarget = 3}}, "running").basic.endTime = "2024-1-1-12-0-30";
    EXPECT_EQ(activities().getNormalStageGetFactor(), 3);
    EXPECT_EQ(activities().getNormalStageGetFactorActivityId(), "running");
    EXPECT_EQ(activities().getHardStageGetFactor(), 1);
    activities().finishActivity(Meal, "", 0);
    // After a report, even of another type, the step of the ended activity has status 3.
    EXPECT_EQ(activities().findActivity("over")->extras[0].status, 3);
    activities().findActivity("early")->basic.startTime = "2024-1-1";
    EXPECT_EQ(activities().getHardStageGetFactor(), 4);

    // The reference outlives its activity: once that is removed, it answers with no steps and a
    // closed step instead of pointing at freed memory.
    const ActivityRef kept = activities().findActivity("over");
    activities().removeEndedActivities();
    EXPECT_EQ(activities().m_activityContainer.size(), 2u);
    EXPECT_EQ(kept.stepCount(), 0);
    EXPECT_FALSE(kept.step(0).isOpen());
}

TEST_F(ActivityRules, ChargesCountTheirLargestTheirSumAndOneDay) {
    // These references stay in use while more activities are added, so the record must not move
    // its entries.
    const ActivityBasicInfo& largest = add(SingleCharge, {}, "largest").basic;
    const ActivityBasicInfo& sum = add(TotalCharge, {}, "sum").basic;
    const ActivityBasicInfo& days = add(ChargeDays, {}, "days").basic;
    const ActivityBasicInfo& eggs = add(ChargeGacha, {}, "eggs").basic;
    // Three charges on one day: the largest is 300, the sum 390, and the day counts once.
    for (const int gold : {60, 300, 30}) ActivityMgr::getInstance()->onChargeGold(gold);
    EXPECT_EQ(std::tuple(largest.progress, sum.progress, days.progress, eggs.total),
              std::tuple(300, 390, 1, 1));
    // Clears the once-a-day marks, so the next charge counts as another day, however small it is.
    ActivityMgr::getInstance()->resetOnceRecordFlag();
    ActivityMgr::getInstance()->onChargeGold(1);
    EXPECT_EQ(days.progress, 2);
}

TEST_F(ActivityRules, APurchaseCountsOnceWhetherTheReplyTellsOfItOrNot) {
    // A reply is a status code followed by JSON. This one already tells the new gold and the
    // step's progress; TYPE is filled in for each case.
    constexpr char kTelling[] =
        R"(1000{"activity_extra": {"gold": 20, "activityData": {"base": {"id": "a", "type": TYPE},
        "extra": [{"cntTarget": 80, "cost": 80, "curProcess": 1, "limit": 3}]}}})";
    struct Case {
        ActivityType type;
        bool isTold;
    };
    for (const auto& [type, isTold] : std::vector<Case>{
             {DiscountGifts, true}, {DiscountGifts, false}, {GrowthFund, true}, {GrowthFund, false}}) {
        // The record is shared by all four cases, so gold and spending start afresh in each.
        // Either way 100 - 80 must leave 20: taken from the reply when it tells, worked out by the
        // game when it does not.
        record().m_saveGold = 100;
        record().statistics_totalCostGold = 0;
        const ActivityInfo& spending = add(TotalGoldSpent, {{}}, "spending");
        const ActivityInfo& offer = add(type, {{.cntTarget = 80, .cost = 80, .limit = 3}});
        replies["claimActivityReward"] =
            isTold ? replaceAllStr(kTelling, "TYPE", std::to_string(offer.basic.type)) : "1000{}";
        sent.clear();
        // Both taps come before the reply, so the second must not send another request.
        for (int taps = 0; taps < 2; ++taps) ActivityMgr::getInstance()->claimActivity("a", 0, false);
        waitForReplies();
        SCOPED_TRACE(std::to_string(offer.basic.type) + (isTold ? " told" : ""));
        EXPECT_EQ(std::ranges::count(sent, "claimActivityReward", &Sent::function), 1);
        EXPECT_EQ(std::pair(record().m_saveGold, spending.basic.progress), std::pair(20, 80));
        EXPECT_EQ(record().statistics_totalCostGold, 80);
        if (type == DiscountGifts) EXPECT_EQ(offer.extras[0].curProcess, 1);
    }
}

TEST_F(ActivityRules, ATradeCountsOnceAndAnActivityWithoutAnIdIsNoAnswer) {
    for (const ActivityType type : {ExchangeGoods, Words}) {
        // Three replies: one without activity data, one whose data has no id, and a full one. In
        // the first two the game counts the trade itself; in the last the reported 1 must not be
        // added to a count of its own. Data without an id must not become a second activity
        // either.
        for (const std::string base : {"", R"("type": 1)", R"("id": "a", "type": TYPE)"}) {
            add(type, {{.limit = 3}});
            const std::string told = R"(1000{"activity_extra": {"activityData": {"base": {)" + base +
                                     R"(}, "extra": [{"curProcess": 1, "limit": 3}]}}})";
            replies["claimActivityReward"] =
                base.empty() ? "1000{}" : replaceAllStr(told, "TYPE", std::to_string(static_cast<int>(type)));
            ActivityMgr::getInstance()->claimActivity("a", 0, false);
            waitForReplies();
            EXPECT_EQ(activities().findActivity("a")->extras[0].curProcess, 1) << base;
            EXPECT_EQ(activities().m_activityContainer.size(), 1u) << base;
        }
    }
}

TEST_F(ActivityRules, TheStreamKeepsProgressAndTheOfflineTableCompletesIt) {
    add(Counter, {{.status = 1, .curProcess = 7}}).basic.curStep = 2;
    OctetsStream stream;
    activities().saveToRecord(stream);
    // Added after saving, so loading must drop it again.
    add(Counter, {}, "later");
    auto& table = ConfigDataManager::getInstance()->m_activityConfigMap;
    table["a"] = {{.id = "a", .title = "Hunt"}, {{.cntTarget = 5}, {.cntTarget = 9}}};
    FileUtils::instance().writeFile("offlineMode.txt", "yes");
    activities().loadFromeRecord(stream, 0, 0);
    // Emptied right after loading, so that the singleton keeps nothing for later tests and the
    // checks below rest on the record alone.
    table.clear();
    ASSERT_EQ(activities().m_activityContainer.size(), 1u);
    const ActivityInfo& read = *activities().findActivity("a");
    EXPECT_EQ(std::tuple(read.basic.title, read.basic.curStep, read.extras.size()),
              std::tuple("Hunt", 2, 2u));
    // Status 1 and progress 7 come from the stream, the target 5 from the table. The table also
    // supplied the title and the second step.
    EXPECT_EQ(std::tuple(read.extras[0].status, read.extras[0].curProcess, read.extras[0].cntTarget),
              std::tuple(1, 7, 5));
}

// Without the table of texts their keys are the formats.
TEST_F(ActivityRules, TimesAreToldAsFarAsTheyCanBeRead) {
    // From noon on 1 January to 13:00 the next day are 25 hours, told as 1 day 1 hour. An activity
    // yet to come counts down to its start, a missing end reads as forever, and a date that cannot
    // be read gives "unknown" and no countdown.
    for (const auto& [start, end, period, left] : std::vector<std::array<const char*, 4>>{
             {"2024-1-1", "2024-1-2-13-0-0", "2024year1month1day-2024year1month2day", "1 day 1 hourend"},
             {"2024-1-1-12-0-59", "", "2024year1month1day-forever", "0 min 59 secstart"},
             {"", "2023-5-6", "0year0month0day-2023year5month6day", "ended"},
             {"", "", "forever", ""},
             {"2024-11", "", "unknown", ""}}) {
        const ActivityInfo activity{{.startTime = start, .endTime = end}};
        EXPECT_EQ(getActivityPeriodDesc(&activity), period);
        EXPECT_EQ(getTimeLabelDesc(&activity), left);
    }
}

TEST_F(ActivityRules, EachChestOwnsAQuarterOfTheBar) {
    const ActivityInfo& chests = add(
        LuckyGacha,
        {{.cntTarget = 10}, {.cntTarget = 30}, {.cntTarget = 60}, {.cntTarget = 100}, {.cntTarget = 999}});
    // Within its quarter the bar grows evenly between two targets: 45 is halfway from 30 to 60, so
    // 50 + 12.5 = 62.5. The fifth step has no share, and values past the fourth target stay at
    // 100.
    for (const auto& [value, percent] :
         std::vector<std::pair<int, float>>{{0, 0}, {10, 25}, {45, 62.5f}, {100, 100}, {500, 100}})
        EXPECT_FLOAT_EQ(ChestTab::getBarPercent(chests, value), percent) << value;
    // A single chest fills its own quarter and no more.
    EXPECT_FLOAT_EQ(ChestTab::getBarPercent(add(LuckyGacha, {{.cntTarget = 10}}), 50), 25);
}

TEST_F(ActivityRules, TheLightStopsOnEveryWonSlotFromEveryStart) {
    std::vector<int> won;
    // Each pair is a start and a stop: 37 gives slots 3 and 7. The first hundred pairs already
    // cover every way from one of ten slots to another, including a stop on the same slot.
    for (int pair = 0; pair < 500; ++pair) won.insert(won.end(), {pair / 10 % 10, pair % 10});
    RunningLight light;
    int lit = -1;
    std::vector<int> stops;
    light.m_onLight = [&](int slot) { lit = slot; };
    light.m_onArrived = [&] { stops.push_back(lit); };
    light.start(won);
    // The frame limit ends the test with a failure if the light never arrives, instead of hanging.
    for (int frame = 0; frame < 100000 && light.getPending() > 0; ++frame) light.updateRunning(1);
    EXPECT_EQ(stops, won);
}

}  // namespace

}  // namespace Orvanta
