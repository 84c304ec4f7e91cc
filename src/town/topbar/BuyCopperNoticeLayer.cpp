/*
 * Shows what a packet of copper costs and yields, and carries out the purchase of one or ten.
 * Price and yield are computed from configured parameters each time they are needed. A tap goes to
 * buy(), which checks the gold and then either settles at once in the offline version or asks the
 * server. After a good reply gold and copper change hands first, and finishPurchase() then saves,
 * reports and refreshes the window.
 */
#include "town/topbar/BuyCopperNoticeLayer.h"

#include "app/platform/analytics/PageEvents.h"
#include "app/platform/analytics/umengadapter.h"
#include "battle/ui/overlay/OverlapHint.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/audio/audio_utils.h"
#include "core/files/ResourceFiles.h"
#include "core/labels/CoinGetLabel.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/text/Label.h"
#include "features/activities/missions/StatisticsManager.h"
#include "features/shop/offers/describeNextVipLimit.h"
#include "player/money/CoinShortage.h"
#include "player/money/DeedPrice.h"
#include "record/GameRecord.h"
#include "record/StringDefine.h"
#include "server/functions/WebServersShop.h"

namespace Orvanta {
namespace {

constexpr int kMany = 10;

// Three parameters make a value: base * a + b. With payCopperCost_base 10, payCopperCost_a 2 and
// payCopperCost_b 5 the price would be 25.
int evaluate(const std::string& formula) {
    const auto parameter = [&formula](const char* suffix) { return getWholeParam(formula + suffix, 1); };
    return parameter("_base") * parameter("_a") + parameter("_b");
}

int getPrice() {
    return evaluate("payCopperCost");
}

int getCopperPerPacket() {
    return evaluate("payCopperGet");
}

}  // namespace

bool BuyCopperNoticeLayer::init() {
    Label* price = nullptr;
    Label* amount = nullptr;
    const bool isBuilt =
        initWithLayout("UI/ShopUI/CopperPayLayer.csb", {
                                                           bind("descAllNode/goldLabel", price),
                                                           bind("descAllNode/copperLabel", amount),
                                                           bind("descAllNode/vipInfoRichLabel", m_timesLabel),
                                                           bind("descAllNode/vipUpLabel", m_nextVipLabel),
                                                           onTap("closeBtn", [this] { close(); }),
                                                           onTap("oneBuyBtn", [this] { buy(1); }),
                                                           onTap("tenBuyBtn", [this] { buy(kMany); }),
                                                       });
    // The labels below are filled in by the layout, so they may be used only once it is built.
    if (!isBuilt) return false;
    setName("CopperPayLayer");
    price->setString(std::to_string(getPrice()));
    amount->setString(std::to_string(getCopperPerPacket()));
    const GameRecord& record = *GameRecord::getInstance();
    // Starts with the counts in the record; the reply to a purchase brings newer ones.
    refreshBuyTimesInfo(record.getSC_CurCopperBuyTimes(), record.getSC_MaxCopperBuyTimes());
    showButton("oneBuyBtn", "id_buyCopper_buyOnce", 1);
    showButton("tenBuyBtn", "id_buyCopper_buyTen", kMany);
    return true;
}

// The button shows the price of the whole purchase: at 20 gold a packet, ten packets read 200. The
// name must belong to a ButtonWithLabel in the layout.
void BuyCopperNoticeLayer::showButton(const std::string& name, const std::string& textKey, int packets) {
    auto* button = ChildBinder(m_rootNode).g<ButtonWithLabel*>(name);
    button->setColorType(ButtonWithLabel::ColorType::gold);
    button->setImageAndCast(localized(textKey), "UI/Common/UI_Money2.png",
                            std::to_string(packets * getPrice()));
}

void BuyCopperNoticeLayer::refreshBuyTimesInfo(int bought, int allowed) {
    m_timesLabel->setString(localized("today already buy %d/%d times", bought, allowed));
    m_nextVipLabel->setString(describeNextVipLimit(&VipInfo::copperBuyNumber));
}

void BuyCopperNoticeLayer::close() {
    // A tap that arrives while another window is in front must not take a page off the analytics
    // stack.
    if (!isOnTop()) return;
    umengadapter::popPage(StringDefine::COMMON_COPPERSHOP_UI);
    closeWindow();
}

// Nothing is asked or taken when the gold doesn't suffice; the player gets the shortage alert
// instead.
void BuyCopperNoticeLayer::buy(int packets) {
    if (!checkCanPayCost(packets * getPrice(), CoinType::Gold, false)) {
        showNoCoinAlert(CoinType::Gold, "BuyCopperUI");
        return;
    }
    if (isOfflineVer()) return buyOffline(packets);
    const DeedPrice gold(packets * getPrice(), CoinType::Gold);
    // A gain written as a negative price: ten packets of 1000 copper make -10000. Both amounts are
    // fixed before the request, so the reply settles what was asked for.
    const DeedPrice copper(-packets * getCopperPerPacket(), CoinType::Copper);
    // The reply holds a reference to the window, so its labels still exist if the player closes it
    // meanwhile.
    WebServersShop::buyCopper(packets, [window = RefPtr(this), packets, gold, copper](
                                           bool isOk, int, int, int bought, int allowed) {
        if (!isOk) {
            showNoCoinAlert(CoinType::Gold, "");
            return;
        }
        // Both are settled before finishPurchase(), because that saves the record.
        copper.take();
        gold.take();
        window->finishPurchase(packets, bought, allowed);
    });
}

// No server takes the gold here.
void BuyCopperNoticeLayer::buyOffline(int packets) {
    // The label for the gain appears this far below the middle: with a design height of 720 at 360
    // - 50 = 310.
    constexpr int kLabelDrop = 50;
    audio_utils::playUISound(packets == 1 ? "gold_pay2" : "gold_pay3");
    pay(packets * getPrice(), CoinType::Gold);
    const int copper = packets * getCopperPerPacket();
    GameRecord::getInstance()->addCopperCoin(copper);
    showCoinGetLabel(this, copper, static_cast<int>(kDesignSize.width) / 2,
                     static_cast<int>(kDesignSize.height) / 2 - kLabelDrop, false);
    StatisticsManager::getInstance()->addBuyCopperTimes(packets);
    // Saved last, so that the gold, the copper and the count of purchases are stored together.
    GameRecord::getInstance()->save();
}

// Expects gold and copper to be settled already; it shows the gain but does not book it.
void BuyCopperNoticeLayer::finishPurchase(int packets, int bought, int allowed) {
    audio_utils::playUISound(packets == 1 ? "gold_pay2" : SoundID::SD_COMMON_COIN_TEN);
    OverlapHint::showGetItem("", "Copper_Coin", packets * getCopperPerPacket());
    GameRecord::getInstance()->save();
    refreshBuyTimesInfo(bought, allowed);
    umengadapter::buy("BuyCoin", packets, getPrice(), "", "", "");
    logEventWithCommonParams(packets == 1 ? "Page_copperPay_one" : "Page_copperPay_ten", {});
    // Runs last, when the record is saved and the counts are fresh. It may be empty.
    if (m_boughtCallback) m_boughtCallback();
}

}  // namespace Orvanta
