#include "config/ConfigDataManager.h"
#include "core/lists/FastListview.h"
#include "engine/ui/LoadingBar.h"
#include "features/characters/collection/EntBagView.h"
#include "features/characters/lists/CharListItemNode.h"
#include "features/characters/lists/ChooseRoleNode.h"
#include "features/characters/lists/RoleScorllView.h"
#include "features/shop/shops/RandomShopLayer.h"
#include "journeys/support/Journey.h"
#include "record/types/AidEntData.h"
#include "record/types/PolicyEntData.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/StudyRoomData.h"
#include "record/types/TowerParam.h"
#include "stages/prefight/StageRoleChooseListView.h"

namespace Orvanta {

namespace {

using Ids = std::vector<int>;
using Names = std::vector<std::string>;

// The lists in a bare window, as the windows of other features hold them.
class SharedLists : public Veteran {
protected:
    template <class T>
    T& host(T* widget) {
        ModuleUI* window = ModuleUI::createDummy();
        window->addChild(widget);
        window->swallowAllTouchEvent(nullptr);
        widget->setPosition(800, 300);
        showWindow(window);
        wait(0.5f);
        return *widget;
    }

    ChooseRoleNode& showTeam(StageType stage, bool showsChangeButtons = false) {
        ChooseRoleNode& team = host(ChooseRoleNode::createFromCSB("UI/Common/ChooseRoleNode.csb"));
        team.initWithInfo(RoleType::Character, stage, showsChangeButtons);
        team.setAllGlobalZOrder(1000);
        return team;
    }

    CharacterListNode& showList() {
        return *showWindow(StageRoleChooseListView::create(StageType::Normal, -1, RoleType::Character,
                                                           nullptr, UITypeName::None))
                    ->getList();
    }

    static Names read(const CharacterListNode& list) {
        Names names;
        for (Widget* row : list.getListView()->getItems())
            names.push_back(static_cast<CharListItemNode*>(row)->m_entId);
        return names;
    }

    // Who has begun the tower can't be replaced.
    static void climbWith(Value& player) {
        climbTo(player, 0, -1, {{2, false, 0}, {3, false, 1}, {-1, true, 1}});
    }
};

}  // namespace

TEST_F(SharedLists, TheDuelShowsWoundsAndRefusesTheDead) {
    const int half = record().m_characterDataMap.at(1).m_totalHp / 2 + 1;
    logInWith([half](Value& player) {
        player["duelData"]["curDuelLevel"] = 1;
        for (const auto& [id, health] : {std::pair("1", half), {"2", 0}})
            player["duelData"]["pveDuelCharDataMap"][id] =
                ValueMap{{"charInstanceId", std::atoi(id)}, {"leftHp", health}};
        player["curRoleIdMap"][std::to_string(static_cast<int>(StageType::PveDuel))]["roleIdList"] =
            ValueList{1, 2, 3};
    });
    ChooseRoleNode& team = showTeam(StageType::PveDuel);
    EXPECT_EQ(team.getRoleIds(), (Ids{1, -1, 3}));
    EXPECT_EQ(find<LoadingBar>("roleNode1/hpBar").getPercent(), 50);

    tap("roleNode2");
    look("duel");
    tap("Old Wen");
    EXPECT_TRUE(sees("has fallen"));
    EXPECT_EQ(record().getCurRoleIds(StageType::PveDuel), (Ids{1, -1, 3}));
}

TEST_F(SharedLists, TheTowerKeepsThoseWhoHaveBegun) {
    logInWith(climbWith);
    EXPECT_EQ(showTeam(StageType::Tower).getRoleIds(), (Ids{2, 3, -1}));
    EXPECT_TRUE(isShown("roleNode1/killed"));
    EXPECT_FALSE(isShown("roleNode2/killed"));
    tap("roleNode2");
    EXPECT_TRUE(sees("can't be replaced"));
}

TEST_F(SharedLists, WithChangeButtonsATakenPlaceIsOnlySelected) {
    ChooseRoleNode& team = showTeam(StageType::Normal, true);
    Ids selected;
    team.m_slotSelectCallback = [&](int id, int slot) { selected = {id, slot}; };
    tap("roleNode1");
    EXPECT_EQ(selected, (Ids{1, 0}));
    EXPECT_FALSE(topWindow<StageRoleChooseListView>());
    tap("changeBtn1");
    EXPECT_TRUE(topWindow<StageRoleChooseListView>());

    record().setCurRoleId(3, StageType::Normal, 2);
    team.refreshBoxsByRecord();
    EXPECT_EQ(team.getRoleIds(), (Ids{1, -1, 3}));
}

TEST_F(SharedLists, EachHostMarksItsOwn) {
    logInWith([](Value& player) {
        player["studyRoomDataMap"]["0"]["curStudyCharId"] = 2;
        player["studyRoomDataMap"]["0"]["finishStudyTime"] = 1;
        player["pvpCharMap"]["1"] = player["characterEntMap"]["3"];
        climbWith(player);
    });
    CharacterListNode& list = showList();
    for (const auto& [host, expected] :
         std::vector<std::pair<UITypeName, Ids>>{{UITypeName::None, {}},
                                                 {UITypeName::StudyRoom, {2}},
                                                 {UITypeName::Pvp, {3}},
                                                 {UITypeName::CurrentTeam, {1}},
                                                 {UITypeName::Tower, {2, 3}}}) {
        list.initList(StageType::Normal, RoleType::Character, host, -1, false, nullptr);
        Ids marked;
        for (const int id : {1, 2, 3})
            if (list.getListItemByInstanceId(id)->getChildByName("hostMark")) marked.push_back(id);
        EXPECT_EQ(marked, expected) << static_cast<int>(host);
    }
    EXPECT_TRUE(list.getListItemByInstanceId(2)->getChildByName("hpInfoNode")->isVisible());
    EXPECT_FALSE(list.getListItemByInstanceId(3)->getChildByName("hpInfoNode")->isVisible());
}

TEST_F(SharedLists, AListIsFilteredByJobOrByWhoIsFree) {
    logInWith([](Value& player) {
        player["aidEntMap"] =
            ValueMap{{"1", ValueMap{{"infoId", "aid_MASTER_1"}, {"id", 1}, {"relatedId", 2}}},
                     {"2", ValueMap{{"infoId", "Aid_Archer"}, {"id", 2}, {"relatedId", -1}}}};
        player["policyEntMap"] = ValueMap{{"1", ValueMap{{"infoId", "Policy_Miller"}, {"id", 1}}}};
    });
    CharacterListNode& list = showList();
    list.initList(StageType::Normal, RoleType::Character, UITypeName::None, 3, false, nullptr);
    EXPECT_EQ(read(list), (Names{"SWORD_1", "ASSA_1", "MASTER_1", "Girl_by"}));
    list.initList(StageType::Normal, RoleType::Character, UITypeName::None, -1, false, nullptr,
                  {JobType::GSword, JobType::Fist});
    list.getListView()->refreshNextPage();
    EXPECT_EQ(read(list), (Names{"Girl_by", "GSWORD_1"}));
    list.initLockedList();
    EXPECT_EQ(read(list), (Names{"Girl_by", "HERCULE_1", "GSWORD_1"}));

    list.initList(StageType::Normal, RoleType::Aid, UITypeName::None, -1, true, nullptr);
    EXPECT_EQ(read(list), Names{"Aid_Archer"});
    list.initList(StageType::Normal, RoleType::Aid, UITypeName::None, -1, false, nullptr);
    EXPECT_EQ(read(list), (Names{"aid_MASTER_1", "Aid_Archer"}));
    wait(0.5f);
    look("aids");

    list.initList(StageType::Normal, RoleType::Policy, UITypeName::None, -1, false, nullptr);
    look("pieces");
    EXPECT_EQ(textOf("att2-richlabel"), "Health+140");
    EXPECT_EQ(numberOf("power-label"), 80);
}

TEST_F(SharedLists, AGridMarksWhoIsBusyAndMovesWhoIsLockedToTheFront) {
    EntBagView& grid = host(EntBagView::create());
    grid.setContentSize({300, 300});
    grid.m_columns = 2;
    std::vector<EntBagData> entries;
    for (const char* id : {"GSWORD_1", "ASSA_1", "SWORD_1"})
        entries.push_back(EntBagData::find(ItemType::PlayRole, id));
    entries[1].m_state = EntBagData::State::Working;
    grid.updateData(entries);
    wait(0.2f);
    EXPECT_TRUE(isShown("ASSA_1/work-sprite"));
    EXPECT_FALSE(isShown("SWORD_1/work-sprite"));
    EXPECT_EQ(find("GSWORD_1").getPosition(), find("SWORD_1").getPosition() - Vec2(0, 97));

    grid.onItemLocked(grid.indexOf("ASSA_1"), true, false);
    EXPECT_EQ(grid.indexOf("ASSA_1"), 0);
    EXPECT_EQ(grid.m_items[0].m_instanceId, -1);

    grid.setSelectIndex(9);
    EXPECT_EQ(grid.m_selectIndex, 2);
    grid.updateData({entries[1]});
    EXPECT_FALSE(grid.getSelected());
}

TEST_F(SharedLists, ACellTellsTapsFromLongPressesAndOneIsChecked) {
    using Event = ItemBoxTouchEventType;
    RoleScorllView& view = host(RoleScorllView::createFromCsb());
    std::vector<Event> events;
    view.setItemBoxCallback([&](ItemBoxWithText*, Event event) { events.push_back(event); });
    const auto cellOf = [](const char* head, int id) {
        return CellItemDataInfo{ConfigDataManager::getInstance()->getCellConfigInfo(head), id};
    };
    view.m_showShopLink = true;
    view.setCellDataList({cellOf("UI/avatar/ASSA_1.png", 1), cellOf("UI/avatar/ASSA_1.png", 77),
                          cellOf("UI/avatar/SWORD_1.png", 3)});
    EXPECT_EQ(view.getCells().size(), 1u);
    wait(0.5f);
    look("cells");
    ASSERT_EQ(view.getCells().size(), 2u);
    EXPECT_EQ(find<ScrollView>("ScrollView").getChildrenCount(), 3u);
    EXPECT_TRUE(view.getCells()[0]->isChecked());

    RoleItemNode* bram = view.getCells()[1];
    tap(bram);
    EXPECT_FALSE(view.getCells()[0]->isChecked());
    hold(bram, 2);
    drag(bram, {0, 70}, 0.3f);
    wait(2);
    EXPECT_EQ(events, (std::vector{Event::clicked, Event::longPressBegan, Event::longPressEnded}));

    scrollTo("ScrollView/touch-btn");
    tap("ScrollView/touch-btn");
    waitForWindow<RandomShopLayer>();
}

TEST_F(SharedLists, TheItemThatIsTakenAlongIsCheckedInItsCell) {
    RoleScorllView& view = host(RoleScorllView::createFromCsb());
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    std::vector<CellItemDataInfo> cells;
    for (const char* id : {"Consumables_tea", "Consumables_wine"})
        cells.push_back({config.getCellConfigInfo(config.getItemDataByName(id)->SrcName), -1, 3,
                         config.getPackDataItemByName(id)});
    view.setRightViewType(RightViewType::Items);
    EXPECT_FALSE(view.setCellDataListAndReturnFirstNode({}, -1));
    EXPECT_TRUE(view.setCellDataListAndReturnFirstNode(cells, 1000001));
    wait(0.5f);
    look("items");
    EXPECT_FALSE(view.getCells()[0]->isChecked());
    EXPECT_TRUE(view.getCells()[1]->isChecked());
    EXPECT_EQ(textOf(beside("Plum wine", "jobLabel")), "Plum wine");
}

}  // namespace Orvanta
