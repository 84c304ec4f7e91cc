#include "app/platform/payment/IOSIapMgr.h"

#include "app/platform/payment/IOSIapLocalStore.h"
#include "player/items/RewardNoticeUI.h"
#include "record/GameRecord.h"
#include "support/ServerTest.h"

namespace Orvanta {
namespace {

class IOSIapMgrTest : public ServerTest {
protected:
    void SetUp() override {
        ServerTest::SetUp();
        IOSIapMgr::deleteInstance();
        IOSIapLocalStore::getInstance()->setValues({});
    }

    static IOSIapMgr& manager() { return *IOSIapMgr::getInstance(); }
    void pay() {
        manager().pay(
            {{"ItemId", "gold"}},
            [this](const std::string& message, const PayParams& params) {
                heard += message + " " + params.at("ItemId") + ",";
            },
            [this](const std::string& message) { heard += message + ","; });
    }
    // The store sells what the player is about to buy.
    void buy(const std::string& receipt) {
        pay();
        heard.clear();
        manager().m_state = IOSIapMgr::State::buying;
        manager().onIOSPaySuccess("gold60", receipt, "");
    }
    static std::size_t receiptsLeft() { return IOSIapLocalStore::getInstance()->getValues().size(); }

    std::string heard;
};

}  // namespace

TEST_F(IOSIapMgrTest, WithoutAnAppStoreEveryPurchaseFails) {
    pay();
    EXPECT_EQ(heard, "failed,");
    EXPECT_EQ(manager().m_state, IOSIapMgr::State::idle);
    manager().onIOSPayFailed("cancelled");
    EXPECT_EQ(heard, "failed,");
}

TEST_F(IOSIapMgrTest, APurchaseEndsWhenTheGameServerConfirmsIt) {
    manager().m_pendingOrderId = "order-1";
    buy("proof");
    EXPECT_EQ(receiptsLeft(), 1u);
    // Another purchase doesn't take the place of the one under way.
    manager().pay({{"ItemId", "other"}}, nullptr, nullptr);
    waitForReplies();
    EXPECT_EQ(sent[0].function + " " + sent[1].function, "iOSpayCheck checkPay");
    EXPECT_NE(sent[0].body.find(R"("valid_str":"proof")"), std::string::npos);
    EXPECT_NE(sent[1].body.find(R"("order_id":"order-1")"), std::string::npos);
    EXPECT_EQ(heard, "success gold,");
    EXPECT_EQ(receiptsLeft(), 0u);
    EXPECT_EQ(manager().m_state, IOSIapMgr::State::idle);
}

TEST_F(IOSIapMgrTest, AReceiptThatTheServerKnowsEndsThePurchase) {
    replies["iOSpayCheck"] = "0001";
    buy("proof");
    waitForReplies();
    EXPECT_EQ(heard, "getted,");
    EXPECT_EQ(receiptsLeft(), 0u);
}

TEST_F(IOSIapMgrTest, AReceiptIsUploadedUntilTheServerTakesIt) {
    replies["iOSpayCheck"] = "1001";
    buy("proof");
    const std::vector<int> pauses = pausesOf("iOSpayCheck", 290);
    EXPECT_EQ(pauses, (std::vector<int>{2, 4, 6, 8, 10, 12, 14, 16, 18, 20, 22, 24, 26, 28, 30, 30}));
    EXPECT_EQ(receiptsLeft(), 1u);
    EXPECT_EQ(heard, "");
}

TEST_F(IOSIapMgrTest, TwentyChecksWithoutAConfirmationAreEnough) {
    replies["checkPay"] = "1001";
    buy("proof");
    const std::vector<int> pauses = pausesOf("checkPay", 500);
    EXPECT_EQ(pauses.size(), 19u);
    EXPECT_EQ(pauses.back(), 30);
    EXPECT_EQ(heard, "out of time,");
}

TEST_F(IOSIapMgrTest, ALatePurchaseIsKeptOnceUnderAnOrderOfItsOwn) {
    clock_control::setNow(1704110400 + 3723);
    for (int i = 0; i < 2; ++i) manager().onIOSPaySuccess("gold60", "proof", "player");
    waitForReplies();
    EXPECT_TRUE(sent.empty());
    ASSERT_EQ(receiptsLeft(), 1u);
    const ValueList receipts = IOSIapLocalStore::getInstance()->getValues();
    const ValueMap& receipt = receipts.front().asMap();
    EXPECT_EQ(receipt.at("RecordId").asString(), "player");
    // 1 January 2024, some hour, minute 2 and second 3.
    const std::string order = receipt.at("order_id").asString();
    EXPECT_EQ(order.substr(0, 4), "7c01");
    EXPECT_EQ(order.substr(5, 2), "23");
}

TEST_F(IOSIapMgrTest, GiftsOfALimitedOfferAreShownWhenNobodyWaits) {
    GameRecord& record = *GameRecord::getInstance();
    record.setHaveLimitTimeCharge(true);
    record.setLimitTimeChargeRewards("gold:60");
    manager().checkPay({{"order_id", "A1"}}, 0, false);
    waitForReplies();
    EXPECT_TRUE(dynamic_cast<RewardNoticeUI*>(ModuleUI::s_waitingStack.back().get()));
    EXPECT_EQ(record.getLimitTimeChargeRewards(), "");
}

}  // namespace Orvanta
