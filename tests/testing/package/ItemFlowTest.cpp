#include "testing/package/ItemFlow.h"

#include "config/ConfigTest.h"

using namespace Orvanta;

namespace {

class ItemFlow : public ConfigTest {
protected:
    std::vector<std::string> faults() {
        config.loadItemInfoMap();
        std::vector<std::string> texts;
        for (const TableFault& fault : findStrandedItems()) texts.push_back(fault.text);
        return texts;
    }
};

TEST_F(ItemFlow, WhatIsAskedForIsGivenAndWhatIsGivenHasAUse) {
    put("data/common/Item.json", R"([
        {"ItemID": "quill", "Type": 3, "PriceType": 2},
        {"ItemID": "ink", "Type": 3, "PriceType": 2},
        {"ItemID": "page", "Type": 3, "PriceType": 2, "combine": "2:ink"},
        {"ItemID": "jade", "Type": 3, "PriceType": 2},
        {"ItemID": "pearl", "Type": 3, "PriceType": 1},
        {"ItemID": "ore", "Type": 3, "PriceType": 2, "SubType": "Ore"}])");
    put("data/equip/ForgeItemTable.json", R"([{"type": "type_Sword", "slots": "Ore,Bone"}])");
    put("data/mission/day.json", R"([{"reward": "jade:1,ink:2,pearl:1,ore:3"}])");
    put("stand-in/dhamma.json", R"([{"stages": [["ink", "page"], ["quill"]]}])");
    EXPECT_THAT(faults(), testing::ElementsAre("quill is asked for, and nothing gives it",
                                               "quill is sought in the draws, which lack it",
                                               "ink is sought in the draws, which lack it",
                                               "jade is given, and nothing uses it"));

    put("data/gacha/Normal_Gacha.json", R"([{"ItemID": "quill"}, {"ItemID": "ink"}])");
    put("stand-in/skillAdvance.json", R"({"a": {"advanceMtIds": "jade:2"}})");
    EXPECT_THAT(faults(), testing::IsEmpty());
}

TEST_F(ItemFlow, WhatIsPutOnOrUsedUpHasItsNumbers) {
    put("data/common/Item.json", R"([
        {"ItemID": "tea", "Type": 2}, {"ItemID": "rice", "Type": 2}, {"ItemID": "sword", "Type": 4}])");
    put("data/magicItem/magicItem.xml", R"(<r><item ID="tea"/></r>)");
    config.loadItemInfoMap();
    config.loadConsumablesInfo();
    EXPECT_THAT(faults(), testing::ElementsAre("rice has no line in data/magicItem/",
                                               "sword has no line in data/equip/"));
}

// The servers of a package from elsewhere have tables of their own.
TEST_F(ItemFlow, WithoutTheServersTablesOnlyHeroesWhoAreNobodyStrand) {
    put("data/common/Item.json", R"([
        {"ItemID": "ink", "Type": 3, "PriceType": 2}, {"ItemID": "jade", "Type": 3, "PriceType": 2},
        {"ItemID": "knight", "Type": 6}, {"ItemID": "squire", "Type": 6}])");
    put("data/soul/soulUpgrade.json", R"([{"item": "ink:1"}])");
    put("data/mission/day.json", R"([{"reward": "jade:1,knight:1"}])");
    EXPECT_THAT(faults(), testing::ElementsAre("knight is given, and data/object/ has no such hero"));
}

}  // namespace
