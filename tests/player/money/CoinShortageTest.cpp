/*
 * Confirms the prompt that showNoCoinAlert opens and checks what follows: which windows stay open,
 * and which event analytics receive. Each prompt is given time for its opening animation before
 * its button is tapped.
 */
#include "player/money/CoinShortage.h"

#include "app/platform/analytics/AnalyticsServices.h"
#include "app/platform/payment/StoreMgr.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/ConfirmNoticeLayer.h"
#include "engine/ui/Button.h"
#include "features/shop/shops/ShopLayer.h"
#include "player/money/EnergyShortage.h"
#include "support/WindowTest.h"

namespace Orvanta {
namespace {

class CoinShortageTest : public WindowTest {
protected:
    // Else the shop would ask a server for them.
    CoinShortageTest() { StoreMgr::getInstance()->setProducts({{.itemId = "gold"}}); }
};

TEST_F(CoinShortageTest, TheShopTakesThePlaceOfTheWindowThatAsked) {
    // Plays the window that asked for the coins. After the confirmation a single window remains,
    // so both it and the prompt must have closed for the shop.
    ModuleUI::addModuleUI(ModuleUI::createDummy());
    ConfirmNoticeLayer* prompt = showNoCoinAlert(CoinType::Gold, "ItemShopUI");
    EXPECT_EQ(prompt->m_tipLabel->getString(), localized("Tips_buyGoldLabel"));
    run(kAnimation);
    tapOn(prompt->m_confirmBtn->getButton());
    ASSERT_EQ(ModuleUI::s_waitingStack.size(), 1u);
    EXPECT_TRUE(ShopLayer::getInstance()->isOnTop());
}

TEST_F(CoinShortageTest, AnalyticsLearnWhichWindowLedToAPurchase) {
    const auto buyFrom = [this](CoinType coin, const char* source) {
        const ConfirmNoticeLayer* prompt = showNoCoinAlert(coin, source);
        run(kAnimation);
        // Dropping the instance discards earlier calls, so the loop below sees just what the tap
        // causes.
        AnalyticsServices::setInstance(nullptr);
        tapOn(prompt->m_confirmBtn->getButton());
        std::string event;
        // Matching events are joined without a separator. A second event would therefore lengthen
        // the text and fail the comparison.
        for (const AnalyticsCall& call : AnalyticsServices::instance().recentCalls())
            if (call.service == AnalyticsService::umeng && call.name == "event" && call.arguments.size() == 2)
                event += call.arguments[0].asString() + " " + call.arguments[1].asString();
        return event;
    };
    EXPECT_EQ(buyFrom(CoinType::Gold, "ItemShopUI"), "EnterGoldPay type6");
    EXPECT_EQ(buyFrom(CoinType::Copper, "ForgeUI"), "EnterCopperPay type2");
    // A window without a known type sends no event.
    EXPECT_EQ(buyFrom(CoinType::Copper, "Unknown"), "");
}

}  // namespace
}  // namespace Orvanta
