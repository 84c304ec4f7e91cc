#include "core/text/TimeTexts.h"
#include "features/activities/signin/SignInLayerV3.h"
#include "features/items/bag/BagLayer.h"
#include "journeys/support/Road.h"
#include "server/NetWorkTime.h"
#include "server/WebServers.h"
#include "server/pending/WaitingChanges.h"
#include "server/record/deed.h"
#include "server/transport/WebServerWaitUI.h"
#include "town/navigation/TownNavigators.h"

namespace Orvanta {
namespace {

// The game stays open over the server's midnight.
class NextMorning : public Journey {
protected:
    struct Count {
        const char* key;
        int GameRecord::*used;
    };
    static constexpr Count kCounts[] = {{"curPvpEnterTimes", &GameRecord::m_SC_CurPvpEnterTimes},
                                        {"curStudyTimes", &GameRecord::m_SC_CurStudyTimes},
                                        {"curSkillPointBuyTimes", &GameRecord::m_SC_CurSkillPointBuyTimes},
                                        {"curEnergyBuyTimes", &GameRecord::m_SC_CurEnergyBuyTimes}};

    static void tire(Value& player) {
        for (const Count& count : kCounts) player[count.key] = 9;
    }
    void enterTired(const Preparation& prepare = nullptr) {
        enterAs("veteran", [&](Value& player) {
            tire(player);
            if (prepare) prepare(player);
        });
    }
    // The game goes on meanwhile, so that nothing but the day has changed.
    void playOverMidnight() {
        skipTime(static_cast<double>(getNetworkTimeAtTotay(24, 0, 0) - NetWorkTime::getTime()) - 100);
        for (int step = 0; step < 2; ++step) {
            wait(1);
            clock_control::advance(99);
        }
    }
    void chooseAPearlToSell() {
        tap("bagBtn");
        tap("materialGround");
        tap(beside("bagListNode", itemBox("Pearl_1")));
        tap("Btn_m");
    }
    bool areCountsNew() {
        return std::ranges::all_of(kCounts, [](const Count& count) { return record().*count.used == 0; });
    }
};

TEST_F(NextMorning, HasNewCountsInTheTownAndInWhateverWindowIsOpen) {
    enterTired([](Value& player) { player["saveSignInDays"] = 3; });
    tap("signBtn");
    tap("d_4/box");
    const int calls = countCalls("getAllRecord");
    skipDays(1);
    waitUntil([&] { return areCountsNew(); });
    wait(1);
    look("calendar of the new day");
    EXPECT_TRUE(topWindow<SignInLayerV3>());
    EXPECT_EQ(countCalls("getAllRecord"), calls + 1);
    tap("d_5/box");
    EXPECT_EQ(numberOf("labelTotal"), 5);
    tap("closeBtn");
    EXPECT_FALSE(topWindow());
    expectAgreementWithServer();
}

TEST_F(NextMorning, ComesAlsoToAPhoneThatFellAsleepWhileTheGameWasLoading) {
    enterTired();
    logOut();
    const int logins = countCalls("loginServer");
    waitUntil([this] { return isShown("sdk-login-btn") || isShown("ServerSelectNode/StartBtn"); }, 60);
    if (isShown("sdk-login-btn")) tapHastily("sdk-login-btn");
    tapHastily("ServerSelectNode/StartBtn");
    waitUntil([&] { return countCalls("loginServer") > logins; });
    wait(0.1f);
    EXPECT_FALSE(areCountsNew());
    skipDays(1);
    waitUntil([this] { return isShown("bagBtn"); }, 30);
    waitUntil([this] { return areCountsNew(); });
}

TEST_F(NextMorning, OpensWhatTheFirstTapAfterTheNightIsOn) {
    enterTired();
    const Vec2 bag = Screen::middleOf(find("bagBtn"));
    for (const char* fault : {"", "slow:1", "1001:1"}) {
        SCOPED_TRACE(fault);
        failOnServer("getAllRecord", fault);
        skipDays(1);
        tapAt(bag);
        waitForWindow<BagLayer>();
        wait(3);
        ASSERT_TRUE(topWindow<BagLayer>());
        tap("BagItem/ButtonBack");
        waitUntil([] { return !topWindow(); });
    }
}

TEST_F(NextMorning, FindsThePlayerWhereHeStood) {
    enterTired();
    const auto openLeaderSkills = [this] { tap("skillBtn"); };
    const auto openManuals = [] { TownNavigators::showDhammaUI(""); };
    const auto openArtifacts = [this] { tap("shenqiBtn"); };
    const auto openForge = [] { TownNavigators::showForgeUI(false); };
    for (const std::function<void()>& open : {std::function<void()>(openLeaderSkills),
                                              {openManuals},
                                              {openArtifacts},
                                              {openForge},
                                              {TownNavigators::showPolicyLayer},
                                              {TownNavigators::showAchLayer},
                                              {TownNavigators::showGoldMineLayer},
                                              {TownNavigators::showBossUI},
                                              {TownNavigators::showGuildUI}}) {
        open();
        waitUntil([] { return topWindow() && WebServerWaitUI::getUI()->getRequestCount() == 0; });
        wait(1);
        const std::string place = Screen::describe(*topWindow());
        SCOPED_TRACE(place);
        look(place + " before");
        skipDays(1);
        wait(3);
        ASSERT_TRUE(topWindow());
        EXPECT_EQ(Screen::describe(*topWindow()), place);
        look(place + " after");
        while (topWindow()) ModuleUI::popWindowAtOnce();
        wait(1);
    }
}

// After minutes, not only after nights: a tap would raise or claim something else.
TEST_F(NextMorning, LeavesOpenWhatThePlayerHadChosen) {
    struct Choice {
        std::vector<const char*> taps;
        const char* sight;
    };
    enterTired();
    for (const auto& [taps, sight] : {Choice{{"skillBtn", "Bram"}, "Splitting blow"},
                                      {{"petBtn", "draftInfoNode/rightBtn"}, "Locked"},
                                      {{"mailBtn", "Supplies"}, "Ore never goes amiss."},
                                      {{"rankBtn", "rankTypeNode_2"}, "You are in no guild."},
                                      {{"vipBtn", "TequanBtn"}, "20 shakes of the money tree a day"},
                                      {{"headNode", "title-tab"}, "Own 5 heroes"},
                                      {{"carnivalBtn", "Tavern"}, "Draw 3 times for copper"},
                                      {{"sevenDayTargetBtn", "Day 3"}, "Reach level 9"},
                                      {{"actBtn", "River Patrol"}, "Bandits are back"}}) {
        SCOPED_TRACE(sight);
        for (const char* target : taps) tap(target);
        waitUntil([&] { return sees(sight); });
        const int calls = countCalls("getAllRecord");
        skipTime(301);
        wait(3);
        EXPECT_EQ(countCalls("getAllRecord"), calls + 1);
        EXPECT_TRUE(sees(sight));
        while (topWindow()) ModuleUI::popWindowAtOnce();
        wait(1);
    }
}

TEST_F(NextMorning, ComesWhenSomebodyHasSetTheClockBack) {
    enterTired();
    const int calls = countCalls("getAllRecord");
    clock_control::setNow(now() - 3600);
    wait(3);
    EXPECT_EQ(countCalls("getAllRecord"), calls + 1);
}

// Nobody could see them again.
TEST_F(NextMorning, LeavesPaidResultsToThePlayer) {
    enterTired();
    tap("shenqiBtn");
    for (int step = 0; step < 3; ++step) tap("levelUpBtn");
    wait(5);
    tap("slotBtn1");
    tap("xilianLayer/xlTenBtn");
    tap("checkBox3");
    tap("xilianTenLayer/xlTenBtn");
    waitFor("doBtn");
    skipDays(1);
    wait(3);
    look("results of yesterday");
    tap("doBtn");
    tap("xlBtn");
    skipDays(1);
    wait(3);
    tap("replaceBtn");
    EXPECT_EQ(countCalls("xilianReplace"), 1);
    expectAgreementWithServer();
}

TEST_F(NextMorning, LeavesTheMapAndTheTeamAsTheyWereChosen) {
    enterAfterStage(11);
    openMap();
    tap("HardDifBtn");
    waitForMap();
    skipTime(301);
    wait(3);
    tapStage("stage1");
    EXPECT_TRUE(sees("Energy cost: 12"));
    tap("roleNode2");
    tap("Bram");
    const std::vector<int> team = record().getCurRoleIds(StageType::Normal);
    skipTime(301);
    wait(3);
    EXPECT_EQ(record().getCurRoleIds(StageType::Normal), team);
}

TEST_F(NextMorning, ComesWhenTheServersDayEnds) {
    enterTired([](Value& player) { player["daymission_fresh_time"] = static_cast<int>(now()) + 200; });
    const int calls = countCalls("getAllRecord");
    clock_control::advance(150);
    wait(5);
    EXPECT_EQ(countCalls("getAllRecord"), calls);
    clock_control::advance(50);
    wait(10);
    EXPECT_EQ(countCalls("getAllRecord"), calls + 1);
}

TEST_F(NextMorning, ComesWithoutANap) {
    enterTired();
    playOverMidnight();
    waitUntil([&] { return areCountsNew(); });
}

TEST_F(NextMorning, ComesWithAnotherTimeZone) {
    enterTired();
    const int calls = countCalls("getAllRecord");
    setenv("TZ", "UTC-9", 1);
    tzset();
    skipTime(20);
    waitUntil([&] { return countCalls("getAllRecord") > calls; });
}

// Else a deed whose reply is lost about midnight would seem to be done.
TEST_F(NextMorning, IsNoTraceOfADeed) {
    enterTired([](Value& player) {
        player["daymission_chestClaimed"] = ValueList{Value(true), Value(true)};
        player["vipTequanStatusMap"]["1"] = true;
    });
    skipTime(static_cast<double>(getNetworkTimeAtTotay(24, 0, 0) - NetWorkTime::getTime()) - 60);
    chooseAPearlToSell();
    const PlayerDescription before = describePlayer();
    const int pearls = countOf("Pearl_1");
    clock_control::advance(static_cast<double>(getNetworkTimeAtTotay(24, 0, 0) - NetWorkTime::getTime()) + 1);
    failOnServer("sellMaterial", "errorPage:1");
    tap("sellBtn");
    EXPECT_EQ(countCalls("sellMaterial"), 1);
    EXPECT_NE(describePlayer().ofTheDay.value, before.ofTheDay.value);
    EXPECT_EQ(describePlayer().lasting, before.lasting);
    look("the next day");
    EXPECT_TRUE(sees("The server can't be reached."));
    tap("Confirm");
    tap("Cancel");
    tap("sellBtn");
    EXPECT_EQ(countOf("Pearl_1"), pearls - 1);
}

TEST_F(NextMorning, IsNoTraceWhenItEndsTheWeeksTargetsEither) {
    enterTired();
    skipTime(static_cast<double>(record().m_sevenDayTargetEndTime - NetWorkTime::getTime()) - 60);
    wait(4);
    chooseAPearlToSell();
    clock_control::advance(120);
    failOnServer("sellMaterial", "errorPage:1");
    tap("sellBtn");
    EXPECT_EQ(countCalls("sellMaterial"), 1);
    EXPECT_TRUE(sees("The server can't be reached."));
}

TEST_F(NextMorning, ServesMealsAndEndsEventsWhichAreNoTraceEither) {
    enterTired();
    tap("actBtn");
    tap("eat-bwl");
    for (const double rest : {getTimeAtTotay(18, 30, 0) - now(), 60 * 24 * 3600.0}) {
        skipTime(rest);
        wait(4);
        tap("closeBtn");
        const std::string before = describePlayer().ofTheDay.value;
        bool isTaken = false;
        WebServers::loadRecord([&](bool isOk) { isTaken = isOk; });
        waitUntil([&] { return isTaken; });
        EXPECT_EQ(describePlayer().ofTheDay.value, before);
        tap("actBtn");
    }
}

TEST_F(NextMorning, ComesOnTheMapAndAfterABattleButNotInIt) {
    enterAfterStage(3, tire);
    openMap();
    skipDays(1);
    waitUntil([&] { return areCountsNew(); });

    const int calls = countCalls("getAllRecord");
    tapStage("stage1");
    tap("fightBtn");
    waitForBattle();
    skipDays(1);
    wait(3);
    EXPECT_EQ(countCalls("getAllRecord"), calls);
    winTheBattle();
    tap("toMapBtn");
    waitUntil([&] { return countCalls("getAllRecord") > calls; }, 120);
}

TEST_F(NextMorning, WaitsForAServerThatIsAway) {
    enterTired();
    failOnServer("getAllRecord", "silent:1");
    skipDays(1);
    wait(5);
    EXPECT_FALSE(areCountsNew());
    EXPECT_FALSE(topWindow());
    waitUntil([&] { return areCountsNew(); }, 120);
}

TEST_F(NextMorning, KeepsWhatTheServerHasNotHeardOf) {
    enterTired();
    record().setGuideStatus("guide_made_up", true);
    ASSERT_FALSE(WaitingChanges::getInstance()->list().empty());
    skipDays(1);
    waitUntil([&] { return areCountsNew(); });
    EXPECT_TRUE(record().getIsCompletedByGuideId("guide_made_up"));
    EXPECT_TRUE(onServer()["guideStatusMap"]["guide_made_up"].asBool());
}

}  // namespace
}  // namespace Orvanta
