#include "app/platform/analytics/AnalyticsServices.h"
#include "record/GameRecord.h"
#include "record/types/StoreProductData.h"
#include "support/ServerTest.h"

namespace Orvanta {
namespace {

using Lines = std::vector<std::string>;

class WebServersPaymentsTest : public ServerTest {
protected:
    // "yes" or "no", and the answer's numbers and texts by their keys.
    Done<const ValueMap&> remember() {
        return [this](bool isOk, const ValueMap& answer) {
            std::string line = isOk ? "yes" : "no";
            for (const auto& [key, value] : std::map(answer.begin(), answer.end()))
                line += " " + key + "=" + value.asString();
            heard.push_back(line);
        };
    }
    PayCheckInfo order(const PayParams& params) {
        return {0, params,
                [this](const std::string& message, const PayParams& paid) {
                    heard.push_back(message + " " + paid.at("orderId"));
                },
                [this](const std::string& message) { heard.push_back(message); }};
    }

    Lines heard;
};

}  // namespace

TEST_F(WebServersPaymentsTest, AReceiptIsNewKnownOrRefused) {
    for (const auto& [reply, expected] :
         std::vector<std::pair<const char*, int>>{{"1000{}", 0}, {"0001", 1}, {"1013", 2}, {"", 2}}) {
        replies["iOSpayCheck"] = reply;
        int status = -1;
        WebServers::uploadIOSIapPayResult({{"valid_str", "proof"}}, [&](int told) { status = told; });
        waitForReplies();
        EXPECT_EQ(status, expected) << reply;
        EXPECT_EQ(sent.back().body, R"({"valid_str":"proof"})");
    }
}

TEST_F(WebServersPaymentsTest, APaymentsResultNeedsItsOrder) {
    for (const auto& [reply, expected] : std::vector<std::pair<const char*, const char*>>{
             {R"(1000{"result":{"orderId":"A1","n":2}})", "yes error_type=0 n=2 orderId=A1"},
             {R"(1000{"result":{"n":2}})", "no error_type=1 n=2"},
             {R"(1000{"result":[1]})", "no error_type=1"},
             {R"(1446{"result":{"orderId":"A1"}})", "no error_type=2"},
             {"1449", "no error_type=5"},
             {"1001", "no error_type=1"}}) {
        replies["quenmark_tencent_pay"] = reply;
        WebServers::queryYSDKPayResult({}, remember());
        waitForReplies();
        EXPECT_EQ(heard.back(), expected) << reply;
    }
}

TEST_F(WebServersPaymentsTest, OtherQueriesNeedTheirAnswer) {
    for (const auto& [reply, expected] : std::vector<std::pair<const char*, const char*>>{
             {R"(1000{"result":{"balance":7}})", "yes balance=7"},
             {R"(1000{"result":{"pay_status":1}})", "no"},
             {R"(1000{"result":3})", "no"},
             {R"(1001{"result":{"balance":7}})", "no"}}) {
        replies["checkMidashiMoney"] = reply;
        WebServers::queryYSDKPayCheckMoney({}, remember());
        waitForReplies();
        EXPECT_EQ(heard.back(), expected) << reply;
    }
    replies["quenmark_tencent_pre_pay"] = R"(1000{"result":{"pay_status":1}})";
    WebServers::queryYSDKPayPreCheck({}, remember());
    waitForReplies();
    EXPECT_EQ(heard.back(), "yes pay_status=1");
}

TEST_F(WebServersPaymentsTest, AnOrderIsCheckedTenTimesAtGrowingDistances) {
    AnalyticsServices::setInstance(nullptr);
    replies["checkPay"] = "1001{}";
    WebServers::checkPay(order({{"orderId", "A1"}}));
    WebServers::checkPay(order({}));
    const std::vector<int> pauses = pausesOf("checkPay", 120);
    // Two orders wait side by side.
    EXPECT_EQ(pauses, (std::vector<int>{0, 2, 0, 4, 0, 6, 0, 8, 0, 10, 0, 12, 0, 14, 0, 15, 0, 15, 0}));
    EXPECT_EQ(heard, (Lines{"out of time", "out of time"}));
    EXPECT_TRUE(AnalyticsServices::instance().recentCalls().empty());
}

TEST_F(WebServersPaymentsTest, NobodyAsksForAnOrderAfterTheBuyerHasLeft) {
    replies["checkPay"] = "1001{}";
    WebServers::checkPay(order({{"orderId", "A1"}}));
    waitForReplies();
    WebServers::leaveGame();
    run(5);
    EXPECT_EQ(sent.size(), 1u);
}

TEST_F(WebServersPaymentsTest, AConfirmedOrderIsToldAtOnce) {
    replies["checkPay"] = R"(1000{"vipLevel":3})";
    WebServers::checkPay(order({{"orderId", "A1"}}));
    waitForReplies();
    EXPECT_EQ(heard, Lines{"success A1"});
    EXPECT_EQ(GameRecord::getInstance()->getVipLev(), 3);
}

TEST_F(WebServersPaymentsTest, AReceiptsGoldComesWithItsCode) {
    for (const auto& [reply, expected] :
         std::vector<std::pair<const char*, const char*>>{{R"(1000{"addCoin":300})", "1000 300"},
                                                          {R"(1013{"addCoin":5})", "1013 5"},
                                                          {"1000", "1000 0"}}) {
        replies["payVerify"] = reply;
        WebServers::payVerify(2, "receipt", [this](const std::string& code, int coins) {
            heard.push_back(code + " " + std::to_string(coins));
        });
        waitForReplies();
        EXPECT_EQ(heard.back(), expected);
    }
}

}  // namespace Orvanta
