#include "config/LocaleManager.h"
#include "engine/ui/ListView.h"
#include "features/shop/offers/CashBackLayer.h"
#include "features/shop/offers/VipGiftManager.h"
#include "features/shop/offers/welfare/FulikaLayer.h"
#include "features/shop/offers/welfare/SuperVipLayer.h"
#include "features/shop/shops/ShopLayer.h"
#include "journeys/shop/ShopJourney.h"
#include "server/NetWorkTime.h"
#include "server/pending/OpenOrders.h"
#include "server/record/RecordWatch.h"
#include "server/transport/WebServerWaitUI.h"
#include "testing/phone/PublisherSdk.h"

namespace Orvanta {

namespace {

class ChargeShop : public ShopJourney {
protected:
    // Until it has arrived, and the record with it.
    void buy(const std::string& product) {
        // Taken before the tap, because a product can be bought again and earlier checks would end
        // the wait at once.
        const int orders = countCalls("checkPay");
        scrollTo("contentListView/" + product);
        tap("contentListView/" + product);
        waitUntil([&] { return countCalls("checkPay") > orders && !OpenOrders::isBeingPaid(product); });
        // A settled order alone is not enough: the gold and labels read afterwards depend on the
        // record having been brought up to date.
        waitUntil([] { return RecordWatch::getInstance()->isSure(); });
        wait(1.5f);
    }
    void openShop() {
        tap("chongzhiBtn");
        waitFor("gold60");
        wait(0.5f);
    }
    // The text in more is put inside the JSON object behind the first field, so it has to begin
    // with a comma.
    void enterWithoutOffer(const std::string& more = "") {
        enterWith(R"({"limitTimeCharge": {"haveLimitTimeCharge": false})" + more + "}");
    }
};

TEST_F(ChargeShop, SellsGoldThatRaisesTheVipLevel) {
    enterWithoutOffer(R"(, "vipLev": 0)");
    openShop();
    look("charge shop");
    EXPECT_TRUE(isShown("gold300/mark"));
    // Scrolling that begins on a product must not count as a tap on it, so no payment may follow.
    drag("gold300", {0, 120}, 2);
    EXPECT_EQ(countCalls("payment/tovixpay"), 0);

    const int before = gold();
    buy("gold300");
    look("bought");
    // The first purchase of 300 counts double and takes the mark away; the second brings 330,
    // which makes 930 in all.
    EXPECT_EQ(gold(), before + 600);
    EXPECT_FALSE(isShown("gold300/mark"));
    EXPECT_EQ(textOf("FileNode_5"), "2");
    EXPECT_EQ(textOf("expShowNode"), "0/700");
    EXPECT_EQ(textOf("upChargeNumberLaber"), "$70");
    buy("gold300");
    EXPECT_EQ(gold(), before + 600 + 330);
    expectAgreementWithServer();
}

TEST_F(ChargeShop, AFailedPaymentChangesNothingAndASilentOneFreesTheScreen) {
    enterWithoutOffer();
    tap("addBtn2");
    const int before = gold();
    PublisherSdk::instance().payCode = 1;
    tap("gold60");
    wait(3);
    EXPECT_EQ(WebServerWaitUI::getUI()->getRequestCount(), 0);
    EXPECT_EQ(gold(), before);

    // Now neither success nor failure is reported, so the wait screen has to end by itself, here
    // between 13 and 16 seconds after the tap.
    PublisherSdk::instance().answersPayments = false;
    const double time = uptime();
    tap("gold60");
    waitUntil([] { return WebServerWaitUI::getUI()->getRequestCount() == 0; }, 16);
    EXPECT_GT(uptime() - time, 13);
}

TEST_F(ChargeShop, ATimedCardAddsUpAndAForeverCardIsSoldOnce) {
    enterWithoutOffer();
    openShop();
    buy("4");
    buy("4");
    // The second card is added to the days of the first instead of starting them anew.
    EXPECT_TRUE(sees("Days left: 59"));
    buy("5");
    look("cards");
    tap("contentListView/5");
    EXPECT_TRUE(sees("You have this card already"));
    // Two payments for the timed card and one for the forever card; the tap on the card already
    // owned opens none.
    EXPECT_EQ(countCalls("payment/tovixpay"), 3);
    expectAgreementWithServer();
    EXPECT_FALSE(isShown("forerverCardBtn"));
    skipDays(61);
    tap("chongzhiBtn");
    buy("gold60");
    scrollTo("contentListView/4");
    EXPECT_FALSE(sees("Days left"));
}

TEST_F(ChargeShop, TheGrowthFundIsSoldOnceAndAllElseStaysForSale) {
    enterWithoutOffer();
    openShop();
    for (const char* product : {"growthFund", "gold60", "4", "weekCard"}) buy(product);
    scrollTo("contentListView/growthFund");
    EXPECT_TRUE(sees("Yours for good"));
    tap("contentListView/growthFund");
    wait(1);
    // One payment for each of the four products; the second tap on the fund adds none.
    EXPECT_EQ(countCalls("payment/tovixpay"), 4);
    expectAgreementWithServer();
}

TEST_F(ChargeShop, AWrongClockChangesNoCardsDays) {
    enterWithoutOffer();
    openShop();
    buy("4");
    // The phone is ahead of the server.
    NetWorkTime::m_localSubWeb += 3600;
    wait(2);
    // Draws the list again with the shifted clock; otherwise the label could still be the one from
    // before.
    ShopLayer::getInstance()->OBS_OnRefreshStore();
    scrollTo("contentListView/4");
    EXPECT_TRUE(sees("Days left: 30"));
}

TEST_F(ChargeShop, AWeekCardThatHasEndedIsForSaleAgain) {
    enterWithoutOffer();
    openShop();
    buy("weekCard");
    EXPECT_FALSE(isShown("contentListView/weekCard"));
    // Eight days outlast the week, so the card has to offer neither a claim nor a negative number
    // of days, and must be back in the shop.
    skipDays(8);
    wait(1);
    while (topWindow()) ModuleUI::popWindowAtOnce();
    showWindow(FulikaLayer::create());
    look("ended card");
    EXPECT_FALSE(sees("Days left: -1") || sees("Claim"));
    tap("closeButton");
    openShop();
    buy("weekCard");
    tap("ShopLayer/closeBtn");
    showWindow(FulikaLayer::create());
    EXPECT_TRUE(sees("Claim"));
}

TEST_F(ChargeShop, MarksTheEventsGoldWhileChargesCountDouble) {
    enterDuringActivity(46);
    tap("closeButton");
    openShop();
    scrollTo("gold6480");
    EXPECT_TRUE(isShown("gold6480/mark"));
    EXPECT_TRUE(isShown(beside("gold6480", "More for your money")));
}

TEST_F(ChargeShop, SellsTheRewardOfAReachedVipLevelOnce) {
    enterWithoutOffer(R"(, "gold": 50)");
    tap("iconNode/chargeBtn");
    tap("FlingquNode");
    EXPECT_TRUE(sees("Not enough gold"));
    tap("confirmBtn");
    waitFor("gold60");
    buy("gold60");
    tap("TequanBtn");
    look("vip page");
    tap("FlingquNode");
    wait(1);
    EXPECT_EQ(textOf("FlingquNode"), "Claimed");
    // The 50 at the start and the doubled 60 make 170; the reward's own terms, 60 less and 30
    // more, bring it to 140.
    EXPECT_EQ(gold(), 50 + 120 - 60 + 30);
    // The page starts at level 3, so twelve taps lead to 15, where the arrow goes out of sight.
    // Fourteen taps back then reach level 1 and the other end.
    for (int level = 4; level <= 15; ++level) {
        tap("rightArrowBtn");
        EXPECT_EQ(numberOf("LeftNode/levLabelNode"), level);
        EXPECT_FALSE(isShown("FlingquNode"));
    }
    look("highest level");
    EXPECT_FALSE(isShown("dragArm"));
    for (int level = 14; level >= 1; --level) tap("leftArrowBtn");
    EXPECT_FALSE(isShown("dragArm1"));
    expectAgreementWithServer();
    EXPECT_TRUE(record().getIsGetVipTequan(3));
}

TEST_F(ChargeShop, TheFirstChargePaysOneTierWhileTheOthersWait) {
    enterWithoutOffer();
    tap("firstCashBtn");
    look("first charge");
    tap("buyBtn");
    buy("gold60");
    tap("closeBtn");
    tap("firstCashBtn");
    const int before = copper();
    tap("buyBtn");
    waitUntil([&] { return textOf("buyBtn") == "Claimed"; });
    EXPECT_EQ(copper(), before + 30000);
    tap("tagBtn2");
    // Claiming the first tier must leave the second one unclaimed and for sale.
    EXPECT_EQ(textOf("buyBtn"), "Buy");
    expectAgreementWithServer();
    // Counted before the letter is opened, as its three teas come only with the claim.
    const int tea = countOf("Consumables_tea");
    tap("mailBtn");
    tap("Extra gifts");
    tap("getOneBtn");
    EXPECT_EQ(countOf("Consumables_tea"), tea + 3);
}

TEST_F(ChargeShop, APaymentThatArrivesDuringAClaimLeavesTheClaimInSight) {
    constexpr float kAnswer = 12;
    enterWithoutOffer();
    openShop();
    buy("weekCard");
    // Set after the first card has been bought, so that only the second payment and the claim are
    // slowed down.
    setLatency([] { return kAnswer; });
    scrollTo("contentListView/4");
    tap("contentListView/4");
    // One answer's time brings the payment far enough for its check to be under way while the
    // claim is made. The two answers then cross.
    wait(kAnswer);
    tap("closeBtn");
    tap("mothCardBtn");
    tap("infoNode1/getBtn");
    wait(3 * kAnswer);
    EXPECT_EQ(countCalls("checkPay"), 2);
    EXPECT_EQ(textOf("infoNode1/getBtn"), "Claimed");
}

TEST_F(ChargeShop, AWelfareCardPaysAtOnceAndEveryDay) {
    enterWithoutOffer();
    tap("mothCardBtn");
    look("welfare cards");
    tap("infoNode1/getBtn");
    buy("weekCard");
    EXPECT_FALSE(ShopLayer::getInstance()->getShopListItemNodeByItemId("weekCard"));
    buy("4");
    tap("closeBtn");
    // Taken after both purchases, so the difference at the end comes from the two claims, one on
    // each day: 60 gold and 20000 copper together.
    const auto [goldBefore, copperBefore] = std::pair(gold(), copper());
    tap("mothCardBtn");
    tap("infoNode1/getBtn");
    waitUntil([&] { return textOf("infoNode1/getBtn") == "Claimed"; });
    look("active card");
    expectAgreementWithServer();
    skipDays(1);
    tap("mothCardBtn");
    tap("infoNode1/getBtn");
    waitUntil([&] { return textOf("infoNode1/getBtn") == "Claimed"; });
    EXPECT_EQ(std::pair(gold(), copper()), std::pair(goldBefore + 60, copperBefore + 20000));
    expectAgreementWithServer();
}

TEST_F(ChargeShop, OffersLeadToItAndPayAfterwards) {
    enterWith();
    // The town doesn't offer the first two at present.
    for (const auto& [open, button] : std::vector<std::pair<std::function<void()>, const char*>>{
             {[] { showWindow(CashBackLayer::create()); }, "chargeBtn"},
             {[] { showWindow(SuperVipLayer::create()); }, "chargeBtn"},
             {[this] { tap("forerverCardBtn"); }, "charge-btn"},
             {[this] { tap("discountChargeBtn"); }, "buyBtn"}}) {
        open();
        waitFor(button);
        wait(0.5f);
        look("offer");
        tap(button);
        waitForWindow<ShopLayer>();
        while (topWindow()) ModuleUI::popWindowAtOnce();
    }
    openShop();
    const int before = gold();
    buy("gold6480");
    look("gifts of the offer");
    EXPECT_FALSE(topWindow<ShopLayer>());
    // The pack's 6480 and its gifts of 1200 and 100 add up to 7780.
    EXPECT_EQ(gold(), before + 6480 + 1200 + 100);
    expectAgreementWithServer();

    showWindow(SuperVipLayer::create());
    // The big pack alone has not opened this part; the further purchase of gold60 below does.
    EXPECT_FALSE(isShown("superInfoNode"));
    tap("chargeBtn");
    buy("gold60");
    tap("closeBtn");
    showWindow(SuperVipLayer::create());
    EXPECT_TRUE(isShown("superInfoNode"));
}

TEST_F(ChargeShop, VipGiftBagsTellEveryOutcome) {
    struct Listener : IVipGiftObserver {
        // Keeps only the latest outcome, so each step below has to read it before the next one
        // begins.
        void OBS_HaveBuyVipGift(bool isOk, const std::string&, const std::string& message) override {
            heard = isOk ? "bought" : message;
        }
        std::string heard;
    } listener;
    enterWith();
    VipGiftManager& gifts = *VipGiftManager::getInstance();
    gifts.AddObserver(&listener);
    const auto [goldBefore, oreBefore] = std::pair(gold(), countOf("Ore_2"));
    EXPECT_TRUE(gifts.asyncBuyGift("vipGift3"));
    // While the first purchase is under way a second is turned down at once, and the listener
    // hears so without any wait.
    EXPECT_FALSE(gifts.asyncBuyGift("vipGift1"));
    EXPECT_EQ(listener.heard, localized("ing"));
    waitUntil([&] { return listener.heard == "bought"; });
    EXPECT_EQ(std::pair(gold(), countOf("Ore_2")), std::pair(goldBefore - 80, oreBefore + 10));
    expectAgreementWithServer();

    for (const auto& [id, refusal] :
         {std::pair("vipGift3", "sold out"), {"vipGift6", "too low"}, {"other", "no such"}}) {
        // These refusals are known at once, so the call returns false and the message is there
        // already. The failure on the server further down has to be waited for.
        EXPECT_FALSE(gifts.asyncBuyGift(id));
        EXPECT_NE(inEnglish(listener.heard).front().find(refusal), std::string::npos) << id;
    }
    failOnServer("buy_vip_gift", "1099");
    gifts.asyncBuyGift("vipGift1");
    waitUntil([&] { return inEnglish(listener.heard).front() == "The purchase failed."; });
    // A refused purchase must not use up the number of times that the gift can be bought.
    EXPECT_EQ(gifts.getHaveBuyTime("vipGift1"), 0);
    // The listener lives only as long as this test, while the manager is shared, so it has to be
    // taken off before the end.
    gifts.RemoveObserver(&listener);
}

}  // namespace

}  // namespace Orvanta
