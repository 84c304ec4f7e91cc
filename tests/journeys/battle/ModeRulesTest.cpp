/*
 * Checks the rules that set the special modes apart: tower, public boss, arena, duel and raid.
 * Most tests write a tiny stage of their own, renew the session for the mode, enter, and then fell
 * fighters by name to reach the ending they need. Results are read from the shared game record and
 * session, or from the window that opens. The session must be renewed before the stage is entered,
 * since the enter call is made on it.
 */
#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/results/ResultLayer.h"
#include "battle/world/scene/TowerRules.h"
#include "journeys/battle/OwnStage.h"
#include "modes/pve/boss/PubBossResultUI.h"
#include "modes/pve/duel/PveDuelWinLayer.h"
#include "modes/pve/tower/TowerWin.h"
#include "player/rules/DemoStage.h"
#include "record/types/OfflineOppEntData.h"
#include "record/types/PveDuelCharData.h"
#include "town/hub/MainTownScene.h"

using namespace Orvanta;

namespace {

class Modes : public OwnStage {
protected:
    static GameRecord& record() { return *GameRecord::getInstance(); }
    static int leaderId() { return record().getCurRoleId(StageType::Normal, 0); }

    // Puts the normal leader into the first place of the mode's team before the session is
    // renewed, so every mode is fought by the same hero.
    StageGlobalInfoManager& newSession(StageType type) {
        record().setCurRoleId(leaderId(), type, 0);
        return *StageGlobalInfoManager::renew();
    }

    // The banner holds the fight for a moment.
    void waitForTheStart() {
        // The battle has to start paused. On return the banner is over and the fighters may act,
        // so callers can kill or walk at once.
        waitForBattle();
        EXPECT_TRUE(battle().getIsLogicPaused());
        wait(0.5f);
        look("banner");
        waitUntil([] { return !battle().getIsLogicPaused(); });
    }

    void enterDuel() {
        writeStage("ownDuel", wolf("boss", 900));
        // Both sides' entries are written anew for every duel, so what an earlier duel in the same
        // test left does not carry over.
        record().m_pveDuelStageDataMap[record().getCurDuelLevel()] = {.stageId = "ownDuel",
                                                                      .bossDataList = {{.infoId = "WOLF_1"}}};
        record().m_pveDuelCharDataMap[leaderId()] = {leaderId(), 50};
        newSession(StageType::PveDuel).enterDuelStage();
        waitForBattle();
        wait(0.5f);
    }
};

TEST_F(Modes, SkillsAreWaitedForAgainAfterATryOut) {
    // The try-out comes first because its rules for skills must not leak into the raid after it.
    enterDemoStage("MASTER_1", UnlockFromUI::EquipLayer);
    waitForBattle();
    tap("PauseBtn");
    tap("exitBtn");
    waitUntil([] { return MainTownScene::getSelf(); });

    writeStage("ownTrial", wolf("far", 1500));
    newSession(StageType::ExpRaid).enterRaidStage("ownTrial", StageType::ExpRaid);
    waitForBattle();
    wait(0.5f);
    tapHastily("SkillBtn_1/btn");
    waitUntil([] { return hero().isInAttackState(); });
    // The hero must stand free again before the second tap. Otherwise a refused cast could come
    // from the attack still running and not from the wait for the skill.
    waitUntil([] { return hero().isInStandByState(); });
    tapHastily("SkillBtn_1/btn");
    EXPECT_FALSE(hero().isInAttackState());
}

TEST_F(Modes, TheTowerSendsItsWavesOneByOneAndThenTheNextFloor) {
    // Both wolves wait to be called, and their queueIdx of 0 and 1 makes them two waves.
    const std::string waiting = "<enterParam activateType='4'/>";
    writeStage("stage_tianti",
               wolf("first", 900, "queueIdx='0'", waiting) + wolf("second", 900, "queueIdx='1'", waiting));
    newSession(StageType::Tower).enterTianTiStage(0);
    waitForTheStart();
    waitFor("Wave 1/2");
    // The second wolf is not merely idle: it is not in the battle at all until the first has
    // fallen.
    EXPECT_EQ(battle().getNPCByName("second"), nullptr);
    kill("first");
    waitFor("Wave 2/2");
    wait(0.5f);
    look("last wave");
    kill("second");
    waitUntil([] { return topWindow<TowerWin>(); });
    EXPECT_EQ(countCalls("towerFightSuccess"), 1);

    ModuleUI::popWindowAtOnce();
    // The next floor is asked for directly, after the victory window has been taken away.
    battle().towerRules().goToNextTower();
    waitForTheStart();
    EXPECT_EQ(battle().getCurMapId(), "1");
    kill("player");
    // Exactly one result may lie on the frame, so a second one on top would fail as well.
    waitUntil([] { return countOnFrame<ResultLayer>() == 1; });
}

TEST_F(Modes, TheTowerCanStartOverOnTheSameMapBehindAFlash) {
    writeStage("stage_tianti", wolf("guard", 900));
    newSession(StageType::Tower).enterTianTiStage(0);
    waitForTheStart();
    // A fallen enemy and a fallen player run different sequences, and both have to end in the same
    // fresh start.
    for (const auto sequence : {&TowerRules::_onEnemyDie, &TowerRules::_onPlayerDie}) {
        // The hero leaves his starting place at 300, so being found there again proves that he was
        // put back.
        walkTo(600);
        // Nobody really falls here, so the end flag is raised by hand; the wait below needs the
        // restart to lower it.
        battle().setIsEnd(true);
        (battle().towerRules().*sequence)();
        wait(0.5f);
        look("banner");
        waitUntil([] { return !battle().getIsEnd() && !battle().getIsLogicPaused() && isInBattle(); });
        EXPECT_NEAR(hero().getPositionX(), 300, 1);
        EXPECT_TRUE(isShown("AttackBtn"));
    }
}

TEST_F(Modes, ThePublicBossEndsInOneWindowByKillDeathOrTime) {
    writeStage("ownBoss", wolf("boss", 900), "<info type='5' time='6' winOrFailed='1'/>");
    // The empty name stands for a fight in which nobody is felled, so that only the clock can end
    // it.
    for (const std::string dying : {"boss", "player", ""}) {
        newSession(StageType::PubBoss).enterPubBossStage(0, "ownBoss");
        waitForTheStart();
        if (!dying.empty()) kill(dying);
        waitUntil([] { return topWindow<PubBossResultUI>(); });
        // Both sides are truth values: with the limit of 6 seconds, the time must be used up in
        // the last round and in neither of the others.
        EXPECT_EQ(stageSession().getStageUseTime() >= 6, dying.empty()) << dying;
    }
}

TEST_F(Modes, TheArenaIsFoughtWithoutThePlayerAndAFailedReportKeepsTheCoins) {
    writeStage("stage_Arena", "");
    // The same 77 coins are set here and on the server, so any change would come from the fight or
    // its failed report.
    record().setPvpCoin(77);
    changeOnServer([](Value& player) { player["pvpCoin"] = 77; });
    failOnServer("commitPvpResult", "1001");
    StageGlobalInfoManager& session = newSession(StageType::Arena);
    // The opponent in place 1 is a copy of the player's own leader, so no further data is needed.
    session.getPvpOppEntDataMap()[1].charData = *record().getCurRoleData(StageType::Normal, 0);
    session.enterArenaPvpStage();
    waitForTheStart();
    // The hero has a mind of his own here and the buttons are dead, so the player cannot step in.
    EXPECT_TRUE(hero().getAI());
    EXPECT_FALSE(battle().getOperateLayer()->getEnableAllBtnClick());
    // Stops the test if the set is empty, since front below needs an element.
    ASSERT_EQ(world().getEnemyObjSet().size(), 1u);

    world().getEnemyObjSet().front()->setCurHp(-1);
    waitUntil([&] { return countCalls("commitPvpResult") == 1; });
    wait(1);
    // The move from place 1 to 2 happens although the report failed; only the coins wait for the
    // server.
    EXPECT_EQ(session.getCurPvpOppPosId(), 2);
    EXPECT_EQ(record().getPvpCoin(), 77);
}

TEST_F(Modes, ADuelRemembersWhatIsLeftOfBothSides) {
    enterDuel();
    hero().setCurHp(33);
    // The server's answer to the win is spoilt on purpose, so the figures below have to come from
    // the record on this side.
    failOnServer("successDuel", "silent");
    kill("boss");
    waitUntil([] { return topWindow<PveDuelWinLayer>(); });
    EXPECT_EQ(record().getPveDuelCharDataByInstanceId(leaderId())->leftHp, 33);
    EXPECT_EQ(record().getCurLevPveDuelStageData()->bossDataList[0].bossLeftHp, 0);

    enterDuel();
    // The mirror case: the boss keeps 12 and the hero falls, so the numbers change sides.
    npc("boss").setCurHp(12);
    kill("player");
    waitUntil([] { return battle().getIsEnd(); });
    EXPECT_EQ(record().getPveDuelCharDataByInstanceId(leaderId())->leftHp, 0);
    EXPECT_EQ(record().getCurLevPveDuelStageData()->bossDataList[0].bossLeftHp, 12);
}

TEST_F(Modes, AMasterWhoIsHardlyAliveCanBeChallengedAgain) {
    enterDuel();
    npc("boss").setCurHp(0.5f);
    kill("player");
    waitUntil([] { return battle().getIsEnd(); });
    // The half point is kept as 1. Cut down to 0 it would look like a fallen master, who could not
    // be fought again.
    EXPECT_EQ(record().getCurLevPveDuelStageData()->bossDataList[0].bossLeftHp, 1);
}

TEST_F(Modes, WhoFallsAfterTheLastEnemyHasWon) {
    // The hero falls shortly after the boss, once almost together and once later, before the
    // result window is up. Both times the win must stand.
    for (const float later : {0.1f, 0.8f}) {
        enterDuel();
        kill("boss");
        wait(later);
        kill("player");
        waitUntil([] { return topWindow<PveDuelWinLayer>(); });
        EXPECT_EQ(record().getPveDuelCharDataByInstanceId(leaderId())->leftHp, 0) << "fallen, not unhurt";
        EXPECT_EQ(record().getCurLevPveDuelStageData()->bossDataList[0].bossLeftHp, 0);
    }
}

}  // namespace
