#include "record/types/EquipData.h"

#include "config/ConfigDataManager.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

class EquipDataTest : public testing::Test {
protected:
    ~EquipDataTest() override {
        GameRecord::deleteInstance();
        ConfigDataManager::deleteInstance();
    }

    static ItemDataInfo item(int rarity, const std::string& subType = {}) {
        ItemDataInfo item;
        item.Rarity = rarity;
        item.SubType = subType;
        return item;
    }
};

TEST_F(EquipDataTest, experienceStopsWhereTheTableAsksForNothing) {
    ConfigDataManager* config = ConfigDataManager::getInstance();
    config->setNwEquipReinforceExpInfo(1, 10);
    config->setNwEquipReinforceExpInfo(2, 20);
    EquipData equip;
    // The level follows the refining alone, so each step starts from level 0 again.
    EXPECT_EQ(equip.addExp(35), 3);
    EXPECT_EQ(equip.m_level, 0);
    EXPECT_EQ(equip.m_exp, 5);
    EXPECT_EQ(equip.getLevelExpPercentage(), 0.5f);
    equip.m_level = 2;
    EXPECT_EQ(equip.getLevelExpPercentage(), 0);
    config->setNwEquipReinforceExpInfo(3, 0);
    EXPECT_EQ(equip.addExp(1), 0);
    EXPECT_EQ(equip.m_exp, 6);
}

TEST_F(EquipDataTest, itsStrengthIsOneNumber) {
    EquipData equip;
    equip.m_atk = 10;
    equip.m_def = 5;
    equip.m_hp = 7;
    equip.m_skill = 3;
    EXPECT_EQ(equip.getVisualBattlePoint(), 51);

    EquipBaseDataInfo info;
    info.Atk = 4;
    equip.m_baseDef = 6;
    EXPECT_EQ(equip.getBaseAtk(&info), 4);
    EXPECT_EQ(equip.getBaseAtk(nullptr), 0);
    EXPECT_EQ(equip.getBaseDef(&info), 6);
}

TEST_F(EquipDataTest, itForgetsAWearerWhoTookSomethingElse) {
    CharacterData& hero = GameRecord::getInstance()->m_characterDataMap[3];
    hero.m_saveEquipInstanceIdMap[CharacterEquipType::Hat] = 8;
    EquipData equip;
    equip.m_saveInstanceId = 8;
    equip.m_equipCharInstanceId = 3;
    EXPECT_EQ(equip.getEquipCharInstanceId(), 3);
    hero.m_saveEquipInstanceIdMap[CharacterEquipType::Hat] = 9;
    EXPECT_EQ(equip.getEquipCharInstanceId(), -1);
    EXPECT_EQ(equip.m_equipCharInstanceId, -1);
    equip.m_equipCharInstanceId = 4;
    EXPECT_EQ(equip.getEquipCharInstanceId(), 4);
}

TEST_F(EquipDataTest, itBreaksDownIntoTwoMaterialsOfItsBand) {
    std::map<std::string, ItemDataInfo> items{
        {"ore0", item(0, "Ore")},          {"ore1", item(20, "Ore")},         {"ore2", item(39, "Ore")},
        {"leather1", item(40, "Leather")}, {"leather2", item(25, "Leather")}, {"wood1", item(21, "Wood")}};
    for (auto& [id, material] : items) {
        ConfigDataManager::getInstance()->getMaterialInfoMap()[id].itemData = &material;
    }
    ItemDataInfo equipItem = item(39);
    for (auto [part, materials] :
         std::vector<std::pair<const char*, std::vector<std::string>>>{{"Acc", {"ore1", "leather2"}},
                                                                       {"Weapon", {"ore1"}},
                                                                       {"Hat", {"leather2", "wood1"}},
                                                                       {"Body", {"wood1"}}}) {
        EquipBaseDataInfo info;
        info.itemData = &equipItem;
        info.ApartName = part;
        ConfigDataManager::getInstance()->addEquipInfo(part, info);
        EquipData equip;
        equip.m_infoId = part;
        EXPECT_EQ(equip.getBreakdownMaterials(), materials) << part;
    }
    EXPECT_TRUE(EquipData().getBreakdownMaterials().empty());
}

}  // namespace
}  // namespace Orvanta
