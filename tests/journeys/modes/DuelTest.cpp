#include "battle/ui/controls/OperateLayer.h"
#include "core/lists/SlideUINew.h"
#include "core/windows/AlertViewUI.h"
#include "core/windows/PicRuleUI.h"
#include "journeys/modes/HubJourney.h"
#include "modes/pve/duel/PveDuelPreFightUI.h"
#include "modes/pve/duel/PveDuelWinLayer.h"
#include "record/commitPendingChanges.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"

namespace Orvanta {

namespace {

class Duel : public HubJourney {
protected:
    void openLadder() { openHub(PVE_LUNJIAN_TAB); }
    Target cardOf(const char* words) { return beside(textWith(words), "selBtn"); }
    void challenge(const char* words) {
        tap(cardOf(words));
        tap("enterBtn");
    }
    void beginDuel(const char* words) {
        challenge(words);
        waitForBattle();
        wait(0.5f);
    }
    void goOnFromResult() {
        waitFor("Touch anywhere to go on");
        leaveResult();
        waitFor("typeSlide");
        wait(1);
    }
    static int healthOf(int hero) { return record().getPveDuelCharDataByInstanceId(hero)->leftHp; }
    static int healthOfMaster(int level) {
        return record().m_pveDuelStageDataMap.at(level).bossDataList.back().bossLeftHp;
    }
};

TEST_F(Duel, AWinPaysOnceAndOpensExactlyTheNextLevel) {
    enterStrong();
    const int copper = record().m_saveCopper;
    const int wood = countOf("Wood_1");
    openLadder();
    look("ladder");
    EXPECT_FALSE(isShown("jiantouArm1"));
    tap(cardOf("Win level 1 first"));
    EXPECT_EQ(topWindow(), nullptr);

    tap(cardOf("second blow"));
    look("before the duel");
    failOnServer("stage/enter", "1001:1");
    tap("enterBtn");
    tap("Btn2");
    tap("enterBtn");
    failOnServer("successDuel", "1001:1");
    winUntilHint();
    EXPECT_EQ(numberOf("copperCoinLabel"), 1000);
    EXPECT_EQ(record().m_saveCopper, copper);
    tap("Confirm");
    wait(1);
    leaveResult();
    waitFor("typeSlide");
    wait(1);
    look("second level");
    EXPECT_TRUE(isShown("defeatSpr"));
    EXPECT_TRUE(sees("Win level 2 first"));
    EXPECT_EQ(numberOf("MoneyNumberLabel"), 20);
    EXPECT_EQ(record().m_saveCopper, copper + 1000);
    EXPECT_EQ(countOf("Wood_1"), wood + 2);

    expectAgreementWithServer();
    EXPECT_EQ(record().getCurDuelLevel(), 2);
    EXPECT_EQ(record().getPveDuelCoin(), 20);
    openLadder();
    challenge("Two daggers");
    // As dropped in the fight.
    record().getACacheRewards("Copper_Coin:100", 1);
    failOnServer("successDuel", "1001");
    winUntilHint();
    tap("Give up");
    leaveResult();
    waitFor("typeSlide");
    tap(cardOf("Two daggers"));
    EXPECT_TRUE(topWindow<PveDuelPreFightUI>()) << "he can be fought again";
    ModuleUI::popWindowAtOnce();
    commitPendingChanges();
    EXPECT_EQ(record().m_saveCopper, copper + 1000);
    expectAgreementWithServer();
}

TEST_F(Duel, AWinOutlivesAKilledGame) {
    inEarlierRun([this] {
        enterStrong();
        openLadder();
        challenge("second blow");
        failOnServer("successDuel", "badRange");
        winUntilHint();
        EXPECT_EQ(onServer()["duelData"]["curDuelLevel"].asInt(), 1);
    });
    enterAs("veteran");
    EXPECT_EQ(record().getCurDuelLevel(), 2);
    expectAgreementWithServer();
}

TEST_F(Duel, AMasterTakesMoreThanAFewBlows) {
    enterTown();
    openLadder();
    challenge("second blow");
    waitForTheStart();
    if (!battle().getOperateLayer()->getIsInAutoFight()) tap("autoFightBtn");
    wait(10);
    EXPECT_FALSE(battle().getIsEnd());
    waitUntil([this] { return countCalls("successDuel") > 0; }, 120);
}

TEST_F(Duel, WoundsAndTheFallenStayUntilAReset) {
    enterStrong();
    openLadder();
    tap(cardOf("second blow"));
    choose(2, "Old Wen");
    tap("enterBtn");
    waitForBattle();
    EntityObject& boss = npc("master");
    boss.setCurHp(boss.getCurHp() / 2);
    loseAndLeave();
    waitFor("typeSlide");

    logInAgain();
    openLadder();
    look("wounded");
    EXPECT_THAT(numberOf("hpPerLabel"), testing::AllOf(testing::Gt(0), testing::Le(51)));
    tap(cardOf("second blow"));
    look("fallen");
    tap("enterBtn");
    ASSERT_TRUE(topWindow<AlertViewUI>());
    look("reset offered");
    EXPECT_EQ(countCalls("stage/enter"), 1);
    tap(beside(textWith("Nobody in your team"), "Reset"));
    waitUntil([] { return !topWindow(); });
    EXPECT_EQ(numberOf("hpPerLabel"), 100);
    EXPECT_EQ(record().getPveDuelCharDataByInstanceId(1)->leftHp, -1);
    EXPECT_TRUE(sees("Resets left: 1"));

    tap("resetBtn");
    tap("Confirm");
    tap("resetBtn");
    EXPECT_TRUE(sees("No resets are left today."));
    EXPECT_EQ(countCalls("resetDuel"), 2);
}

TEST_F(Duel, LeavesNoWoundsWhenItIsLeftBeforeTheEnd) {
    enterStrong();
    openLadder();
    challenge("second blow");
    waitForTheStart();
    for (EntityObject* fighter : {&npc("master"), &hero()}) fighter->setCurHp(fighter->getCurHp() / 2);
    tap("PauseBtn");
    tap("exitBtn");
    waitFor("typeSlide");
    EXPECT_EQ(numberOf("hpPerLabel"), 100);
    EXPECT_EQ(healthOf(1), -1);
}

TEST_F(Duel, ExactlyWhatIsLeftOfBothSidesFightsOn) {
    constexpr int kLeader = 1;
    enterStrong([](Value& player) { player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{kLeader, 2, -1}; });
    openLadder();
    beginDuel("second blow");
    hero().setCurHp(1333);
    kill("master");
    waitForWindow<PveDuelWinLayer>();
    EXPECT_EQ(healthOf(kLeader), 1333);
    EXPECT_EQ(healthOfMaster(1), 0);
    goOnFromResult();

    beginDuel("Two daggers");
    EXPECT_EQ(hero().getCharInstanceId(), kLeader);
    EXPECT_LE(hero().getCurHp(), 1333);
    EntityObject& master = npc("master");
    const std::pair strength(master.getCurLev(), master.getMaxHp());
    master.setCurHp(0.5f);
    fallUntil([] { return battle().getIsEnd(); });
    EXPECT_EQ(healthOfMaster(2), 1) << "a fallen master could not be challenged again";
    loseAndLeave();
    waitFor("typeSlide");
    EXPECT_EQ(healthOf(kLeader), 0);

    logInWith([](Value& player) {
        player["statistics_maxCharPower"] = 10 * player["statistics_maxCharPower"].asInt();
        player["duelData"]["pveDuelCharDataMap"]["2"]["leftHp"] = -1;
    });
    openLadder();
    beginDuel("Two daggers");
    EXPECT_EQ(std::pair(npc("master").getCurLev(), npc("master").getMaxHp()), strength)
        << "he doesn't grow with the player";
    EXPECT_EQ(npc("master").getCurHp(), 1);
}

TEST_F(Duel, WhoFallsAfterTheLastEnemyHasWon) {
    enterStrong();
    openLadder();
    int level = 0;
    for (const auto& [later, master] : {std::pair(0.1f, "second blow"), {0.8f, "Two daggers"}}) {
        tap(cardOf(master));
        // Who led first has fallen.
        if (level > 0) choose(1, "Bram");
        tap("enterBtn");
        waitForBattle();
        wait(0.5f);
        ASSERT_EQ(world().getSelfObjSet().size(), 1u);
        const int leader = hero().getCharInstanceId();
        kill("master");
        wait(later);
        kill("player");
        waitForWindow<PveDuelWinLayer>();
        EXPECT_EQ(healthOf(leader), 0) << "fallen, not unhurt";
        EXPECT_EQ(healthOfMaster(++level), 0);
        goOnFromResult();
    }
}

TEST_F(Duel, WhoWinsWhilePoisonedStillStands) {
    enterStrong();
    openLadder();
    beginDuel("second blow");
    const int leader = hero().getCharInstanceId();
    hero().hurtByDamange(1e6f, true);
    kill("master");
    waitForWindow<PveDuelWinLayer>();
    EXPECT_EQ(healthOf(leader), 1);
}

TEST_F(Duel, AChosenTeamStandsTheNextMorningUnlessTheLadderHasChanged) {
    enterStrong();
    openLadder();
    tap(cardOf("second blow"));
    choose(1, "Bram");
    const std::vector<int> team = getTeam();
    sleepBeforeTheFight<PveDuelPreFightUI>();
    EXPECT_EQ(getTeam(), team);
    changeOnServer([](Value& player) { player["duelData"]["curDuelLevel"] = 2; });
    skipDays(1);
    waitUntil([] { return !topWindow(); });
    wait(1);
    look("changed ladder");
    EXPECT_TRUE(sees("Win level 2 first") && !sees("Win level 1 first"));
}

TEST_F(Duel, WhoStillStandsLeadsInThePlaceOfTheFallen) {
    enterStrong([](Value& player) { player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{1, 2, 3}; });
    logInWith([](Value& player) {
        Value& duelists = player["duelData"]["pveDuelCharDataMap"];
        duelists["1"]["leftHp"] = 0;
        duelists["2"]["leftHp"] = 77;
    });
    openLadder();
    challenge("second blow");
    waitForBattle();
    EXPECT_EQ(hero().getCharInstanceId(), 2);
    EXPECT_LE(hero().getCurHp(), 77);
    EXPECT_EQ(stageSession().getRaidTmDataMap().size(), 1u);
}

TEST_F(Duel, TheCardsSlideAndTheTabLeadsToRulesShopAndTown) {
    enterStrong();
    openLadder();
    drag(cardOf("second blow"), {-150, 0});
    wait(1);
    EXPECT_EQ(topWindow(), nullptr) << "a drag is no challenge";
    while (isShown("jiantouArm2")) {
        tap("centerNode/rightBtn");
        wait(0.5f);
    }
    EXPECT_EQ(find<SlideUINew>("typeSlide").getCenterIndex(), 4);
    EXPECT_TRUE(isShown("jiantouArm1"));

    tap("ruleBtn");
    wait(1);
    look("rules");
    tapAt({568, 320});
    tap("shopBtn");
    waitFor("Duel shop");
    wait(1);
    ModuleUI::popWindow();
    wait(1);
    tap("closeBtn");
    waitFor("stageChooseNode/fightBtn");
}

TEST_F(Duel, ARecordWithoutALadderGetsThePlaceholder) {
    enterStrong();
    record().setCurDuelLevel(0);
    openLadder();
    EXPECT_EQ(record().m_pveDuelStageDataMap.size(), 15u);
    EXPECT_EQ(record().getCurDuelLevel(), 1);
    EXPECT_TRUE(sees("second blow")) << "levels that were there stay";
}

}  // namespace

}  // namespace Orvanta
