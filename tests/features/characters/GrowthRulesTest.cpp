#include <gtest/gtest.h>

#include "config/ConfigDataManager.h"
#include "features/characters/BaseAdds.h"
#include "features/characters/growth/CharAdvanceRarityMgr.h"
#include "features/characters/growth/CharFriendshipMgr.h"
#include "features/characters/growth/CollectPropMgr.h"
#include "features/characters/growth/TalentManager.h"
#include "features/characters/popups/MakeItemResultEffectUI.h"
#include "record/GameRecord.h"
#include "record/types/AidEntData.h"
#include "support/EngineTest.h"

namespace Orvanta {

namespace {

class GrowthRules : public EngineTest {
protected:
    void TearDown() override {
        GameRecord::clearAll();
        EngineTest::TearDown();
    }

    const JsonValue& json(const std::string& text) {
        EXPECT_TRUE(parseJson(text, m_document)) << text;
        return m_document;
    }

    static GameRecord& record() { return *GameRecord::getInstance(); }

    static CharacterData& own(const std::string& infoId, int instanceId) {
        CharacterEntInfo info;
        info.personalRarityRatio = 2;
        ConfigDataManager::getInstance()->addCharacterEntInfo(infoId, info);
        CharacterData& character = record().m_characterDataMap[instanceId];
        character.m_infoId = infoId;
        return character;
    }

private:
    JsonDocument m_document;
};

}  // namespace

TEST_F(GrowthRules, AnIngredientTakesOneAtLeast) {
    for (const auto& [text, expected] :
         std::vector<std::pair<const char*, Ingredient>>{{"Ore:3", {"Ore", 3}},
                                                         {"Ore", {"Ore", 1}},
                                                         {"Ore:", {"Ore:", 1}},
                                                         {"Ore:0", {"Ore", 1}},
                                                         {"Ore:-2", {"Ore", 1}},
                                                         {"Ore:x", {"Ore", 1}}})
        EXPECT_EQ(Ingredient::parseFromStr(text), expected) << text;
}

TEST_F(GrowthRules, AnAdvanceNeedsANextLevelMaterialsAndItsPrice) {
    CharAdvanceRarityMgr& rarity = *CharAdvanceRarityMgr::getInstance();
    rarity.loadConfig(json(R"({"rarityAdvanceCfg": {"0": {"itemList": "Jade:2", "cost": "100", "costType": 2},
                                                    "1": {"itemList": "", "atkRatio": 0.25}, "2": {"itemList": "Jade:9"}}})"));
    CharacterData& character = own("Hero", 1);
    struct Case {
        int level, jade, copper;
        bool hasMaterials, isAffordable;
    };
    for (const Case& c : {Case{0, 1, 100, false, false},
                          {0, 2, 99, true, false},
                          {0, 2, 100, true, true},
                          {1, 0, 0, true, true},
                          {2, 9, 0, false, false}}) {
        character.m_advanceLv = c.level;
        record().firstAttr_ownMaterialMap["Jade"] = c.jade;
        record().m_saveCopper = c.copper;
        EXPECT_EQ(rarity.checkCanAdvance(character, false), c.hasMaterials) << c.level << " " << c.jade;
        EXPECT_EQ(rarity.checkCanAdvance(character, true), c.isAffordable) << c.level << " " << c.copper;
    }
    EXPECT_EQ(rarity.getIngredientsForPersent(character), (std::vector<Ingredient>{{"Jade", -1}}));

    character.m_advanceLv = 1;
    BattleProperties properties;
    rarity.effectToProperty(character, properties);
    EXPECT_EQ(properties[0].extraValues[0].percentValue, 0.5f);

    rarity.loadConfig(json("{}"));
    EXPECT_FALSE(rarity.checkCanAdvance(character, false));
    EXPECT_EQ(rarity.getCurAdvanceLvCfg(character)->cost, 999999);
}

TEST_F(GrowthRules, ASetCountsOnceItIsCompleteAndTheLastOfAKindDecides) {
    CharFriendshipMgr friendships;
    own("Hero", 1);
    friendships.reloadCharFriendship(json(R"([
        {"Id": "a", "policyEntIds": "Hero", "effectTypes": "1,1", "effectParams": "50,7"},
        {"Id": "b", "policyEntIds": "Hero,Helper", "effectTypes": "1,1,1", "effectParams": "20,0"}])"));
    const auto attackAndDefence = [&] {
        BattleProperties properties;
        friendships.effectToProperty(properties);
        return std::pair(properties[0].charSetEff.baseAddValue, properties[1].charSetEff.baseAddValue);
    };
    friendships.onGameInited();
    EXPECT_EQ(attackAndDefence(), std::pair(50.0f, 7.0f));

    record().m_aidEntDataMap[1].m_infoId = "Helper";
    EXPECT_FALSE(friendships.checkNewFriendship(false));
    EXPECT_EQ(attackAndDefence(), std::pair(20.0f, 7.0f));
    EXPECT_EQ(friendships.getCharFriendShipInfo("Hero")->size(), 2u);
    EXPECT_FALSE(friendships.getCharFriendShipInfo("Helper"));

    friendships.forgetPlayer();
    EXPECT_EQ(attackAndDefence(), std::pair(0.0f, 0.0f));
}

TEST_F(GrowthRules, TheCollectionBonusGrowsWithTheStars) {
    CollectPropMgr collection;
    collection.loadConfigListValue(
        json(R"([{"Id": "Hero", "atk": 99}, {"Id": "Small", "atk": 1, "hp": 1}])"));
    collection.loadOnlineConfig(
        json(R"({"characterGetList": [{"Id": "Hero", "atk": 10, "def": 20, "hp": 100, "skill": 5}]})"));
    for (const auto& [stars, power] : {std::pair{0, 115}, {1, 115}, {2, 172}, {3, 230}, {5, 345}, {6, 115}})
        EXPECT_EQ(collection.calcProps("Hero", stars).power, power) << stars;
    EXPECT_EQ(collection.calcProps("Nobody", 3).power, 0);
    EXPECT_EQ(collection.getCfg("Small").power, 4);
}

TEST_F(GrowthRules, OneKeyTakesTheTalentsThatPointsAndCopperPayFor) {
    TalentManager talents;
    EXPECT_FALSE(talents.getOnlineNodeConfig());
    talents.loadOnlineConfig(json(R"({"talentList": [{"cost": 100}, {"cost": 200}, {"cost": 400}]})"));
    struct Case {
        int index, points, copper, cost;
        bool canActivate, lacksCopper;
    };
    for (const Case& c : {Case{0, 2, 1000, 300, true, false},
                          {0, 5, 250, 100, true, false},
                          {0, 0, 1000, 100, false, false},
                          {1, 5, 199, 200, false, true},
                          {1, 5, 1000, 600, true, false},
                          {3, 5, 1000, 0, false, false},
                          {-1, 5, 1000, 0, false, false}}) {
        SCOPED_TRACE(testing::Message() << c.index << " " << c.points << " " << c.copper);
        talents.applyOnlineData({.points = c.points, .index = c.index});
        record().m_saveCopper = c.copper;
        EXPECT_EQ(talents.getAutoLevelUpCost(), c.cost);
        EXPECT_EQ(talents.checkCanActive(), c.canActivate);
        EXPECT_EQ(talents.isNotOfEnoughMoney(), c.lacksCopper);
        EXPECT_EQ(talents.isMaxLevel(), c.index == 3);
    }
    EXPECT_EQ(talents.getOnlineNodeConfig()->cost, 400);
}

TEST_F(GrowthRules, APureFormationEntityIsNobodysOwn) {
    for (const auto& [id, relateId, isPure] :
         std::vector<std::tuple<const char*, const char*, bool>>{{"Drum", "", true},
                                                                 {"Drum", "Hero", false},
                                                                 {"policy_Aid1", "", false},
                                                                 {"my_policy_Aid", "", true}}) {
        const PolicyEntInfo info{.Id = id, .RelateId = relateId};
        EXPECT_EQ(isPurePolicyEnt(&info), isPure) << id;
    }
}

TEST_F(GrowthRules, TheLightOfAMadeItemFollowsItsRarity) {
    for (const auto& [rarity, light] :
         {std::pair{0, "2"}, {39, "2"}, {40, "3"}, {79, "4"}, {80, "5"}, {250, "5"}})
        EXPECT_EQ(MakeItemResultEffectUI::getLightFile(rarity),
                  std::string("UI/Common/UI_FrameLight") + light + ".png");
}

}  // namespace Orvanta
