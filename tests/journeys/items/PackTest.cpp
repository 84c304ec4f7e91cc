#include "features/equipment/tooltips/EquipInfoTooltipUI.h"
#include "features/items/pack/PackLayer.h"
#include "journeys/items/BagJourney.h"

namespace Orvanta {

namespace {

class Pack : public BagJourney {
protected:
    static ItemScrollView& list() { return *PackLayer::getInstance()->getItemScrollView(); }

    static void showWeapons() {
        PackDataMangaer::getInstance()->refreshCellData(ItemType::All, UITypeName::None);
        PackLayer::getInstance()->setPackItemsWithPackListByType(ItemType::Equip, "Weapon_-1",
                                                                 PackDataSortType::None, false);
        showWindow(PackLayer::getInstance());
    }

    static PackListItemNode* rowOf(int instanceId) {
        const auto row =
            std::ranges::find(list().getRows(), instanceId, &PackListItemNode::getEquipInstanceId);
        return row == list().getRows().end() ? nullptr : *row;
    }

    static void addManySwords(Value& player) {
        for (int id = 1000; id < 1020; ++id) addPiece(player, id, "Sword_1", id);
    }
};

TEST_F(Pack, ItsTabsListTheirKindsAndARowShowsItsDetails) {
    enter();
    showWeapons();
    wait(1);
    const Node& row = *list().getFirstListNode();
    constexpr float kMarqueeBottom = 525;
    EXPECT_LT(row.convertToWorldSpace({0, row.getContentSize().height}).y, kMarqueeBottom);
    tap(list().getFirstListNode());
    EXPECT_TRUE(isShown("ItemInfo"));
    look("details");
    for (auto [tab, type] : {std::pair{"mark2", ItemType::Material},
                             {"mark3", ItemType::Consumables},
                             {"mark1", ItemType::Equip}}) {
        tap(tab);
        EXPECT_EQ(list().getCells().at(0).getItemData()->Type, type);
        EXPECT_FALSE(isShown("ItemInfo"));
        look(tab);
    }
}

TEST_F(Pack, ASlowDragPicksNothing) {
    enter(addManySwords);
    int picks = 0;
    list().m_clickCallback = [&picks](auto...) { ++picks; };
    showWeapons();
    wait(1);
    touchAt({250, 250});
    slideTo({250, 330}, 1);
    lift();
    EXPECT_EQ(picks, 0);
    wait(1);
    tapAt({250, 300});
    EXPECT_EQ(picks, 1);
}

TEST_F(Pack, PiecesThatGoWhileTheListFillsGetNoRow) {
    enter(addManySwords);
    int fills = 0;
    list().m_filledCallback = [&fills] { ++fills; };
    showWeapons();
    const std::size_t count = list().getCells().size();
    const std::set<int> gone{list().getCells().front().equipInstanceId, kOtherSword};
    for (const int id : gone) record().removeEquipDataFromMapByInstanceId(id);
    list().refreshItems(gone);
    wait(2);
    EXPECT_EQ(fills, 1);
    EXPECT_EQ(list().getRows().size(), count - 2);
    EXPECT_EQ(list().getCells().size(), count - 2);
    for (const int id : gone) EXPECT_FALSE(rowOf(id));
}

TEST_F(Pack, WhatAnOpenerHasSetEndsWithItsVisit) {
    enter();
    std::vector<std::string> heard;
    list().m_clickCallback = [&heard](auto...) { heard.push_back("tap"); };
    list().m_rowCreatedCallback = [&heard](auto...) { heard.push_back("row"); };
    PackLayer::getInstance()->m_closeCallback = [&heard] { heard.push_back("close"); };
    showWeapons();
    tap("ButtonBack");
    EXPECT_EQ(heard.back(), "close");
    heard.clear();

    showWeapons();
    wait(1);
    tap(list().getFirstListNode());
    tap("ButtonBack");
    EXPECT_EQ(heard, Ids());
}

TEST_F(Pack, InTheCharacterWindowARowShowsItsTooltipAndItsButtonChooses) {
    enter();
    std::vector<ItemBoxTouchEventType> events;
    list().m_clickCallback = [&events](auto*, auto*, ItemBoxTouchEventType event) {
        events.push_back(event);
    };
    ____is_in_equip_layer = true;
    showWeapons();
    wait(1);
    tap(rowOf(kGoodSword));
    EXPECT_TRUE(topWindow<EquipInfoTooltipUI>());
    look("tooltip");
    tap("npx-btn");
    EXPECT_EQ(events, (std::vector{ItemBoxTouchEventType::rowChosen, ItemBoxTouchEventType::clicked}));
    EXPECT_TRUE(topWindow<PackLayer>());
    EXPECT_FALSE(isShown("npx-btn"));
}

}  // namespace

}  // namespace Orvanta
