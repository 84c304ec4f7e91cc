/*
 * Checks that gains and costs of money reach the analytics services, once as a worth in the common
 * unit and once as a flow with the balance. The fixture gives each currency its own factor and
 * most of them a balance, so that a mix-up shows in the numbers. A report is made and the recorded
 * calls are read, which also empties the record for the next case.
 */
#include "player/money/CurrencyReports.h"

#include "app/platform/PhoneTest.h"
#include "config/ConfigDataManager.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

class CurrencyReportsTest : public PhoneTest {
protected:
    void SetUp() override {
        PhoneTest::SetUp();
        float factor = 2;
        // The factor is used before it is raised: "exchange_a" gets 2, then 3, 4 and 5. Ten copper
        // are thus worth 20, ten duel coins 50.
        for (const char* key : {"exchange_a", "exchange_b", "exchange_c", "exchange_d"})
            ConfigDataManager::getInstance()->m_commonFormulaParam.addParamByKey(key, factor++);
        GameRecord& record = *GameRecord::getInstance();
        record.m_saveCopper = 700;
        record.m_PvpCoin = 800;
        record.m_PveDuelCoin = 900;
        // Throws away what the setup itself may have reported.
        analyticsCalls();
    }
    void TearDown() override {
        ConfigDataManager::deleteInstance();
        GameRecord::deleteInstance();
        PhoneTest::TearDown();
    }
};

TEST_F(CurrencyReportsTest, EachCurrencyIsReportedWithItsWorthAndBalance) {
    // Gives the reward text the same signature as the other reports; the amount of 10 is in the
    // text, so the second argument is unused.
    const auto asReward = [](const char* event, int) { analyseRewardBonus("Copper_Coin:10", 3, event); };
    const std::vector<std::tuple<void (*)(const char*, int), std::string, std::string>> cases{
        {bonusCopper, "T reward(20, e)", "D coinGain(e, copper, 10, 700)"},
        {bonusDuelCopper, "T reward(50, e)", "D coinGain(e, duel, 10, 900)"},
        {asReward, "T reward(20, e)", "D coinGain(e, copper, 10, 700)"},
        {costCopper, "U buy(e, 1, 20)", "D coinLost(e, copper, 10, 700)"},
        {costPvpCoin, "U buy(e, 1, 30)", "D coinLost(e, pvp, 10, 800)"},
        {costGuildCoin, "U buy(e, 1, 40)", "D coinLost(e, guild, 10, 0)"},
        {costDuelCoin, "U buy(e, 1, 50)", "D coinLost(e, duel, 10, 900)"},
    };
    for (const auto& [report, worth, flow] : cases) {
        report("e", 10);
        // Further calls are allowed; these two must be among them.
        EXPECT_THAT(analyticsCalls(), testing::IsSupersetOf({worth, flow}));
    }
}

TEST_F(CurrencyReportsTest, OfOtherRewardsOnlyGoldIsReported) {
    analyseRewardBonus("Ore_1:10", 3, "e");
    EXPECT_THAT(analyticsCalls(), testing::IsEmpty());
    analyseRewardBonus("Gold_Coin:10", 3, "e");
    EXPECT_THAT(analyticsCalls(), testing::Contains("U bonus(10, 3)"));
}

}  // namespace
}  // namespace Orvanta
