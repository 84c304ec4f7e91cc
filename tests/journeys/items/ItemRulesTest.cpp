#include "features/items/ExtraItemMgr.h"
#include "features/items/GiftUI.h"
#include "features/items/ItemKinds.h"
#include "features/items/bag/ItemInfoItem.h"
#include "features/items/fragmentDoSynthesis.h"
#include "journeys/items/BagJourney.h"
#include "record/types/PolicyEntData.h"

namespace Orvanta {

namespace {

using ItemRules = BagJourney;

TEST_F(ItemRules, ExtraItemsAreAPriceThatNeverFallsBelowNothing) {
    enter();
    ExtraItemMgr& extras = *ExtraItemMgr::getInstance();
    EXPECT_TRUE(extras.canExchange({}));
    EXPECT_TRUE(extras.canExchange({"Extra_lantern:8"}));
    EXPECT_FALSE(extras.canExchange({"Extra_lantern:1", "Extra_lantern@9"}));
    extras.reduce({"Extra_lantern:3", "Ore_1:1"});
    EXPECT_EQ(extras.getExtraItemCount("Extra_lantern"), 5);
    EXPECT_FALSE(extras.getCounts().contains("Ore_1"));
    extras.reduce("Extra_lantern", 6);
    EXPECT_EQ(extras.getExtraItemCount("Extra_lantern"), 0);
    EXPECT_FALSE(extras.getExtraItemInfo("Nothing_1"));
}

TEST_F(ItemRules, ExtraItemsAreCountedHoweverTheServerWritesThem) {
    JsonDocument record;
    parseJson(
        R"({"ownExtraItemMap": {"plain": 2, "text": "12x", "fraction": 3.9, "list": [], "flag": true}})",
        record);
    EXPECT_EQ(
        ExtraItemMgr::readCounts(record),
        (std::map<std::string, int>{{"flag", 0}, {"fraction", 3}, {"list", 0}, {"plain", 2}, {"text", 12}}));
    parseJson(R"({"ownExtraItemMap": 5})", record);
    EXPECT_TRUE(ExtraItemMgr::readCounts(record).empty());
}

TEST_F(ItemRules, OfflineFragmentsAreSpentOnlyForWhatIsMade) {
    enter();
    ConfigDataManager::getInstance()->addFragmentInfo("Fragment_Policy7", {{}, "", 2, ItemType::Policy});
    struct Case {
        const char* id;
        int held;
        bool isMade;
    };
    const auto possessions = [] {
        return record().m_equipDataMap.size() + record().m_policyEntDataMap.size() + countOf("Ore_2");
    };
    for (const auto& [id, held, isMade] : std::vector<Case>{{"Fragment_Ore_2", 4, false},
                                                            {"Fragment_Ore_2", 5, true},
                                                            {"Fragment_Sword_2", 10, true},
                                                            {"Fragment_POLICY_Pine", 10, true},
                                                            {"Fragment_POLICY_Pine", 10, false},
                                                            {"Fragment_ASSA_1", 500, false},
                                                            {"Fragment_Policy7", 2, false},
                                                            {"Nothing_1", 9, false}}) {
        record().firstAttr_ownFragmentMap[id] = held;
        const std::size_t before = possessions();
        EXPECT_EQ(fragmentDoSynthesis(id), isMade) << id;
        EXPECT_EQ(countOf(id), isMade ? 0 : held) << id;
        EXPECT_EQ(possessions(), before + isMade) << id;
    }
}

TEST_F(ItemRules, AGiftIsCreditedWhenItsPopupIsBuilt) {
    put("data/pay_first/pay_first.json", R"([
        {"id": "gift3", "rewardIds": "Box_wood:5,Pearl_1:1,Ore_1:2,Leather_1:1,Wood_1:1,Copper_Coin:3"},
        {"id": "gift4", "rewardIds": "Copper_Coin:500,unknown,Gold_Coin:20"}])");
    enter();
    EXPECT_FALSE(GiftUI::create("gift99"));
    auto expected = money();
    expected.second += 520;
    showWindow(GiftUI::create("gift4"));
    EXPECT_EQ(money(), expected);
    EXPECT_EQ(find<ListView>("giftBot/listView").getItemCount(), 1);
    EXPECT_FALSE(find<ListView>("giftBot/listView").isTouchEnabled());
    tap("giftLayer/closeBtn");

    bool isWanted = false;
    showWindow(GiftUI::create("gift3"))->m_doneCallback = [&isWanted] { isWanted = true; };
    EXPECT_EQ(countOf("Pearl_1"), 5);
    EXPECT_EQ(find<ListView>("giftBot/listView").getContentSize().width, 445);
    tap("getBtn");
    EXPECT_TRUE(isWanted);
}

TEST_F(ItemRules, TheDetailsSellNoPetExperienceAndGoWithoutAnItem) {
    enter();
    openBag();
    tap(piece(kSword));
    ItemInfoItem& details = find<ItemInfoItem>("ItemInfo");
    const CellItemDataInfo sword = find<ItemBoxWithText>(piece(kSword)).m_cellData;

    ItemDataInfo food{
        .ItemID = "food", .ItemName = "Food", .SrcName = "UI/item/tea.png", .Type = ItemType::PetExp};
    ItemDataInfoBase kind{&food, "food"};
    details.showCell({.count = 5, .kindData = &kind});
    tapAt(find("Btn_m").convertToWorldSpaceAR({0, 0}));
    EXPECT_TRUE(topWindow<BagLayer>());
    EXPECT_FALSE(isShown("BtnL") || isShown("BtnR"));

    record().removeEquipDataFromMapByInstanceId(kSword);
    for (const CellItemDataInfo& cell : {CellItemDataInfo{.itemData = &food}, sword}) {
        details.setVisible(true);
        details.updateWithPackData(cell);
        EXPECT_FALSE(details.isVisible());
    }
}

TEST(ItemKinds, SomeHaveNoName) {
    for (auto [number, word] :
         {std::pair{4, "Equip"}, {15, "Extra"}, {20, "All"}, {14, ""}, {18, ""}, {0, ""}, {21, ""}})
        EXPECT_STREQ(getItemTypeString(static_cast<ItemType>(number)), word);
}

}  // namespace

}  // namespace Orvanta
