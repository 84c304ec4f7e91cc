/*
 * Checks the soul manager in its three roles: holding configuration tables, holding the player's
 * souls and sending requests. Tests load JSON through two helpers, and later loads meet what
 * earlier ones left, which several tests rely on. For requests a canned reply is stored under the
 * request's name, the call is made and waitForReplies lets the answer arrive; its effects then
 * show in the manager and in the GameRecord singleton.
 */
#include "features/companions/souls/SoulMgr.h"
#include "record/GameRecord.h"
#include "record/json/JsonTexts.h"
#include "server/NetWorkTime.h"
#include "support/ServerTest.h"

using namespace Orvanta;

namespace {

using Moment = SoulBuffCfg::Moment;

class SoulRules : public ServerTest {
protected:
    void TearDown() override {
        GameRecord::clearAll();
        ServerTest::TearDown();
    }

    void configure(const std::string& config) { souls.loadOnlineConfig(parsed(config)); }
    void own(const std::string& soulRecord) { souls.loadSoulRecord(parsed(soulRecord)); }
    static GameRecord& record() { return *GameRecord::getInstance(); }

    SoulMgr souls;
};

TEST_F(SoulRules, RowsStandAtTheirLevelAndAreDroppedByTheLengthOfTheWholeList) {
    // The list has four rows, so levels 0 to 3 are accepted and the row for level 4 is dropped;
    // soul 1 ends at level 2 with gaps below it. The row without a soul is dropped too. An
    // ingredient without a number counts as 1, and item3 is not taken here, where item2 is absent.
    configure(
        R"({"soulUpgradeList": [{"soul": 1, "level": 2, "item1": "ore", "item3": "wood"}, {"soul": 1, "level": 4},
                                     {"soul": 2, "level": 0, "cost": 5}, {"level": 1}]})");
    EXPECT_EQ(souls.getSoulCfg(1).levels.size(), 3u);
    EXPECT_FALSE(souls.getSoulLevelCfg(1, 0).exists());
    EXPECT_EQ(souls.getSoulLevelCfg(1, 2).items, (std::vector<Ingredient>{{"ore", 1}}));
    EXPECT_EQ(souls.getSoulLevelCfg(1, 2).rarityLimit, 0);
    EXPECT_EQ(souls.getCfgs().size(), 2u);

    configure(R"({"soulUpgradeList": [{"soul": 2, "level": 0, "cost": 9}], "soulAdvanceList": 7})");
    EXPECT_EQ(souls.getSoulLevelCfg(2, 0).cost, 9);
    EXPECT_TRUE(souls.getSoulLevelCfg(1, 2).exists());
    EXPECT_EQ(souls.getSoulAdvanceLevelCfg(2, 0).cost, -1);
}

TEST_F(SoulRules, YieldsAndSummonsAreReplacedAsAWholeButNotByNothing) {
    configure(
        R"({"soulDecomposeList": [{"soul": 1, "decompose": "shard", "reward": "dust", "probability": 1, "numberMin": 2},
                                        {"soul": 1, "reward": "gem", "probability": 0.3}],
                  "soulSummonList": [{"light": 0, "cost1": 4}]})");
    configure(R"({"soulDecomposeList": [], "soulSummonList": []})");
    // Three souls yield 3 * 2 = 6 dust for certain, while the gem with chance 0.3 is listed as
    // possible with its full 3.
    const SoulDecomposeDopeOutResult forecast = souls.calcDecomposeDopeOutResult(1, 3);
    EXPECT_EQ(forecast.itemId, "shard");
    EXPECT_EQ(forecast.certain, (std::vector<Ingredient>{{"dust", 6}}));
    EXPECT_EQ(forecast.possible, (std::vector<Ingredient>{{"gem", 3}}));
    EXPECT_FALSE(souls.getLightCfg(1).exists());
    EXPECT_EQ(std::pair(souls.getLightCfg(1).cost1, souls.getLightCfg(1).cost2), std::pair(4, 1));

    // A list with rows replaces the whole table, so soul 1 loses its yields although the row is
    // for soul 7.
    configure(R"({"soulDecomposeList": [{"soul": 7, "reward": "gem"}]})");
    EXPECT_FALSE(souls.canGetFromDecompose("dust"));
}

TEST_F(SoulRules, BuffsAddUpToTheAdvanceLevelAndTheLowestSoulCounts) {
    // The lists are matched by position, so 103 is dropped for want of a probability. Souls 8 and
    // 3 sit on the same character, and the lower number decides, which leaves 105 out.
    configure(R"({"soulAdvanceList": [
        {"soul": 3, "quality": 0, "buffId": "101_102_103", "probability": "0.5_0.25", "buffType": "0_1_2"},
        {"soul": 3, "quality": 1, "buffId": "104", "probability": "1", "buffType": "2"},
        {"soul": 8, "quality": 0, "buffId": "105", "probability": "1", "buffType": "2"}]})");
    own(R"({"soul_info": {"8": {"saveCharInstanceId": 1}, "3": {"saveCharInstanceId": 1}}})");
    EXPECT_EQ(souls.getBuffDataByCharInstanceId(1),
              (std::vector<SoulBuffCfg>{{101, 0.5f, Moment::hit}, {102, 0.25f, Moment::beHit}}));
    // This record names no character, yet the soul keeps the one it had. Level 9 now takes in both
    // qualities: 101, 102 and 104.
    own(R"({"soul_info": {"3": {"advance_lv": 9}}})");
    EXPECT_EQ(souls.getBuffDataByCharInstanceId(1).size(), 3u);
    EXPECT_TRUE(souls.getEffectData(3, -1).empty());
}

TEST_F(SoulRules, ABuffOccursByItsChance) {
    Random::seed(1);
    for (const auto& [chance, expected, slack] :
         {std::tuple{0.99995f, 1000, 0}, {0.00005f, 0, 0}, {0.3f, 300, 50}}) {
        int count = 0;
        for (int roll = 0; roll < 1000; ++roll) count += SoulBuffCfg{.probability = chance}.detectOccur();
        EXPECT_NEAR(count, expected, slack) << chance;
    }
}

TEST_F(SoulRules, FightsComeBackWithTime) {
    struct Case {
        int minutes, times, secondsAgo, count, cold;
    };
    // At 15 minutes, 2000 seconds give back two fights and leave 200, so 900 - 200 = 700 remain.
    // The count stops at 10, where no wait is left. Minutes of 0 or below fall back to 15.
    for (const Case& one : {Case{15, 3, 2000, 5, 700},
                            {15, 12, 0, 10, 0},
                            {0, 0, 899, 0, 1},
                            {-1, 9, 900, 10, 0},
                            {1, 0, 61, 1, 59}}) {
        // The id stands twice, and the later row wins.
        configure(
            R"({"soulVariableList": [{"id": "regainTime", "value": 99}, {"id": "regainTime", "value": )" +
            std::to_string(one.minutes) + "}]}");
        own(R"({"pillage": {"times": )" + std::to_string(one.times) + R"(, "fresh_time": )" +
            std::to_string(NetWorkTime::getTime() - one.secondsAgo) + "}}");
        EXPECT_EQ(souls.getPillageCount(), one.count) << one.secondsAgo;
        EXPECT_EQ(souls.getPillageColdSeconds(), one.cold) << one.secondsAgo;
    }
}

TEST_F(SoulRules, OneRequestRunsAtATimeAndAReplyCreatesTheSoulThatItIsFor) {
    configure(
        R"({"soulUpgradeList": [{"soul": 1, "level": 0, "cost": 30}], "soulSummonList": [{"light": 0}]})");
    record().setCopperCoin(100);
    record().setGoldCoin(100);
    replies["soulUpgrade"] = R"(1000{"level": 1, "soul": {"atk": 10, "def": 5, "hp": 7, "skill": 2}})";
    EXPECT_TRUE(souls.reqUpgradeLevel(1));
    EXPECT_FALSE(souls.reqUpgradeLevel(1) || souls.reqLight());
    EXPECT_TRUE(souls.reqRefreshData(nullptr));
    waitForReplies();
    EXPECT_EQ(souls.getSoulData(1).getPower(), 50);
    EXPECT_EQ(souls.getSoulData(2).level, 0);
    EXPECT_EQ(record().m_saveCopper, 70);
}

TEST_F(SoulRules, ASummonTakesItsPriceOnce) {
    struct Case {
        const char* reply;
        int starCoins, starCoinsLeft, goldLeft, goldSpent;
    };
    configure(R"({"soulSummonList": [{"light": 0, "cost1": 2, "cost2": 10}]})");
    // One coin does not cover cost1 of 2, so 10 gold is paid; without a gold value in the reply
    // the client deducts it itself, and with one it must not deduct again. A missing star_coin
    // reads as 0.
    for (const Case& one : {Case{R"({"star_coin": 1, "gold": 90})", 1, 1, 90, 10},
                            {R"({"star_coin": 1})", 1, 1, 90, 10},
                            {R"({"star_coin": 3, "gold": 100})", 5, 3, 100, 0},
                            {"{}", 5, 0, 100, 0}}) {
        record().setGoldCoin(100);
        record().setMaterialCount("StarCoin", one.starCoins);
        record().statistics_totalCostGold = 0;
        replies["soulSummon"] = std::string("1000") + one.reply;
        ASSERT_TRUE(souls.reqLight());
        waitForReplies();
        EXPECT_EQ(souls.getStarCoin(), one.starCoinsLeft) << one.reply;
        EXPECT_EQ(record().m_saveGold, one.goldLeft) << one.reply;
        EXPECT_EQ(record().statistics_totalCostGold, one.goldSpent) << one.reply;
    }
}

TEST_F(SoulRules, AReportWithoutRewardsKeepsNoneOfTheFightBeforeAndNeedsNoBattle) {
    own(R"({"pillage": {"opp_map": {"1": [{"playerName": "Odo"}]}}})");
    // The second reply has no rewards and must empty those of the first. Its pillage is a list
    // instead of an object, which leaves the known opponents in place.
    for (const auto& [reply, rewards] :
         {std::pair{R"({"merge_rewards": {"materialMap": {"ore": 2}}})", 1u}, {R"({"pillage": []})", 0u}}) {
        replies["soulPillageReport"] = std::string("1000") + reply;
        souls.reqPillageReport(1, 0);
        waitForReplies();
        EXPECT_EQ(souls.getPillageTmpRewards().size(), rewards);
    }
    EXPECT_EQ(souls.getPillageOpps(1).size(), 1u);
}

}  // namespace
