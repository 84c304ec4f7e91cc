#include <gmock/gmock.h>

#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/creation/FakePlayers.h"
#include "config/ConfigDataManager.h"
#include "journeys/fighters/Sparring.h"
#include "record/types/OfflineOppEntData.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

class Creation : public Sparring {
protected:
    static ConfigDataManager& config() { return *ConfigDataManager::getInstance(); }

    // In one of the leader's four places.
    void dressOnServer(int slot, const char* piece) {
        changeOnServer([&](Value& player) {
            const int id = 900 + slot;
            player["equipMap"][std::to_string(id)] = ValueMap{{"infoId", piece}, {"id", id}, {"chId", 1}};
            player["characterEntMap"]["1"]["equipMap"][std::to_string(slot)] = id;
        });
    }
};

TEST_F(Creation, CharactersGrowByTheirLevelAndNpcsByOneLess) {
    const EntityObject& preset = *EntityCreateHelper::createSetInfoIdPlayer("ASSA_1", "preset", 10);
    EXPECT_EQ(preset.getAttackProperty().getOriginValue(), 62 + 10 * 6);
    EXPECT_EQ(preset.getAttackProperty().addValue, 24 + 6) << "dagger and ring";
    EXPECT_EQ(preset.getCurHp(), preset.getMaxHp());
    for (const auto& [asked, level] : {std::pair(10, 10), {0, 1}, {-1, GameRecord::getUserLevel()}}) {
        const EntityObject& wolf = *EntityCreateHelper::createNpcById("WOLF_1", "wolf", asked);
        EXPECT_EQ(wolf.getCurLev(), level);
        EXPECT_EQ(wolf.getCurHp(), 180 + (level - 1) * 22);
    }
}

TEST_F(Creation, UnknownIdsAndArmaturesGiveNobody) {
    config().getNPCEntInfoById("WOLF_1")->visual.SourceFile = "Nobody";
    expectMissing("Nobody");
    EXPECT_EQ(EntityCreateHelper::createNpcById("WOLF_1", "x", 1), nullptr);
    EXPECT_EQ(EntityCreateHelper::createNpcById("nobody", "x", 1), nullptr);
    EXPECT_EQ(EntityCreateHelper::createSetInfoIdPlayer("nobody", "x", 1), nullptr);
    EXPECT_EQ(EntityCreateHelper::createPlayerByTmpIdx(77, "x"), nullptr);
    OfflineOppEntData opponent;
    opponent.charData.m_infoId = "nobody";
    EXPECT_EQ(EntityCreateHelper::createArenaEntity(&opponent), nullptr);
    EXPECT_EQ(EntityCreateHelper::createOfflineOppEntity(&opponent), nullptr);
}

TEST_F(Creation, OpponentsAndFakePlayersAreDressedAndStand) {
    OfflineOppEntData opponent;
    opponent.charData.m_infoId = "MASTER_1";
    opponent.equipMap[0].m_infoId = "Armor_1";
    const EntityObject& arena = *EntityCreateHelper::createArenaEntity(&opponent);
    EXPECT_EQ(arena.getName(), "ArenaPvpPlayer");
    EXPECT_EQ(arena.getMainRender()->getBone("body")->getDisplayPictureName(0), "Role/Skins/robe.png");
    EXPECT_EQ(arena.getMaxHp(), static_cast<int>(opponent.calcOffEntDataBattleProperty()[2].getProperty()));

    const EntityObject& fake = *EntityCreateHelper::createOfflineOutFightPlayer(UIWorldSceneType::Guild);
    EXPECT_THAT(fake.getCurLev(), testing::AllOf(testing::Ge(20), testing::Le(50)));
    EXPECT_EQ(EntityCreateHelper::genOfflineOutFightPlayerData(UIWorldSceneType::TrialsHub).equips.size(),
              4u);
}

TEST(FakePlayersTest, TheirEquipmentKeepsUpWithThePlayer) {
    for (const auto& [level, expected] : std::map<int, std::set<int>>{{0, {14, 15}},
                                                                      {10, {14, 15, 31, 32}},
                                                                      {21, {31, 32, 39, 40}},
                                                                      {45, {59, 60, 78, 79, 80}},
                                                                      {900, {78, 79, 80, 91}}}) {
        std::set<int> drawn;
        for (int draw = 0; draw < 1000; ++draw) drawn.insert(drawFakeEquipRarity(level));
        EXPECT_EQ(drawn, expected) << level;
    }
}

TEST_F(Creation, GrowthIsNotedBesideTheStatsWithABonusForEachFurtherPieceOfASet) {
    struct Step {
        const char* piece;
        float attackShare, hpShare;
    };
    int slot = 0;
    for (const auto& [piece, attackShare, hpShare] : {Step{"Dagger_reed", 0, 0},
                                                      {"Armor_suit_reed", 0.05f, 0},
                                                      {"Helmet_reed", 0.05f, 0.05f},
                                                      {"Ring_reed", 0.05f, 0.05f}}) {
        dressOnServer(slot++, piece);
        logInAgain();
        play("");
        toughen(hero());
        const float attack = hero().getAttackProperty().getProperty();
        hero().refreshEquipBaseData(1, 2, 3, 4);
        EXPECT_FLOAT_EQ(hero().getAttackProperty().equip.percentValue, attackShare) << piece;
        EXPECT_FLOAT_EQ(hero().getHpProperty().equip.percentValue, hpShare) << piece;
        EXPECT_EQ(hero().getMaxHp(), 100'000);
        EXPECT_EQ(hero().getDefenceProperty().equip.baseAddValue, 2);
        EXPECT_EQ(hero().getAttackProperty().getProperty(), attack);
    }
}

// The package has no such sets.
TEST_F(Creation, SetsOfAChartAreNotedWhereTheTableKnowsThem) {
    logInWith([](Value& player) {
        player["curPolicyActiveSetVec"] =
            ValueList{Value(ValueList{Value("a"), Value("unknown"), Value("b")})};
    });
    play("");
    config().m_policySetInfoMap = {{"a", {.effectTypes = {1, 1, 1}, .effectParams = {5, 6}}},
                                   {"b", {.effectTypes = {1, 1}, .effectParams = {9, 0}}}};
    hero().refreshPolicySetEffData();
    EXPECT_EQ(hero().getAttackProperty().policySetEff.baseAddValue, 9);
    EXPECT_EQ(hero().getDefenceProperty().policySetEff.baseAddValue, 6);
}

}  // namespace Orvanta
