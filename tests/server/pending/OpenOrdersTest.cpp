#include "server/pending/OpenOrders.h"

#include <deque>
#include <random>

#include "app/platform/analytics/AnalyticsServices.h"
#include "app/platform/channels/ThirdPluginTovix.h"
#include "app/platform/channels/TovixSDKApi.h"
#include "app/platform/payment/StoreMgr.h"
#include "config/LocaleManager.h"
#include "engine/director/Scheduler.h"
#include "record/PlayerScoped.h"
#include "server/pending/CacheWebserversData.h"
#include "support/ServerTest.h"
#include "support/chooseSeeds.h"
#include "testing/phone/PublisherSdk.h"
#include "testing/server/JsonText.h"

namespace Orvanta {
namespace {

using Lines = std::vector<std::string>;

// A phone with its publisher, whose pay screens answer when the test wants it, and the servers.
class OpenOrdersTest : public ServerTest {
protected:
    struct Order {
        std::string account, product;
        // The publisher has told the game server.
        bool isPaid = false;
    };

    void SetUp() override {
        ServerTest::SetUp();
        AnalyticsServices::setInstance(nullptr);
        sdk.answersPayments = false;
        answerHttp([this](const HttpRequest& request, const HttpClient::Answer& answer) {
            const std::string text =
                reply(request.tag,
                      valueOfJson(WebServers::getDecompressString(Cryptor::DecryptForWeb(request.data))));
            answer(text.empty() ? 0 : 200, "", text);
        });
        startGame("ayla");
    }
    void TearDown() override {
        endGame();
        JavaBridge::instance().clearFunctions();
        ServerTest::TearDown();
    }

    void startGame(const std::string& account) {
        ThirdPlugin::setInstance(std::make_unique<ThirdPluginTovix>());
        sdk.install();
        logIn(account);
    }
    void logIn(const std::string& account) {
        ServerSession::leaveGame();
        WebServers::deleteInstance();
        WebServers::getInstance()->setAccountName(account);
        PlayerScoped::forgetAll();
        CacheWebserversData::getInstance()->load();
        OpenOrders::getInstance()->checkAll();
    }
    void endGame() {
        director().scheduler().unscheduleAll(OpenOrders::getInstance());
        OpenOrders::deleteInstance();
        CacheWebserversData::deleteInstance();
        TovixSDKApi::deleteInstance();
    }
    void killGame(const std::string& account) {
        endGame();
        startGame(account);
    }

    // Answers the order, or nothing when none was made.
    std::string buy(const std::string& product) {
        const std::size_t before = orders.size();
        WebServers::pay(
            {{"ItemId", product}},
            [this](const std::string&, const PayParams& order) {
                heard.push_back("bought " + order.at("ItemId"));
            },
            [this, product](const std::string& message) { heard.push_back(product + ": " + message); });
        pass(1);
        return orders.size() == before ? "" : "order" + std::to_string(before);
    }
    void answer(bool isPaid) {
        TovixSDKApi::nativeTovIxOnPayResult(isPaid ? 0 : 1, isPaid ? "paid" : "cancelled");
        step(5);
    }
    void pass(int seconds) { step(4 * seconds, 0.25f); }
    // Within that time.
    bool isTold(const char* key, int seconds) {
        for (; seconds > 0; --seconds) {
            if (shows(localized(key))) return true;
            pass(1);
        }
        return false;
    }

    // How often the game has taken it for new.
    static int timesCredited(const std::string& order) {
        return static_cast<int>(
            std::ranges::count_if(AnalyticsServices::instance().recentCalls(), [&](const auto& call) {
                return call.name == "chargeSuccess" && call.arguments.front().asString() == order;
            }));
    }

    PublisherSdk sdk;
    std::map<std::string, Order> orders;
    Lines heard;
    // Out of a hundred replies to a check.
    unsigned lostReplies = 0;
    std::minstd_rand chance;

private:
    std::string reply(const std::string& function, const Value& request) {
        const ValueMap& values = request.asMap();
        if (function == "tovixpay") {
            const std::string id = "order" + std::to_string(orders.size());
            orders[id] = {serverSession().getAccountName(), values.at("ItemId").asString()};
            return R"(1000{"result": {"extension": "", "orderId": ")" + id + "\"}}";
        }
        if (function != "checkPay") return "1000";
        const std::string id = values.at("order_id").asString();
        const Order& order = orders.at(id);
        EXPECT_EQ(values.at("user_id").asString(), order.account);
        if (chance() % 100 < lostReplies) return "";
        return order.isPaid ? R"(1000{"cur_charge_price": 6})" : "1001{}";
    }
};

TEST_F(OpenOrdersTest, WhatIsBeingPaidIsNotSoldAgain) {
    const std::string order = buy("fund");
    answer(true);
    pass(40);
    EXPECT_EQ(buy("fund"), "");
    EXPECT_TRUE(isTold("id_payment_under_way", 1));
    EXPECT_NE(buy("gold60"), "");
    answer(false);
    EXPECT_NE(buy("gold60"), "") << "a failure ends it";
    orders[order].isPaid = true;
    pass(15);
    EXPECT_EQ(heard, (Lines{"fund: paying", "gold60: cancelled", "bought fund"}));
    EXPECT_EQ(timesCredited(order), 1);
}

TEST_F(OpenOrdersTest, ALoginAsksOnForTheOrderOfAKilledGame) {
    const std::string order = buy("fund");
    killGame("ayla");
    pass(20);
    EXPECT_EQ(buy("fund"), "");
    orders[order].isPaid = true;
    EXPECT_TRUE(isTold("id_payment_arrived", 12));
    killGame("ayla");
    pass(5);
    EXPECT_EQ(timesCredited(order), 1);
    EXPECT_NE(buy("fund"), "");
}

TEST_F(OpenOrdersTest, TheEndOfAskingIsToldOnceToWhoHasPaidAndOpensTheProductAgain) {
    for (const bool hasPaid : {true, false}) {
        const std::string order = buy("fund");
        if (hasPaid) answer(true);
        killGame("ayla");
        EXPECT_EQ(isTold("id_check_pay_time_out", 95), hasPaid);
        EXPECT_FALSE(OpenOrders::isBeingPaid("fund"));
        pass(3);
        killGame("ayla");
        EXPECT_FALSE(isTold("id_check_pay_time_out", 95));
        orders[order].isPaid = true;
        killGame("ayla");
        pass(1);
        EXPECT_EQ(timesCredited(order), 1);
    }
}

// Only a refusal of the server is the end.
TEST_F(OpenOrdersTest, WhatNobodyHasPaidIsForgottenHalfAnHourAfterItWasGivenUp) {
    buy("fund");
    pass(110);
    clock_control::advance(30 * 60);
    lostReplies = 100;
    killGame("ayla");
    pass(1);
    EXPECT_FALSE(OpenOrders::getInstance()->list().empty());
    lostReplies = 0;
    killGame("ayla");
    pass(1);
    EXPECT_TRUE(OpenOrders::getInstance()->list().empty());
}

TEST_F(OpenOrdersTest, NobodyPaysTwiceForWhatTakesAWhile) {
    const std::string order = buy("fund");
    EXPECT_TRUE(isTold("id_check_pay_time_out", 110));
    const std::string second = buy("fund");
    EXPECT_NE(second, "");
    answer(false);
    EXPECT_EQ(heard.back(), "fund: cancelled");
    pass(10);
    heard.clear();
    orders[order].isPaid = true;
    EXPECT_EQ(buy("fund"), "");
    EXPECT_TRUE(isTold("id_payment_arrived", 1));
    EXPECT_EQ(heard, Lines{"fund: paid"});
}

TEST_F(OpenOrdersTest, WhatIsConfirmedMinutesLateArrivesInPlay) {
    const std::string order = buy("fund");
    EXPECT_TRUE(isTold("id_check_pay_time_out", 110));
    pass(300);
    orders[order].isPaid = true;
    EXPECT_TRUE(isTold("id_payment_arrived", 185));
    pass(200);
    EXPECT_EQ(timesCredited(order), 1);
}

TEST_F(OpenOrdersTest, WhatIsSoldOnceWaitsForAPaymentThatMayStillArrive) {
    StoreMgr::getInstance()->setProducts({{.itemId = "fund", .ItemType = StoreProductData::kGrowthFund},
                                          {.itemId = "gold60", .ItemType = StoreProductData::kGold}});
    for (const char* product : {"fund", "gold60"}) buy(product);
    pass(110);
    killGame("ayla");
    pass(1);
    EXPECT_NE(buy("gold60"), "");
    EXPECT_EQ(buy("fund"), "");
    EXPECT_TRUE(isTold("id_payment_under_way", 1));
    clock_control::advance(30 * 60);
    EXPECT_NE(buy("fund"), "") << "it was hardly ever paid";
    StoreMgr::deleteInstance();
}

TEST_F(OpenOrdersTest, APhoneWhoseClockWasAheadDoesNotKeepTheProductFromSale) {
    StoreMgr::getInstance()->setProducts({{.itemId = "fund", .ItemType = StoreProductData::kGrowthFund}});
    clock_control::setNow(now() + 365 * 24 * 3600);
    buy("fund");
    pass(110);
    clock_control::setNow(now() - 365 * 24 * 3600);
    EXPECT_NE(buy("fund"), "");
    StoreMgr::deleteInstance();
}

TEST_F(OpenOrdersTest, WhoCancelsBehindALogoutBuysAgainAfterTheLogin) {
    buy("gold60");
    pass(110);
    buy("fund");
    ServerSession::leaveGame();
    PlayerScoped::forgetAll();
    answer(false);
    logIn("ayla");
    EXPECT_NE(buy("fund"), "");
}

TEST_F(OpenOrdersTest, APayScreenThatNeverAnswersHoldsNobodyUp) {
    const std::string order = buy("fund");
    EXPECT_TRUE(isTold("id_check_pay_time_out", 110));
    EXPECT_EQ(heard, Lines{"fund: out of time"});
    orders[order].isPaid = true;
    answer(true);
    EXPECT_TRUE(isTold("id_payment_arrived", 1));
    EXPECT_EQ(heard.size(), 1u);
}

TEST_F(OpenOrdersTest, AnAnswerIsNotTakenForAnothersOrder) {
    struct Case {
        const char* paid;
        std::vector<bool> answers;
        Lines heard;
    };
    for (const auto& [paid, answers, expected] : std::vector<Case>{
             {"gold60", {true, false}, {"bought gold60", "fund: cancelled"}},
             {"fund", {true, false}, {"bought fund", "gold60: cancelled"}},
             {"fund", {false, true}, {"bought fund", "gold60: out of time"}},
             {"", {false, false}, {"fund: out of time", "gold60: out of time"}},
         }) {
        heard.clear();
        for (const char* product : {"fund", "gold60"}) {
            const std::string order = buy(product);
            orders.at(order).isPaid = product == std::string(paid);
        }
        for (const bool isPaid : answers) {
            answer(isPaid);
            pass(1);
        }
        pass(100);
        EXPECT_EQ(heard, expected);
        killGame("ayla");
    }
}

// Two players of one phone buy, pay and cancel. Answers come late, in any order or never, the publisher takes
// its time, and the phone kills the game.
class RestlessOrders : public OpenOrdersTest {
protected:
    void playEvening(unsigned seed) {
        chance.seed(seed);
        orders.clear();
        screens.clear();
        answers.clear();
        AnalyticsServices::setInstance(nullptr);
        for (const std::string& account : accounts) CacheWebserversData::getInstance()->beginAccount(account);
        killGame("ayla");
        lostReplies = 30;
        for (int i = 0; i < 60; ++i) act();
        lostReplies = 0;
    }
    // The publisher and all players have been here again.
    void finish() {
        for (const std::string& payment : std::exchange(payments, {})) orders.at(payment).isPaid = true;
        for (const std::string& account : accounts) {
            killGame(account);
            pass(95);
            for (const std::string& product : products) EXPECT_FALSE(OpenOrders::isBeingPaid(product));
        }
    }

private:
    void act() {
        const unsigned event = chance() % 10;
        if (event < 3) {
            buyAny();
        } else if (event < 5 && !screens.empty()) {
            leaveScreen(takeAny(screens));
        } else if (event == 5 && !answers.empty()) {
            answer(takeAny(answers));
        } else if (event == 6 && !payments.empty()) {
            orders.at(takeAny(payments)).isPaid = true;
        } else if (event == 7) {
            changePlayer();
        } else {
            pass(static_cast<int>(chance() % 40));
        }
    }
    void buyAny() {
        const std::string& product = products[chance() % products.size()];
        const bool isBeingPaid = OpenOrders::isBeingPaid(product);
        const std::string order = buy(product);
        pass(1);
        if (isBeingPaid) EXPECT_EQ(order, "");
        if (!order.empty()) screens.push_back(order);
    }
    void leaveScreen(const std::string& order) {
        const bool isPaying = chance() % 2 == 0;
        if (isPaying) payments.push_back(order);
        if (chance() % 4 > 0) answers.push_back(isPaying);
    }
    void changePlayer() {
        const std::string& account = accounts[chance() % accounts.size()];
        if (chance() % 2 == 0) return logIn(account);
        killGame(account);
        screens.clear();
        answers.clear();
    }
    template <class List>
    typename List::value_type takeAny(List& list) {
        const auto place = list.begin() + chance() % list.size();
        const auto taken = *place;
        list.erase(place);
        return taken;
    }

    const Lines accounts{"ayla", "ben"}, products{"fund", "gold60", "card"};
    Lines screens, payments;
    std::deque<bool> answers;
};

TEST_F(RestlessOrders, CountOnceWhenTheyArePaid) {
    for (const int seed : chooseSeeds(10)) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        playEvening(seed);
        finish();
        for (const auto& [id, order] : orders)
            EXPECT_EQ(timesCredited(id), order.isPaid ? 1 : 0) << id << " of " << order.account;
    }
}

}  // namespace
}  // namespace Orvanta
