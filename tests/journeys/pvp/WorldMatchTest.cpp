/*
 * Follows the world match on its screen and on the test server, from registration through the
 * fights and bets to the mails that pay. A round's number is the server's time divided by the
 * length of a round, so tests pick their moment by skipping time and get the expected results from
 * WorldMatchRound::play() for that number. Faults are set by the name of a server function, and
 * the tests then look at the windows, the copper and the count of calls. Helpers that read the
 * present round must run before it turns.
 */
#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "engine/ui/ListView.h"
#include "journeys/support/Town.h"
#include "modes/pvp/worldmatch/GuessLayer.h"
#include "modes/pvp/worldmatch/GuessRecordLayer.h"
#include "modes/pvp/worldmatch/HistoryLayer.h"
#include "modes/pvp/worldmatch/MatchInLayer.h"
#include "modes/pvp/worldmatch/MatchRuleUI.h"
#include "modes/pvp/worldmatch/WorldMatchMainScene.h"
#include "server/NetWorkTime.h"
#include "testing/Townsfolk.h"
#include "testing/server/GameServer.h"
#include "testing/server/rules/WorldMatchRound.h"

using namespace Orvanta;

namespace {

using Numbers = std::vector<int>;

constexpr int kRound = WorldMatchRound::kSeconds;

// Rounds are counted from the clock's zero: at two and a half rounds this gives 2.
int getRoundNumber() {
    return static_cast<int>(now()) / kRound;
}

std::string nameOf(int player) {
    return kTownsfolk.at(player).name;
}

// How the townsperson at the top of the bracket does in each round.
bool winsQuarterFinal(int round) {
    return WorldMatchRound::play(round).bracket[0].winner == 0;
}
// The quarter-finals stand at 0 to 3 of the bracket, so 4 is the first semi-final. A winner is the
// number of a fighter, not a side of the match.
bool winsSemiFinal(int round) {
    return WorldMatchRound::play(round).bracket[4].winner == 0;
}

class WorldMatchMails : public Journey {
protected:
    // Reads the mails from the server's record, so the game needn't have fetched them. A reward of
    // "Copper_Coin:4000" gives 4000.
    Numbers listCopper(const std::string& account) {
        Numbers copper;
        Value player = onServer(account);
        for (auto [id, mail] : player["mailDataMap"].asMap())
            if (mail["sendBy"] == Value("The world match"))
                copper.push_back(
                    std::atoi(mail["reward"].asString().substr(std::strlen("Copper_Coin:")).c_str()));
        return copper;
    }
};

class WorldMatch : public WorldMatchMails {
protected:
    void SetUp() override {
        Journey::SetUp();
        enterAs("veteran");
    }

    // As that phase begins, the next time that it does in a round like this.
    void enterIn(int phase, const std::function<bool(int round)>& isWanted = nullptr) {
        waitForTown();
        const int begin = (phase - 1) * WorldMatchRound::kPhaseSeconds;
        // Adding a round before the last remainder keeps the result from going negative. Were a
        // round 300 seconds, going from second 50 to second 20 would take (300 + 20 - 50) % 300 =
        // 270.
        skipTime((kRound + begin - static_cast<int>(now()) % kRound) % kRound);
        // Counts from the round reached by the first skip. Whole rounds are added after it, so the
        // phase stays the same. A wish that no round fulfils would never end.
        int rounds = 0;
        while (isWanted && !isWanted(getRoundNumber() + rounds)) ++rounds;
        skipTime(rounds * kRound);
        walkIn();
    }

    void walkIn() {
        waitForTown();
        WorldMatchMainScene::jumpToThisScene();
        waitForScene();
    }

    void waitForScene() {
        // The label alone isn't enough: while touches are off or a request is awaited, the scene
        // isn't ready for a tap.
        waitUntil([this] {
            return isShown("timeInfoLabel") && director().events().areTouchesEnabled() && !isWaiting();
        });
    }

    // The buttons share a lock of one second.
    void press(const Target& button) {
        wait(1);
        tap(button);
    }

    // Answers the numbers, from 1 to count, whose nodes can be seen: with "jcBtn" and 7 it gives
    // {5, 6} when the semi-finals are open for bets.
    Numbers shown(const std::string& name, int count) const {
        Numbers numbers;
        for (int number = 1; number <= count; ++number)
            if (isShown(name + std::to_string(number))) numbers.push_back(number);
        return numbers;
    }

    std::size_t countRows() { return find<ListView>("listview").getItems().size(); }

    // Follows the window of one stage from its opening to its closing by itself. The list keeps
    // three rows at most, so four fights leave 3 and two leave 2.
    void watchFights(const std::string& turn, std::size_t fights) {
        waitUntil([] { return topWindow<MatchInLayer>(); }, 25);
        EXPECT_TRUE(sees(turn));
        waitFor("Fight " + std::to_string(fights), 20);
        wait(2.2f);
        EXPECT_EQ(countRows(), std::min<std::size_t>(fights, 3));
        look(turn);
        waitUntil([] { return !topWindow(); }, 10);
    }

    // The present one, with those who have registered.
    WorldMatchRound getRound() {
        const int number = getRoundNumber();
        return WorldMatchRound::play(
            number, server().getAccounts().loadShared(1)["worldMatch"][std::to_string(number)]);
    }

    // Those of the winners of the first matches.
    Numbers getLitLines(int matches) {
        const auto bracket = getRound().bracket;
        Numbers lines;
        // Each match has two lines, the odd one for its first fighter. If the second one wins
        // match 2, that is 2 * 2 + 2 = 6.
        for (int match = 0; match < matches; ++match)
            lines.push_back(2 * match + (bracket[match].winner == bracket[match].one ? 1 : 2));
        return lines;
    }

    // Chooses the player and the stake but doesn't place the bet, so that a test can let time pass
    // or set a fault before it.
    void betOnFirst(const std::string& checkBox) {
        press("jcBtn1");
        tap("guessLayer/infoNode1/checkBtn");
        tap(checkBox);
    }

    void readTheLogs() {
        press("myMatchBtn");
        wait(0.5f);
        look("own fights");
        EXPECT_THAT(textOf("matchInLayer"), testing::HasSubstr("Rowan"));
        tap("matchInLayer/closeBtn");
        press("historyBtn");
        wait(1.5f);
        EXPECT_EQ(countRows(), 8u);
        // The history tells of the round before this one, hence the number less one; its last row
        // holds the eighth place.
        const int last = WorldMatchRound::play(getRoundNumber() - 1).getStandings().back();
        EXPECT_THAT(textOf("historyLayer/listview"), testing::HasSubstr("8 " + nameOf(last)));
        look("history");
        tap("historyLayer/closeBtn");
    }

    void readTheRules() {
        // Puts a known item into the last entry of the rewards, so that its name and amount can be
        // looked for in the text.
        ConfigDataManager::getInstance()->m_worldMatchRewardMap.rbegin()->second.rewards = {"Ore_1:2"};
        wait(1);
        tapHastily("ruleBtn");
        wait(0.2f);
        // A second touch soon after the first, while the window may still be opening, must leave
        // the rules open.
        tapAt({1096, 602});
        wait(0.5f);
        EXPECT_TRUE(topWindow<MatchRuleUI>() && sees("Ranks 2-10") && sees("x8000") && sees("bet copper"));
        EXPECT_TRUE(sees("Iron ore x2"));
        look("rules");
        tapAt({568, 400});
    }

    // Ticking box 3 replaces box 2, and ticking it again leaves no stake. Choosing player 1 after
    // player 2 must leave a single mark. At the end the stake of box 2, which is 5000, and player
    // 1 are chosen, and the caller's checks build on that.
    void chooseStakeAndPlayerAfterSomeSlips() {
        tap("checkBox2");
        tap("checkBox3");
        tap("checkBox3");
        tap("betBtn");
        EXPECT_TRUE(sees("Choose a stake"));
        tap("checkBox2");
        press("betBtn");
        EXPECT_TRUE(sees("Choose a player"));
        tap("guessLayer/infoNode2/checkBtn");
        tap("guessLayer/infoNode1/checkBtn");
        EXPECT_EQ(Screen::findAll("chooseSpr").size(), 1u);
        look("bet");
    }
};

TEST_F(WorldMatch, IsFollowedThroughAllItsPhases) {
    waitForTown();
    // Goes to the start of the next round, where registration is open; exactly at a start it skips
    // a whole round.
    skipTime(kRound - static_cast<int>(now()) % kRound);
    tapInWorld("wulinDoor");
    waitForScene();
    look("registration");
    failOnServer("congressRegister", "cutOff:1");
    tap("joinBtn");
    EXPECT_TRUE(sees("Registered"));
    // After a new login the scene has to learn of the registration from the server, so this shows
    // that it was kept there.
    logInAgain();
    walkIn();
    EXPECT_TRUE(sees("Registered"));
    press("myMatchBtn");
    EXPECT_TRUE(sees("no fights yet"));
    // With no fights yet, the answer must come without asking the server.
    EXPECT_EQ(countCalls("congressMyRaceLog"), 0);

    watchFights("Preliminaries", 2);
    EXPECT_FALSE(isShown("joinBtn"));
    waitFor(textWith("Quarter-finals in"));
    EXPECT_TRUE(sees("Rowan")) << "is as strong as some of the eight";
    EXPECT_EQ(shown("jcBtn", 7), (Numbers{1, 2, 3, 4}));
    look("bracket");

    watchFights("Quarter-finals", 4);
    // The fights are over, but the next phase hasn't come: the results still stand at zero and no
    // bets are offered.
    EXPECT_EQ(textOf("smallResultNode4"), "0:0");
    EXPECT_EQ(shown("jcBtn", 7), Numbers{});
    waitFor(textWith("Semi-finals in"));
    EXPECT_EQ(shown("mt", 14), getLitLines(4));
    EXPECT_EQ(shown("jcBtn", 7), (Numbers{5, 6}));
    EXPECT_EQ(shown("smallResultNode", 7), (Numbers{1, 2, 3, 4}));

    watchFights("Semi-finals", 2);
    watchFights("Final", 1);
    EXPECT_FALSE(isShown("campionNode"));
    waitFor("campionNode", 20);
    const WorldMatchRound round = getRound();
    EXPECT_EQ(textOf("campionNode/nameLabel"),
              onServer(round.fighters[round.getStandings().front()].account)["recordName"].asString());
    EXPECT_EQ(shown("mt", 14), getLitLines(7));
    look("champion");

    readTheLogs();

    readTheRules();

    // Read before the wait, during which the round turns.
    const int number = numberOf("numberNode");
    waitFor("joinBtn", 20);
    EXPECT_EQ(numberOf("numberNode"), number + 1);
    EXPECT_FALSE(isShown("campionNode"));
    tap("closeBtn");
    waitForTown();
}

TEST_F(WorldMatch, TakesOneBetForEachStageAndTellsHowItEnded) {
    // The first fighter must win the quarter-final and lose the semi-final, so that two bets on
    // the same name end differently.
    enterIn(3, [](int round) { return winsQuarterFinal(round) && !winsSemiFinal(round); });
    const int copper = record().m_saveCopper;
    press("jcBtn1");
    chooseStakeAndPlayerAfterSomeSlips();

    // One coin less than the stake of 5000: the game must refuse by itself, without a call.
    record().m_saveCopper = 4999;
    press("betBtn");
    EXPECT_EQ(countCalls("congressBetting"), 0);
    ModuleUI::popWindowAtOnce();
    record().m_saveCopper = copper;
    press("betBtn");
    waitUntil([] { return !topWindow(); });
    EXPECT_EQ(record().m_saveCopper, copper - 5000);
    // Another match of the same stage counts as the same bet.
    press("jcBtn3");
    EXPECT_TRUE(sees("already"));

    tap("closeBtn");
    enterIn(5);
    press("jcBtn6");
    // The button belongs to one semi-final, yet the four players of both are offered.
    EXPECT_EQ(shown("guessLayer/infoNode", 8), (Numbers{1, 2, 3, 4}));
    tap("guessLayer/infoNode1/checkBtn");
    tap("checkBox1");
    failOnServer("congressBetting", "slow:1");
    tap("betBtn");
    // Longer than the buttons' lock of one second, so that only the pending request can stop the
    // second touch. The two calls counted below are one for each stage.
    wait(1.2f);
    tapAt(Screen::middleOf(find("betBtn/Button")));
    waitUntil([] { return !topWindow(); });
    EXPECT_EQ(countCalls("congressBetting"), 2);

    logInAgain();
    enterIn(7);
    press("guessRecordBtn");
    EXPECT_EQ(textOf("nameLabel1") + textOf("coinLabel1") + textOf("resultLabel1"), "Mira5000Right");
    EXPECT_EQ(textOf("nameLabel2") + textOf("resultLabel2") + textOf("resultLabel3"), "MiraWrong---");
    look("bets");
    EXPECT_EQ(record().m_saveCopper, copper - 6000);
    // Phase 7 belongs to the round in which the bets were placed, so its number still fits. Only
    // the quarter-final bet was right, hence a single mail.
    const int prize =
        WorldMatchRound::play(getRoundNumber()).payFor(SchedulePhase::BeforeQuarterFinals, 0, 5000);
    EXPECT_EQ(listCopper("veteran"), Numbers{prize});
}

TEST_F(WorldMatch, BetsThatComeLateLeaveTheFightsInFront) {
    enterIn(2);
    failOnServer("congressBettingLog", "slow:1");
    tapHastily("guessRecordBtn");
    waitUntil([] { return topWindow<MatchInLayer>(); });
    // Time for the slow answer to arrive. It mustn't put the bets over the fights.
    wait(3);
    EXPECT_TRUE(topWindow<MatchInLayer>());
    waitUntil([] { return !topWindow(); }, 60);
    press("guessRecordBtn");
    EXPECT_TRUE(isShown("nameLabel1"));
}

TEST_F(WorldMatch, AFingerThatStaysAsTheBetsOpenOpensNoSecondOnes) {
    enterIn(2);
    waitUntil([] { return topWindow<MatchInLayer>(); });
    waitUntil([] { return !topWindow(); }, 60);
    failOnServer("congressBettingLog", "slow:1");
    tapHastily("guessRecordBtn");
    // The finger goes down again while the first request is pending and is lifted only once the
    // window is open. One window in the stack means that it has asked for no other.
    touchAt(Screen::middleOf(find("guessRecordBtn")));
    waitUntil([] { return topWindow<GuessRecordLayer>(); });
    lift();
    wait(2);
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
}

TEST_F(WorldMatch, ARightBetIsPaidToWhoHasLeft) {
    enterIn(3, winsQuarterFinal);
    betOnFirst("checkBox1");
    tap("betBtn");
    waitUntil([] { return !topWindow(); });
    tap("closeBtn");
    waitForTown();
    skipTime(60);
    tap("friendBtn");
    tap("close-btn");
    tap("mailBtn");
    EXPECT_TRUE(sees("A right bet"));
}

TEST_F(WorldMatch, ABetIsSettledByItsOwnRoundAtALaterLogin) {
    std::size_t rightBets = 0;
    for (const bool isRight : {true, false})
        for (const int rounds : {3, 3 * WorldMatchRound::kInADay}) {
            // The result must differ from that of the round reached later and of the one before
            // it, as the skip below ends 60 seconds short. For a right bet and 3 rounds, round N
            // is won while N + 2 and N + 3 are lost, so settling by the wrong round would change
            // the count of mails.
            enterIn(3, [&](int round) {
                return winsQuarterFinal(round) == isRight && winsQuarterFinal(round + rounds) != isRight &&
                       winsQuarterFinal(round + rounds - 1) != isRight;
            });
            betOnFirst("checkBox1");
            tap("betBtn");
            waitUntil([] { return !topWindow(); });
            tap("closeBtn");
            waitForTown();
            skipTime(rounds * kRound - 60);
            logInAgain();
            // The mails stay from pass to pass, so the expected counts are 1, 2, 2 and 2.
            rightBets += isRight;
            EXPECT_EQ(listCopper("veteran").size(), rightBets) << rounds;
            tap("mailBtn");
            EXPECT_EQ(Screen::findAll(textWith("A right bet")).size(), rightBets) << rounds;
            ModuleUI::popWindow();
        }
}

TEST_F(WorldMatch, AFailedBetCanBePlacedAgainAndIsPaidOnce) {
    enterIn(3);
    const int copper = record().m_saveCopper;
    failOnServer("congressBetting", "1001:1");
    betOnFirst("checkBox1");
    tap("betBtn");
    tap("Confirm");
    // The stake must be back before the next try, or the check for 1000 less couldn't tell one
    // payment from two.
    waitUntil([&] { return record().m_saveCopper == copper; });
    press("betBtn");
    waitUntil([] { return !topWindow(); });
    EXPECT_EQ(record().m_saveCopper, copper - 1000);
    logInAgain();
    EXPECT_EQ(record().m_saveCopper, copper - 1000);
}

TEST_F(WorldMatch, ABetThatComesTooLateIsToldSo) {
    enterIn(3);
    const int copper = record().m_saveCopper;
    betOnFirst("checkBox1");
    // The choice is made in time, but the fights come and go above the window, so the bet is
    // placed after its stage has ended.
    waitUntil([] { return topWindow<MatchInLayer>(); }, 30);
    waitUntil([] { return !topWindow<MatchInLayer>(); }, 60);
    press("betBtn");
    EXPECT_TRUE(sees("No bets are taken"));
    EXPECT_FALSE(topWindow());
    EXPECT_EQ(record().m_saveCopper, copper);
}

TEST_F(WorldMatch, AClockAheadOfTheServersShowsNoFightsAgain) {
    enterIn(2);
    // The game now reaches the end of a phase three seconds before the server does, and mustn't
    // open the same fights again in that gap.
    NetWorkTime::m_localSubWeb -= 3;
    waitForWindow<MatchInLayer>();
    waitFor(textWith("Quarter-finals in"), 35);
    wait(2);
    EXPECT_EQ(topWindow(), nullptr);
}

TEST_F(WorldMatch, GoesOnBehindTheAlertOfAFailedRequest) {
    // Cuts off the time, which changes by the second: "Preliminaries in 00:00:10" becomes
    // "Preliminaries in ". Without "00:" the whole text is returned.
    const auto namePhase = [this] {
        const std::string countdown = textOf("timeInfoLabel");
        return countdown.substr(0, countdown.find("00:"));
    };
    for (const char* fault : {"1001:1", "silent:1"}) {
        SCOPED_TRACE(fault);
        failOnServer("congressInfo", "1001:1");
        enterIn(3);
        waitFor("Confirm");
        // The name comes from a later, successful request, while the alert of the failed one is
        // still open.
        waitFor("Mira", 20);
        EXPECT_TRUE(isShown("Confirm"));

        tap("Confirm");
        failOnServer("congressPhaseInfo", fault);
        const std::string phase = namePhase();
        waitFor("Confirm", 60);
        EXPECT_EQ(namePhase(), phase);
        waitUntil([&] { return namePhase() != phase; }, 20);
        EXPECT_TRUE(isShown("Confirm"));
        ModuleUI::clearAllWindow();
        tap("closeBtn");
    }
}

TEST_F(WorldMatch, TellsOnceOfAServerThatStaysInTrouble) {
    for (const char* function : {"congressInfo", "congressPhaseInfo"}) {
        SCOPED_TRACE(function);
        failOnServer(function, "1001");
        enterIn(3);
        waitFor("Confirm", 60);
        tap("Confirm");
        // Lets three more requests go by and looks before each second of waiting that no new alert
        // has come.
        for (const int calls = countCalls(function); countCalls(function) < calls + 3; wait(1))
            ASSERT_FALSE(isShown("Confirm"));
        failOnServer(function, "");
        waitFor("Mira", 20);
        ModuleUI::clearAllWindow();
        tap("closeBtn");
    }
}

TEST_F(WorldMatch, OutlastsFailuresAndShortData) {
    failOnServer("congressRegister", "1001");
    enterIn(1);
    tap("joinBtn");
    EXPECT_TRUE(sees("Closed"));

    const SinglePlayerInfo ann{.iconIndex = 99, .recordId = "a", .name = "Ann"},
        bo{.recordId = "b", .name = "Bo"};
    auto& scene = *Screen::findAround<WorldMatchMainScene>(&find("joinBtn"));
    const int time = static_cast<int>(NetWorkTime::getTime());
    // An end that is five seconds past still shows ten seconds to go, and a place without a player
    // gets dashes.
    scene.refreshByScheduleData({.matchDataVec = {{ann, bo}}, .nextScheduleLeftTime = time - 5});
    EXPECT_TRUE(sees("Preliminaries in 00:00:10"));
    EXPECT_EQ(textOf("infoNode1") + "|" + textOf("infoNode3"), "Ann 0|------ ------");
    press("jcBtn1");
    EXPECT_TRUE(sees("No bets are taken"));

    // The phase is a late one, but there are only two entries. The missing ones must leave the
    // window for bets empty.
    scene.refreshByScheduleData({.matchDataVec = {{ann, bo}, {ann, bo, "b", "1:2"}},
                                 .nextScheduleLeftTime = time + 100,
                                 .curPhase = 7});
    EXPECT_EQ(shown("mt", 14), Numbers{2});
    press("jcBtn1");
    EXPECT_EQ(shown("guessLayer/infoNode", 8), Numbers{});
    tap("guessLayer/closeBtn");

    // Ten entries, the first of them blank. The blank one is passed over, so Ann takes node 1, and
    // the rest is cut to eight. As she is already bet on, her mark is set and the button is off.
    std::vector<SinglePlayerInfo> crowd(10, bo);
    crowd[0] = {};
    crowd[1] = ann;
    showWindow(GuessLayer::create(crowd, SchedulePhase::BeforeFinal, "a", {5}));
    wait(0.3f);
    EXPECT_EQ(shown("guessLayer/infoNode", 8).size(), 8u);
    EXPECT_EQ(shown("checkBox", 3), Numbers{1});
    EXPECT_TRUE(isShown("guessLayer/infoNode1/chooseSpr") && !find<Widget>("betBtn/Button").isEnabled());
    tap("guessLayer/closeBtn");

    // Joined at its third fight, a gap; it closes itself from under another window.
    const MatchMsgData fight{.desc = "Seen", .playerInfoOne = ann, .playerInfoTwo = bo};
    // Four seconds have passed at two for each fight, so 4 / 2 = 2 is the index of the blank
    // entry. No row appears until the fourth fight.
    showWindow(
        MatchInLayer::create({static_cast<int>(NetWorkTime::getTime()) - 4, 2, {fight, fight, {}, fight}}));
    wait(0.5f);
    EXPECT_EQ(countRows(), 0u);
    waitFor("Seen");
    showWindow(HistoryLayer::create({{}, bo}));
    waitUntil([] { return ModuleUI::s_waitingStack.size() == 1; });
    wait(0.5f);
    // The blank first entry keeps its row, so Bo still has place 2.
    EXPECT_EQ(textOf("listview"), "1 --- Power --- 2 Bo Power 0");
}

TEST_F(WorldMatch, NamesTheSamePowerAsTheLeaderboard) {
    enterIn(3);
    const std::string power = textOf("infoNode1/powerLabel");
    tap("closeBtn");
    waitForTown();
    tap("rankBtn");
    scrollTo("Mira");
    EXPECT_TRUE(sees(power));
}

// By that a bet is judged, and paid. A night brings most of them into guilds.
TEST_F(WorldMatch, TellsByThePowersWhoIsTheStronger) {
    for (const int days : {0, 1}) {
        skipDays(days);
        enterIn(3);
        std::map<std::string, int> powers;
        for (const int slot : shown("infoNode", 8)) {
            const std::string card = "infoNode" + std::to_string(slot);
            powers[textOf(card + "/nameLabel")] = numberOf(card + "/powerLabel");
        }
        std::vector<int> fromTheStrongest;
        // Goes through the fighters in the order of the round and keeps those whose names are on
        // the screen.
        for (const WorldMatchRound::Fighter& fighter : getRound().fighters)
            if (const int* power = findRecord(powers, onServer(fighter.account)["recordName"].asString()))
                fromTheStrongest.push_back(*power);
        // Needed before the check of the order, which a short or empty list would pass too easily.
        EXPECT_EQ(fromTheStrongest.size(), 8u);
        EXPECT_TRUE(std::ranges::is_sorted(fromTheStrongest, std::greater()))
            << testing::PrintToString(fromTheStrongest);
        tap("closeBtn");
    }
}

// Both the new record and the countdown ask for them.
TEST_F(WorldMatch, ANapThatEndsAmidFightsShowsThemOnce) {
    enterIn(3);
    // Makes the answers slow enough for both requests to be under way together.
    setLatency([] { return 0.7; });
    skipTime(2 * kRound + 21);
    waitForWindow<MatchInLayer>();
    wait(3);
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
}

TEST_F(WorldMatch, ARoundSpentAsleepEndsInAnotherMatch) {
    enterIn(3);
    const int number = numberOf("numberNode");
    betOnFirst("checkBox1");
    tap("betBtn");
    waitUntil([] { return !topWindow(); });
    skipTime(kRound);
    waitUntil([&] { return numberOf("numberNode") == number + 1; });
    betOnFirst("checkBox1");
    // The window still holds a choice made for a round that is now over, so the bet must be
    // refused.
    skipTime(kRound);
    press("betBtn");
    EXPECT_TRUE(sees("No bets are taken"));
}

// Nobody's game asks for a record meanwhile.
TEST_F(WorldMatchMails, PayEachDayOnceForItsRegistrations) {
    constexpr int kDay = 24 * 3600, kPrize = 4000;
    for (const auto& [secondOfDay, paid] : std::vector<std::pair<int, Numbers>>{
             {kDay / 2, {}}, {kDay - kRound, {}}, {0, {kPrize}}, {0, {kPrize, kPrize}}}) {
        // Moves to the next time that this second of the day comes: from noon to second 0 it is
        // 43200 seconds. The two registrations of the first day bring one prize at midnight, and
        // the one made then brings the second a day later.
        clock_control::advance(kDay - std::fmod(now() - secondOfDay, kDay));
        EXPECT_EQ(callAs("juno", "congressRegister"), "done");
        EXPECT_EQ(listCopper("juno"), paid) << secondOfDay;
    }
}

}  // namespace
