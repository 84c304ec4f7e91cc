#include <rapidjson/document.h>

#include "config/records/ItemRecords.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/equipment/growth/EquipFuncMgr.h"
#include "features/items/StackKind.h"
#include "features/items/bag/SaleMoney.h"
#include "player/money/DeedPrice.h"
#include "player/money/Payment.h"
#include "record/EnergyClock.h"
#include "record/GameRecord.h"
#include "record/json/JsonReader.h"
#include "support/ServerTest.h"
#include "town/topbar/TopFrameNode.h"

namespace Orvanta {
namespace {

class WebServersCustomTest : public ServerTest {
protected:
    Done<const Value&> remember() {
        return [this](bool isOk, const Value& result) {
            heard += std::to_string(isOk) + result.asString() + " ";
        };
    }
    void push(const std::string& entries) {
        replies["on_custom"] = "1000{\"result\": \"r\", \"custom\": {" + entries + "}}";
        WebServers::sendCustomMsg("on_nick_name", Value("An"), remember());
        waitForReplies();
    }

    std::string heard;
};

}  // namespace

TEST_F(WebServersCustomTest, OneMessageAtATime) {
    replies["on_custom"] = R"(1000{"result": 5})";
    WebServers::sendCustomMsg("first", Value(), remember());
    WebServers::sendCustomMsg("second", Value(3), remember());
    EXPECT_EQ(heard, "");
    waitForReplies();
    EXPECT_EQ(heard, "15 0 ");
    replies["on_custom"] = "1001";
    WebServers::sendCustomMsg("third", Value(3), remember());
    waitForReplies();
    WebServers::sendCustomMsg("fourth", Value(3), remember());
    waitForReplies();
    ASSERT_EQ(sent.size(), 3u);
    EXPECT_EQ(sent[0].body, R"({"msg_id":"first"})");
    EXPECT_EQ(sent[2].body, R"({"msg_id":"fourth","msg_val":3})");
}

TEST_F(WebServersCustomTest, AMessageOfAFormerPlayerKeepsNobodyFromTheirOwn) {
    replies["on_custom"] = R"(1000{"result": 5})";
    WebServers::sendCustomMsg("first", Value(), remember());
    GameRecord::clearAll();
    WebServers::sendCustomMsg("second", Value(), remember());
    waitForReplies();
    EXPECT_EQ(heard, "15 ");
    EXPECT_EQ(sent.size(), 2u);
}

TEST_F(WebServersCustomTest, HooksGetWhatTheServerPushes) {
    std::string calls;
    std::vector<int> ids;
    for (const char* mark : {"a", "b", "c"})
        ids.push_back(WebServers::addCustomHook(
            "mine", [=, &calls](const std::string&, const Value& value, const std::string& message) {
                calls += mark + value.asString() + message + " ";
                if (*mark == 'a') throw std::runtime_error("broken");
            }));
    WebServers::removeCustomHook("mine", ids[1]);
    WebServers::removeCustomHook("mine", 12345);
    push(R"("mine": 1, "unknown": 2)");
    EXPECT_EQ(calls, "a1on_nick_name c1on_nick_name ");
    EXPECT_EQ(heard, "1r ");
    replies["on_custom"] = R"(1001{"custom": {"mine": 1}})";
    WebServers::sendCustomMsg("first", Value(), remember());
    waitForReplies();
    EXPECT_EQ(calls, "a1on_nick_name c1on_nick_name ");
    for (const int id : ids) WebServers::removeCustomHook("mine", id);
}

TEST_F(WebServersCustomTest, TheServerChangesMoneyAndGoods) {
    GameRecord& record = *GameRecord::getInstance();
    record.m_saveGold = 5;
    record.firstAttr_ownItemMap.clear();
    record.firstAttr_ownFragmentMap = {{"f", 9}};
    push(R"("on_add_hole": {"gold": 10, "itemMap": {"tea": 2}})");
    EXPECT_EQ(record.m_saveGold, 15);
    EXPECT_EQ(record.firstAttr_ownItemMap["tea"], 2);
    push(R"("on_fragment": {"id": "f", "count": 4}, "on_gold": 7)");
    EXPECT_EQ(record.firstAttr_ownFragmentMap["f"], 4);
    EXPECT_EQ(record.m_saveGold, 7);
    push(R"("on_fragment": {"id": "f"})");
    EXPECT_EQ(record.firstAttr_ownFragmentMap["f"], 4);

    push(R"("on_energy_time": {"energy": 12, "leftTime": 60})");
    push(R"("on_energy_time": {"energy": 13, "leftTime": 90})");
    EXPECT_EQ(record.m_saveEnergy, 13);
    EXPECT_NEAR(EnergyClock::getInstance()->getSecondsToNext(), 60, 5);
}

TEST_F(WebServersCustomTest, FunctionsAreCalledByName) {
    replies["title/wear"] = R"(1000{"result": {"id": 4}})";
    std::string result;
    const auto done = [&](bool isOk, const Value& value) {
        result = std::to_string(isOk) + value.asMap().at("id").asString();
    };
    WebServers::sendCustomMsg("title/wear", ValueMap{{"id", 4}}, done);
    waitForReplies();
    EXPECT_EQ(sent.back().body, R"({"id":4})");
    EXPECT_EQ(result, "14");
}

// Whoever has asked takes it, and the reply may say what is left.
TEST_F(WebServersCustomTest, APriceIsTakenOnce) {
    GameRecord& record = *GameRecord::getInstance();
    for (const char* reply : {"1000", R"(1000{"result": {"lev": 2}})", R"(1000{"result": {}, "copper": 40})",
                              R"(1000{"extra": {"copper": 40, "fragment_map": {"f": 3}}})"}) {
        record.m_saveCopper = 140;
        record.statistics_totalCostCopper = 0;
        record.firstAttr_ownFragmentMap = {{"f", 9}};
        replies["strengtheningEquip"] = reply;
        const DeedPrice price(100, CoinType::Copper);
        WebServers::sendCustomMsg("strengtheningEquip", ValueMap{}, [&record, price](bool, const Value&) {
            price.take();
            record.addFragments("f", -6);
        });
        waitForReplies();
        EXPECT_EQ(record.m_saveCopper, 40) << reply;
        EXPECT_EQ(record.statistics_totalCostCopper, 100) << reply;
        EXPECT_EQ(record.getItemInfoItemCount("f"), 3) << reply;
    }
}

TEST_F(WebServersCustomTest, APriceThatOnlyTheServerKnowsCountsWhereverItTellsWhatIsLeft) {
    GameRecord& record = *GameRecord::getInstance();
    record.m_equipDataMap[1];
    for (const char* reply : {R"(1000{"result": {"copper": 40}})", R"(1000{"result": {}, "copper": 40})",
                              R"(1000{"extra": {"copper": 40}})"}) {
        record.m_saveCopper = 140;
        record.statistics_totalCostCopper = 0;
        replies["autoStrengtheningEquip"] = reply;
        EquipFuncMgr::getInstance()->reqAutoForce(1, nullptr);
        waitForReplies();
        EXPECT_EQ(record.statistics_totalCostCopper, 100) << reply;
    }
}

TEST_F(WebServersCustomTest, APriceInCoinsOfTheArenaOrTheDuelsIsTakenOnce) {
    GameRecord& record = *GameRecord::getInstance();
    for (const auto& [coin, told] : {std::pair{CoinType::Pvp, R"("pvpCoin": 240)"},
                                     {CoinType::Duel, R"("duelData": {"pveDuelCoin": 240})"},
                                     {CoinType::Pvp, R"("gold": 1)"},
                                     {CoinType::Duel, R"("duelData": {"curDuelLevel": 2})"}}) {
        record.setPvpCoin(340);
        record.setPveDuelCoin(340);
        replies["buy_vip_gift"] = std::string(R"(1000{"cover_record": {)") + told + "}}";
        WebServers::sendCustomMsg("buy_vip_gift", ValueMap{}, afterPaying(100, coin, remember()));
        waitForReplies();
        EXPECT_EQ(getOwnedCoins(coin), 240) << told;
    }
}

// The copper would go up twice and then down, which counts as spent.
TEST_F(WebServersCustomTest, ASaleIsPaidOnceAndIsNoSpending) {
    ActivityInfo& spending = ActivityRecord::getInstance()->m_activityContainer["spending"];
    spending.basic.type = static_cast<int>(ActivityType::TotalCopperSpent);
    spending.extras = {{.cntTarget = 1000}};
    ItemDataInfo gem;
    gem.PriceType = static_cast<int>(CoinType::Copper);
    GameRecord::getInstance()->m_saveCopper = 100;
    replies["sellPetGem"] = R"(1000{"copper": 150})";
    findStackKind(ItemType::PetGem)->sell("gem", 1, [gain = getSaleGain(gem, 50)] { creditSale(gain); });
    waitForReplies();
    EXPECT_EQ(GameRecord::getInstance()->m_saveCopper, 150);
    EXPECT_EQ(spending.basic.progress, 0);
}

// The total that the first one's answer tells is from before the second.
TEST_F(WebServersCustomTest, APriceIsTakenBehindAnotherDeedsAnswer) {
    GameRecord& record = *GameRecord::getInstance();
    record.m_saveCopper = 90;
    replies["strengtheningEquip"] = R"(1000{"copper": 140})";
    replies["upgradeEquip"] = "1000";
    WebServers::sendCustomMsg("strengtheningEquip", ValueMap{}, remember());
    const DeedPrice price(100, CoinType::Copper);
    WebServers::sendCustomMsg("upgradeEquip", ValueMap{}, [price](bool, const Value&) { price.take(); });
    waitForReplies();
    EXPECT_EQ(record.m_saveCopper, 40);
}

TEST_F(WebServersCustomTest, ReportsCanInsist) {
    const auto done = [this](bool isOk, const JsonValue& reply, const std::string& code) {
        heard += std::to_string(isOk) + code + std::to_string(JsonReader::getInt(reply, "n", -1)) + " ";
    };
    replies["report"] = R"(1489{"n": 3})";
    WebServers::reqManual("report", {}, done, true);
    waitForReplies();
    EXPECT_EQ(openAlert(), nullptr);
    replies["report"] = "1001";
    WebServers::reqManual("report", {}, done, false);
    waitForReplies();
    WebServers::reqManual("report", {}, done, true);
    waitForReplies();
    replies["report"] = R"(1000{"n": 4})";
    tapConfirm();
    run(2);
    EXPECT_EQ(heard, "014893 01001-1 110004 ");
    EXPECT_EQ(sent.back().body, "{}");
}

}  // namespace Orvanta
