// What the game did at once stays, whatever becomes of the connection and of the game.
#include "app/platform/channels/TovixSDKApi.h"
#include "features/activities/missions/DayMissionManager.h"
#include "features/activities/missions/MissionManager.h"
#include "features/activities/missions/StatisticsManager.h"
#include "features/characters/skills/SkillUpgradeUI.h"
#include "journeys/battle/DrillJourney.h"
#include "server/pending/OpenOrders.h"
#include "testing/phone/PublisherSdk.h"
#include "testing/server/GameServer.h"

namespace Orvanta {
namespace {

class WhatWaits : public DrillJourney {
protected:
    // The count as the game has it in memory; playedOnServer reads the same mission from the
    // server's record. Comparing both tells progress that is merely shown from progress that is
    // saved.
    static int played(const std::string& mission) {
        return DayMissionManager::getInstance()->m_dayMissions.at(mission).processCount;
    }
    int playedOnServer(const std::string& mission) {
        return onServer()["dayMissionMap"][mission]["processCount"].asInt();
    }
    void openShop() {
        tap("chongzhiBtn");
        waitFor("gold60");
        wait(0.5f);
    }
    void enterWithoutOffer() {
        enterAs("veteran", [](Value& player) {
            player["limitTimeCharge"] = ValueMap{{"haveLimitTimeCharge", false}};
        });
    }
    // Nobody has told the game that the order is settled.
    void payInAKilledGame() {
        inEarlierRun([this] {
            enterWithoutOffer();
            openShop();
            // The fault is set before the purchase, and the run ends only after a check has gone
            // out. So the order exists, but the game has no answer that settles it.
            failOnServer("checkPay", "badRange");
            tap("gold60");
            waitUntil([this] { return countCalls("checkPay") > 0; });
        });
    }
};

class FailedUpload : public WhatWaits, public testing::WithParamInterface<const char*> {};

TEST_P(FailedUpload, OfSkillsThatWereRaisedTogetherTakesNoLevelAndNoPoint) {
    enterAs("veteran", [](Value& player) {
        player["vipLev"] = 0;
        player["curSkillPoint"] = 8;
    });
    const int before = copper();
    tap("skillBtn");
    waitFor("skillPointInfoLabel");
    wait(1);
    failOnServer("uploadCacheWebserversOper", GetParam());
    tap("one-key-up-bwl");
    // An alert would lie on top, so finding the skill window there shows that the failed upload
    // was not put before the player.
    EXPECT_TRUE(topWindow<SkillUpgradeUI>()) << "no alert";
    // The 8 points have gone into two levels for each of four skills. With none left, this tap
    // leads to the offer of more points and must raise nothing.
    tap("Skill_1/levelUpBtn");
    tap("buyBtn");
    wait(1);
    const auto expectAll = [&] {
        for (const char* skill : {"Skill_1", "Skill_2", "Skill_3", "Burst_Blades"})
            EXPECT_EQ(record().m_characterDataMap.at(1).getSkillLevelById(skill), 3) << skill;
        // Each of the four skills went from level 1 to 3, for 501 and then 1001 copper: 4 * 1502 =
        // 6008.
        EXPECT_EQ(copper(), before - 4 * (501 + 1001));
        EXPECT_EQ(copper(), onServer()["copper"].asInt());
        EXPECT_EQ(record().getSC_CurSkillPoint(), record().getSC_MaxSkillPoint());
    };
    // Checked before and after a new login: first what the game holds by itself, then what it gets
    // back from the server.
    expectAll();
    logInAgain();
    expectAll();
}

// Refused; not reached; and done, but without an answer.
INSTANTIATE_TEST_SUITE_P(Each, FailedUpload, testing::Values("1001:1", "badRange:1", "cutOff:1"));

TEST_F(WhatWaits, RaisedSkillsOfAKilledGameAreBoughtOnce) {
    inEarlierRun([this] {
        enterAs("veteran", [](Value& player) { player["curSkillPoint"] = 4; });
        tap("skillBtn");
        waitFor("skillPointInfoLabel");
        wait(1);
        // The server carries out the upload but its answer is lost, so the game ends without
        // knowing that the skills are bought.
        failOnServer("uploadCacheWebserversOper", "cutOff");
        tapHastily("one-key-up-bwl");
        EXPECT_EQ(onServer()["characterEntMap"]["1"]["skillMap"]["Skill_1"].asInt(), 2);
    });
    // Read after the first run, so the price is already taken off. Any further drop would be a
    // second payment.
    const int before = onServer("veteran")["copper"].asInt();
    enterAs("veteran");
    wait(0.5f);
    EXPECT_EQ(record().m_characterDataMap.at(1).getSkillLevelById("Skill_1"), 2);
    EXPECT_EQ(copper(), before);
    // By now a repeated upload would have reached the server, which the check after half a second
    // could still miss.
    wait(2);
    EXPECT_EQ(onServer()["copper"].asInt(), before);
}

TEST_F(WhatWaits, WhatWasPaidBeforeALogoutIsSpentOnce) {
    enterAs("veteran");
    for (const char* fault : {"silent:1", "cutOff:1", "1001:1", "slow:1"}) {
        SCOPED_TRACE(fault);
        // Taken anew for each fault, because a purchase may or may not have gone through in the
        // round before.
        const int gold = record().m_saveGold, spent = record().statistics_totalCostGold;
        tap("addBtn3");
        failOnServer("buyEnergy", fault);
        tapHastily("buy-bwl");
        wait(1);
        // The first login may still settle the purchase; the second shows that it isn't settled
        // once more.
        for (int login = 0; login < 2; ++login) {
            logInAgain();
            wait(4);
            // Gold lost and gold counted as spent must match. A refused purchase leaves both at 0,
            // and one that was carried out moves both by its price.
            EXPECT_EQ(record().statistics_totalCostGold - spent, gold - record().m_saveGold) << login;
            EXPECT_EQ(onServer()["statistics_totalCostGold"].asInt(), record().statistics_totalCostGold);
        }
    }
}

TEST_F(WhatWaits, ProgressOfAKilledGameCounts) {
    inEarlierRun([this] {
        enterAs("veteran");
        // With all three uploads blocked, the progress can outlive this run only by what the phone
        // has kept.
        for (const char* upload : {"uploadCacheWebserversOper", "uploadStatisticsData", "uploadAchForDM"})
            failOnServer(upload, "badRange");
        StatisticsManager::getInstance()->addReinforceTimes(1);
        MissionManager::getInstance()->finishAchievement(4500, 3);
        record().setTmpCacheStatisticsMap("statistics_deadTimes", 7);
        wait(0.1f);
    });
    enterAs("veteran");
    // The game has to show the progress right after the login; the server is given two more
    // seconds to receive it.
    EXPECT_EQ(played("reinforce"), 1);
    EXPECT_EQ(record().statistics_deadTimes, 7);
    EXPECT_EQ(MissionManager::getInstance()->m_allAchievementMap.at(4500).processCount, 3);
    wait(2);
    EXPECT_EQ(playedOnServer("reinforce"), 1);
    EXPECT_EQ(onServer()["statistics_deadTimes"].asInt(), 7);
    EXPECT_EQ(onServer()["achMap"]["4500"]["processCount"].asInt(), 3);
}

TEST_F(WhatWaits, WhatIsDoneOnANewDayBeforeItsMissionsAreKnownCountsForIt) {
    enterAs("veteran");
    DayMissionManager::getInstance()->addCheckFinish(800001, 1);
    skipDays(1);
    // The day has changed, but the game doesn't know its new missions yet. The result has to be 2:
    // a 3 would carry over the day before, and a 0 would lose what was done in between.
    DayMissionManager::getInstance()->addCheckFinish(800001, 2);
    tap("questBtn");
    waitUntil([] { return played("stages") == 2; }, 40);
    waitUntil([this] { return playedOnServer("stages") == 2; });
}

TEST_F(WhatWaits, AWinOutlivesAKilledGame) {
    inEarlierRun([this] {
        begin("drill");
        fightToTheEnd();
        waitFor("starArm");
    });
    // Read between the runs, when the win is not yet reported, so the reward of 10 is still
    // missing from it.
    const int gold = onServer("veteran")["gold"].asInt();
    const int experience = onServer("veteran")["teamExp"].asInt();
    enterAs("veteran");
    EXPECT_EQ(record().m_saveGold, gold + 10);
    EXPECT_GT(record().m_teamExp, experience);
    EXPECT_GT(onServer()["recordInfos"]["drill"]["passLevel"].asInt(), 0);
    logInAgain();
    EXPECT_EQ(record().m_saveGold, gold + 10) << "once";
}

class LateReport : public WhatWaits, public testing::WithParamInterface<const char*> {};

TEST_P(LateReport, OfAWinFailsOnceAndCountsOnce) {
    inEarlierRun([this] {
        begin("drill");
        fightToTheEnd();
        waitFor("starArm");
    });
    const int before = onServer("veteran")["gold"].asInt();
    server().setSilence(2);
    // The report goes out while the player enters, so the fault must be in place before that.
    failOnServer("stage/success", GetParam());
    enterAs("veteran");
    EXPECT_EQ(gold(), before + 10);
    EXPECT_EQ(onServer()["gold"].asInt(), before + 10);
    // Another login would show a second reward if the failed report and its repetition had both
    // counted.
    logInAgain();
    EXPECT_EQ(gold(), before + 10);
}

// Not done, and done without an answer that can be read.
INSTANTIATE_TEST_SUITE_P(Each, LateReport,
                         testing::Values("badRange:1", "errorPage:1", "silent:1", "cutOff:1", "wrongCipher:1",
                                         "emptyReply:1"));

TEST_F(WhatWaits, AWinWhoseReportHasArrivedCountsOnce) {
    inEarlierRun([this] {
        begin("drill");
        fightToTheEnd();
        waitFor("starArm");
        failOnServer("stage/success", "cutOff");
        // Taps the result screen away until the report leaves. The server counts it, but the
        // cut-off answer keeps the game from learning so.
        waitUntil([this] {
            tapAt({100, 320});
            return countCalls("stage/success") == 1;
        });
    });
    // This gold already includes the reward, unlike in the tests where the report never left. The
    // next run must show the same amount and send no report.
    const int gold = onServer("veteran")["gold"].asInt();
    enterAs("veteran");
    EXPECT_EQ(record().m_saveGold, gold);
    EXPECT_EQ(countCalls("stage/success"), 0);
}

TEST_F(WhatWaits, WhoseWinIsRefusedAtTheNextLoginReadsSoInTheTown) {
    inEarlierRun([this] {
        begin("drill");
        fightToTheEnd();
        waitFor("starArm");
    });
    // Here the refusal holds for every attempt, so the win is given up and the player has to be
    // told.
    failOnServer("stage/success", "1001");
    enterAs("veteran");
    waitFor(textWith("can't be counted any more"));
    EXPECT_LT(onServer()["recordInfos"]["drill"]["passLevel"].asInt(), 1);
}

class OtherPhone : public WhatWaits, public testing::WithParamInterface<int> {};

TEST_P(OtherPhone, CostsNoWinThatThisOneCouldNotReport) {
    constexpr int kGainedThere = 7;
    inEarlierRun([this] {
        begin("drill", GetParam());
        fightToTheEnd();
        waitFor("starArm");
        // Calling as the same account plays the second phone, which takes over the login. The
        // report sent after this comes from a phone that is no longer the current one.
        EXPECT_EQ(callAs(kVeteran, "getMailData"), "done");
        waitUntil(
            [this] {
                tapAt({100, 320});
                return countCalls("stage/success") == 1;
            },
            30);
        wait(1);
        EXPECT_TRUE(sees("another device"));
    });
    // The other phone moves the record on before the win is reported. The experience of the win
    // has to be added to these 7 and must not replace them.
    changeOnServer([](Value& player) { player["teamExp"] = player["teamExp"].asInt() + kGainedThere; },
                   "veteran");
    const int before = onServer("veteran")["teamExp"].asInt();
    enterAs("veteran");
    EXPECT_GT(onServer()["recordInfos"]["drill"]["passLevel"].asInt(), 0);
    const int experience = record().m_teamExp;
    EXPECT_GT(experience, before);
    logInAgain();
    EXPECT_EQ(record().m_teamExp, experience) << "once";
}

INSTANTIATE_TEST_SUITE_P(Stars, OtherPhone, testing::Values(-1, 3));

TEST_F(WhatWaits, APaidOrderIsAskedForUntilItIsSettled) {
    payInAKilledGame();
    const int before = onServer("veteran")["gold"].asInt();
    // With each answer cut off, the server pays but the game can't close the order. It therefore
    // stays open through the change of accounts below.
    failOnServer("checkPay", "cutOff");
    enterAs("veteran");
    wait(3);
    const int paid = onServer()["gold"].asInt();
    EXPECT_GT(paid, before);
    EXPECT_EQ(gold(), paid);

    failOnServer("checkPay", "");
    const int checks = countCalls("checkPay");
    changeAccount("player2");
    wait(20);
    EXPECT_EQ(countCalls("checkPay"), checks) << "not in another player's name";
    changeAccount("veteran");
    waitFor("Your payment has arrived.");
    EXPECT_EQ(gold(), paid);
    logInAgain();
    wait(3);
    // Exactly one more check, made after the veteran's return, settles the order; the login after
    // it must not ask again.
    EXPECT_EQ(countCalls("checkPay"), checks + 1);
    EXPECT_EQ(onServer()["gold"].asInt(), paid) << "once";
}

TEST_F(WhatWaits, APaymentThatIsConfirmedDuringAFightComesBehindIt) {
    payInAKilledGame();
    // The first check is refused, which leaves the order open when the fight begins. Five seconds
    // later there has still been only that one, and the message is awaited behind the way to the
    // town.
    failOnServer("checkPay", "1001:1");
    begin("drill_coins");
    wait(5);
    EXPECT_EQ(countCalls("checkPay"), 1);
    fightToTheEnd();
    tap("toMainBtn");
    waitFor("Your payment has arrived.");
}

class CrossedAnswers : public WhatWaits, public testing::WithParamInterface<const char*> {};

TEST_P(CrossedAnswers, OfAPaymentAndAPurchaseLeaveTheGoldRight) {
    payInAKilledGame();
    // Keeps the order from being settled during the login, so that its check can be made to cross
    // the purchase below.
    failOnServer("checkPay", "badRange");
    enterAs("veteran");
    tap("addBtn3");
    wait(1);
    const int before = onServer()["gold"].asInt();
    const std::string late = GetParam();
    failOnServer("checkPay", "");
    failOnServer(late, "slow:1");
    // Whichever answer is to be late has its request sent first, so that the other overtakes it.
    // That is why the check stands once before the purchase and once behind it.
    if (late == "checkPay") OpenOrders::getInstance()->checkAll();
    tapHastily("buy-bwl");
    if (late == "buyEnergy") OpenOrders::getInstance()->checkAll();
    wait(6);
    EXPECT_GT(onServer()["gold"].asInt(), before);
    EXPECT_EQ(gold(), onServer()["gold"].asInt());
}

INSTANTIATE_TEST_SUITE_P(Each, CrossedAnswers, testing::Values("checkPay", "buyEnergy"));

// Their window closes on the way out, and would have them settled there.
TEST_F(WhatWaits, RaisedSkillsInDoubtBringNoRecordToTheTitle) {
    enterAs("veteran", [](Value& player) { player["curSkillPoint"] = 4; });
    tap("skillBtn");
    waitFor("skillPointInfoLabel");
    wait(1);
    failOnServer("uploadCacheWebserversOper", "cutOff");
    tapHastily("one-key-up-bwl");
    wait(3);
    // The next login is to be another player's, so what the veteran's window still fetches while
    // closing would land in the wrong record.
    chooseAccount("player2");
    logOut();
    wait(3);
    logIn();
    EXPECT_EQ(gold(), onServer()["gold"].asInt());
    // Character 4 in this record would mean that the veteran's had been brought along.
    EXPECT_FALSE(record().m_characterDataMap.contains(4));
}

TEST_F(WhatWaits, APaymentThatEndsAfterALogoutIsTheBuyers) {
    enterWithoutOffer();
    openShop();
    PublisherSdk::instance().answersPayments = false;
    tap("gold60");
    waitUntil([this] { return countCalls("payment/tovixpay") == 1; });
    const int before = onServer()["gold"].asInt();
    changeAccount("player2");
    // The publisher's result comes in while player2 is logged in. It must wait for the buyer, so
    // no check goes out until the veteran is back.
    TovixSDKApi::nativeTovIxOnPayResult(0, "paid");
    wait(3);
    EXPECT_EQ(countCalls("checkPay"), 0);
    changeAccount("veteran");
    wait(3);
    EXPECT_GT(gold(), before);
}

}  // namespace
}  // namespace Orvanta
