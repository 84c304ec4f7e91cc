/*
 * Tests rewards, rank lists and drop tables. A reward is named either by an id from the table or
 * by a reference that joins an item id and a count, and both forms go through the same two
 * lookups. Counts are scaled by economy parameters that depend on the item, so a test sets these
 * parameters before it loads or looks up a reward. The rank lists share one input text, which
 * shows where their loaders differ.
 */
#include "config/tables/RewardTables.h"

#include "config/ConfigTest.h"

using namespace Orvanta;
using testing::ElementsAre;

class RewardTablesTest : public ConfigTest {
protected:
    void addItem(const std::string& id, ItemType type, const std::string& subType = "") {
        ItemDataInfo item;
        item.ItemID = id;
        // The name is built from the id, so a reward's title shows whether it was taken from the
        // item.
        item.ItemName = "name of " + id;
        item.Type = type;
        item.SubType = subType;
        config.addItemData(id, item);
    }
    void setParam(const char* key, float value) { config.m_commonFormulaParam.addParamByKey(key, value); }
};

TEST_F(RewardTablesTest, IncompleteRewardsAreSkipped) {
    // "b" has no Type and "c" has a number as its ItemId, so both are skipped. The second "a" is
    // complete but comes too late, and the title stays "A".
    put("data/reward/RewardInfo.json", R"([
        {"Id": "a", "Title": "A", "ItemId": "Gold_Coin", "ItemIcon": "coin", "RewardNum": 100, "RareLevel": 2, "Type": 1},
        {"Id": "a", "Title": "B", "ItemId": "x", "ItemIcon": "", "RewardNum": 1, "RareLevel": 2, "Type": 1},
        {"Id": "b", "Title": "A", "ItemId": "x", "ItemIcon": "", "RewardNum": 1, "RareLevel": 2},
        {"Id": "c", "Title": "A", "ItemId": 7, "ItemIcon": "", "RewardNum": 1, "RareLevel": 2, "Type": 1},
        {"Id": "d", "Title": "A", "ItemId": "x", "ItemIcon": "", "RewardNum": 1, "RareLevel": 2, "Type": 3,
         "replaceRewardId": "a"}])");
    // Gold is scaled by this parameter: 100 * 1.5 = 150.
    setParam("economic_output_gold", 1.5f);
    config.loadRewardInfo();
    const RewardDataInfo& a = config.getRewardInfoMapByName("a");
    EXPECT_EQ(a.Title, "A");
    EXPECT_EQ(a.ItemIcon, "coin.png");
    EXPECT_EQ(a.RewardNum, 150);
    // Without a replacement of its own, a reward is replaced by itself. "d" names "a" explicitly.
    EXPECT_EQ(a.replaceRewardId, "a");
    EXPECT_EQ(config.getRewardInfoMapByName("d").replaceRewardId, "a");
    // Skipped and unknown ids look the same to a caller: a reward without an item, not an error.
    for (const char* id : {"b", "c", "unknown"}) {
        EXPECT_EQ(config.getRewardInfoMapByName(id).ItemId, "") << id;
        EXPECT_EQ(config.getFormatRewardInfo(id).Type, ItemType::AidRole) << id;
    }
}

TEST_F(RewardTablesTest, ReferencesNameAnItemAndACount) {
    addItem("ore", ItemType::Material);
    // This id contains a separator itself, so "ore@home:3" has to be split at the colon. As
    // equipment it is not scaled and the count stays 3.
    addItem("ore@home", ItemType::Equip);
    addItem("Gold_Coin", ItemType::Currency, "c1");
    addItem("Copper_Coin", ItemType::Currency, "c2");
    setParam("economic_material", 2);
    setParam("economic_output_gold", 1.5f);
    setParam("economic_output_silver", 0.5f);
    struct Case {
        const char* reference;
        const char* itemId;
        int count;
    };
    // Materials double, so 5 becomes 10. Coins drop the fraction: 3 * 1.5 gives 4 and 3 * 0.5
    // gives 1. A count that is not a number becomes 0, while a reference with nothing after the
    // separator names no item. The unknown "missing" is doubled as well.
    for (const auto& [reference, itemId, count] :
         {Case{"ore:5", "ore", 10}, Case{"ore@5", "ore", 10}, Case{"ore@home:3", "ore@home", 3},
          Case{"Gold_Coin:3", "Gold_Coin", 4}, Case{"Copper_Coin@3", "Copper_Coin", 1},
          Case{"ore:x", "ore", 0}, Case{"missing:2", "missing", 4}, Case{"ore:", "", 0}, Case{"", "", 0}}) {
        // The second call must give the same count. Scaling a result again would turn 10 into 20.
        for (int call = 0; call < 2; ++call) {
            EXPECT_EQ(config.getRewardInfoMapByName(reference).ItemId, itemId) << reference;
            EXPECT_EQ(config.getRewardInfoMapByName(reference).RewardNum, count) << reference;
        }
        EXPECT_EQ(config.getFormatRewardInfo(reference).ItemId, itemId) << reference;
        EXPECT_EQ(config.getFormatRewardInfo(reference).RewardNum, count) << reference;
    }
    // The two lookups agree on item and count, but just the first one fills the title from the
    // item.
    EXPECT_EQ(config.getRewardInfoMapByName("ore:5").Title, "name of ore");
    EXPECT_EQ(config.getFormatRewardInfo("ore:5").Title, "");
}

TEST_F(RewardTablesTest, OnlineRewardsReplaceTheTable) {
    config.addRewardInfo("old", {});
    RewardDataInfo reward;
    reward.ItemId = "x";
    config.setNwRewardInfoMap({{"new", reward}});
    EXPECT_EQ(config.getFormatRewardInfo("new").ItemId, "x");
    // A record added later under the same id must not displace the online one.
    config.addRewardInfo("new", {});
    EXPECT_EQ(config.getFormatRewardInfo("new").ItemId, "x");
}

TEST_F(RewardTablesTest, RanksWithoutEveryMemberAreSkipped) {
    // The first row is complete, the second has no MaxRank and the third no reward. Rewards are
    // given under two names with different contents, because the gacha list reads Reward1 and the
    // pvp list reads Reward.
    const char* kRanks = R"([{"Id": 3, "MinRank": 1, "MaxRank": 5, "Reward": "a:1,b", "Reward1": "c"},
                             {"MinRank": 6, "Reward": "x", "Reward1": "x"}, {"MinRank": 6, "MaxRank": 7}])";
    for (const char* file :
         {"reward/PvpReward", "reward/WorldBossReward", "reward/GuildBossReward", "wulinMeeting/wulinreward",
          "activity/gacha_score_rank_rewards", "activity/pvp_score_rank_rewards"})
        put("data/" + std::string(file) + ".json", kRanks);
    // Loading twice must not double the lists, so the sizes below are still 1.
    for (int load = 0; load < 2; ++load) {
        config.loadPvpRewardList();
        config.loadWorldBossRewardList();
        config.loadGuildBossRewardList();
        config.loadWorldMatchRewardInfo();
        config.loadGachaScoreRewardList();
        config.loadPvpRankActivityRewardList();
    }
    ASSERT_EQ(config.m_pvpRewardList.size(), 1u);
    EXPECT_EQ(config.m_pvpRewardList[0].MaxRank, 5);
    EXPECT_THAT(config.m_pvpRewardList[0].rewards, ElementsAre("a:1", "b"));
    EXPECT_EQ(config.m_worldBossRewardList.size(), 1u);
    EXPECT_EQ(config.m_guildBossRewardList.size(), 1u);
    EXPECT_EQ(config.m_pvpRankActivityRewardList.size(), 1u);
    // The world match table is keyed by the row's Id, here 3, and not by position.
    EXPECT_EQ(config.m_worldMatchRewardMap.at(3).MinRank, 1);
    EXPECT_THAT(config.m_gachaScoreRewardList.at(0).rewards, ElementsAre("c"));

    // An empty online list means different things to the two tables: the world boss list keeps its
    // rows, the gacha list is cleared.
    config.setNwWorldBossRewardList({});
    config.setNwGachaScoreRewardList({});
    EXPECT_EQ(config.m_worldBossRewardList.size(), 1u);
    EXPECT_TRUE(config.m_gachaScoreRewardList.empty());
}

TEST_F(RewardTablesTest, RowsOfOneDropTableAddUp) {
    // Rows with the same id are collected in file order instead of replacing each other, even with
    // another table between them. A scale that is not given is 1.
    put("data/dropTable/dropTable.json",
        R"([{"id": 2, "drop": "a:1", "probability": 0.5, "scaleX": 2}, {"id": 3}, {"id": 2, "drop": "b:1"}])");
    config.loadDropTable();
    const std::vector<DropInfo>& rows = *config.getDropTableByID(2);
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0].probability, 0.5f);
    EXPECT_EQ(rows[0].scaleX, 2);
    EXPECT_EQ(rows[0].scaleY, 1);
    EXPECT_EQ(rows[1].drop, "b:1");
    EXPECT_EQ(config.getDropTableByID(4), nullptr);
}
