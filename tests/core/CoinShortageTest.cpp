/*
 * Shows the prompt for missing gold above a dummy window and taps its confirm button. Afterwards
 * the shop must be on top, with one window in the waiting stack to come back to once the shop is
 * gone.
 */
#include "core/CoinShortage.h"

#include "config/LocaleManager.h"
#include "core/ButtonWithLabel.h"
#include "core/ConfirmNoticeLayer.h"
#include "core/EnergyShortage.h"
#include "core/OrvantaRichLabel.h"
#include "engine/ui/Button.h"
#include "features/shop/ShopLayer.h"
#include "support/WindowTest.h"

namespace Orvanta {
namespace {

using CoinShortageTest = WindowTest;

TEST_F(CoinShortageTest, TheShopTakesThePlaceOfTheWindowThatAsked) {
    ModuleUI::addModuleUI(ModuleUI::createDummy());
    ConfirmNoticeLayer* prompt = showNoCoinAlert(CoinType::Gold, "ItemShopUI");
    EXPECT_EQ(prompt->m_tipLabel->getString(), localized("Tips_buyGoldLabel"));
    run(kAnimation);
    tapOn(prompt->m_confirmBtn->getButton());
    ASSERT_EQ(ModuleUI::s_waitingStack.size(), 1u);
    EXPECT_TRUE(ShopLayer::getInstance()->isOnTop());
}

}  // namespace
}  // namespace Orvanta
