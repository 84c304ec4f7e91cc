// Payments that the publisher confirms a little later.
#include "app/platform/channels/TovixSDKApi.h"
#include "journeys/shop/ShopJourney.h"
#include "server/ServerSession.h"
#include "testing/phone/PublisherSdk.h"

namespace Orvanta {
namespace {

constexpr char kUnderWay[] = "Your payment for this is still being checked.";
constexpr char kUnconfirmed[] = "Your payment isn't confirmed yet. Your goods may take a while.";
constexpr char kFund[] = "contentListView/growthFund";

class Payments : public ShopJourney {
protected:
    void enterShop() {
        enterWith(R"({"limitTimeCharge": {"haveLimitTimeCharge": false}})");
        openShop();
    }
    void openShop() {
        tap("chongzhiBtn");
        waitFor("gold60");
        wait(0.5f);
    }
    void begin(const std::string& product) {
        scrollTo("contentListView/" + product);
        tap("contentListView/" + product);
    }
    void payInKilledGame(const std::string& product) {
        inEarlierRun([&] {
            enterShop();
            PublisherSdk::instance().answersPayments = false;
            begin(product);
            waitUntil([this] { return countOrders() == 1; });
        });
    }
    int countOrders() const { return countCalls("payment/tovixpay"); }
    // The shop's indicator ends.
    void waitInVain() { wait(16); }
    void expectFund() {
        scrollTo(kFund);
        EXPECT_TRUE(sees("Yours for good"));
        expectAgreementWithServer();
        wait(100);
        EXPECT_EQ(onServer()["gold"].asInt(), gold());
    }
};

TEST_F(Payments, WhatASlowPublisherHasNotConfirmedIsNotSoldAgain) {
    enterShop();
    const int before = gold();
    failOnServer("checkPay", "1001:7");
    begin("growthFund");
    waitInVain();
    tap(kFund);
    look("second tap");
    EXPECT_TRUE(sees(kUnderWay));
    EXPECT_EQ(countOrders(), 1);
    tap("closeBtn");
    waitFor("Your payment has arrived.", 60);
    EXPECT_EQ(gold(), before + 680);
    openShop();
    expectFund();
}

TEST_F(Payments, ALimitedOfferHoldsForWhoHasPaidInTime) {
    enterWith();
    const int end = record().getLimitTimeChargeEndTime();
    skipTime(end - now() - 30);
    wait(10);
    openShop();
    const int before = gold();
    failOnServer("checkPay", "1001:7");
    begin("gold6480");
    waitUntil([&] { return gold() > before; }, 100);
    EXPECT_GT(now(), end);
    EXPECT_EQ(gold(), before + 6480 + 1200 + 100);
}

TEST_F(Payments, ALoginAsksOnForWhatWasPaidBehindAKilledGame) {
    payInKilledGame("growthFund");
    failOnServer("checkPay", "1001:4");
    enterAs("veteran");
    const int before = gold();
    openShop();
    tap(kFund);
    EXPECT_TRUE(sees(kUnderWay));
    EXPECT_EQ(countOrders(), 0);
    waitFor("Your payment has arrived.", 30);
    EXPECT_EQ(gold(), before + 680);
    wait(3);
    expectFund();
}

// The town has asked for the travel points before, and hears of them last.
TEST_F(Payments, TheirGoldOutlivesALateAnswerToTheTown) {
    payInKilledGame("gold60");
    failOnServer("enterTravel", "slow");
    enterAs("veteran");
    waitFor("Your payment has arrived.", 30);
    wait(6);
    EXPECT_EQ(gold(), onServer()["gold"].asInt());
}

TEST_F(Payments, TheFirstAnswerAfterTheSecondIsTheFirstOrders) {
    enterShop();
    const int before = gold();
    PublisherSdk::instance().answersPayments = false;
    failOnServer("checkPay", "1001");
    begin("gold60");
    changeOnServer([](Value& player) { player["orders"] = ValueMap(); });
    waitInVain();
    begin("growthFund");
    waitInVain();
    failOnServer("checkPay", "");
    TovixSDKApi::nativeTovIxOnPayResult(0, "paid");
    wait(3);
    EXPECT_EQ(gold(), before + 680);
    TovixSDKApi::nativeTovIxOnPayResult(1, "cancelled");
    expectFund();
    openShop();
    begin("gold60");
    EXPECT_EQ(countOrders(), 3) << "the cancelled one is for sale again";
}

// The game still tells the number before it while the answer is on its way.
TEST_F(Payments, NoUploadTakesBackWhatTheServerHasCounted) {
    const auto countCharges = [this] { return onServer()["statistics_chargeTimes"].asInt(); };
    enterShop();
    const int before = countCharges();
    begin("gold60");
    failOnServer("checkPay", "slow:1");
    begin("gold300");
    waitUntil([&] { return countCharges() == before + 2; });
    serverSession().uploadCacheWebserversOper([](bool) {});
    wait(1);
    EXPECT_EQ(countCharges(), before + 2);
    wait(5);
    EXPECT_EQ(record().statistics_chargeTimes, before + 2);
    EXPECT_EQ(countCharges(), before + 2);
}

TEST_F(Payments, ALateAnswerTakesNothingBackThatWasClaimedMeanwhile) {
    enterShop();
    begin("monthCard");
    waitInVain();
    const int before = gold();
    failOnServer("checkPay", "cutOff:1");
    begin("gold60");
    failOnServer("checkPay", "badRange");
    waitInVain();
    tap("closeBtn");
    tap("mothCardBtn");
    tap("Claim");
    EXPECT_TRUE(sees("Claimed"));
    failOnServer("checkPay", "");
    waitUntil([&] { return gold() > before + 60; }, 30);
    wait(1);
    EXPECT_TRUE(sees("Claimed"));
    EXPECT_FALSE(isShown("Claim"));
}

TEST_F(Payments, TheWindowInFrontShowsWhatHasArrived) {
    enterShop();
    failOnServer("checkPay", "1001:5");
    begin("weekCard");
    waitInVain();
    tap("closeBtn");
    tap("mothCardBtn");
    EXPECT_FALSE(sees("Claim"));
    waitFor("Your payment has arrived.", 60);
    look("card");
    EXPECT_TRUE(sees("Claim"));
}

// The server has credited it, and its answer got lost.
TEST_F(Payments, ALateAnswerTakesNothingFromWhatAnotherPhoneHasPaid) {
    inEarlierRun([this] {
        enterShop();
        failOnServer("checkPay", "cutOff");
        begin("growthFund");
        waitUntil([this] { return countCalls("checkPay") == 1; });
    });
    const int before = onServer("veteran")["gold"].asInt();
    EXPECT_EQ(callAs(kVeteran, "payment/tovixpay", {{"Product_Id", "gold6480"}}), "done");
    const Value orders = onServer("veteran")["orders"];
    for (const auto& [order, product] : orders.asMap())
        if (product == Value("gold6480")) callAs(kVeteran, "checkPay", {{"order_id", order}});
    enterAs("veteran");
    waitFor("Your payment has arrived.");
    EXPECT_EQ(gold(), before + 6480 + 1200);
    openShop();
    expectFund();
}

// Neither phone knows of the other one's order.
TEST_F(Payments, ASecondPaymentForWhatIsSoldOnceBringsGold) {
    inEarlierRun([this] {
        enterShop();
        failOnServer("checkPay", "1001");
        begin("growthFund");
        waitUntil([this] { return countCalls("checkPay") == 1; });
    });
    const int before = onServer("veteran")["gold"].asInt();
    const Value former = onServer("veteran")["orders"];
    EXPECT_EQ(callAs(kVeteran, "payment/tovixpay", {{"Product_Id", "growthFund"}}), "done");
    const Value orders = onServer("veteran")["orders"];
    for (const auto& [order, product] : orders.asMap())
        if (!former.asMap().contains(order)) callAs(kVeteran, "checkPay", {{"order_id", order}});
    enterAs("veteran");
    waitFor("Your payment has arrived.");
    EXPECT_EQ(gold(), before + 2 * 680);
    tap("mailBtn");
    tap("Paid twice");
    look("letter");
    EXPECT_TRUE(sees("You have this already, so we give you gold for the money."));
}

TEST_F(Payments, WhatNobodyConfirmsIsToldAndForSaleAgain) {
    enterShop();
    PublisherSdk::instance().answersPayments = false;
    failOnServer("checkPay", "1001");
    begin("growthFund");
    waitFor(kUnconfirmed, 120);
    look("not confirmed");
    tap(kFund);
    EXPECT_TRUE(sees(kUnderWay)) << "a second payment would bring nothing";
    begin("gold60");
    waitInVain();
    EXPECT_EQ(countOrders(), 2);
    skipTime(30 * 60);
    begin("growthFund");
    wait(1);
    EXPECT_EQ(countOrders(), 3);
}

class CancelledPayments : public Payments {
protected:
    // An earlier pay screen has never answered, and no answer names its order.
    void cancelFundAfter(double seconds) {
        enterShop();
        failOnServer("checkPay", "1001");
        PublisherSdk::instance().answersPayments = false;
        begin("gold60");
        waitFor(kUnconfirmed, 120);
        skipTime(seconds);
        PublisherSdk::instance().answersPayments = true;
        PublisherSdk::instance().payCode = 1;
        begin("growthFund");
        wait(3);
    }
    void expectUnderWay() {
        tap(kFund);
        EXPECT_TRUE(sees(kUnderWay));
        EXPECT_EQ(countOrders(), 2);
    }
};

// That refusal may be the first one's, and the payment known late.
TEST_F(CancelledPayments, AreNotSoldTwiceWhileTheOtherScreenMayAnswer) {
    cancelFundAfter(0);
    expectUnderWay();
    skipTime(11 * 60);
    wait(3);
    expectUnderWay();
}

TEST_F(CancelledPayments, AreForSaleAtOnceWhenTheOtherScreenIsLongGone) {
    cancelFundAfter(30 * 60);
    begin("growthFund");
    wait(2);
    EXPECT_EQ(countOrders(), 3);
}

// The answer that comes after all is heard.
TEST_F(CancelledPayments, AreCreditedWhenTheyWerePaidAfterAll) {
    cancelFundAfter(30 * 60);
    const int before = gold();
    failOnServer("checkPay", "");
    TovixSDKApi::nativeTovIxOnPayResult(0, "paid");
    waitUntil([&] { return gold() >= before + 680; });
}

TEST_F(Payments, WhoBuysAgainWhatHasArrivedMeanwhilePaysOnce) {
    enterShop();
    failOnServer("checkPay", "1001:10");
    begin("growthFund");
    waitFor(kUnconfirmed, 120);
    tap(kFund);
    EXPECT_TRUE(sees("Your payment has arrived."));
    EXPECT_EQ(countOrders(), 1);
    wait(3);
    expectFund();
}

}  // namespace
}  // namespace Orvanta
