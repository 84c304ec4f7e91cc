/*
 * Checks ListView as rows are added, resized, removed, scrolled, touched and drawn. The fixture
 * puts a list of 200 x 300 into the lower left corner of a running scene, so screen positions
 * equal positions in the view. Rows are touchable panels, and most tests fill the list, change it
 * and compare the inner container or a row's place on the screen. Recorder collects a row's touch
 * events, where 0 is the press and 2 the release.
 */
#include "engine/ui/ListView.h"

#include "engine/director/Director.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Recorder.h"
#include "engine/ui/TextField.h"
#include "support/EngineTest.h"

using namespace engine;

namespace {

using Events = std::vector<int>;

class ListViewTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        m_scene = runScene();
        m_list = ListView::create();
        m_list->setContentSize({200, 300});
        m_scene->addChild(m_list);
    }

    static Widget* row(float height, float width = 200) {
        LayoutPanel* panel = LayoutPanel::create();
        panel->setContentSize({width, height});
        panel->setTouchEnabled(true);
        return panel;
    }

    void fill(int count, float height = 100) {
        for (int i = 0; i < count; ++i) m_list->pushBackCustomItem(row(height));
    }

    // The row's lower edge on the screen.
    static float bottom(const Node* node) { return node->convertToWorldSpace({0, 0}).y; }

    Scene* m_scene = nullptr;
    ListView* m_list = nullptr;
};

TEST_F(ListViewTest, RowsStandFromTheTopByTheirPresentSize) {
    m_list->setItemsMargin(10);
    fill(2, 50);
    EXPECT_EQ(m_list->getInnerContainerSize(), Size(200, 110));
    // Rows are stacked down from 300: 300 - 50 = 250, then 250 - 10 - 50 = 190.
    EXPECT_EQ(bottom(m_list->getItem(0)), 250);
    EXPECT_EQ(bottom(m_list->getItem(1)), 190);

    // Resized after it was added: the list must use the present size, giving 80 + 10 + 50 = 140.
    // The row's anchor must not shift it; centred, it begins at (200 - 100) / 2 = 50 and ends at
    // 300 - 80 = 220.
    m_list->getItem(0)->setContentSize({100, 80});
    m_list->getItem(0)->setAnchorPoint({0.5f, 0.5f});
    m_list->setGravity(ListView::Gravity::center);
    EXPECT_EQ(m_list->getInnerContainerSize(), Size(200, 140));
    EXPECT_EQ(m_list->getItem(0)->convertToWorldSpace({0, 0}), Vec2(50, 220));
    EXPECT_EQ(bottom(m_list->getItem(1)), 160);
}

TEST_F(ListViewTest, TheLengthIsAlwaysTheSum) {
    fill(5);
    // The length given here is ignored, since the rows decide it: 5 * 100.
    m_list->setInnerContainerSize({200, 0});
    EXPECT_EQ(m_list->getInnerContainerSize(), Size(200, 500));
    m_list->jumpToBottom();
    EXPECT_EQ(m_list->getInnerPosition().y, 0);
    m_list->removeAllItems();
    fill(1);
    EXPECT_EQ(m_list->getInnerContainerSize(), Size(200, 100));
    // Content shorter than the view hangs from the top: 300 - 100 = 200.
    EXPECT_EQ(m_list->getInnerPosition().y, 200);
    m_list->removeAllChildren();
    EXPECT_EQ(m_list->getItemCount(), 0);
    EXPECT_EQ(m_list->getInnerContainerSize().height, 0);
}

TEST_F(ListViewTest, AppendThenScrollToTheBottomInOneCall) {
    fill(4);
    m_list->jumpToBottom();
    m_list->pushBackCustomItem(row(100));
    // The target must include the row added just before, though no frame has passed since;
    // otherwise the list would stop one row short.
    m_list->scrollToBottom(0.2f, true);
    run(0.4f);
    EXPECT_EQ(bottom(m_list->getItem(4)), 0);
}

TEST_F(ListViewTest, HorizontalListsRunFromTheLeft) {
    m_list->setDirection(ScrollView::Direction::horizontal);
    fill(4);
    EXPECT_EQ(m_list->getInnerContainerSize(), Size(800, 300));
    m_list->jumpToPercentHorizontal(50);
    // Half of the 800 - 200 that can scroll is 300, and the third row begins at 400, so it appears
    // at 100.
    EXPECT_EQ(m_list->getItem(2)->convertToWorldSpace({0, 0}), Vec2(100, 0));
}

TEST_F(ListViewTest, RowsThatComeOrGoOutOfSightLeaveThePictureInPlace) {
    fill(10);
    m_list->setInnerPosition({0, -350});
    const float before = bottom(m_list->getItem(5));
    fill(3);
    // The comma operator drops the position and compares just the row's edge, which is thus read
    // after the list has been asked for its position.
    EXPECT_EQ((m_list->getInnerPosition(), bottom(m_list->getItem(5))), before);
    m_list->removeItem(0);
    // With the first row gone, the same row has index 4. Its place on the screen must not change,
    // though the content above it became shorter.
    EXPECT_EQ((m_list->getInnerPosition(), bottom(m_list->getItem(4))), before);
    m_list->removeLastItem();
    EXPECT_EQ((m_list->getInnerPosition(), bottom(m_list->getItem(4))), before);

    // The view begins in the margin behind the second row.
    m_list->setItemsMargin(10);
    // Puts the upper edge of the view 215 below the start of the content. The second row spans 110
    // to 210 and the third begins at 220, so the edge falls between them.
    m_list->setInnerPosition({0, 300 - m_list->getInnerContainerSize().height + 215});
    const float third = bottom(m_list->getItem(2));
    m_list->removeItem(1);
    EXPECT_EQ((m_list->getInnerPosition(), bottom(m_list->getItem(1))), third);
}

TEST_F(ListViewTest, RefillingKeepsTheDistanceFromTheTop) {
    fill(10);
    m_list->jumpToPercentVertical(50);
    const Vec2 before = m_list->getInnerPosition();
    // The distance of 350 from the top must survive the moment in which the list is empty, so that
    // a refill does not throw the user back to the start.
    m_list->removeAllItems();
    fill(10);
    EXPECT_EQ(m_list->getInnerPosition(), before);
}

TEST_F(ListViewTest, ItemsAreFoundInsertedAndTakenOut) {
    fill(2);
    const RefPtr<Widget> inserted = row(30);
    m_list->insertCustomItem(inserted, 1);
    EXPECT_EQ(m_list->getIndex(inserted), 1);
    EXPECT_EQ(m_list->getItem(3), nullptr);
    EXPECT_EQ(m_list->getItem(-1), nullptr);
    // Removed through the node and not through the list, the row must still leave the list's items
    // and its length.
    inserted->removeFromParent();
    EXPECT_EQ(m_list->getIndex(inserted), -1);
    EXPECT_EQ(m_list->getInnerContainerSize().height, 200);
    // An index out of range is ignored; getItem() answers it with null.
    m_list->removeItem(7);
    EXPECT_EQ(m_list->getItemCount(), 2);

    Recorder events(inserted);
    m_list->insertCustomItem(inserted, 0);
    // The row is 30 high and now on top, from 270 to 300, so the tap at 290 meets it.
    tap(10, 290);
    EXPECT_EQ(events.take(), (Events{0, 2}));
}

TEST_F(ListViewTest, RowsOutOfViewAreNeitherDrawnNorTouched) {
    fill(5);
    Widget* last = m_list->getItem(4);
    last->setName("last");
    static_cast<LayoutPanel*>(last)->setBackgroundColor(Color4B(255, 0, 0));
    // The view now covers 250 to 550, while the last row lies from 50 to 150. The tap at 100 is on
    // the row but outside the view, so it must not count.
    m_list->setPosition(0, 250);
    m_scene->setAllGlobalZOrder(1000);
    Recorder events(last);
    tap(10, 100);
    EXPECT_EQ(events.take(), Events{});
    bool drawn = false;
    for (const auto& item : director().renderer().lastItems()) {
        if (item.nodeName != "last") continue;
        drawn = true;
        EXPECT_EQ(item.globalZOrder, 1000);
        // The row is near enough to be handed to the renderer, but with one clip around it.
        EXPECT_EQ(item.clipCount, 1);
    }
    EXPECT_TRUE(drawn);
}

TEST_F(ListViewTest, AHandlerMayEmptyAndRemoveItsList) {
    fill(3);
    for (const auto& item : m_list->getItems())
        item->addClickEventListener([this](Ref*) {
            // Deletes the row whose listener is running, and then the list itself. After the steps
            // nothing holds the list any more, so the check below asks the scene and not m_list.
            m_list->removeAllItems();
            m_list->removeFromParent();
        });
    tap(10, 290);
    step(2);
    EXPECT_TRUE(m_scene->getChildren().empty());
}

TEST_F(ListViewTest, OneSetOfWidgetsServesThreeScenes) {
    const RefPtr<Node> window = Node::create();
    // These two references keep the widgets alive while they belong to no scene between two
    // rounds.
    const RefPtr<ListView> list = m_list;
    fill(10);
    Recorder events(m_list->getItem(5));
    m_list->jumpToPercentVertical(50);
    TextField* field = TextField::create();
    field->setContentSize({100, 40});
    field->setPosition(400, 100);
    window->addChild(list);
    window->addChild(field);
    std::string typed;
    for (const char* letter : {"a", "b", "c"}) {
        window->removeFromParent();
        runScene()->addChild(window);
        EXPECT_EQ(list->getPercentVertical(), 50);
        // Halfway down, the sixth row lies from 50 to 150, so this tap meets it in each round.
        tap(10, 100);
        EXPECT_EQ(events.take(), (Events{0, 2}));
        tap(400, 100);
        type(letter);
        // The field keeps its text from scene to scene: a, ab, abc.
        EXPECT_EQ(field->getString(), typed += letter);
    }
}

class DrawCounter : public Node {
public:
    void draw(Renderer&) override { ++drawn; }
    int drawn = 0;
};

TEST_F(ListViewTest, RowsFarOutsideTheViewAreNotDrawn) {
    fill(20);
    const auto counter = adopt(new DrawCounter);
    m_list->getItem(19)->addChild(counter);
    step(2);
    EXPECT_EQ(counter->drawn, 0);
    m_list->jumpToBottom();
    step(2);
    // Two steps at the bottom give two calls of draw(), while the two at the top gave none.
    EXPECT_EQ(counter->drawn, 2);
    m_list->jumpToTop();
    step(2);
    const RefPtr<Widget> row = m_list->getItem(19);
    m_list->removeItem(row);
    // Taken out of the list while out of view, the row must be drawn again elsewhere; the list may
    // leave no hidden state behind on it. Two more steps make 4.
    m_scene->addChild(row);
    step(2);
    EXPECT_EQ(counter->drawn, 4);
}

}  // namespace
