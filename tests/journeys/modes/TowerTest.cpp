#include "battle/ui/sweep/TowerSweepUI.h"
#include "battle/world/files/StageInfo.h"
#include "battle/world/files/WorldIO.h"
#include "battle/world/scene/TowerRules.h"
#include "config/ConfigDataManager.h"
#include "core/windows/AlertViewUI.h"
#include "features/activities/missions/DayMissionManager.h"
#include "journeys/modes/HubJourney.h"
#include "journeys/support/NewRecords.h"
#include "modes/pve/tower/TowerFloorPanel.h"
#include "modes/pve/tower/TowerWin.h"
#include "record/RecordHelper.h"
#include "record/types/RaidTeammateData.h"
#include "record/types/TowerParam.h"
#include "testing/server/GameServer.h"

namespace Orvanta {

namespace {

class Tower : public HubJourney {
protected:
    static TowerParam& run() { return *record().getCurTowerParam(); }

    template <class... Team>
    static Preparation standingOn(int floor, int best, const Team&... team) {
        return [=](Value& player) { climbTo(player, floor, best, team...); };
    }

    void open(const Preparation& prepare = nullptr) {
        enterTown(prepare);
        openHub(PVE_TOWER_TAG);
    }

    void fight() {
        tap("ProjectNode_1");
        waitForTheStart();
    }

    void waitForFloor(const std::string& mapId) {
        waitUntil([&] { return isInBattle() && battle().getCurMapId() == mapId; }, 15);
        waitForTheStart();
    }
};

TEST_F(Tower, IsClimbedByButtonAndCountdownAndItsFloorIsKept) {
    open();
    tap("whatbtn");
    look("rules");
    tapAt({568, 320});
    tap("roleNode1");
    look("picker");
    tap(textWith("Bram"));
    tap("Confirm");
    EXPECT_EQ(run().getRoleIdx(0), 3);
    EXPECT_EQ(run().getRoleIdx(2), 1);
    const int ore = record().firstAttr_ownMaterialMap["Ore_1"], copper = record().m_saveCopper;
    const int petFood = record().getOwnPetExp();

    fight();
    fightUntil([] { return topWindow<TowerWin>(); });
    wait(3);
    look("won");
    EXPECT_TRUE(sees("Iron ore"));
    EXPECT_EQ(record().firstAttr_ownMaterialMap["Ore_1"], ore + 2);
    EXPECT_EQ(record().getOwnPetExp(), petFood + 10);
    EXPECT_EQ(record().m_saveCopper, copper + 200 + numberOf("winMoneyLabel"));
    tap("rewardBoxBtn_0");
    waitForFloor("1");
    strikeAllDownUntil<TowerWin>();
    waitForFloor("2");
    strikeAllDownUntil<TowerWin>();
    wait(7.5f);
    RecordHelper::getInstance()->m_tmpCopper += 7;
    tap("rewardBoxBtn");
    waitForHub();
    EXPECT_EQ(RecordHelper::getInstance()->m_tmpCopper, 0);
    EXPECT_EQ(countCalls("towerFightSuccess"), 3);
    expectMoneyAsOnServer();

    logInAgain();
    openHub(PVE_TOWER_TAG);
    EXPECT_EQ(textOf("floorId"), "Floor 4");
    tap("roleNode2");
    EXPECT_EQ(topWindow(), nullptr);
}

TEST_F(Tower, AChosenTeamOutlivesANewRecord) {
    open(standingOn(2, 1));
    choose(1, "Bram");
    bringNewRecord();
    fight();
    EXPECT_EQ(hero().getCharInstanceId(), 3);
}

TEST_F(Tower, SendsItsGuardsInWavesAndThenTheNextFloor) {
    open(standingOn(1, 0));
    tap("ProjectNode_1");
    waitForBattle();
    EXPECT_TRUE(battle().getIsLogicPaused()) << "the banner holds the fight";
    waitForTheStart();
    EXPECT_EQ(textOf("tiantiInfoNode/LabelNode"), "2");
    waitFor("Wave 1/2");
    EXPECT_FALSE(findNpc("guard21"));
    kill("guard11");
    waitFor("Wave 2/2");
    wait(0.5f);
    look("last wave");
    kill("guard21");
    kill("guard22");
    waitForWindow<TowerWin>();
    EXPECT_EQ(countCalls("towerFightSuccess"), 1);

    tap("rewardBoxBtn_0");
    waitForFloor("2");
    EXPECT_EQ(textOf("tiantiInfoNode/LabelNode"), "3");
    loseAndLeave();
    waitForHub();
    EXPECT_EQ(textOf("floorId"), "Floor 3");
}

TEST_F(Tower, ItsGuardsGrowWithTheFloor) {
    // All of the same map, for level 9.
    for (const auto& [floor, level] : {std::pair(7, 9), {10, 18}, {21, 27}}) {
        if (GameFrame::s_pCurFrame) {
            logInWith(standingOn(floor, floor - 1));
            openHub(PVE_TOWER_TAG);
        } else {
            open(standingOn(floor, floor - 1));
        }
        fight();
        EXPECT_EQ(npc("guard11").getCurLev(), level) << floor;
    }
}

// No flow of the game begins these sequences.
TEST_F(Tower, CanStartOverOnTheSameMapBehindAFlash) {
    open();
    fight();
    for (const auto sequence : {&TowerRules::_onEnemyDie, &TowerRules::_onPlayerDie}) {
        for (EntityObject* guard : world().getEnemyObjSet()) guard->setAI(nullptr);
        walkTo(600);
        battle().setIsEnd(true);
        (battle().towerRules().*sequence)();
        wait(0.5f);
        look("banner");
        waitUntil([] { return !battle().getIsEnd() && !battle().getIsLogicPaused() && isInBattle(); });
        EXPECT_NEAR(hero().getPositionX(), 300, 1);
        EXPECT_TRUE(isShown("AttackBtn"));
    }
}

TEST_F(Tower, TheFirstWhoLivesLeads) {
    open(standingOn(0, -1, Climbers{{3, false, 0}, {-1, true, 1}, {1, true, 1}}));
    fight();
    EXPECT_EQ(run().curRoleIdx, 1);
}

TEST_F(Tower, AFloorWhoseReplyIsLostIsWonOnce) {
    open();
    fight();
    server().setSilence(2);
    failOnServer("towerFightSuccess", "silent:1");
    fightUntil([] { return !isInBattle(); });
    waitForHub();
    EXPECT_EQ(countCalls("towerFightSuccess"), 1);
    EXPECT_EQ(run().curFloorIdx, 1);
    EXPECT_TRUE(DayMissionManager::getInstance()->m_dayMissions.at("tower").isComplete());
    expectMoneyAsOnServer();
}

TEST_F(Tower, AFloorThatIsRefusedForGoodPaysNothingAndLeadsBack) {
    open();
    fight();
    failOnServer("towerFightSuccess", "1001");
    strikeAllDownUntil<AlertViewUI>();
    tap("Give up");
    waitForHub();
    expectMoneyAsOnServer();
    EXPECT_EQ(textOf("floorId"), "Floor 1");
}

TEST_F(Tower, TheLastFloorOffersOnlyTheExitAndIsEndlessFromThenOn) {
    open(standingOn(239, 238));
    EXPECT_EQ(numberOf("preFight"), 660 * 25);
    look("top");
    fight();
    strikeAllDownUntil<TowerWin>();
    wait(10);
    look("end");
    EXPECT_TRUE(isShown("towerEndLabel") && !isShown("rewardBoxBtn_0"));
    tap("rewardBoxBtn");
    waitForHub();
    EXPECT_EQ(numberOf("preFight"), 16519);
    EXPECT_EQ(TowerFloorPanel::getRecommendedPower(240), 16658);
    fight();
    EXPECT_EQ(battle().getCurMapId(), "endless");
}

TEST_F(Tower, TheEndlessFloorsGrowHarder) {
    constexpr int kTop = 239;
    open(standingOn(kTop, kTop));
    fight();
    int level = 240;
    for (int floor = kTop; floor < kTop + 8; ++floor) {
        SCOPED_TRACE(floor);
        EXPECT_EQ(run().curFloorIdx, floor);
        EXPECT_EQ(battle().getCurMapId(), "endless");
        const int next = (*world().getEnemyObjSet().begin())->getCurLev();
        EXPECT_GE(next, level - 5);
        EXPECT_LE(next, level + 10);
        level = next;
        strikeAllDownUntil<TowerWin>();
        tap("rewardBoxBtn_0");
        waitForTheStart();
    }
    EXPECT_GE(level, 250);
}

TEST_F(Tower, HasAMapForEachFloor) {
    open();
    StageInfo stage;
    WorldIO::loadStageInfo("data/stage/stage_tianti.xml", stage);
    for (const auto& [floor, rewards] : ConfigDataManager::getInstance()->m_towerRewardConfigMap)
        EXPECT_TRUE(stage.mapMapping.contains(std::to_string(floor))) << floor;
}

TEST_F(Tower, TheFallenStayDownUntilAReset) {
    open(standingOn(1, 0, Climbers{{1, false, 0}, {2, false, 1}, {3, false, 0}}));
    look("fallen");
    fight();
    EXPECT_EQ(hero().getCharInstanceId(), 2);
    EXPECT_TRUE(stageSession().getRaidTmDataMap().empty());
    loseAndLeave();
    waitForHub();
    tap("ProjectNode_1");
    EXPECT_TRUE(sees("All have fallen"));
    EXPECT_EQ(countCalls("enterTowerFight"), 1);

    tap("reset-btn");
    tap("resetBtn");
    fight();
    EXPECT_EQ(stageSession().getRaidTmDataMap().size(), 2u);
    tap("PauseBtn");
    tap("exitBtn");
    waitForHub();
    tap("roleNode1");
    EXPECT_EQ(topWindow(), nullptr);
}

TEST_F(Tower, ADefeatCostsItsLeaderAlone) {
    open(standingOn(1, 0, Climbers{{1, true, 1}, {2, true, 1}, {3, true, 1}}));
    for (const int leader : {1, 2, 3}) {
        fight();
        EXPECT_EQ(hero().getCharInstanceId(), leader);
        loseAndLeave();
        waitForHub();
    }
    tap("ProjectNode_1");
    EXPECT_TRUE(sees("All have fallen"));
}

TEST_F(Tower, WhoHasFoughtDoesNotTakeASecondSlotAndARefusalLocksNothing) {
    open(standingOn(1, 0, Climbers{{2, false, 1}, {-1, true, 1}, {-1, true, 1}}));
    EXPECT_EQ(run().getRoleIdx(1), -1);
    failOnServer("enterTowerFight", "1001");
    tap("ProjectNode_1");
    EXPECT_TRUE(sees("can't climb"));
    failOnServer("enterTowerFight", "");
    fight();
    EXPECT_EQ(hero().getCharInstanceId(), 2);
}

TEST_F(Tower, IsResetWhileResetsAreLeftAndThenSweptToTheBestFloor) {
    open(standingOn(3, 2));
    tap("reset-btn");
    look("question");
    tap("resetLayer/closeBtn");
    EXPECT_EQ(countCalls("towerReset"), 0);
    failOnServer("towerReset", "slow:1");
    tap("reset-btn");
    tapHastily("resetBtn");
    tapAt(Screen::middleOf(find("reset-btn")));
    EXPECT_FALSE(isShown("resetBtn"));
    waitFor(textWith("resets left: 1"));
    tap("reset-btn");
    tap("resetBtn");
    EXPECT_TRUE(sees("resets left: 0"));
    EXPECT_EQ(textOf("floorId"), "Floor 1");
    look("reset");

    const int copper = record().m_saveCopper;
    tap("sweep-bwl");
    EXPECT_TRUE(DayMissionManager::getInstance()->m_dayMissions.at("tower").isComplete());
    for (const char* button : {"towerBtn", "ProjectNode_1", "sweep-bwl"}) {
        tap("hangup-bwl");
        tap(button);
        EXPECT_TRUE(topWindow<TowerSweepUI>()) << button;
    }
    skipTime(30);
    tap("get-bwl");
    EXPECT_EQ(textOf("floorId"), "Floor 4");
    EXPECT_EQ(record().m_saveCopper, copper + 250 + 500 + 750);

    logInAgain();
    EXPECT_EQ(run().curFloorIdx, 3);
    EXPECT_EQ(record().m_saveCopper, copper + 250 + 500 + 750);
}

}  // namespace

}  // namespace Orvanta
