/*
 * Checks ScrollView under touches, jumps, timed scrolls and changes of size. The fixture's content
 * is 700 higher than its view, so the inner position runs from -700 at the top to 0 at the bottom.
 * Tests drag with press, move and release, let time pass with run() or step(), and then compare
 * that position. Recorder shows how a touch is shared between view and button: 0 is its start, 2
 * its end and 3 its cancelling.
 */
#include "engine/ui/ScrollView.h"

#include "engine/director/Scheduler.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Recorder.h"
#include "support/EngineTest.h"

using namespace engine;

namespace {

using Events = std::vector<int>;

// A view of 300 x 300 in the lower left corner whose content is 1000 high, with a button all over it.
class ScrollViewTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        m_scene = runScene();
        m_view = makeView();
        m_scene->addChild(m_view);
        m_button = addButton(m_view);
    }

    static ScrollView* makeView(const Size& inner = {300, 1000}) {
        ScrollView* view = ScrollView::create();
        view->setContentSize({300, 300});
        view->setInnerContainerSize(inner);
        return view;
    }

    static Widget* addButton(ScrollView* view) {
        Widget* button = Widget::create();
        button->setTouchEnabled(true);
        button->setContentSize(view->getInnerContainerSize());
        view->addChild(button);
        return button;
    }

    // Moves in five equal parts, 20 at a time for a way of 100, and leaves the finger down. The
    // caller must release it.
    void drag(const Vec2& from, const Vec2& to) {
        press(from.x, from.y);
        for (int i = 1; i <= 5; ++i) {
            const Vec2 point = from + (to - from) * (i / 5.f);
            move(point.x, point.y);
        }
    }

    float y() const { return m_view->getInnerPosition().y; }

    Scene* m_scene = nullptr;
    ScrollView* m_view = nullptr;
    Widget* m_button = nullptr;
};

TEST_F(ScrollViewTest, PercentagesCountFromTheTopAndTheLeft) {
    // The position is -700 + 7 * percent, so 50 gives -350. Values outside 0 to 100 are limited,
    // and NaN counts as 0 instead of spoiling the position.
    for (auto [percent, expected] : std::vector<std::pair<float, float>>{
             {0, -700}, {100, 0}, {50, -350}, {-20, -700}, {500, 0}, {std::nanf(""), -700}}) {
        m_view->jumpToPercentVertical(percent);
        EXPECT_EQ(y(), expected) << percent;
    }
    m_view->setInnerContainerSize({1000, 300});
    m_view->jumpToPercentHorizontal(20);
    // From the left the position runs from 0 to -700, and 20 percent of that is -140.
    EXPECT_EQ(m_view->getInnerPosition().x, -140);
}

TEST_F(ScrollViewTest, ShortContentStaysAtTheTop) {
    m_view->setInnerContainerSize({300, 100});
    for (float percent : {0.f, 50.f, 100.f, std::nanf("")}) {
        m_view->jumpToPercentVertical(percent);
        m_view->jumpToPercentHorizontal(percent);
        // Content of 100 in a view of 300 has nothing to scroll. Its top meets the view's top at
        // 300 - 100 = 200, whatever percentage is asked for.
        EXPECT_EQ(m_view->getInnerPosition(), Vec2(0, 200)) << percent;
    }
    m_view->scrollToBottom(0.1f, true);
    run(0.3f);
    EXPECT_EQ(m_view->getInnerPosition(), Vec2(0, 200));
    EXPECT_EQ(m_view->getPercentVertical(), 0);
}

TEST_F(ScrollViewTest, ANewSizeKeepsTheDistanceFromTheTop) {
    m_view->setInnerPosition({0, -500});
    m_view->setInnerContainerSize({300, 1200});
    // The content's top was 200 above the view's, and that distance is kept: 300 - 1200 + 200 =
    // -700. With a view of 400 it gives -600.
    EXPECT_EQ(y(), -700);
    m_view->setContentSize({300, 400});
    EXPECT_EQ(y(), -600);
    m_view->setInnerContainerSize({300, 450});
    // 400 - 450 + 200 would be 150, beyond the bottom, so the position is limited to 0.
    EXPECT_EQ(y(), 0);
}

TEST_F(ScrollViewTest, InnerPositionIsSetAsItStands) {
    m_view->setInnerPosition({30, 77});
    run(0.5f);
    // Neither value lies in the range that can scroll, and still nothing pulls the content back as
    // time passes.
    EXPECT_EQ(m_view->getInnerPosition(), Vec2(30, 77));
}

TEST_F(ScrollViewTest, ADragOnAButtonScrollsAndCancelsTheButton) {
    Recorder button(m_button), view(m_view);
    drag({150, 50}, {150, 150});
    // The finger moved 100, but part of that may be used up before the drag counts as scrolling.
    EXPECT_GT(y(), -700 + 50);
    // Lets go outside the view, which still gets its normal end. The button has lost the touch to
    // the scrolling and ends with a cancel.
    release(150, 450);
    const Events pressed = button.take(), heard = view.take();
    EXPECT_EQ(pressed.front(), 0);
    EXPECT_EQ(pressed.back(), 3);
    EXPECT_EQ(heard.front(), 0);
    EXPECT_EQ(heard.back(), 2);
}

TEST_F(ScrollViewTest, ATapReachesButtonAndViewOnce) {
    Recorder button(m_button), view(m_view);
    tap(150, 150);
    EXPECT_EQ(button.take(), (Events{0, 2}));
    EXPECT_EQ(view.take(), (Events{0, 2}));
    EXPECT_EQ(y(), -700);
}

TEST_F(ScrollViewTest, WithoutTouchOrDirectionNothingScrollsButChildrenReact) {
    Recorder button(m_button);
    m_view->setTouchEnabled(false);
    drag({150, 50}, {150, 150});
    release(150, 150);
    // With nothing to scroll the touch is not taken from the button, so it ends normally in spite
    // of the long way.
    EXPECT_EQ(button.take().back(), 2);
    m_view->setTouchEnabled(true);
    m_view->setDirection(ScrollView::Direction::none);
    drag({150, 50}, {150, 150});
    release(150, 150);
    EXPECT_EQ(button.take().back(), 2);
    EXPECT_EQ(y(), -700);
}

TEST_F(ScrollViewTest, ALockedNodeAndASwallowingLayerKeepTheirTouches) {
    Recorder view(m_view);
    // A locked node keeps its touch, so dragging on it does not move the view around it.
    m_button->lockGlobalZOrder(true);
    drag({150, 50}, {150, 150});
    release(150, 150);
    EXPECT_EQ(y(), -700);
    m_button->lockGlobalZOrder(false);

    Node* cover = Node::create();
    m_scene->addChild(cover);
    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [](Touch*, Event*) { return true; };
    Node::events().addListener(listener, cover);
    drag({150, 50}, {150, 150});
    release(150, 150);
    EXPECT_EQ(y(), -700);
    // Covers both drags: the view heard neither the one on the locked button nor the one swallowed
    // by the cover.
    EXPECT_EQ(view.take(), Events{});
}

TEST_F(ScrollViewTest, AnEmptyViewLeavesTheTouchToWhatLiesBelow) {
    m_view->removeAllChildren();
    Widget* below = Widget::create();
    below->setContentSize({300, 300});
    below->setTouchEnabled(true);
    // Lies under the view in the same place; the empty view must let the touch through to it.
    m_scene->addChild(below, -1);
    Recorder events(below);
    tap(150, 150);
    EXPECT_EQ(events.take(), (Events{0, 2}));
}

TEST_F(ScrollViewTest, TheDragGoesOnWhenThePressedRowIsRemoved) {
    Recorder view(m_view);
    // Keeps the view from being empty once the button is gone, since an empty view leaves touches
    // to what lies below.
    Node* other = Node::create();
    m_view->addChild(other);
    press(150, 50);
    m_button->removeFromParent();
    move(150, 100);
    // The pressed button has been removed, yet the view follows the touch by the full 50.
    EXPECT_EQ(y(), -650);
    release(900, 100);
    EXPECT_EQ(view.take().back(), 2);
}

TEST_F(ScrollViewTest, PlainListenersKeepTheirTouchWhileTheViewScrolls) {
    Events heard;
    bool scrolling = false;
    TouchListener* listener = TouchListener::create();
    listener->onTouchBegan = [&](Touch*, Event*) { return true; };
    listener->onTouchEnded = [&](Touch* touch, Event*) {
        heard.push_back(2);
        scrolling = touch->isScrolling();
    };
    listener->onTouchCancelled = [&](Touch*, Event*) { heard.push_back(3); };
    Node* row = Node::create();
    m_view->addChild(row);
    Node::events().addListener(listener, row);
    drag({150, 50}, {150, 150});
    release(150, 150);
    // A plain listener gets its normal end and no cancel, unlike a widget. It has to ask the touch
    // whether a scroll took place.
    EXPECT_EQ(heard, (Events{2}));
    EXPECT_TRUE(scrolling);
}

TEST_F(ScrollViewTest, TheInnermostViewWhoseDirectionFitsScrolls) {
    ScrollView* inner = makeView({1000, 300});
    inner->setDirection(ScrollView::Direction::horizontal);
    addButton(inner);
    // The outer content stands at -700, so 700 in it is the lower edge of the screen, and the
    // inner view covers the outer one.
    inner->setPosition(0, 700);
    m_view->addChild(inner);
    Recorder events(inner);

    drag({200, 150}, {100, 150});
    release(100, 150);
    EXPECT_LT(inner->getInnerPosition().x, -50);
    EXPECT_EQ(y(), -700);
    // The inner view scrolled itself and so ends its touch normally. In the second drag the outer
    // view takes the touch, and the inner one gets a cancel.
    EXPECT_EQ(events.take().back(), 2);

    inner->jumpToLeft();
    drag({150, 50}, {150, 150});
    release(150, 150);
    EXPECT_EQ(inner->getInnerPosition().x, 0);
    EXPECT_GT(y(), -700 + 50);
    EXPECT_EQ(events.take().back(), 3);
}

TEST_F(ScrollViewTest, AFlickGlidesSlowsAndStops) {
    drag({150, 50}, {150, 100});
    release(150, 100);
    const float released = y();
    run(0.2f);
    const float glided = y();
    // The content goes on moving without a finger, and by the end of the long run it has come to
    // rest.
    EXPECT_GT(glided, released + 20);
    run(5);
    EXPECT_GT(y(), glided);
    EXPECT_FALSE(m_view->isScrolling());
}

TEST_F(ScrollViewTest, ContentBouncesBackOrStopsAtItsEnd) {
    for (bool bounce : {false, true}) {
        m_view->setBounceEnabled(bounce);
        m_view->jumpToTop();
        drag({150, 250}, {150, 150});
        // Pulling down at the top moves the content past its end just when bouncing is on.
        EXPECT_EQ(y() < -700, bounce);
        release(150, 150);
        bool bounced = false;
        for (int i = 0; i < 60; ++i) {
            // Single steps, because the way back is over by the end and isBouncingBack() would no
            // longer show it.
            step();
            bounced = bounced || m_view->isBouncingBack();
        }
        EXPECT_EQ(bounced, bounce);
        EXPECT_EQ(y(), -700);
    }
}

TEST_F(ScrollViewTest, AScrollQueuedAtTheReleaseBeatsTheGlide) {
    m_view->addTouchEventListener([this](Ref*, Widget::TouchEventType type) {
        if (type == Widget::TouchEventType::ended)
            Node::scheduler().runOnMainThread([this] { m_view->scrollToPercentVertical(30, 0.2f, true); });
    });
    drag({150, 50}, {150, 150});
    release(150, 150);
    run(0.5f);
    // The queued scroll must win over the glide that the release would start: -700 + 0.3 * 700 =
    // -490.
    EXPECT_EQ(y(), -490);
}

TEST_F(ScrollViewTest, ATimedScrollEndsOnItsTargetAlsoWhenItLeavesTheStage) {
    m_view->scrollToBottom(1, false);
    run(0.5f);
    // Without easing, half the time covers about half the way.
    EXPECT_NEAR(y(), -350, 20);
    const RefPtr<ScrollView> kept = m_view;
    m_view->removeFromParent();
    // Leaving the stage finishes the scroll at its target instead of stopping halfway. Off stage,
    // a timed scroll arrives at once.
    EXPECT_EQ(y(), 0);
    m_view->scrollToPercentVertical(50, 1, true);
    EXPECT_EQ(y(), -350);
}

TEST_F(ScrollViewTest, TheBottomIsReportedOncePerTouch) {
    // Counts the reports through the virtual method and not through a listener.
    class Paged : public ScrollView {
    public:
        void scrollToBottomEvent() override { ++count; }
        int count = 0;
    };
    Paged* paged = createObject<Paged>();
    paged->setContentSize({300, 300});
    addButton(paged);
    m_scene->addChild(paged);
    drag({150, 50}, {150, 250});
    release(150, 250);
    run(0.5f);
    // One report for the whole touch, although the drag has five moves and time passes after the
    // release. Dragging the other way below adds none.
    EXPECT_EQ(paged->count, 1);
    drag({150, 250}, {150, 50});
    release(150, 50);
    EXPECT_EQ(paged->count, 1);
}

TEST_F(ScrollViewTest, ScrollingIsReportedWhileItMoves) {
    int events = 0;
    m_view->addEventListener(
        [&](Ref*, ScrollView::EventType type) { events += type == ScrollView::EventType::scrolling; });
    m_view->jumpToBottom();
    // A jump sends no scrolling event; the timed scroll below reports several times on its way.
    EXPECT_EQ(events, 0);
    m_view->scrollToTop(0.1f, true);
    run(0.3f);
    EXPECT_GE(events, 5);
    EXPECT_LE(events, 8);
}

}  // namespace
