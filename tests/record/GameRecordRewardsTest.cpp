#include "features/items/ExtraItemMgr.h"
#include "record/RecordTest.h"

namespace Orvanta {
namespace {

class GameRecordRewardsTest : public RecordTest {
protected:
    void SetUp() override {
        RecordTest::SetUp();
        record().setSaveEquipDataInstanceSn(1);
        addItem("Gold_Coin", ItemType::Currency, "c1");
        addItem("Silver_Coin", ItemType::Currency, "c2");
        addItem("Pvp_Coin", ItemType::Currency, "c4");
        addItem("Duel_Coin", ItemType::Currency, "c6");
        addItem("odd", ItemType::Currency, "c5");
        addItem("potion", ItemType::Consumables);
        addItem("ore", ItemType::Material);
        addItem("half", ItemType::Fragment);
        addItem("axe", ItemType::Equip);
        addEquip("axe");
        addItem("hero", ItemType::PlayRole);
        config().addCharacterEntInfo("hero", {});
        addItem("energy", ItemType::Energy);
        addItem("gem", ItemType::PetGem);
        addItem("petFood", ItemType::PetExp);
        addItem("word", ItemType::Extra);
        addItem("box", ItemType::TreasureBox);
        addItem("buff", ItemType::BuffItem);
    }

    // Everything that a reward can change.
    static std::string wealth() {
        const GameRecord& player = record();
        std::string text;
        const auto tell = [&](const char* name, int count) {
            if (count != 0) text += std::string(name) + " " + std::to_string(count) + " ";
        };
        tell("gold", player.m_saveGold);
        tell("copper", player.m_saveCopper);
        tell("pvp", player.getPvpCoin());
        tell("duel", player.getPveDuelCoin());
        tell("energy", player.m_saveEnergy);
        tell("equips", static_cast<int>(player.m_equipDataMap.size()));
        tell("heroes", static_cast<int>(player.m_characterDataMap.size()));
        tell("petExp", player.getOwnPetExp());
        for (const char* id : {"potion", "ore", "half", "gem", "word", "box"}) {
            tell(id, player.getItemInfoItemCount(id));
        }
        return text;
    }

    static void forget() {
        const int owned = ExtraItemMgr::getInstance()->getExtraItemCount("word");
        ExtraItemMgr::getInstance()->addExtraItem("word", -owned);
        RecordHelper::deleteInstance();
        GameRecord::deleteInstance();
        record().m_saveEnergy = 0;
    }
};

TEST_F(GameRecordRewardsTest, everyKindReachesItsPlace) {
    struct Case {
        const char* reward;
        const char* gained;
    };
    for (const Case& c : std::vector<Case>{
             {"Gold_Coin:10", "gold 30 "},
             {"Silver_Coin:10", "copper 30 "},
             {"Pvp_Coin@10", "pvp 30 "},
             {"Duel_Coin:10", "duel 30 "},
             {"odd:10", ""},
             {"potion:2", "potion 6 "},
             {"ore:2", "ore 6 "},
             {"half:2", "half 6 "},
             {"axe:2", "equips 6 "},
             {"hero:2", "heroes 1 "},
             {"energy:5", "energy 15 "},
             {"gem:2", "gem 6 "},
             {"petFood:2", "petExp 6 "},
             {"word:2", "word 6 "},
             {"box:2", "box 6 "},
             {"buff:2", ""},
             {"unknown", ""},
             {"", ""},
         }) {
        forget();
        record().getARewards(c.reward, 3);
        EXPECT_EQ(wealth(), c.gained) << c.reward;
        forget();
        record().getAFormatRewards(c.reward, 3);
        EXPECT_EQ(wealth(), c.gained) << c.reward;
        forget();
        record().getACacheRewards(c.reward, 3);
        pending().syncWithGameRecord();
        EXPECT_EQ(wealth(), c.gained) << c.reward;
    }
    forget();
}

TEST_F(GameRecordRewardsTest, aFragmentIsNamedAfterItsCharacter) {
    EXPECT_EQ(record().getFragmentInfoIdByPlayerInfoId("Hero"), "Fragment_Hero");
}

}  // namespace
}  // namespace Orvanta
