#include "app/title/CoverTest.h"
#include "app/title/SelectLayer.h"
#include "config/LocaleManager.h"
#include "engine/ui/ListView.h"

namespace Orvanta {
namespace {

class ServerSelectionTest : public CoverTest {
protected:
    static LoginUIInfo& login() { return WebServers::getInstance()->m_loginInfo; }
    static void addServer(int id, int state = 0) {
        login().servers[id] = {
            .id = id, .name = "S" + std::to_string(id), .state = state, .state_str = "new"};
    }
    static std::string numberOf(int id) { return std::to_string(id) + localized("id_gs"); }

    SelectLayer* openList() {
        tapPart("ServerSelectNode/selBtn");
        run(kAnimation);
        return ModuleUI::s_waitingStack.empty()
                   ? nullptr
                   : dynamic_cast<SelectLayer*>(ModuleUI::s_waitingStack.back().get());
    }
    static ListView* list(SelectLayer* window, const char* name) {
        return ChildBinder(*window->getChildren().begin()).g<ListView*>(name);
    }
    // What stands in the rows of a list, from the top.
    static std::vector<std::string> texts(ListView* list, const char* name) {
        std::vector<std::string> found;
        for (const auto& row : list->getItems())
            if (const auto* label = row->getChild<TextNode>(name)) found.push_back(label->getString());
        return found;
    }
};

TEST_F(ServerSelectionTest, TheFirstChoiceIsWhereThePlayerWas) {
    struct Case {
        int lastId, recommended;
        std::string shown;
    };
    for (const int id : {2, 7, 9}) addServer(id);
    const std::string none = localized("id_plase_choose_server");
    for (const auto& [lastId, recommended, shown] :
         {Case{2, 7, numberOf(2)}, Case{-1, 1, numberOf(9)}, Case{-1, 7, numberOf(7)},
          Case{5, 1, numberOf(9)}, Case{12, 1, none}}) {
        login().lastId = lastId;
        login().re = recommended;
        cover->showSelectUI();
        EXPECT_EQ(textOf("ServerSelectNode/BtnLabel1"), shown) << lastId << " " << recommended;
    }
    login().servers.clear();
    cover->showSelectUI();
    EXPECT_EQ(textOf("ServerSelectNode/BtnLabel1"), none);
}

TEST_F(ServerSelectionTest, AServerOfTheListIsEntered) {
    for (const int id : {1, 2, 11, 23}) addServer(id, id == 11 ? 5 : 1);
    cover->showSelectUI();
    SelectLayer* window = openList();
    ASSERT_TRUE(window);
    const std::string suffix = localized("id_gs");
    EXPECT_EQ(texts(list(window, "left-listview"), "text-label"),
              (std::vector<std::string>{"21-30" + suffix, "11-20" + suffix, "1-10" + suffix}));
    EXPECT_EQ(texts(list(window, "itemListView"), "name-label"), std::vector<std::string>{"S23"});

    tapOn(list(window, "left-listview")->getItem(1));
    EXPECT_EQ(texts(list(window, "itemListView"), "name-label"), std::vector<std::string>{"S11"});
    EXPECT_TRUE(isRead("new")) << "the server's own words for its state";
    tapOn(list(window, "itemListView")->getItem(0)->getChildByName("touch-btn"));
    run(kAnimation);
    EXPECT_TRUE(ModuleUI::s_waitingStack.empty());
    EXPECT_EQ(textOf("ServerSelectNode/BtnLabel1"), numberOf(11));

    tapPart("ServerSelectNode/StartBtn");
    step(2);
    EXPECT_EQ(GameRecord::s_curServerId, 11);
    waitForReplies();
}

TEST_F(ServerSelectionTest, AHastySecondTapOpensNoSecondList) {
    addServer(1);
    cover->showSelectUI();
    cover->showSelectUI();
    run(1);
    tapPart("ServerSelectNode/selBtn");
    tapPart("ServerSelectNode/selBtn");
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
}

TEST_F(ServerSelectionTest, NoticesLieAboveTheChoiceAlsoAfterTheListWasOpen) {
    addServer(1);
    cover->showSelectUI();
    run(1);
    ASSERT_TRUE(openList());
    ModuleUI::popWindow(false, false, true);
    cover->showSelectUI();
    for (const char* name : {"selBtn", "BtnLabel1", "BtnLabel2"})
        EXPECT_LT(part(std::string("ServerSelectNode/") + name)->getGlobalZOrder(), 1000) << name;
}

TEST_F(ServerSelectionTest, ThePlayersOwnServersStandFirst) {
    for (const int id : {1, 2, 3}) addServer(id);
    login().lastId = 2;
    login().my_servers = {3, 99, 2};
    cover->showSelectUI();
    run(1);
    SelectLayer* window = openList();
    ASSERT_TRUE(window);
    const std::vector<std::string> mine{"S2", "S3", "S2"};
    EXPECT_EQ(texts(list(window, "itemListView"), "name-label"), mine);

    Widget* section = list(window, "left-listview")->getItem(0);
    const Vec2 middle = section->convertToWorldSpace({90, 25});
    press(middle.x, middle.y);
    move(middle.x, middle.y + 30);
    release(middle.x, middle.y + 30);
    EXPECT_EQ(texts(list(window, "itemListView"), "name-label"), mine) << "that was a scroll";
    run(1);
    tapOn(section);
    EXPECT_EQ(texts(list(window, "itemListView"), "name-label"),
              (std::vector<std::string>{"S1", "S2", "S3"}));
}

}  // namespace
}  // namespace Orvanta
