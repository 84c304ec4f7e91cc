#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/creation/FakePlayers.h"
#include "battle/actors/entity/EntityGrowth.h"
#include "config/ConfigDataManager.h"
#include "journeys/fighters/Sparring.h"
#include "record/GameRecord.h"
#include "record/types/OfflineOppEntData.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/TowerParam.h"
#include "stages/session/CurrentStage.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

class Creation : public Sparring {
protected:
    static ConfigDataManager& config() { return *ConfigDataManager::getInstance(); }
    static GameRecord& record() { return *GameRecord::getInstance(); }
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

TEST_F(Creation, ADuelsBossKeepsHisLevelAndHisWounds) {
    stageSession().setStageType(StageType::PveDuel);
    record().setCurDuelLevel(10);
    record().statistics_maxCharPower = 1000;
    PveDuelBossData& boss = record().m_pveDuelStageDataMap[10].bossDataList.emplace_back(
        PveDuelBossData{.infoId = "CHIEF_1", .hp = 500, .addHp = 100, .bossLeftHp = 7});
    EXPECT_EQ(EntityCreateHelper::createNpcById("CHIEF_1", "x", 1)->getCurHp(), 500 + 8 * 100);
    EXPECT_EQ(boss.BossLevel, 9);
    record().statistics_maxCharPower = 5000;
    const EntityObject& again = *EntityCreateHelper::createNpcById("CHIEF_1", "x", 1);
    EXPECT_EQ(std::tuple(again.getCurLev(), again.getMaxHp(), again.getCurHp()), std::tuple(9, 1300, 7));
    stageSession().setStageType(StageType::Normal);
}

TEST_F(Creation, TheTowersMonstersGrowWithTheFloor) {
    stageSession().setStageType(StageType::Tower);
    stageSession().setTowerEndlessLogicLevel(2);
    config().m_commonFormulaParam.addParamByKey("towerLevel_a", 0.25f);
    record().m_curTowerParams.resize(1);
    for (const auto& [floor, level] : {std::pair{0, 1}, {1, 3}, {5, 9}}) {
        record().getCurTowerParam()->curFloorIdx = floor;
        EXPECT_EQ(EntityCreateHelper::createNpcById("WOLF_1", "x", 3)->getCurLev(), level) << floor;
    }
    stageSession().setStageType(StageType::Normal);
}

TEST_F(Creation, OpponentsAndFakePlayersAreDressedAndStand) {
    OfflineOppEntData opponent;
    opponent.charData.m_infoId = "MASTER_1";
    opponent.equipMap[0].m_infoId = "Armor_1";
    const EntityObject& arena = *EntityCreateHelper::createArenaEntity(&opponent);
    EXPECT_EQ(arena.getName(), "ArenaPvpPlayer");
    EXPECT_EQ(arena.getMainRender()->getBone("body")->getDisplayPictureName(0), "Role/Skins/robe.png");
    EXPECT_EQ(arena.getMaxHp(), static_cast<int>(opponent.calcOffEntDataBattleProperty()[2].getProperty()));

    config().m_commonFormulaParam.addParamByKey("guild_fakeP_lowLev", 7);
    config().m_commonFormulaParam.addParamByKey("guild_fakeP_highLev", 7);
    EXPECT_EQ(EntityCreateHelper::createOfflineOutFightPlayer(UIWorldSceneType::Guild)->getCurLev(), 7);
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
    CharacterData& character = record().m_characterDataMap.at(hero().getCharInstanceId());
    character.m_saveEquipInstanceIdMap.clear();
    const float attack = hero().getAttackProperty().getProperty();
    int slot = 0;
    for (const auto& [piece, attackShare, hpShare] : {std::tuple("Dagger_reed", 0.0f, 0.0f),
                                                      {"Armor_suit_reed", 0.05f, 0},
                                                      {"Helmet_reed", 0.05f, 0.05f},
                                                      {"Ring_reed", 0.05f, 0.05f}}) {
        EquipData equip;
        equip.m_infoId = piece;
        equip.m_saveInstanceId = 900 + slot;
        record().addEquipDataToMap(equip);
        character.m_saveEquipInstanceIdMap[static_cast<CharacterEquipType>(slot++)] = equip.m_saveInstanceId;
        hero().setMaxHp(1);
        hero().refreshEquipBaseData(1, 2, 3, 4);
        EXPECT_FLOAT_EQ(hero().getAttackProperty().equip.percentValue, attackShare) << piece;
        EXPECT_FLOAT_EQ(hero().getHpProperty().equip.percentValue, hpShare) << piece;
        EXPECT_EQ(hero().getMaxHp(), 100'000);
    }
    EXPECT_EQ(hero().getDefenceProperty().equip.baseAddValue, 2);
    EXPECT_EQ(hero().getAttackProperty().getProperty(), attack);

    config().m_policySetInfoMap = {{"a", {.effectTypes = {1, 1, 1}, .effectParams = {5, 6}}},
                                   {"b", {.effectTypes = {1, 1}, .effectParams = {9, 0}}}};
    record().m_saveCurActiveSetIds[0] = {"a", "unknown", "b"};
    hero().refreshPolicySetEffData();
    EXPECT_EQ(hero().getAttackProperty().policySetEff.baseAddValue, 9);
    EXPECT_EQ(hero().getDefenceProperty().policySetEff.baseAddValue, 6);
}

}  // namespace Orvanta
