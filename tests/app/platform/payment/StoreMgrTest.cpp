#include "app/platform/payment/StoreMgr.h"

#include <rapidjson/document.h>

#include "record/GameRecord.h"
#include "server/NetWorkTime.h"
#include "support/ServerTest.h"

namespace Orvanta {
namespace {

class StoreMgrTest : public ServerTest, public IStoreObserver {
protected:
    void SetUp() override {
        ServerTest::SetUp();
        StoreMgr::deleteInstance();
        store().AddObserver(this);
    }
    void TearDown() override {
        StoreMgr::deleteInstance();
        ServerTest::TearDown();
    }
    void OBS_OnRefreshStore() override { heard += "refreshed "; }

    static StoreMgr& store() { return *StoreMgr::getInstance(); }
    bool refresh() {
        return store().reqRefreshStore([this](bool isOk) { heard += isOk ? "yes " : "no "; });
    }
    void confirmOrder(const char* reply) {
        JsonDocument document;
        ASSERT_TRUE(parseJson(reply, document));
        store().buySuccessImp("", document);
    }

    std::string heard;
};

}  // namespace

TEST_F(StoreMgrTest, TheStoreIsAskedOnceAtATime) {
    replies["getSaleInfo"] =
        R"(1000{"shopSellList":[{"itemId":"a","price":6},{"itemId":"b","Gold_Coin":5}]})";
    EXPECT_TRUE(refresh());
    EXPECT_FALSE(refresh());
    waitForReplies();
    EXPECT_EQ(heard, "no yes refreshed ");
    EXPECT_EQ(sent.size(), 1u);
    EXPECT_EQ(store().getProduct("a")->Gold_Coin, 60);
    EXPECT_EQ(store().getProduct("b")->Gold_Coin, 5);
    EXPECT_EQ(store().getProduct("c"), nullptr);
}

TEST_F(StoreMgrTest, AStoreThatDidntAnswerCanBeAskedAgain) {
    replies["getSaleInfo"] = "1001";
    EXPECT_TRUE(refresh());
    waitForReplies();
    EXPECT_TRUE(openAlert());
    // A change of the scene takes the alert away, and with it the way to try again.
    enterHost();
    EXPECT_FALSE(refresh());
    step(120, 1);
    replies["getSaleInfo"] = "1000{}";
    EXPECT_TRUE(refresh());
    waitForReplies();
    EXPECT_EQ(heard, "no yes refreshed ");
}

TEST_F(StoreMgrTest, AnOfferOfDoubleGoldEndsWithThePurchaseOrComesBack) {
    replies["getSaleInfo"] =
        R"(1000{"shopSellList":[{"itemId":"once","double_open":1},{"itemId":"never"},
                                {"itemId":"again","double_open":1,"double_Reset":1},
                                {"itemId":"card","ItemType":16,"double_open":1}]})";
    refresh();
    waitForReplies();
    const auto offers = [] {
        std::string ids;
        for (const char* id : {"once", "never", "again", "card", "unknown"})
            if (store().isDoubleForBuy(id)) ids += std::string(id) + " ";
        return ids;
    };
    EXPECT_EQ(offers(), "once again ");
    EXPECT_EQ(store().getNextBuyTime("once"), -1);

    const std::string now = std::to_string(NetWorkTime::getTime());
    confirmOrder((R"({"charge_item_time_map":{"once":1,"again":)" + now + "}}").c_str());
    EXPECT_EQ(offers(), "");
    clock_control::advance(2);
    EXPECT_EQ(offers(), "again ");
    GameRecord::clearAll();
    EXPECT_EQ(offers(), "once again ") << "another player has bought nothing yet";
}

TEST_F(StoreMgrTest, EveryChannelIsToldWhatAndWhereThePlayerBuys) {
    for (const auto& [price, text] : std::vector<std::pair<float, const char*>>{
             {0, "0.01"}, {0.005f, "0.01"}, {0.1f, "0.1"}, {6, "6"}, {19.99f, "19.99"}})
        EXPECT_EQ(StoreMgr::makePayParams({.price = price}).at("Product_Price"), text);

    const PayParams params = StoreMgr::makePayParams({.itemId = "a", .ItemName = "Gold"});
    EXPECT_EQ(params.size(), 18u);
    EXPECT_EQ(params.at("Product_Id") + params.at("Product_Desc"), "aGold");
    EXPECT_EQ(params.at("Server_Id") + params.at("Server_Name"), "0unlogin");

    WebServers& servers = *WebServers::getInstance();
    servers.m_loginInfo.servers[2] = {.id = 2, .name = "East"};
    servers.enterGame(2, [](bool) {});
    waitForReplies();
    EXPECT_EQ(StoreMgr::makePayParams({}).at("Server_Name"), "East");
}

TEST_F(StoreMgrTest, TheRecordNamesTheStore) {
    for (const auto& [record, channel] : std::vector<std::pair<const char*, const char*>>{
             {R"({"store_channel":"t7"})", "t7"}, {"{}", "t000116"}}) {
        JsonDocument document;
        ASSERT_TRUE(parseJson(record, document));
        store().loadOnlineRecord(document);
        EXPECT_EQ(store().getStoreChannel(), channel);
    }
}

}  // namespace Orvanta
