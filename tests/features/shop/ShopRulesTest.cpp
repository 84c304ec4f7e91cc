#include <gtest/gtest.h>

#include "config/ConfigDataManager.h"
#include "core/base/LocalTriggerTimer.h"
#include "features/shop/gacha/GachaHelper.h"
#include "features/shop/gacha/GachaRankRows.h"
#include "features/shop/gacha/GachaResults.h"
#include "features/shop/gacha/TimeLimitedCharGachaLayer.h"
#include "features/shop/offers/CopperTreeMgr.h"
#include "features/shop/shops/RandomShopGoods.h"
#include "record/GameRecord.h"
#include "record/types/ActivityInfo.h"
#include "support/EngineTest.h"

namespace Orvanta {

namespace {

class ShopRules : public EngineTest {
protected:
    void TearDown() override {
        GameRecord::clearAll();
        EngineTest::TearDown();
    }
    static CopperTreeMgr& loadTree(const std::string& config, const std::string& record) {
        CopperTreeMgr& tree = *CopperTreeMgr::getInstance();
        JsonDocument document;
        parseJson(config, document);
        tree.loadConfig(document);
        parseJson(record, document);
        tree.loadRecord(document, document.GetAllocator());
        return tree;
    }
};

TEST_F(ShopRules, TheTreesPricesFollowTheRowsAndThenTheFormula) {
    const CopperTreeMgr& tree =
        loadTree(R"({"buy_copper": [{"gold": 1, "copper": 10}, {"gold": 20, "copper": 200}, 7]})",
                 R"({"curCopperBuyTimes": 9, "copperBuyTimes": 1})");
    EXPECT_EQ(tree.getOneTrans().copper, 200);
    EXPECT_EQ(tree.getTrans(2).gold, 20);
    EXPECT_EQ(tree.getTenTrans().gold, 20 + 20 + 8 * tree.getTrans(3).gold);
    EXPECT_EQ(tree.getMaxChestBuyTimes(), 1);
}

TEST_F(ShopRules, OnlyAChestThatIsReachedAndUnclaimedCanBeClaimed) {
    const CopperTreeMgr& tree =
        loadTree(R"({"buy_copper_box": [{"times": 1}, {"times": 2}, {"times": 3}, {"times": 4}]})",
                 R"({"curCopperBuyTimes": 3, "box_reward": {"buy_copper": ["1", 1.5]}})");
    for (const auto& [index, canClaim] :
         {std::pair(-1, false), {0, false}, {1, false}, {2, true}, {3, false}, {4, false}})
        EXPECT_EQ(tree.canClaimChest(index), canClaim) << index;
}

TEST_F(ShopRules, EachBagHasASixthOfTheBar) {
    std::vector<ActivityExtraInfo> steps;
    for (const int target : {5, 10, 20, 40, 70, 100, 500}) steps.push_back({.cntTarget = target});
    for (const auto& [score, percent] :
         {std::pair(-1, 0.f), {0, 0}, {15, 250 / 6.f}, {20, 50}, {100, 100}, {300, 100}})
        EXPECT_NEAR(TimeLimitedCharGachaLayer::getBarPercent(steps, score), percent, 0.01) << score;
}

TEST_F(ShopRules, DiscountsEndWithTheSaleUnlessTheirOwnTimeIsStillToCome) {
    for (const auto& [endTime, price] : {std::pair(-1, 100), {0, 100}, {999, 100}, {1000, 100}, {1001, 70}}) {
        RandomShopGoods goods{
            .offers = {{.Price = 100.9f, .offPrice = 70, .discount = 7, .endTime = endTime}}};
        goods.endDiscounts(1000);
        EXPECT_EQ(RandomShopGoods::getPrice(goods.offers[0]), price) << endTime;
    }
}

TEST_F(ShopRules, TheShuffleFollowsTheSystemsSequenceWithoutDisturbingIt) {
    std::vector<GachaItemInfo> drawn;
    std::vector<int> expected;
    srand48(1234567);
    for (int i = 0; i < 10; ++i) {
        drawn.push_back({.num = i});
        expected.push_back(i);
        std::swap(expected[i], expected[lrand48() % (i + 1)]);
    }
    srand48(1);
    const long next = lrand48();
    srand48(1);
    GachaResults::shuffle(drawn, 1234567);
    EXPECT_EQ(lrand48(), next);
    for (int i = 0; i < 10; ++i) EXPECT_EQ(drawn[i].num, expected[i]);
}

TEST_F(ShopRules, ALocalDrawStaysWithinItsBounds) {
    for (const auto& [offset, quality] : {std::pair(1000.f, 95.f), {-1000.f, 5.f}}) {
        ConfigDataManager::getInstance()->m_commonFormulaParam.addParamByKey("gacha_t", offset);
        EXPECT_EQ(GachaHelper::getResultQuality(), quality);
        EXPECT_EQ(GameRecord::getInstance()->statistics_latestGatyaQuality, quality);
    }
    const std::map<std::string, GachaItemInfo> pool{{"a", {.infoId = "a", .quality = 10}},
                                                    {"b", {.infoId = "b", .quality = 30}}};
    EXPECT_EQ(GachaHelper::getGachaItemInfoByRange(pool, 11, 30).infoId, "b");
    EXPECT_EQ(GachaHelper::getGachaItemInfoByRange(pool, 11, 29).quality, -1);
}

TEST_F(ShopRules, ATimerDropsWhatALongFrameHasBeyondItsInterval) {
    LocalTriggerTimer timer(1);
    for (const auto& [frame, fires] : {std::pair(0.5f, false), {0.5f, true}, {2.5f, true}, {0.75f, false}})
        EXPECT_EQ(timer.update(frame), fires);
}

}  // namespace

}  // namespace Orvanta
