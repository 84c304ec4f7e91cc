#include "core/lists/SlideUINew.h"

#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

// A slide of 300 x 100 in the lower left corner: three slots of 100.
class SlideUINewTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        m_scene = runScene();
    }

    void makeSlide(int count, bool loop) {
        if (m_slide) m_slide->removeFromParent();
        m_items.clear();
        m_slide = SlideUINew::create(Size(300, 100), 3);
        m_slide->setPosition(150, 50);
        m_slide->setLoop(loop);
        m_slide->setNodeBoundingBox(Rect(-40, -40, 80, 80));
        for (int i = 0; i < count; ++i) {
            m_items.push_back(Node::create());
            m_slide->PushBackSlide(m_items.back());
        }
        m_scene->addChild(m_slide);
    }

    void swipe(float from, float to) {
        press(from, 50);
        for (int i = 1; i <= 4; ++i) move(from + (to - from) * static_cast<float>(i) / 4, 50);
        release(to, 50);
        run(0.5f);
    }

    // The items that can be seen, by slot from the left.
    std::vector<int> shown() const {
        std::vector<int> slots(3, -1);
        for (std::size_t i = 0; i < m_items.size(); ++i) {
            const float x = m_items[i]->getPositionX();
            if (m_items[i]->isVisible() && x > 0 && x < 300)
                slots[static_cast<int>(x / 100)] = static_cast<int>(i);
        }
        return slots;
    }

    Scene* m_scene = nullptr;
    SlideUINew* m_slide = nullptr;
    std::vector<Node*> m_items;
};

using Slots = std::vector<int>;

TEST_F(SlideUINewTest, ItemsStandAroundTheMiddleOne) {
    struct Case {
        int count;
        bool loop;
        int center;
        Slots expected;
    };
    for (const Case& c : std::vector<Case>{
             {5, false, 0, {0, 1, 2}},
             {5, false, 2, {1, 2, 3}},
             {5, false, 4, {2, 3, 4}},
             {4, false, 0, {0, 1, 2}},
             {5, true, 0, {4, 0, 1}},
             {5, true, 4, {3, 4, 0}},
             {3, true, 1, {0, 1, 2}},
             {3, true, 2, {1, 2, 0}},
         }) {
        makeSlide(c.count, c.loop);
        m_slide->setScaleEnabled(c.count != 5);
        m_slide->firstOpen();
        m_slide->move2Index(c.center);
        EXPECT_EQ(shown(), c.expected) << c.count << (c.loop ? " in a ring, " : " in a row, ") << c.center;
    }
}

TEST_F(SlideUINewTest, MovesEndWhereTheRowDoes) {
    struct Case {
        int count;
        bool loop;
        int from, left, right;
    };
    for (const Case& c : std::vector<Case>{{5, false, 1, 1, 2},
                                           {5, false, 3, 2, 3},
                                           {5, true, 0, 4, 1},
                                           {5, true, 4, 3, 0},
                                           {1, false, 0, 0, 0},
                                           {0, false, 0, 0, 0}}) {
        makeSlide(c.count, c.loop);
        m_slide->setCenterIndex(c.from, true);
        m_slide->move2Left();
        EXPECT_EQ(m_slide->getCenterIndex(), c.left) << c.count << " items, left from " << c.from;
        m_slide->move2Index(c.from);
        m_slide->move2Right();
        EXPECT_EQ(m_slide->getCenterIndex(), c.right) << c.count << " items, right from " << c.from;
    }
}

TEST_F(SlideUINewTest, AMoveArrivesAndTellsItsOwner) {
    makeSlide(5, true);
    m_slide->firstOpen();
    std::vector<int> told;
    m_slide->setOnIndexChanged([&](int index, bool) { told.push_back(index); });
    m_slide->move2Left();
    EXPECT_TRUE(told.empty());
    run(0.5f);
    EXPECT_EQ(told, Slots(5, 4));
    EXPECT_EQ(shown(), (Slots{3, 4, 0}));
    EXPECT_EQ(m_items[4]->getScale(), 1);
    EXPECT_GT(m_items[4]->getLocalZOrder(), m_items[0]->getLocalZOrder());
    m_slide->setOnIndexChanged([&](int, bool) { m_slide->removeFromParent(); });
    m_slide->move2Index(2);
    EXPECT_FALSE(m_slide->getParent());
    m_slide = nullptr;
}

TEST_F(SlideUINewTest, SwipesMoveAndSmallOnesDont) {
    makeSlide(5, true);
    m_slide->firstOpen();
    for (auto [to, center] : std::vector<std::pair<float, int>>{{136, 0}, {100, 1}, {80, 2}, {250, 1}}) {
        swipe(150, to);
        EXPECT_EQ(m_slide->getCenterIndex(), center) << to;
        EXPECT_EQ(m_items[center]->getPositionX(), 150) << to;
    }
}

TEST_F(SlideUINewTest, ATapBringsAnItemToTheMiddle) {
    makeSlide(8, false);
    m_slide->setScaleEnabled(false);
    m_slide->setCenterIndex(4, true);
    for (auto [x, center] : std::vector<std::pair<float, int>>{{150, 4}, {250, 5}, {250, 6}, {50, 5}}) {
        tap(x, 60);
        EXPECT_EQ(m_slide->getCenterIndex(), center) << x;
        EXPECT_EQ(shown(), (Slots{center - 1, center, center + 1}));
    }
}

TEST_F(SlideUINewTest, ASwipeIsNoTapOnAButtonOfAnItem) {
    makeSlide(5, true);
    Widget* button = Widget::create();
    button->setContentSize(Size(80, 80));
    button->setPosition(-40, -40);
    button->setTouchEnabled(true);
    button->setSwallowTouches(false);
    int clicks = 0;
    button->addClickEventListener([&](Ref*) { ++clicks; });
    m_items[0]->addChild(button);
    m_slide->firstOpen();
    swipe(150, 120);
    EXPECT_EQ(clicks, 0);
    m_slide->move2Index(0);
    press(150, 60);
    EXPECT_FALSE(m_slide->isDragging());
    move(152, 60);
    EXPECT_TRUE(m_slide->isDragging());
    release(152, 60);
    EXPECT_FALSE(m_slide->isDragging());
    EXPECT_EQ(clicks, 1);
}

}  // namespace
}  // namespace Orvanta
