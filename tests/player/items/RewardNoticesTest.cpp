/*
 * Checks that reward notices credit the player when told to and run their ending callback. The
 * fixture enters a currency item and a reward, purse, worth 7 of it, and gold reads the balance
 * that the notices change.
 */
#include "player/items/RewardNotices.h"

#include "config/ConfigDataManager.h"
#include "record/GameRecord.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

class RewardNoticesTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        ItemDataInfo gold;
        gold.Type = ItemType::Currency;
        gold.SubType = "c1";
        ConfigDataManager::getInstance()->addItemData("Gold_Coin", gold);
        RewardDataInfo purse;
        purse.Type = ItemType::Currency;
        purse.ItemId = "Gold_Coin";
        purse.RewardNum = 7;
        ConfigDataManager::getInstance()->addRewardInfo("purse", purse);
    }
    void TearDown() override {
        GameRecord::clearAll();
        ConfigDataManager::deleteInstance();
        EngineTest::TearDown();
    }
    static int gold() { return GameRecord::getInstance()->m_saveGold; }
};

TEST_F(RewardNoticesTest, CreditedRewardsEnterTheRecordEachSoManyTimes) {
    int endings = 0;
    const auto done = [&] { ++endings; };
    // Without crediting, the balance stays at 0, yet the callback still runs.
    showRewardNotice({"purse"}, done, false, 2);
    EXPECT_EQ(gold(), 0);
    // Two times 7 makes 14.
    showRewardNotice({"purse"}, done, true, 2);
    EXPECT_EQ(gold(), 14);
    // Adds 17: 10 from Gold_Coin:10 and 7 from just one of the two purse entries. The empty entry
    // is skipped.
    showFormatRewardNotice({"", "Gold_Coin:10", "purse", "purse:"}, done, true, 1);
    EXPECT_EQ(gold(), 31);
    EXPECT_EQ(endings, 3);
}

}  // namespace
}  // namespace Orvanta
