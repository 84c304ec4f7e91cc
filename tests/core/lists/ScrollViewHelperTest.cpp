#include "core/lists/ScrollViewHelper.h"

#include "engine/scene/Scene.h"
#include "engine/ui/ScrollView.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

class ScrollViewHelperTest : public EngineTest {
protected:
    void fill(ScrollView::Direction direction, int count) {
        Scene* scene = runScene();
        m_view = ScrollView::create();
        m_view->setDirection(direction);
        m_view->setContentSize(Size(100, 100));
        scene->addChild(m_view);
        for (int i = 0; i < count; ++i) {
            Node* item = Node::create();
            item->setAnchorPoint(Vec2(0.5f, 0.5f));
            item->setContentSize(Size(40, 40));
            ScrollViewHelper::addItemToScrollView(m_view, item, 10, i, true);
        }
    }
    Node* item(int index) const { return m_view->getChildren().at(index); }

    ScrollView* m_view = nullptr;
};

TEST_F(ScrollViewHelperTest, ItemsStandInARowWithoutAGap) {
    for (const auto direction : {ScrollView::Direction::horizontal, ScrollView::Direction::vertical}) {
        const bool isVertical = direction == ScrollView::Direction::vertical;
        const auto place = [&](float along) { return isVertical ? Vec2(50, along) : Vec2(along, 50); };
        fill(direction, 4);
        EXPECT_EQ(m_view->getInnerContainerSize(), isVertical ? Size(100, 210) : Size(210, 100));
        EXPECT_EQ(item(0)->getPosition(), place(30));
        EXPECT_EQ(item(3)->getPosition(), place(180));

        Node* next = item(2);
        EXPECT_EQ(ScrollViewHelper::removeItemOnScrollView(m_view, item(1), 10), next);
        run(0.5f);
        ASSERT_EQ(m_view->getChildrenCount(), 3u);
        EXPECT_TRUE(item(1)->getPosition().near(place(80), 0.01f));
        EXPECT_TRUE(item(2)->getPosition().near(place(130), 0.01f));
    }
}

TEST_F(ScrollViewHelperTest, NeighboursOfAnItem) {
    fill(ScrollView::Direction::horizontal, 3);
    const RefPtr<Node> stranger = Node::create();
    EXPECT_EQ(ScrollViewHelper::getNextItemOnScrollView(m_view, item(0)), item(1));
    EXPECT_EQ(ScrollViewHelper::getNextItemOnScrollView(m_view, item(2)), item(1));
    EXPECT_EQ(ScrollViewHelper::getNextItemOnScrollView(m_view, stranger), nullptr);
    EXPECT_EQ(ScrollViewHelper::getBeforeItemOnScrollView(m_view, item(0)), item(2));
    EXPECT_EQ(ScrollViewHelper::getBeforeItemOnScrollView(m_view, item(2)), item(1));
    fill(ScrollView::Direction::horizontal, 1);
    EXPECT_EQ(ScrollViewHelper::getNextItemOnScrollView(m_view, item(0)), nullptr);
}

}  // namespace
}  // namespace Orvanta
