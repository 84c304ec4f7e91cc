/*
 * Checks what the battle's controls and the messages above them show when energy, health, server
 * settings or the scene change. Most tests begin the stage drill, set one value by hand and then
 * compare the screen or the session with it.
 */
#include "app/start/ModeFlags.h"
#include "battle/ui/controls/AutoFightSwitch.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/overlay/OverlapHint.h"
#include "config/ConfigDataManager.h"
#include "engine/ui/LoadingBar.h"
#include "journeys/battle/DrillJourney.h"
#include "record/types/OfflineOppEntData.h"
#include "record/types/TowerParam.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

class Displays : public DrillJourney {
protected:
    static OperateLayer& controls() { return *battle().getOperateLayer(); }
};

TEST_F(Displays, TheBurstButtonClosesWhenTheAutomaticFightHasSpentTheEnergy) {
    begin("drill");
    hero().setCurSp(100);
    waitFor("daZhaoBtn");
    tap("autoFightBtn");
    look("automatic");
    // Emptied while the automatic fight is on, so the burst button has to close without being
    // watched by the player's own controls.
    hero().setCurSp(0);
    tap("autoFightBtn");
    // Aims at a point and not at a name, because a closed button could not be found. The tap must
    // cast nothing.
    tapAt({772, 70});
    EXPECT_EQ(stageSession().m_ultimateUses, 0);
}

TEST_F(Displays, TheLastStandEndsWithTheShortestDanger) {
    constexpr int kLastStand = 122;
    begin("drill");
    const float healthy = hero().getCurHp();
    // Down to a tenth and straight back, with one update of no length after each step, so that the
    // danger lasts no time at all.
    for (const float hp : {healthy / 10, healthy}) {
        hero().setCurHp(hp);
        controls().update(0);
    }
    wait(0.5f);
    EXPECT_FALSE(hero().checkIdIsInBuffGroup(kLastStand));
}

TEST_F(Displays, TheServersNumbersCloseTheAutomaticFight) {
    begin("drill");
    tap("autoFightBtn");
    // The first turn changes nothing and shows that the choice survives a new login. Only then
    // does the second turn prove that the numbers close it.
    for (const bool isClosed : {false, true}) {
        if (isClosed) {
            changeNumber("switch_autoFight_status", 0);
            changeNumber("ui_open_auto_stageIdx", 999);
        }
        // The changed numbers are brought in by a new login, before the stage is entered.
        logInAgain();
        enterStage("drill");
        EXPECT_EQ(controls().getIsInAutoFight(), !isClosed);
        EXPECT_EQ(isAutoFightUnlocked(), !isClosed);
    }
}

TEST_F(Displays, TheDevelopersKeysCheatOnlyInDebugMode) {
    const auto fullEnergy = static_cast<KeyCode>(static_cast<int>(KeyCode::digit0) + 5);
    begin("drill");
    // Pressed once without the debug mode, so that the second press shows what the flag alone
    // changes.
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
    // Half a second in, the number is still about halfway between 1000 and 2000, hence the
    // tolerance. It must stand at 2000 after 1.35 seconds.
    EXPECT_NEAR(numberOf("Layer1"), 1480, 60);
    wait(0.35f);
    // The count in the text is multiplied: two ores in the list, three times, make six.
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
    // The greeting has to be seen in the town first, or its absence during the battle would prove
    // nothing.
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
