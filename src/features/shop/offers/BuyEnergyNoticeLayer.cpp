/*
 * Sells one portion of energy at a time for gold, at a price looked up by the number of purchases
 * already made today. init() builds the window and sets the first offer, and update() keeps
 * watching the record and the half-price activity for changes. buy() fixes price and amount as it
 * sends the request, and the answer passes them to takeEnergy() before the button and the counts
 * are renewed. The price shown and the price checked both come from _refreshButton(), so it must
 * run before buy().
 */
#include "features/shop/offers/BuyEnergyNoticeLayer.h"

#include "app/platform/analytics/umengadapter.h"
#include "app/start/ModeFlags.h"
#include "battle/ui/overlay/OverlapHint.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/CommonAlerts.h"
#include "features/activities/activities/ActivityRecord.h"
#include "player/money/CoinShortage.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersShop.h"

namespace Orvanta {

namespace {

const FollowsRecord<BuyEnergyNoticeLayer> kFollows;

}  // namespace

bool BuyEnergyNoticeLayer::init() {
    setName("CopperPayLayer");
    const bool isBuilt = initPurchase("UI/Common/BuyEnergyLayer.csb", &VipInfo::vitalityBuyNumber,
                                      {
                                          bind("buy-bwl", m_buyBtn),
                                          onTap("buy-bwl", [this] { buy(); }),
                                          onTap("closeBtn", [this] { closeIfOnTop(); }),
                                      });
    // Without the layout the button and the labels are not bound, and the calls below would write
    // through them.
    if (!isBuilt) return false;
    showPurchases();
    _refreshButton(GameRecord::getInstance()->getSC_CurEnergyBuyTimes());
    return true;
}

// The charge shop may have made a VIP.
void BuyEnergyNoticeLayer::onReShow() {
    DailyPurchaseWindow::onReShow();
    showPurchases();
}

void BuyEnergyNoticeLayer::showPurchases() {
    const GameRecord& record = *GameRecord::getInstance();
    refreshBuyTimesInfo(record.getSC_CurEnergyBuyTimes(), record.getSC_MaxEnergyBuyTimes());
}

// A new record may have opened it while a purchase was under way, whose answer only the former window hears.
void BuyEnergyNoticeLayer::update(float) {
    // Compared on each update, but the button is rebuilt only when the count or the activity
    // differs from what it last showed.
    const int count = GameRecord::getInstance()->getSC_CurEnergyBuyTimes();
    if (count != m_count || ActivityRecord::getInstance()->isHalfGoldBuyEnergyActived() != m_isHalfPrice)
        _refreshButton(count);
}

// Sets the offer from the number of purchases made, so 0 selects the first one. Without a row for
// the count, price and energy become 0 and the button turns gray and takes no touches.
void BuyEnergyNoticeLayer::_refreshButton(int count) {
    m_count = count;
    m_isHalfPrice = ActivityRecord::getInstance()->isHalfGoldBuyEnergyActived();
    // Debug mode halves the price as well, but stays out of m_isHalfPrice. update() compares that
    // field with the activity alone and would otherwise rebuild the button each time.
    const bool isHalved = m_isHalfPrice || isDebugMode;
    const EnergyChargeInfo* offer = ConfigDataManager::getInstance()->getEnergyChargeInfoByTimes(count);
    const int price = offer ? offer->vitalityPay : 0;
    // Halving rounds up: 25 gives 25 - 12 = 13, and a price of 1 stays 1.
    m_payPrice = isHalved ? price - price / 2 : price;
    m_energy = offer ? offer->vitalityQuantity : 0;

    showOffer(m_payPrice, m_energy);
    m_buyBtn->setTouchEnabled(offer);
    m_buyBtn->setColorType(offer ? ButtonWithLabel::ColorType::gold : ButtonWithLabel::ColorType::gray);
    m_buyBtn->setImageAndCast(localized("Buy"), CoinType::Gold, std::to_string(price),
                              isHalved ? std::to_string(m_payPrice) : "");
}

// The callback holds a reference to the window, so `this` stays valid until the answer. Purchase
// copies price and energy at sending, so a later _refreshButton() can't change what gets booked.
void BuyEnergyNoticeLayer::buy() {
    if (!isOnTop()) return;
    if (!checkCanPayCost(m_payPrice, CoinType::Gold, false)) {
        showNoCoinAlert(CoinType::Gold, "");
        return;
    }
    // A failure tells 0 of 0 purchases, which closes the window.
    WebServersShop::buyEnergy([this, held = RefPtr<Node>(this), purchase = Purchase(m_payPrice, m_energy)](
                                  bool isOk, int, int secondsToNext, int, int count, int limit) {
        isOk ? takeEnergy(purchase, secondsToNext) : showNotice(localized("id_buy_failed"));
        _refreshButton(count);
        refreshBuyTimesInfo(count, limit);
        // With 3 of 5 bought the window stays for another purchase; at 5 of 5 it closes.
        if (count >= limit) closeIfOnTop();
    });
}

// Uses only the purchase and the record, so it works without a window. The energy is held as a
// negative cost: 60 bought is -60 to take.
void BuyEnergyNoticeLayer::takeEnergy(const Purchase& purchase, int secondsToNext) {
    GameRecord& record = *GameRecord::getInstance();
    purchase.energyToTake.take();
    purchase.priceToTake.take();
    record.setEnergyLeftTime(secondsToNext);
    // Saved after the energy, the gold and the waiting time are all set, so that the saved record
    // holds them together.
    record.save();

    umengadapter::buy("BuyEnergy", 1, purchase.price, "", "", "");
    OverlapHint::showGetItem("", "Energy", purchase.amount);
    audio_utils::playUISound(SoundID::SD_ENERGY_BUY_SUCCESS);
}

}  // namespace Orvanta
