#include "engine/platform/JavaBridge.h"
#include "engine/ui/TextField.h"
#include "features/activities/activities/ActivityMgr.h"
#include "journeys/activities/ActivityJourney.h"
#include "journeys/support/Following.h"
#include "journeys/support/NewRecords.h"
#include "journeys/support/Road.h"
#include "testing/server/JsonText.h"

namespace Orvanta {

namespace {

using ActivityWindow = ActivityJourney;

TEST_F(ActivityWindow, ShowsEverySampleActivityWithThoseToClaimFirst) {
    enterWith(
        R"({"offlineReward": {"offlineCopperNum": 5000, "offlineDoubleCopperNum": 10000, "offlineGetDoubleCopperCost": 20}})");
    EXPECT_TRUE(hasDot("actBtn"));
    openWindow();
    const Names rows = rowsOf("leftList");
    ASSERT_GT(rows.size(), 20u);
    EXPECT_EQ(Names(rows.begin(), rows.begin() + 3), (Names{"meal", "serverCard", "welcome"}));
    EXPECT_TRUE(hasDot("meal"));
    EXPECT_FALSE(hasDot(rows[3]));
    for (const char* unlisted : {"godEquip", "levelGifts", "vipFund", "monthCard", "limitedGacha"})
        EXPECT_EQ(std::ranges::count(rows, unlisted), 0) << unlisted;
    for (const std::string& id : rows) {
        chooseEvent(id);
        wait(0.7f);
        look("tab " + id);
    }
    tapAt({1120, 20});
    waitUntil([] { return !topWindow(); });
}

TEST_F(ActivityWindow, EachTabShowsTheNewDay) {
    enterWith(
        R"({"offlineReward": {"offlineCopperNum": 5000, "offlineDoubleCopperNum": 10000, "offlineGetDoubleCopperCost": 20}})");
    const auto readTabs = [this] {
        std::map<std::string, ScreenTexts> tabs;
        for (const std::string& id : rowsOf("leftList")) {
            chooseEvent(id);
            wait(2);
            tabs[id] = readScreen();
        }
        return tabs;
    };
    openWindow();
    readTabs();
    skipDays(1);
    wait(3);
    const auto followed = readTabs();
    closeWindow();
    openWindow();
    for (const auto& [id, anew] : readTabs())
        EXPECT_EQ(tellDifference(followed.contains(id) ? followed.at(id) : ScreenTexts(), anew), "") << id;
}

TEST_F(ActivityWindow, ANewRecordMovesNoRow) {
    enterWith("{}");
    openWindow();
    const Names rows = rowsOf("leftList");
    changeOnServer([](Value& player) { player["growthMoney"] = 1; });
    bringNewRecord();
    EXPECT_EQ(rowsOf("leftList"), rows);
}

TEST_F(ActivityWindow, DropsWhatHasEndedAndTurnsATrailerIntoItsTab) {
    enterDuring({"totalCharge", "goldSpent", "missed"}, [](Value& player) {
        player["activityMap"]["goldSpent"]["base"]["endTime"] = "2024-1-1-11-0-0";
        Value& base = player["activityMap"]["totalCharge"]["base"];
        base["startTime"] = "2024-1-1-13-0-0";
        base["trailerStartTime"] = "2023-12-30";
        base["trailerDesc"] = "The treasury opens at one.";
    });
    EXPECT_TRUE(hasDot("actBtn"));
    openWindow();
    EXPECT_EQ(rowsOf("leftList"), Names{"totalCharge"});
    EXPECT_TRUE(sees("opens at one"));
    EXPECT_TRUE(sees("to start"));
    look("trailer");
    skipTime(3600);
    waitFor("charge-btn");
    EXPECT_FALSE(sees("opens at one"));
}

TEST_F(ActivityWindow, ServesEachMealOnce) {
    enterDuring({"meal"});
    const int energy = record().getEnergyNum();
    chooseEvent("meal");
    tap("eat-bwl");
    waitFor(textWith("Energy"));
    EXPECT_EQ(record().getEnergyNum(), energy + 60);
    EXPECT_FALSE(isShown("eat-bwl"));
    expectAgreementWithServer();

    chooseEvent("meal");
    wait(1.5f);
    look("eaten");
    EXPECT_FALSE(isShown("eat-bwl"));
    skipTime(6 * 3600);
    tapHastily("eat-bwl");
    bringNews();
    waitFor(textWith("Energy"));
    EXPECT_EQ(record().getEnergyNum(), energy + 120);
}

TEST_F(ActivityWindow, RedeemsCodesGivesItsGiftOnceAndOpensTheChatGroup) {
    enterDuring({"redeem", "welcome", "chatGroup"});
    tap("mailBtn");
    tap("Welcome");
    EXPECT_TRUE(sees("type WELCOME into Gift Code"));
    closeWindow();
    const int before = gold();
    chooseEvent("redeem");
    tap("duihuanButton");
    EXPECT_TRUE(sees("Type a code first"));
    for (const char* code : {"NONSENSE", "WELCOME"}) {
        wait(2);
        EXPECT_EQ(gold(), before);
        typeInto("jihuotext", code);
        tap("duihuanButton");
    }
    waitUntil([&] { return gold() == before + 100; });

    chooseEvent("welcome");
    tapHastily("get-btn");
    tapHastily("get-btn");
    waitFor("Claimed");
    EXPECT_EQ(countCalls("getReturnGifts"), 1);
    EXPECT_EQ(gold(), before + 150);
    EXPECT_FALSE(hasDot("welcome"));

    chooseEvent("chatGroup");
    tap("add-btn");
    look("no group");
    EXPECT_TRUE(sees("There is no chat group on this device"));
    wait(3);
    std::string joined;
    JavaBridge::instance().setFunction("org/quarrytop/cpp/GameHelper", "joinQQGroup", "(Ljava/lang/String;)V",
                                       [&](const JavaArguments& given) {
                                           joined = std::get<std::string>(given[0]);
                                           return JavaResult();
                                       });
    tap("add-btn");
    EXPECT_EQ(joined, "rivertown");
    expectAgreementWithServer();
    chooseEvent("welcome");
    EXPECT_TRUE(sees("Claimed"));
}

TEST_F(ActivityWindow, ATypedCodeOutlivesANap) {
    enterDuring({"redeem"});
    chooseEvent("redeem");
    typeInto("jihuotext", "WELCOME");
    skipTime(400);
    wait(3);
    EXPECT_EQ(find<TextField>("jihuotext").getString(), "WELCOME");
}

TEST_F(ActivityWindow, GivesBackWhatWasMissedWhileAway) {
    enterDuring({"missed", "goldSpent"});
    skipDays(3);
    logInAgain();
    const auto [goldBefore, copperBefore] = std::pair(gold(), copper());
    chooseEvent("missed");
    look("missed");
    tap("copperBtn");
    waitUntil([&] { return numberOf("doubleCopperLabel") == 0; });
    EXPECT_TRUE(sees("10000"));
    EXPECT_EQ(numberOf("doubleExpLabel"), 200);
    tap("doubleExpBtn");
    waitUntil([&] { return numberOf("expLabel") == 0; });
    EXPECT_EQ(std::pair(gold(), copper()), std::pair(goldBefore - 40, copperBefore + 10000));
    expectAgreementWithServer();
    openWindow();
    EXPECT_EQ(rowsOf("leftList"), Names{"goldSpent"});
}

TEST_F(ActivityWindow, APanesReplyGoesToTheActivityThatWasTapped) {
    enterDuring({}, [](Value& player) {
        for (const char* id : {"first", "second"}) {
            player["activityMap"][id] = valueOfJson(
                R"({"base": {"type": 1, "title": "Errand"}, "extra": [{"status": 1, "rewardIds": ["Gold_Coin:7"]}]})");
            player["activityMap"][id]["base"]["id"] = id;
        }
    });
    const int before = gold();
    chooseEvent("first");
    failOnServer("claimActivityReward", "1001:1");
    tap("getBtn");
    wait(3);
    failOnServer("claimActivityReward", "slow");
    tapHastily("getBtn");
    topWindow<ActivityUI>()->onActivityClick(&activity("second"));
    ActivityMgr::getInstance()->claimActivity("second", 0, false);
    EXPECT_TRUE(sees("Please wait a moment"));
    waitUntil([&] { return gold() == before + 7; });
    EXPECT_TRUE(activity("first").extras[0].isClaimed());
    EXPECT_TRUE(activity("second").extras[0].isCanbeClimed());
    EXPECT_TRUE(isShown("readyPlate"));
    closeWindow();
    EXPECT_TRUE(isShown(std::to_string(before + 7)));
}

TEST_F(ActivityWindow, NoTabClaimsAStepThatIsMissingOrTripsOverAnErasedActivity) {
    enterWith();
    ActivityRecord& activities = *ActivityRecord::getInstance();
    Names ids;
    for (auto& [id, activity] : activities.m_activityContainer) {
        activity.extras.clear();
        ids.push_back(id);
    }
    openWindow();
    ActivityUI& window = *topWindow<ActivityUI>();
    for (const std::string& id : ids) {
        window.onActivityClick(&activity(id));
        wait(0.2f);
        // Its chests show what they hold.
        if (activity(id).basic.type == static_cast<int>(ActivityType::SignIn)) continue;
        for (const char* button : {"g-bwl", "eat-bwl", "get-bwl", "getBtn", "b1-btn", "add-btn"})
            if (isShown(button)) tapAt(Screen::middleOf(find(button)));
        EXPECT_EQ(topWindow(), &window) << id;
    }
    EXPECT_EQ(countCalls("claimActivityReward"), 0);

    const int before = gold();
    for (const std::string& id : ids) {
        const ActivityRef erased = &activity(id);
        activities.removeActivity(id);
        window.onActivityClick(erased);
        window.OBS_OnClaimActivity(id, 0, true, "");
        wait(0.2f);
    }
    EXPECT_EQ(gold(), before);
    closeWindow();
}

using ActivityRoad = Journey;

TEST_F(ActivityRoad, AFightCountsItsKillsAndHasItsDropsMultiplied) {
    constexpr int kFactor = 100;
    enterAfterStage(2, [](Value& player) {
        player["activityMap"]["drops"] =
            ValueMap{{"base", ValueMap{{"id", "drops"}, {"type", 14}}},
                     {"extra", ValueList{ValueMap{{"status", 0}, {"cntTarget", int{kFactor}}}}}};
        player["activityMap"]["hunt"] = valueOfJson(R"({"base": {"id": "hunt", "type": 4},
            "extra": [{"status": 0, "strTarget": "WOLF_1", "cntTarget": 99}]})");
    });
    const auto materials = [] {
        int total = 0;
        for (const auto& [id, count] : record().firstAttr_ownMaterialMap) total += count;
        return total;
    };
    const auto kills = [] {
        return ActivityRecord::getInstance()->findActivity("hunt")->extras[0].curProcess;
    };
    const int before = materials();
    openMap();
    play("stage2");
    EXPECT_GE(materials(), before + kFactor);
    const int counted = kills();
    EXPECT_GT(counted, 0);
    expectAgreementWithServer();
    EXPECT_EQ(kills(), counted);
}

TEST_F(ActivityRoad, AWinIsClaimedInThePaneAndActivatesTheServerCard) {
    enterAfterStage(7, [](Value& player) {
        player["activityMap"]["patrol"] = valueOfJson(
            R"({"base": {"id": "patrol", "type": 5, "title": "Patrol", "desc": "Win the eighth stage."},
            "extra": [{"status": 0, "strTarget": "stage8", "cntTarget": 1, "desc": "Win stage 8", "rewardIds": ["Gold_Coin:7", "Ore_1:2"]}]})");
    });
    tap("actBtn");
    scrollTo("leftList/serverCard");
    tap("leftList/serverCard");
    tap("Go");
    play("stage8");
    tap("closeBtn");
    waitFor("Activate", 30);
    wait(0.5f);
    tap("g-bwl");
    waitFor("Active");

    const int before = gold();
    scrollTo("leftList/patrol");
    tap("leftList/patrol");
    look("pane");
    tap("getBtn");
    waitUntil([&] { return gold() == before + 7; });
    EXPECT_FALSE(isShown("readyPlate"));
    const auto stagesWon = [] {
        return ActivityRecord::getInstance()->findActivity("stagesWon")->basic.progress;
    };
    EXPECT_EQ(stagesWon(), 1);
    expectAgreementWithServer();
    EXPECT_EQ(stagesWon(), 1);
}

}  // namespace

}  // namespace Orvanta
