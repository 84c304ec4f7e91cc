#include <gtest/gtest.h>

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "features/social/ranks/ScoreRankRow.h"
#include "modes/pve/boss/FortInspiration.h"
#include "modes/pve/duel/DuelLadder.h"
#include "modes/pve/study/StudyRoomRules.h"
#include "record/GameRecord.h"
#include "record/types/PveDuelStageData.h"
#include "support/EngineTest.h"

namespace Orvanta {

namespace {

class PveRules : public EngineTest {
protected:
    void TearDown() override {
        GameRecord::clearAll();
        parameters() = {};
        EngineTest::TearDown();
    }

    static GameRecord& record() { return *GameRecord::getInstance(); }
    static CommonFormulaParam& parameters() { return ConfigDataManager::getInstance()->m_commonFormulaParam; }
};

TEST_F(PveRules, ADuelBossWithoutALevelIsMeasuredByThePlayersPower) {
    record().setCurDuelLevel(1);
    record().statistics_maxCharPower = 10000;
    for (const auto& [boss, percent] : std::vector<std::pair<PveDuelBossData, float>>{
             {{.hp = 500, .addHp = 100, .bossLeftHp = 500}, 25},
             {{.hp = 500, .addHp = 100, .bossLeftHp = 500, .BossLevel = 6}, 50},
             {{.hp = 500, .addHp = 100}, 100},
             {{.hp = 100, .addHp = 100, .bossLeftHp = 5, .BossLevel = 0}, 100}})
        EXPECT_FLOAT_EQ(getDuelBossHpPercent(boss), percent);
}

TEST_F(PveRules, AnInspirationCostsItsOwnPriceOrTheHighest) {
    EXPECT_EQ(FortInspiration::fromRecord().price, 20);
    EXPECT_EQ(FortInspiration::fromRecord().ownLimit, 0) << "in no guild";

    parameters().addParamByKey("fort_inspireCost1", 5);
    parameters().addParamByKey("fort_inspireCost2", 12.9f);
    parameters().addParamByKey("fort_inspireCost_max", 30.5f);
    for (const auto& [made, price] : {std::pair{0, 5}, {1, 12}, {2, 30}}) {
        record().setCurSelfFortInspireTimes(made);
        EXPECT_EQ(FortInspiration::fromRecord().price, price) << made;
    }
}

TEST_F(PveRules, AGuildIsFullyInspiredAtItsLimit) {
    for (const auto& [times, limit, percent] : {std::tuple{99, 100, 99}, {100, 100, 100}, {0, 0, 100}})
        EXPECT_EQ((FortInspiration{.guildTimes = times, .guildLimit = limit}.getGuildPercent()), percent);
}

TEST_F(PveRules, AScoreOfFiveDigitsIsCutToTenThousands) {
    const std::string unit = localized("id_coin_wan");
    for (const auto& [score, text] :
         std::vector<std::pair<int, std::string>>{{9999, "9999"}, {10000, "1" + unit}, {25999, "2" + unit}})
        EXPECT_EQ(ScoreRankRow::describeScore(score), text);
}

TEST_F(PveRules, ABedsGradeGivesItsColor) {
    for (const auto& [bed, key, color] :
         std::vector<std::tuple<const char*, const char*, Color3B>>{{"mat", "mat", {255, 255, 255}},
                                                                    {"a:b:20", "a:b", {30, 255, 0}},
                                                                    {"mat:100", "mat", {255, 180, 0}},
                                                                    {"mat:101", "mat", {0, 0, 0}}}) {
        EXPECT_EQ(BedName::of(bed).key, key);
        EXPECT_EQ(BedName::of(bed).color, color) << bed;
    }
}

TEST_F(PveRules, ARoomsPriceIsAllItsItemsAndItsCoin) {
    record().firstAttr_ownMaterialMap = {{"Ore_1", 2}};
    record().m_saveGold = 10;
    record().m_saveCopper = 11;
    for (const auto& [items, coin, isEnough] :
         std::vector<std::tuple<const char*, int, bool>>{{"Ore_1", 2, true},
                                                         {"Ore_1:2", 0, true},
                                                         {"Ore_1:3", 2, false},
                                                         {"Ore_1:2,Herb_1", 2, false},
                                                         {"Ore_1", 1, false},
                                                         {"", 2, true}}) {
        std::vector<std::string> ids;
        std::vector<int> counts;
        EXPECT_EQ(checkNeedItemIsEnough(
                      {.uploadNeedItems = items, .uploadCoinTp = coin, .uploadNeedCoin = 11}, ids, counts),
                  isEnough)
            << items;
    }
}

TEST_F(PveRules, EndingAStudyCostsByRarityStarsAndEffect) {
    EXPECT_EQ(getQuickDonePrice(3, 2, 1.5f), 9);

    for (const auto& [key, value] :
         {std::pair{"hangupCost1_a", 10.f}, {"hangupCost1_b", 5.f}, {"hangupCost1_c", 20.f}})
        parameters().addParamByKey(key, value);
    for (const auto& [rarity, stars, effect, price] :
         {std::tuple{3, 2, 1.25f, 75}, {2, 3, 1.f, 55}, {3, 2, 1.499f, 89}})
        EXPECT_EQ(getQuickDonePrice(rarity, stars, effect), price);
}

}  // namespace

}  // namespace Orvanta
