/*
 * Sets the energy purchases made equal to the most allowed, 5 of 5, and checks that asking for
 * more opens an alert that says so.
 */
#include "player/money/EnergyShortage.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/windows/AlertViewUI.h"
#include "record/GameRecord.h"
#include "support/WindowTest.h"

namespace Orvanta {
namespace {

using EnergyShortageTest = WindowTest;

TEST_F(EnergyShortageTest, TellsWhenNoMoreCanBeBought) {
    GameRecord::getInstance()->setSC_CurEnergyBuyTimes(5);
    GameRecord::getInstance()->setSC_MaxEnergyBuyTimes(5);
    showBuyEnergyAlert();
    // Must hold before back() is used, which is undefined on an empty container.
    ASSERT_EQ(ModuleUI::s_waitingStack.size(), 1u);
    const auto* alert = dynamic_cast<AlertViewUI*>(ModuleUI::s_waitingStack.back().get());
    ASSERT_TRUE(alert);
    EXPECT_EQ(alert->getTipsNode()->getString(), localized("Tips_noEnergyTimes"));
    GameRecord::clearAll();
}

}  // namespace
}  // namespace Orvanta
