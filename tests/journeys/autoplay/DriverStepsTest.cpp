/*
 * Starts the driver in one phase of its cycle, from a record prepared for the case, and checks
 * where it goes next. A test usually enters with the driver idle, calls a phase directly, and
 * watches until the server is asked for something that belongs to a later phase. Battles are lost
 * or won through the current GameFrame, and the result log and the server's call counts serve as
 * evidence. The counts add up over a whole test, so expected numbers include earlier steps.
 */
#include <gmock/gmock.h>

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/scene/GameFrame.h"
#include "features/equipment/dhamma/DhammaManager.h"
#include "journeys/autoplay/DriverJourney.h"
#include "player/items/RewardNoticeUI.h"
#include "record/StageRecordManager.h"
#include "record/types/PveDuelCharData.h"
#include "server/WebServers.h"
#include "stages/MainRoad.h"

namespace Orvanta {
namespace {

// Single steps of mode three, from prepared records.
class DriverSteps : public DriverJourney {
protected:
    // The next phase asks this first; it never answers in time.
    void holdAt(const std::string& function) { failOnServer(function, "silent"); }
    // Returns at once if the function was asked before in the same test, so it marks the first
    // request and no later one.
    void watchUntilAsked(const std::string& function) {
        watchUntil([&] { return countCalls(function) > 0; });
    }

    // The log's size is taken first, because the new entry is what proves that this battle has
    // ended. Waiting for the town as well keeps a following call from meeting the old battle.
    void loseTheBattle() {
        const std::size_t before = readBattles().size();
        watchUntil(isFighting);
        GameFrame::s_pCurFrame->lose("", false, FailCode::kTimeUp);
        watchUntil([&] { return readBattles().size() > before && MainTownScene::getHost(); });
    }
};

// The counts are running totals. Energy shows the limit: after 0 and then 2 purchases, a wish for
// 5 more stops at a total of 3, so it brought one. A count of -1 buys copper until 20 calls are
// made, but buys nothing in the shop.
TEST_F(DriverSteps, PurchasesEndWithTheirCountOrTheDaysLimit) {
    enterAsIdleTester();
    for (const auto& [statement, function, calls] : std::vector<std::tuple<const char*, const char*, int>>{
             {"testBuyEnergy(0)", "buyEnergy", 0},
             {"testBuyEnergy(2)", "buyEnergy", 2},
             {"testBuyEnergy(5)", "buyEnergy", 3},
             {"testBuyCopper(-1)", "buyCopper", 20},
             {"testBuyShopItem(\"gold60\", -1)", "payment/tovixpay", 0},
             {"testBuyShopItem(\"gold60\", 2)", "payment/tovixpay", 2}}) {
        playDrama(statement);
        EXPECT_EQ(countCalls(function), calls) << statement;
        // Compared after each statement, so that a purchase booked differently by the client and
        // the server is reported with the statement that caused it.
        EXPECT_EQ(gold(), onServer()["gold"].asInt()) << statement;
    }
    EXPECT_EQ(copper(), onServer()["copper"].asInt());

    // With this pay code a wish for 2 leads to three requests, on top of the 2 made above.
    PublisherSdk::instance().payCode = 1;
    playDrama("testBuyShopItem(\"gold60\", 2)");
    EXPECT_EQ(countCalls("payment/tovixpay"), 2 + 3);

    // The test taps nothing here; the wait ends only if the window goes away without its help.
    showWindow(RewardNoticeUI::create("A gift", {"Gold_Coin:1"}, nullptr, false));
    waitUntil([] { return !topWindow(); });
}

// The total stays at 4 after the second and third drama, so neither sent a request. That they end
// at all is checked too, since playDrama waits for the drama to finish.
TEST_F(DriverSteps, ReinforcingEndsAlsoWithoutCopperAndWhenItIsLocked) {
    enterAsIdleTester();
    playDrama("testAutoReinforceEquip()");
    EXPECT_EQ(countCalls("strengtheningEquip"), 4);
    record().setCopperCoin(0);
    playDrama("testAutoReinforceEquip()");
    record().m_funcUnlockStatusMap.clear();
    playDrama("testAutoReinforceEquip()");
    EXPECT_EQ(countCalls("strengtheningEquip"), 4);
    EXPECT_FALSE(topWindow());
}

// The first loss repeats stage19, the second moves back to stage18. The trailing 2 in the log is
// how FailCode::kTimeUp is written.
TEST_F(DriverSteps, ALostStageIsTriedAgainAndThenTheOneBefore) {
    enterAsIdleTester();
    cycle().chapters._doNormalStagePhase(true);
    for (int battle = 0; battle < 3; ++battle) loseTheBattle();
    EXPECT_THAT(listBattles(), testing::ElementsAre("stage19 lost 2", "stage19 lost 2", "stage18 lost 2"));
}

// A single stage/enter shows that the refused stage is not tried again, and the equal energy that
// the attempt was free. The request for genRandomStageName marks the arrival at the trials.
TEST_F(DriverSteps, AStageThatThePackageLacksIsRefusedAndTheTrialsFollow) {
    enterAsIdleTester([](Value& player) { player["maxStageIdx"] = 20; });
    const int energy = onServer()["energy"].asInt();
    cycle().chapters._doNormalStagePhase(true);
    watchUntilAsked("genRandomStageName");
    EXPECT_EQ(countCalls("stage/enter"), 1);
    EXPECT_EQ(onServer()["energy"].asInt(), energy);
}

// The test neither wins the battle nor taps the result. Reaching the town after one stage/success
// therefore means the driver did both.
TEST_F(DriverSteps, TheResultOfABorrowedCharactersStageTapsItself) {
    enterAsIdleTester([](Value& player) {
        player["maxStageIdx"] = 11;
        player["recordInfos"]["stage12"]["passLevel"] = -1;
    });
    cycle().chapters._doNormalStagePhase(true);
    watchUntil([&] { return countCalls("stage/success") == 1 && MainTownScene::getHost(); });
    EXPECT_THAT(listBattles(), testing::ElementsAre("stage12 won"));
}

TEST_F(DriverSteps, ANewLevelWithItsSkillLeadsBackToTheDramas) {
    enterAsIdleTester([](Value& player) {
        player["teamLevel"] = 4;
        player["maxStageIdx"] = 10;
        player["recordInfos"]["stage11"]["passLevel"] = -1;
    });
    // One point below the next level, so that winning a single stage is enough to rise from 4 to
    // 5. The client's record is set first and then copied to the server, which keeps the two
    // equal.
    record().m_teamExp = record().getNeedTeamExpToLevelUp() - 1;
    changeOnServer([](Value& player) { player["teamExp"] = record().m_teamExp; });
    cycle().chapters._doNormalStagePhase(true);
    watchUntil(isFighting);
    GameFrame::s_pCurFrame->win("");
    watchUntil([] { return cycle().m_phase == Phase::levelUpDrama; });
    EXPECT_EQ(GameRecord::getUserLevel(), 5);
    EXPECT_THAT(listBattles(), testing::ElementsAre("stage11 won"));
}

TEST_F(DriverSteps, ALostTeamRaidLeadsToTheEasierOneAndThenToTheTower) {
    enterAsIdleTester();
    // The tower's first request stays unanswered, so the driver halts there and the counts below
    // can't grow any further.
    holdAt("towerReset");
    cycle().modes._doLilianStagePhase(true);
    loseTheBattle();
    loseTheBattle();
    watchUntilAsked("towerReset");
    EXPECT_THAT(listBattles(), testing::ElementsAre("teamRaid2 lost 2", "teamRaid1 lost 2"));
    EXPECT_EQ(countCalls("oneKeyDoneExpRaid"), 3 + 2) << "the day's three, and a refusal for each open raid";
    EXPECT_EQ(countCalls("oneKeyDoneCoinRaid"), 1) << "a success passes over the next raid";
}

// With one role id beside two -1 entries, the death of the current player is enough to lose the
// duel.
TEST_F(DriverSteps, ALostDuelAndALostArenaFightAreHeardOnceAndLeadToTheTown) {
    enterAsIdleTester([](Value& player) {
        player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{1, -1, -1};
    });
    cycle().modes._doLunjianStagePhase(true);
    // The condition also acts: in every frame of a fight it kills the current player. One watch
    // thus carries the driver through both fights, until the cycle is counted.
    watchUntil([] {
        if (isFighting()) GameFrame::currentPlayer()->setIsDie(true);
        return cycle().m_cycleCount == 1;
    });
    EXPECT_THAT(listBattles(),
                testing::ElementsAre("stage_Duel1 lost duel_player_die", "stage_Arena lost 1"));
}

TEST_F(DriverSteps, FallenDuelistsAreResetOnceBeforeTheArena) {
    enterAsIdleTester();
    // Cleared on both sides, since the phase starts from the record already loaded and no new
    // login fetches the server's.
    for (auto& [id, duelist] : record().m_pveDuelCharDataMap) duelist.leftHp = 0;
    changeOnServer([](Value& player) {
        for (const auto& [id, duelist] : player["pveDuelCharDataMap"].asMap())
            player["pveDuelCharDataMap"][id]["leftHp"] = 0;
    });
    // The reset is refused, yet the driver must go on to the arena after a single try instead of
    // asking again.
    failOnServer("resetDuel", "1001");
    holdAt("getOppList");
    cycle().modes._doLunjianStagePhase(true);
    watchUntilAsked("getOppList");
    EXPECT_EQ(countCalls("resetDuel"), 1);
    EXPECT_EQ(record().m_pvpCharMap.size(), 3u);
}

// No frame passes between the call and the checks, so signIn has to decide by itself, without the
// server, to move on to the claims.
TEST_F(DriverSteps, NoSignInPastTheEndOfTheList) {
    enterAsIdleTester([](Value& player) { player["saveSignInDays"] = 29; });
    cycle().errands.signIn();
    EXPECT_EQ(cycle().m_phase, Phase::claims);
    EXPECT_EQ(countCalls("getSignDayReward"), 0);
}

// The client names 9999 gold, but the server credits 500 copper and leaves the gold alone. The
// request still counts as successful.
TEST_F(DriverSteps, TheServerGrantsNoSignInRewardOutsideItsTable) {
    enterAsIdleTester([](Value& player) { player["saveSignInDays"] = 0; });
    Value before = onServer();
    bool isSigned = false;
    WebServers::getSignDayReward("Gold_Coin:9999", 1, [&](bool isOk) { isSigned = isOk; });
    waitUntil([&] { return isSigned; });
    EXPECT_EQ(onServer()["gold"].asInt(), before["gold"].asInt());
    EXPECT_EQ(onServer()["copper"].asInt(), before["copper"].asInt() + 500);
}

// The rounds are the smallest of 10, the tickets, and the energy divided by the cost, rounded
// down. With 15 tickets and 7 * cost - 1 energy that gives 6; with cost - 1 it gives 0, and the
// sweep reports failure.
TEST_F(DriverSteps, ASweepIsBoundByTicketsAndEnergyAndHasTenRoundsAtMost) {
    enterAsIdleTester([](Value& player) {
        player["itemMap"]["Consumables_sweep"] = 100;
        player["energy"] = 500;
        player["recordInfos"]["stage7"]["passLevel"] = 3;
    });
    const int cost = chapterStage("stage7").simpleInfo.spExpend;
    for (const auto& [tickets, energy, rounds] : std::vector<std::tuple<int, int, int>>{
             {15, 20 * cost, 10}, {15, 7 * cost - 1, 6}, {2, 20 * cost, 2}, {15, cost - 1, 0}}) {
        changeOnServer([&, tickets = tickets, energy = energy](Value& player) {
            player["itemMap"]["Consumables_sweep"] = tickets;
            player["energy"] = energy;
        });
        bool isKnown = false;
        // The sweep is worked out from the client's record, so the new tickets and energy have to
        // be loaded before it starts.
        WebServers::loadRecord([&isKnown](bool isOk) { isKnown = isOk; });
        waitUntil([&isKnown] { return isKnown; });
        // Empty means not answered yet, which a plain bool could not tell from the expected false
        // of the last case.
        std::optional<bool> isSwept;
        ChapterPhase::_sweepStage("stage7", "normal", "", 0, [&](bool isOk) { isSwept = isOk; });
        waitUntil([&] { return isSwept.has_value(); });
        EXPECT_EQ(*isSwept, rounds > 0) << tickets << " " << energy;
        EXPECT_EQ(record().getSweepCount(), tickets - rounds) << tickets << " " << energy;
    }
}

TEST_F(DriverSteps, RefusalsAtTheManualsCostNothingAndLeadOnToTheTower) {
    enterAsIdleTester([](Value& player) {
        player["itemMap"]["Consumables_sweep"] = 0;
        player["materialMap"]["Dhamma_ink"] = 1;
        player["recordInfos"]["stage7"]["passLevel"] = 3;
    });
    // Within this test the local gold hides the method of the same name.
    const int gold = record().m_saveGold;
    for (const char* function : {"buyItem", "stage/enter", "genRandomStageName"})
        failOnServer(function, "1001");
    failOnServer("dhammaEquipSlot", "1001:1");
    holdAt("towerReset");
    cycle().dhamma._doDhammaForgePhase(true, false);
    watchUntilAsked("towerReset");

    for (const char* function : {"buyItem", "stage/enter"}) EXPECT_GT(countCalls(function), 0) << function;
    // One slot is filled and the other is not, so a refusal at one does not keep the driver from
    // equipping the next.
    EXPECT_EQ(DhammaManager::getInstance()->getSlotStatus(1, 0), DhammaSlotStatus::Equipped)
        << "the refused ink";
    EXPECT_NE(DhammaManager::getInstance()->getSlotStatus(0, 0), DhammaSlotStatus::Equipped);
    EXPECT_EQ(record().m_saveGold, gold);
    EXPECT_EQ(record().getSweepCount(), 0);
    EXPECT_EQ(countCalls("getRaidTeammateData"), 0) << "a raid without a stage name counts as locked";
    EXPECT_FALSE(topWindow());
}

// There are no tickets at the start, so they have to be bought before any sweep. Stage7 has
// passLevel 1 and is first fought again, which is the one battle expected in the log.
TEST_F(DriverSteps, MaterialsOfTheManualsAreFoughtAndSweptFor) {
    enterAsIdleTester([](Value& player) {
        player["itemMap"]["Consumables_sweep"] = 0;
        player["energy"] = 200;
        player["recordInfos"]["stage19"]["passLevel"] = 3;
        player["recordInfos"]["stage7"]["passLevel"] = 1;
    });
    // Halts the driver at the trials, so that nothing more is spent while the client's amounts are
    // compared with the server's.
    holdAt("genRandomStageName");
    cycle().chapters._doNormalStagePhase(true);
    watchUntilAsked("genRandomStageName");

    EXPECT_THAT(listBattles(), testing::ElementsAre("stage7 won"));
    for (const char* function :
         {"buyItem", "stage/sweep", "dhammaCombineMaterial", "dhammaEquipSlot", "dhammaForge"})
        EXPECT_GT(countCalls(function), 0) << function;
    EXPECT_GT(DhammaManager::getInstance()->m_kinds[0].curForge, 0);
    Value player = onServer();
    EXPECT_EQ(gold(), player["gold"].asInt());
    EXPECT_EQ(record().getSweepCount(), player["itemMap"]["Consumables_sweep"].asInt());
    for (const char* id : {"Dhamma_ink", "Dhamma_paper", "Dhamma_page"})
        EXPECT_EQ(countOf(id), player["materialMap"][id].asInt()) << id;
}

}  // namespace

}  // namespace Orvanta
