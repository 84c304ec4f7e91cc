/*
 * Carries out the dramas' commands without touches: it opens the forge, strengthens the leader's
 * gear and buys energy, copper or store products. Purchases share repeatPurchase, which runs them
 * one after another and tells the drama at the end; energy and copper check the limit and the gold
 * before they ask the server. Strengthening is a chain of its own through strengthenEach, with a
 * pause after each request.
 */
#include "testing/autoplay/DramaCommands.h"

#include "app/platform/analytics/PageEvents.h"
#include "app/platform/analytics/umengadapter.h"
#include "app/platform/payment/StoreMgr.h"
#include "app/start/ModeFlags.h"
#include "battle/ui/overlay/OverlapHint.h"
#include "config/ConfigDataManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/CallLater.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/equipment/growth/EquipFuncLayer.h"
#include "features/equipment/growth/EquipFuncMgr.h"
#include "features/shop/offers/BuyEnergyNoticeLayer.h"
#include "features/shop/offers/CopperTreeMgr.h"
#include "features/shop/shops/ChargeRewards.h"
#include "player/money/DeedPrice.h"
#include "player/money/Payment.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersPayments.h"
#include "server/functions/WebServersShop.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {
namespace {

constexpr int kPaymentTries = 3;
constexpr char kReinforceCommand[] = "testAutoReinforceEquip";

// A purchase tells whether it was made.
using Purchase = std::function<void(const StepOutcome&)>;

GameRecord& record() {
    return *GameRecord::getInstance();
}

// Until the count is used up, or one purchase has failed so many times.
void repeatPurchase(const std::string& command, const Purchase& buy, int count, int tries, int failures = 0) {
    // Failures count in a row, since a success sets them back to 0. With a count of 2 and 3 tries,
    // the outcomes success, failure, failure, success end it at count 0. A negative count never
    // changes, so failures alone end it.
    if (count == 0 || failures == tries) return endDramaCommand(command);
    buy([=](bool isOk) {
        const int left = isOk && count > 0 ? count - 1 : count;
        // A purchase can fail at once, without a request; waiting for the next turn keeps such
        // repeats from nesting.
        inNextTurn([=] { repeatPurchase(command, buy, left, tries, isOk ? 0 : failures + 1); });
    });
}

void buyEnergyOnce(const StepOutcome& done) {
    // The number of purchases so far selects the offer, so the price can differ from one round to
    // the next.
    const int bought = record().getSC_CurEnergyBuyTimes();
    const EnergyChargeInfo* offer = ConfigDataManager::getInstance()->getEnergyChargeInfoByTimes(bought);
    if (!offer || bought >= record().getSC_MaxEnergyBuyTimes()) return done(false);
    const bool isHalved = ActivityRecord::getInstance()->isHalfGoldBuyEnergyActived();
    // Half the price is rounded up: 25 becomes 13.
    const int price = isHalved ? (offer->vitalityPay + 1) / 2 : offer->vitalityPay;
    if (!checkCanPayCost(price, CoinType::Gold, false)) return done(false);

    const BuyEnergyNoticeLayer::Purchase purchase(price, offer->vitalityQuantity);
    WebServersShop::buyEnergy([=](bool isOk, int, int secondsToNext, int, int count, int) {
        if (isOk) {
            BuyEnergyNoticeLayer::takeEnergy(purchase, secondsToNext);
            // The server's count replaces the local one, and the next round picks its offer and
            // checks the limit by it.
            record().setSC_CurEnergyBuyTimes(count);
        }
        done(isOk);
    });
}

void reportCopperPurchase(const TreeTransCfg& deal) {
    audio_utils::playUISound("gold_pay2");
    OverlapHint::showGetItem("", "Copper_Coin", deal.copper);
    record().save();
    umengadapter::buy("BuyCoin", 1, deal.gold, "", "", "");
    logEventWithCommonParams("Page_copperPay_one", {});
}

void buyCopperOnce(const StepOutcome& done) {
    const TreeTransCfg deal = CopperTreeMgr::getInstance()->getOneTrans();
    if (record().getSC_CurCopperBuyTimes() >= record().getSC_MaxCopperBuyTimes() ||
        !checkCanPayCost(deal.gold, CoinType::Gold, false))
        return done(false);
    const DeedPrice gold(deal.gold, CoinType::Gold), copper(0, CoinType::Copper);
    WebServersShop::buyCopper(1, [=](bool isOk, int, int, int count, int) {
        if (isOk) {
            // Copper is booked as a negative price, so it is added. The coins and the count come
            // before the report, because that saves the record.
            copper.take(-CopperTreeMgr::getInstance()->getLastBuyCopper());
            gold.take();
            record().setSC_CurCopperBuyTimes(count);
            reportCopperPurchase(deal);
        }
        done(isOk);
    });
}

// Gold and VIP experience have come with the server's confirmation.
void reportPayment(const StoreProductData& product) {
    constexpr int kStoreSource = 1;
    // During a double charge the statistics get twice the product's gold: 60 is reported as 120.
    const int rate = ActivityRecord::getInstance()->isDoubleChargeActived() ? 2 : 1;
    audio_utils::playChargeSuccessSoundByItemId(product.itemId);
    umengadapter::pay(product.price, kStoreSource, product.Gold_Coin * rate);
    celebrateCharge();
    record().save();
}

void pay(const std::string& productId, const StepOutcome& done) {
    const StoreProductData* offered = StoreMgr::getInstance()->getProduct(productId);
    const StoreProductData product = offered ? *offered : StoreProductData();
    const auto onPaid = [product, done](const std::string&, const PayParams&) {
        reportPayment(product);
        done(true);
    };
    WebServersPayments::pay(StoreMgr::makePayParams(product), onPaid,
                            [done](const std::string&) { done(false); });
}

std::vector<int> listLeadersPieces() {
    std::vector<int> pieces;
    if (const CharacterData* leader = record().getCurRoleData(StageType::Normal, 0))
        for (const auto& [slot, id] : leader->m_saveEquipInstanceIdMap) pieces.push_back(id);
    return pieces;
}

bool canPayStrengthening(int pieceId) {
    const EquipData* piece = record().getEquipDataByInstanceId(pieceId);
    // A piece that is gone counts as one that can't be paid, so strengthenEach drops it.
    if (!piece) return false;
    const float cost = EquipFuncMgr::getInstance()->getForceCfg(piece->m_strengtheningLv).cost;
    return checkCanPayCost(static_cast<int>(cost), CoinType::Copper, false);
}

// Strengthens the first piece that can be paid, then calls itself with the rest, whether or not
// that worked. Of pieces 7, 8 and 9 with 8 too dear, 7 is requested and 9 remains. Costs are
// checked anew in each round, as copper may have been spent by then.
void strengthenEach(std::vector<int> pieces) {
    constexpr float kPause = 0.3f;
    EquipFuncLayer& window = *EquipFuncLayer::getInstance();
    if (window.m_isPreloading) return callLater(kPause, [pieces] { strengthenEach(pieces); });
    std::erase_if(pieces, std::not_fn(canPayStrengthening));
    if (pieces.empty()) {
        window.closeWindow();
        return endDramaCommand(kReinforceCommand);
    }
    const std::vector<int> rest(pieces.begin() + 1, pieces.end());
    EquipFuncMgr::getInstance()->reqForce(
        pieces.front(), [rest](bool, int) { callLater(kPause, [rest] { strengthenEach(rest); }); });
}

}  // namespace

void DramaCommands::forge() {
    if (!MainTownScene::getHost()) return endDramaCommand("testAutoCreateEquip");
    MainTownScene::showForgeUI(true);
}

void DramaCommands::reinforce() {
    const bool isOpen = isDebugMode || record().getFuncIsUnlock(FuncUIType::EquipReinforce);
    // Debug mode stands in for the unlock. A command that can't start still has to end, or the
    // drama would go on waiting.
    if (!isOpen || !MainTownScene::getHost()) return endDramaCommand(kReinforceCommand);
    MainTownScene::showEquipReinforceExUI(true);
    strengthenEach(listLeadersPieces());
}

void DramaCommands::buyEnergy(int count) {
    // With one try allowed, the first failure ends the buying, which is how a negative count comes
    // to a stop.
    repeatPurchase("testBuyEnergy", buyEnergyOnce, count, 1);
}

void DramaCommands::buyCopper(int count) {
    repeatPurchase("testBuyCopper", buyCopperOnce, count, 1);
}

// A negative count would mean no limit in repeatPurchase, so it is raised to 0 and no real money
// is spent.
void DramaCommands::buyProduct(const std::string& productId, int count) {
    repeatPurchase("testBuyShopItem", std::bind_front(&DramaCommands::buyProductOnce, this, productId),
                   std::max(count, 0), kPaymentTries);
}

void DramaCommands::buyProductOnce(const std::string& productId, const StepOutcome& done) {
    // One successful refresh of the store serves all later payments. A failed one uses up a try
    // and leaves the flag off, so the next try refreshes again.
    if (m_isStoreRefreshed) return pay(productId, done);
    StoreMgr::getInstance()->reqRefreshStore([this, productId, done](bool isOk) {
        m_isStoreRefreshed = isOk;
        isOk ? pay(productId, done) : done(false);
    });
}

}  // namespace Orvanta
