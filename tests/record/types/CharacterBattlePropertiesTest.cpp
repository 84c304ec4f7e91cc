#include "battle/actors/entity/EntityProperty.h"
#include "features/equipment/dhamma/DhammaManager.h"
#include "record/RecordTest.h"
#include "record/types/OfflineOppEntData.h"
#include "record/types/ShenqiData.h"

namespace Orvanta {
namespace {

using Source = EntityProperty::PropertyValue EntityProperty::*;
using Numbers = std::array<float, 4>;

class CharacterBattlePropertiesTest : public RecordTest {
protected:
    void SetUp() override {
        RecordTest::SetUp();
        m_hero.m_infoId = "Hero";
        m_hero.m_saveInstanceId = 2;
    }

    static void addHero(int atk, int def, int hp, int skill) {
        CharacterEntInfo info;
        info.Attack = atk;
        info.Defence = def;
        info.Hp = hp;
        info.Skill = skill;
        info.AttackAdd = 1;
        info.HpAdd = 3;
        info.visual.EquipList = {"hat", "coat", "axe", "ring"};
        config().m_characterEntInfoMap["Hero"] = info;
    }

    // In the slots from the first on.
    void wear(const std::vector<std::string>& setIds) {
        for (int slot = 0; slot < static_cast<int>(setIds.size()); ++slot) {
            const std::string infoId = "piece" + std::to_string(slot);
            addEquip(infoId, setIds[slot]);
            EquipData& equip = record().m_equipDataMap[slot];
            equip.m_infoId = infoId;
            equip.m_baseAtk = config().getEquipDataInfoById(infoId)->Atk = 10;
            equip.m_baseHp = config().getEquipDataInfoById(infoId)->Hp = 3;
            m_hero.m_saveEquipInstanceIdMap[static_cast<CharacterEquipType>(slot)] = slot;
        }
    }

    Numbers adds(Source source) const {
        const BattleProperties all = m_hero.clientFakeBasicBattleProperty(1);
        return {(all[0].*source).baseAddValue, (all[1].*source).baseAddValue, (all[2].*source).baseAddValue,
                (all[3].*source).baseAddValue};
    }

    CharacterData m_hero;
};

TEST_F(CharacterBattlePropertiesTest, theServersNumbersAreTaken) {
    m_hero.m_totalAtk = 1;
    m_hero.m_totalDef = 2;
    m_hero.m_totalHp = 3;
    m_hero.m_totalSkill = 4;
    OfflineOppEntData opponent;
    opponent.charData = m_hero;
    for (const BattleProperties& all :
         {m_hero.calcBasicBattleProperty(50), opponent.calcOffEntDataBattleProperty()}) {
        for (int i = 0; i < 4; ++i) EXPECT_EQ(all[i].getProperty(), static_cast<float>(i + 1));
    }
}

TEST_F(CharacterBattlePropertiesTest, theBattlePointAddsInOneOrder) {
    EXPECT_EQ(m_hero.clientFakeVisualBattlePoint(), 0);
    struct Case {
        int atk, def, hp, skill, skillLevel, point;
    };
    for (const Case& c : std::vector<Case>{
             {99, 50, 997, 20, 0, 970},
             {99, 50, 998, 20, 2, 1130},
             {-5, 50, 997, 20, 0, 500},
             // 67108864 + 2.5 + 3 + 1 + 80, of which a float keeps multiples of 8.
             {16777216, 3, 2, 1, 1, 67108952},
             {std::numeric_limits<int>::max(), 0, 0, 0, 0, std::numeric_limits<int>::max()},
         }) {
        addHero(c.atk, c.def, c.hp, c.skill);
        m_hero.m_saveSkillMap = {{"cut", c.skillLevel}};
        EXPECT_EQ(m_hero.clientFakeVisualBattlePoint(), c.point) << c.atk;
    }
}

TEST_F(CharacterBattlePropertiesTest, eachPieceOfASetOpensABonus) {
    addHero(1, 1, 1, 1);
    EquipSetInfo set;
    set.Id = "wolf";
    set.addTypes = {2, 0, 9};
    set.addParams = {5, 20, 40};
    config().addEquipSetInfo("wolf", set);
    for (const auto& [worn, percents] : std::vector<std::pair<std::vector<std::string>, Numbers>>{
             {{"wolf"}, {0, 0, 0, 0}},
             {{"wolf", "", "wolf"}, {0, 0, 0.05f, 0}},
             {{"wolf", "wolf", "wolf"}, {0.2f, 0, 0.05f, 0}},
             {{"wolf", "wolf", "wolf", "wolf"}, {0.2f, 0, 0.05f, 0}},
             {{"null", "null", "null", "null"}, {0, 0, 0, 0}},
             {{"lost", "lost"}, {0, 0, 0, 0}}}) {
        wear({"", "", "", ""});
        wear(worn);
        const BattleProperties all = m_hero.clientFakeBasicBattleProperty(1);
        for (int i = 0; i < 4; ++i) EXPECT_FLOAT_EQ(all[i].equip.percentValue, percents[i]) << worn.size();
    }
    EXPECT_EQ(adds(&EntityProperty::equip), (Numbers{40, 0, 12, 0}));
    // Neither a piece without its table nor a missing one counts.
    record().m_equipDataMap[1].m_infoId = "unknown";
    record().m_equipDataMap.erase(2);
    EXPECT_EQ(adds(&EntityProperty::equip), (Numbers{30, 0, 9, 0}));
}

TEST_F(CharacterBattlePropertiesTest, companionsStrengthenEveryone) {
    addHero(1, 1, 1, 1);
    PetGemInfo gem;
    gem.atk = 100;
    config().setNwPetGemInfo("gem", gem);
    PetData pet;
    pet.atk = 1;
    pet.skill = 4;
    pet.gemMap = {{0, "gem"}, {1, "lost"}};
    pet.unlock_level = -1;
    record().m_petDataVec = {pet, pet, pet};
    record().m_petDataVec[1].unlock_level = 5;
    record().m_petDataVec[2].unlock_level = 5;
    record().m_petDataVec[2].isUnlocked = true;
    EXPECT_EQ(adds(&EntityProperty::pet), (Numbers{202, 0, 0, 8}));

    AidEntInfo aid;
    aid.stats = {1, 2, 3, 4};
    config().addAidEntInfo("archer", aid);
    record().m_aidEntDataMap[6].m_infoId = "archer";
    record().m_curAidId = {-1, 6, -1};
    EXPECT_EQ(adds(&EntityProperty::aid), (Numbers{0, 0, 0, 0}));
    record().m_curAidId = {6, -1, -1};
    EXPECT_EQ(adds(&EntityProperty::aid), (Numbers{1, 2, 3, 4}));

    DhammaManager::getInstance()->m_def = 9;
    EXPECT_EQ(adds(&EntityProperty::dhamma), (Numbers{0, 9, 0, 0}));
    DhammaManager::deleteInstance();
}

TEST_F(CharacterBattlePropertiesTest, artifactsAreCutAfterEverySlot) {
    addHero(1, 1, 1, 1);
    PropSlotData slot;
    slot.atk = 10;
    slot.atkPer = 1.5f;
    slot.def = 10;
    slot.defPer = 0.33f;
    slot.hp = -10;
    slot.hpPer = 0.33f;
    ShenqiData bell;
    bell.unlockLevel = -1;
    bell.atk = 100;
    bell.slotDataVec = {slot, slot};
    ShenqiData locked = bell;
    locked.unlockLevel = 3;
    record().m_shenqiDataVec = {bell, locked};
    EXPECT_EQ(adds(&EntityProperty::shenqi), (Numbers{130, 6, -6, 0}));
}

}  // namespace
}  // namespace Orvanta
