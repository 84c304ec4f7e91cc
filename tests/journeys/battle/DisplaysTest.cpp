#include "app/start/ModeFlags.h"
#include "battle/ui/controls/AutoFightSwitch.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/overlay/OverlapHint.h"
#include "config/ConfigDataManager.h"
#include "engine/ui/LoadingBar.h"
#include "journeys/battle/Drill.h"
#include "record/types/OfflineOppEntData.h"
#include "record/types/TowerParam.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

class Displays : public Drill {
protected:
    static OperateLayer& controls() { return *battle().getOperateLayer(); }

    static void addOpponents(const std::vector<std::string>& characterIds) {
        auto& opponents = stageSession().getPvpOppEntDataMap();
        for (const std::string& id : characterIds)
            opponents[static_cast<int>(opponents.size()) + 1].charData.m_infoId = id;
    }
};

TEST_F(Displays, TheTowerShowsItsFloor) {
    begin("drill");
    record().m_curTowerParams.resize(1);
    controls().refreshTiantiInfo();
    EXPECT_FALSE(isShown("tiantiInfoNode"));

    stageSession().setStageType(StageType::Tower);
    for (const int floor : {0, 11}) {
        record().getCurTowerParam()->curFloorIdx = floor;
        controls().refreshTiantiInfo();
        EXPECT_EQ(textOf("tiantiInfoNode/LabelNode"), std::to_string(floor + 1));
    }
    look("tower");
}

TEST_F(Displays, TheArenaShowsTheOpponentAndThenBothTeams) {
    begin("drill");
    stageSession().setStageType(StageType::Arena);
    stageSession().setCurPvpOppPlayerName("Rival");
    record().m_pvpCharMap[1].m_infoId = "ASSA_1";
    addOpponents({"ASSA_1", "MASTER_1"});
    controls().setVisible(false);
    OperateLayer* arena = OperateLayer::create();
    battle().addChild(arena);
    arena->initWithOperEnt(&hero());
    arena->setOtherSiderHeadIcon();
    EXPECT_TRUE(isShown("r_hp_strip/headIcon") && sees("Rival") && sees("Rowan"));
    EXPECT_FALSE(isShown("PauseBtn") || isShown("autoFightBtn") || arena->getIsShowHpStrip());
    look("opponent");

    arena->initPvpInfoNode();
    EXPECT_TRUE(isShown("selfNode1") && isShown("oppNode2"));
    EXPECT_FALSE(isShown("selfNode2") || isShown("oppNode3") || isShown("AttackBtn"));
    hero().setCurHp(hero().getHpProperty().getProperty() / 2);
    wait(0.1f);
    EXPECT_NEAR(find<LoadingBar>("selfNode1/loadingBar").getPercent(), 50, 1);
    EXPECT_FALSE(isShown("KilledIcon"));
    hero().setCurHp(0);
    arena->updateArenaPvpInfo();
    EXPECT_TRUE(isShown("selfNode1/KilledIcon"));
    look("teams");
}

TEST_F(Displays, ALiveMatchHasAScoreAndAClockInPlaceOfThePause) {
    begin("drill_coins");
    stageSession().setStageType(StageType::LivePvp);
    controls().switchToPvpUI(true);
    controls().setOtherSiderHeadIcon();
    stageSession().updateStageUseTime(10);
    controls().updateLogic(0);
    EXPECT_NEAR(numberOf("pvp_node/timeNode"), 29, 1);
    EXPECT_FALSE(isShown("PauseBtn") || isShown("autoFightBtn") || isShown("timeHintLabel"));
    look("match");

    controls().switchToPvpUI(false);
    EXPECT_TRUE(isShown("PauseBtn") && !isShown("pvp_node"));
}

TEST_F(Displays, TheItemIsUsedOnceAndStandsBesideTheOnlyAid) {
    enterAs("veteran");
    StageGlobalInfoManager::renew()->setPrechooseItemId("Consumables_tea");
    stageSession().enterStage("drill_story");
    waitForBattle();
    EXPECT_FLOAT_EQ(find("HelpBtn1").getPositionX() - find("ItemBtn").getPositionX(), 80);
    EXPECT_FALSE(isShown("HelpBtn2"));
    look("item");
    tap("ItemBtn");
    EXPECT_FALSE(isShown("ItemBtn"));
    EXPECT_EQ(stageSession().m_itemUses, 1);

    tap("HelpBtn1");
    tapAt({660, 62});
    EXPECT_EQ(stageSession().m_assistSkillUses, 1);
    wait(30);
    EXPECT_FALSE(controls().isAssistInField());
    tap("HelpBtn1");
    EXPECT_EQ(stageSession().m_assistSkillUses, 2);
}

TEST_F(Displays, TheBurstButtonClosesWhenTheAutomaticFightHasSpentTheEnergy) {
    begin("drill");
    hero().setCurSp(100);
    waitFor("daZhaoBtn");
    tap("autoFightBtn");
    look("automatic");
    hero().setCurSp(0);
    tap("autoFightBtn");
    tapAt({772, 70});
    EXPECT_EQ(stageSession().m_ultimateUses, 0);
}

TEST_F(Displays, TheLastStandEndsWithTheShortestDanger) {
    constexpr int kLastStand = 122;
    begin("drill");
    const float healthy = hero().getCurHp();
    for (const float hp : {healthy / 10, healthy}) {
        hero().setCurHp(hp);
        controls().update(0);
    }
    wait(0.5f);
    EXPECT_FALSE(hero().checkIdIsInBuffGroup(kLastStand));
}

TEST_F(Displays, TheServersNumbersCloseTheAutomaticFight) {
    const auto isOnInNextBattle = [] {
        OperateLayer* next = OperateLayer::create();
        battle().addChild(next);
        next->initWithOperEnt(&hero());
        return next->getIsInAutoFight();
    };
    begin("drill");
    tap("autoFightBtn");
    EXPECT_TRUE(isOnInNextBattle() && isAutoFightUnlocked());

    CommonFormulaParam& numbers = ConfigDataManager::getInstance()->m_commonFormulaParam;
    numbers.addParamByKey("switch_autoFight_status", 0);
    numbers.addParamByKey("ui_open_auto_stageIdx", 999);
    EXPECT_FALSE(isOnInNextBattle() || isAutoFightUnlocked());
}

TEST_F(Displays, TheDevelopersKeysCheatOnlyInDebugMode) {
    const auto fullEnergy = static_cast<KeyCode>(static_cast<int>(KeyCode::digit0) + 5);
    begin("drill");
    pressKey(fullEnergy, 0.1f);
    EXPECT_LT(hero().getCurSp(), 100);
    isDebugMode = true;
    pressKey(fullEnergy, 0.1f);
    EXPECT_EQ(hero().getCurSp(), 100);
}

TEST_F(Displays, ToastsAndTheRisingPowerShowAboveAnyScene) {
    begin("drill");
    OverlapHint::showGetGold("", 5);
    OverlapHint::showGetText("Twice as much", 2);
    OverlapHint::showGetRewards("", "Ore_1:2", 3);
    OverlapHint::getInstance()->_showRaiseBattlePoint(1000, 2000);
    wait(0.5f);
    EXPECT_NEAR(numberOf("Layer1"), 1480, 60);
    wait(0.35f);
    EXPECT_TRUE(sees("Iron ore x6") && sees("Twice as much") && sees("Gold X5"));
    look("toasts");
    wait(0.5f);
    EXPECT_EQ(numberOf("Layer1"), 2000);
    wait(5);
    EXPECT_FALSE(isShown("Layer1"));
}

TEST_F(Displays, TheServersGreetingScrollsInTheTownAndWaitsDuringABattle) {
    const Target greeting = textWith("Wolves at the river");
    enterAs("veteran");
    waitUntil([&] { return isShown(greeting); });
    enterStage("drill");
    wait(30);
    EXPECT_FALSE(isShown(greeting));
    tap("PauseBtn");
    tap("Button_exit");
    waitFor(greeting);
    wait(20);
    EXPECT_FALSE(isShown("rollStrip"));
}

}  // namespace
}  // namespace Orvanta
