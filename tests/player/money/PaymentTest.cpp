/*
 * Checks whether costs can be paid, what paying changes in the player's record, and how prices are
 * coloured. The fixture starts each test with 100 gold and 50 copper in a cleared record.
 */
#include "player/money/Payment.h"

#include "engine/text/Label.h"
#include "record/GameRecord.h"
#include "server/pending/WaitingProgress.h"
#include "support/EngineTest.h"

using namespace Orvanta;

class PaymentTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        GameRecord::clearAll();
        record().m_saveGold = 100;
        record().m_saveCopper = 50;
    }
    void TearDown() override {
        GameRecord::clearAll();
        EngineTest::TearDown();
    }

    static GameRecord& record() { return *GameRecord::getInstance(); }
};

TEST_F(PaymentTest, TakesWhatThePlayerHas) {
    // The last argument asks to take the coins. A cost of 101 against 100 fails and takes nothing,
    // and with false the balance stays as it is.
    EXPECT_FALSE(checkCanPayCost(101, CoinType::Gold, true));
    EXPECT_TRUE(checkCanPayCost(100, CoinType::Gold, false));
    EXPECT_EQ(record().m_saveGold, 100);
    EXPECT_TRUE(checkCanPayCost(100, CoinType::Gold, true));
    EXPECT_EQ(record().m_saveGold, 0);
    EXPECT_EQ(record().statistics_totalCostGold, 100);
    // The amount spent is also noted in WaitingProgress, under the name of the statistic.
    EXPECT_EQ(WaitingProgress::getInstance()->m_tmpCacheStatisticsMap.at("statistics_totalCostGold"), 100);

    EXPECT_TRUE(checkCanPayCost(20, CoinType::Copper, true));
    EXPECT_EQ(record().m_saveCopper, 30);
    EXPECT_EQ(record().statistics_totalCostCopper, 20);
    // This coin type counts as a balance of 0: a cost of 0 can be paid, a cost of 1 cannot.
    EXPECT_TRUE(checkCanPayCost(0, static_cast<CoinType>(3), true));
    EXPECT_FALSE(checkCanPayCost(1, static_cast<CoinType>(3), true));
}

TEST_F(PaymentTest, NumbersNearTheEndsStayWhatTheyAre) {
    constexpr int kMost = std::numeric_limits<int>::max(), kLeast = std::numeric_limits<int>::min();
    // Balance minus cost would overflow an int here: -100 - 2147483647 could wrap to a large
    // positive number and look payable. The smallest int as cost has the opposite problem, so the
    // two values must be compared without such a subtraction.
    record().m_saveGold = -100;
    EXPECT_FALSE(checkCanPayCost(kMost, CoinType::Gold, true));
    record().m_saveGold = 100;
    EXPECT_TRUE(checkCanPayCost(kLeast, CoinType::Gold, false));
    record().statistics_totalCostGold = kMost;
    EXPECT_TRUE(checkCanPayCost(100, CoinType::Gold, true));
    // The total stops at the largest int and does not wrap.
    EXPECT_EQ(record().statistics_totalCostGold, kMost);
}

TEST_F(PaymentTest, PricesThatAreTooHighAreRed) {
    auto* label = Label::createWithSystemFont("1", "", 20);
    changeCoinLabelColor(label, 101, CoinType::Gold);
    EXPECT_EQ(label->getTextColor(), Color4B(255, 0, 0, 255));
    // A label already turned red must go back to yellow once the price equals the balance.
    changeCoinLabelColor(label, 100, CoinType::Gold);
    EXPECT_EQ(label->getTextColor(), Color4B(255, 255, 0, 255));
}
