/*
 * Tests what the player can buy or collect: shop offers, channel prices, random shops, gacha
 * pools, sign-in rewards, VIP levels, gifts and energy. Files are written first, a loader reads
 * them, and in several tests a setNw call then adds online data on top. How the two sources
 * combine differs from table to table, from merging single fields to refusing the online entry, so
 * the tests check what survives.
 */
#include "config/tables/ShopTables.h"

#include <filesystem>

#include "config/ConfigTest.h"
#include "config/reading/ConfigCheck.h"

using namespace Orvanta;
using testing::ElementsAre;

class ShopTablesTest : public ConfigTest {};

TEST_F(ShopTablesTest, OffersMergeByItem) {
    // Loading keeps both offers for the same item. A price loses its fraction, so 12.7 becomes 12,
    // and one written as text is accepted. A missing offPrice is -1.
    put("data/shop/shopInfo.json",
        R"([{"ItemId": "a", "Price": 12.7, "Num": 1}, {"ItemId": "a", "Price": "8"}])");
    config.loadShopInfo();
    ASSERT_EQ(config.m_shopSellDataVec.size(), 2u);
    EXPECT_EQ(config.m_shopSellDataVec[0].Price, 12);
    EXPECT_EQ(config.m_shopSellDataVec[0].offPrice, -1);

    // The online offer has no DescSpec, so this text must survive the merge while Price and Desc
    // are taken over.
    config.m_shopSellDataVec[0].DescSpec = "kept";
    ShopSellData online;
    online.ItemId = "a";
    online.Price = 3;
    online.Desc = "new";
    ShopSellData other;
    other.ItemId = "b";
    config.setNwShopSellDataVec({online, other});
    // The online "a" updates the first offer for that item and leaves the second at 8. "b" is
    // unknown and is appended, which makes three.
    ASSERT_EQ(config.m_shopSellDataVec.size(), 3u);
    EXPECT_EQ(config.m_shopSellDataVec[0].Price, 3);
    EXPECT_EQ(config.m_shopSellDataVec[0].Desc, "new");
    EXPECT_EQ(config.m_shopSellDataVec[0].DescSpec, "kept");
    EXPECT_EQ(config.m_shopSellDataVec[1].Price, 8);
}

TEST_F(ShopTablesTest, PackagedChannelsLoseTheirLetterAndStay) {
    // The channel is stored as "1001", without its letter. The second row for the same item
    // replaces the first, and since it has no price, 5 becomes 0.
    put("data/shop/shop_channel_info.json",
        R"([{"channelId": "C1001", "itemId": "a", "price": 5}, {"channelId": "C1001", "itemId": "a"}])");
    config.loadShopInfo();
    EXPECT_EQ(config.m_shopChannelInfoMap.at("1001").at("a").price, 0);

    ShopChanneInfo known{"1001", "p", 9, "b"};
    ShopChanneInfo added{"C1002", "p", 9, "b"};
    // A channel that came from the file refuses online items, so "b" is not added to "1001". A new
    // channel is accepted and keeps its letter.
    config.setNwShopItemMap({{"1001", {{"b", known}}}, {"C1002", {{"b", added}}}});
    EXPECT_FALSE(config.m_shopChannelInfoMap.at("1001").contains("b"));
    EXPECT_EQ(config.m_shopChannelInfoMap.at("C1002").at("b").price, 9);
}

TEST_F(ShopTablesTest, RandomShopsKnowTheirItems) {
    // The first file fills the shop "id_zbg" and the guild file fills "id_bpsd", so an item of one
    // must not show up in the other.
    put("data/shop/randomShopInfo.json", R"([{"ItemId": "a"}])");
    put("data/guild/guildRandomShopInfo.json", R"([{"ItemId": "b"}])");
    // The switch is global and makes loading check the item ids. Neither "a" nor "b" is a known
    // item, which is why a log file exists afterwards. It is turned off again so that later tests
    // load without the check.
    isEnableConfigTest = true;
    config.loadShopInfo();
    isEnableConfigTest = false;
    EXPECT_TRUE(config.randomShopHasItem("id_zbg", "a"));
    EXPECT_FALSE(config.randomShopHasItem("id_bpsd", "a"));
    EXPECT_TRUE(config.randomShopHasItem("id_bpsd", "b"));
    EXPECT_FALSE(config.randomShopHasItem("unknown", "a"));
    EXPECT_TRUE(std::filesystem::exists("checkConfigLog.txt"));
}

TEST_F(ShopTablesTest, GachaPoolsAndTheirOdds) {
    // The second row for "a" is ignored, so num stays 2. The instance id is not given and becomes
    // -1.
    put("data/gacha/Rare_Gacha.json",
        R"([{"ItemID": "a", "Type": "Equip", "Quality": 1.5, "Num": 2}, {"ItemID": "a", "Num": 9}])");
    // Lines lose their surrounding blanks, and reading ends at the first empty line, so "never" is
    // not among them. The second file shows that the last line needs no line break.
    put("data/gacha/Rare_detail", " first\t\nsecond\n\nnever");
    put("data/gacha/Rare_detail2", "whole line");
    config.loadRareGachaInfo();
    config.loadRareGachaDetailVec();
    const GachaItemInfo& item = config.m_rareGachaItemMap.at("a");
    EXPECT_EQ(item.instanceId, -1);
    EXPECT_EQ(item.quality, 1.5f);
    EXPECT_EQ(item.num, 2);
    EXPECT_THAT(config.getRareGachaDetailVec(0), ElementsAre("first", "second"));
    EXPECT_THAT(config.getRareGachaDetailVec(1), ElementsAre("whole line"));
    // The VIP texts were not loaded, and asking for them gives an empty list.
    EXPECT_TRUE(config.getVipGachaDetailVec(1).empty());
}

TEST_F(ShopTablesTest, SignInRewards) {
    // The days are listed out of order, yet the rewards must come back by day, "a" before "b".
    put("data/signIn/sign_reward.json",
        R"([{"sign": 2, "reward": "b", "multiple": 3, "requiredVip": 4}, {"sign": 1, "reward": "a"}])");
    put("data/signIn/sign_days.json", R"([{"cumulant": 7, "reward": "a,,b"}])");
    config.loadSignInRewardsInfos();
    config.loadSignDaysInfo();
    // getSignInRewards appends to the caller's vector, so the entry that was there before has to
    // stay in front.
    std::vector<std::string> rewards{"before"};
    config.getSignInRewards(rewards);
    EXPECT_THAT(rewards, ElementsAre("before", "a", "b"));
    EXPECT_EQ(config.getSignInVipRate(2), 3);
    EXPECT_EQ(config.getSignInVipLevel(2), 4);
    // A day without a row asks for VIP level 0.
    EXPECT_EQ(config.getSignInVipLevel(9), 0);
    EXPECT_THAT(*config.getSignDaysRewardIdsByDayIndex(7), ElementsAre("a", "", "b"));
    EXPECT_EQ(config.getSignDaysRewardIdsByDayIndex(8), nullptr);
    // Online rewards replace the whole list of that day. The loaded list above keeps its blank
    // entry, so positions in the text are preserved.
    config.setNwSignDaysInfo(7, "c");
    EXPECT_THAT(*config.getSignDaysRewardIdsByDayIndex(7), ElementsAre("c"));
}

TEST_F(ShopTablesTest, VipLevelsGiftsAndEnergy) {
    // Members that are not in the file, such as rebornDiscount, are 0.
    put("data/vip/vipInfo.json", R"([{"VIPLevel": 1, "copperBuyNumber": 5}])");
    put("data/pay_first/pay_first.json",
        R"([{"id": "g", "title": "first"}, {"id": "g", "title": "second"}])");
    put("data/vitalityPay/vitalityPay.json", R"([{"vitalityTime": 2, "vitalityPay": 40}])");
    config.loadVipInfo();
    config.loadGiftInfoXML();
    config.loadEnergyChargeInfo();
    EXPECT_EQ(config.m_vipInfoMap.at(1).copperBuyNumber, 5);
    EXPECT_EQ(config.m_vipInfoMap.at(1).rebornDiscount, 0);
    EXPECT_EQ(config.m_giftInfoMap.at("g").title, "first");
    EXPECT_EQ(config.getEnergyChargeInfoByTimes(2)->vitalityPay, 40);
    EXPECT_EQ(config.getEnergyChargeInfoByTimes(3), nullptr);
    // The entry for 2 times already exists, so adding an empty one must not overwrite its price of
    // 40.
    config.addEnergyChargeInfo(2, {});
    EXPECT_EQ(config.getEnergyChargeInfoByTimes(2)->vitalityPay, 40);
}
