/*
 * Exercises the stack of windows: opening, covering, replacing and closing them, singly and while
 * others are still moving. Window writes each hook it hears into the fixture's events, and
 * takeEvents() hands over what came since the last look. Most tests open windows, run kAnimation
 * to let them settle, and then compare the events, the z orders, the mask and the host. The stack,
 * the mask and the parent layer are static members of ModuleUI, so all windows of a test share
 * them. The stack changes at once on a call, whereas showing, hiding and freeing follow with the
 * animations.
 */
#include "core/windows/ModuleUI.h"

#include <gmock/gmock.h>

#include <random>

#include "core/windows/DarkMaskLayer.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/render/TextureCache.h"
#include "support/WindowTest.h"

namespace Orvanta {
namespace {

using testing::ElementsAre;

// Windows that write down what they hear.
class ModuleUITest : public WindowTest {
protected:
    // Holds the log by reference, so that even the destructor can still write to it; the log
    // therefore has to outlive the window. Names precede the events because several windows write
    // into the same list.
    class Window : public ModuleUI {
    public:
        Window(std::vector<std::string>& events, const std::string& name) : m_events(events), m_name(name) {
            // The windows are made with new and not through a create function, so the constructor
            // has to do the initialisation.
            init();
            m_finishAddCallback = [this] { note("added"); };
        }
        ~Window() override { note("freed"); }

        void enableUItouch(bool enabled) override { note(enabled ? "on" : "off"); }
        void onPushBack() override { note("covered"); }
        void onReShow() override { note("back"); }
        void _onFinishHide() override { note("hidden"); }
        void _onFinishRemove() override { note("removed"); }
        void afterPreloaded() override { note("preloaded"); }
        void preparePreload() override { m_preloadFiles.pictures = files; }

        // Has to be filled before preLoadAsync(), which asks for it through preparePreload().
        std::set<std::string> files;

    private:
        void note(const std::string& event) { m_events.push_back(m_name + " " + event); }

        std::vector<std::string>& m_events;
        std::string m_name;
    };

    // Nobody owns the new window yet. It is freed soon unless the stack or a RefPtr takes hold of
    // it.
    Window* create(const std::string& name) { return autoreleased(new Window(events, name)); }
    Window* open(const std::string& name) {
        Window* window = create(name);
        ModuleUI::addModuleUI(window);
        return window;
    }
    // Leaves an empty log behind, so each comparison covers one phase of a test.
    std::vector<std::string> takeEvents() { return std::exchange(events, {}); }
    static int maskOrder() { return ModuleUI::s_darkFrame->getLocalZOrder(); }

    std::vector<std::string> events;
};

TEST_F(ModuleUITest, EachWindowStandsAboveItsMask) {
    // Every window takes two orders, an even one for itself and the odd one below for the single
    // mask, which moves up with the top window.
    for (int order : {102, 104, 106}) {
        EXPECT_EQ(open("")->m_container->getLocalZOrder(), order);
        EXPECT_EQ(maskOrder(), order - 1);
    }
    ModuleUI::popWindow();
    // The mask returns below the second window within the call, without waiting for the animation.
    EXPECT_EQ(maskOrder(), 103);
    EXPECT_EQ(ModuleUI::s_currentLocalZOrder, 104);

    ModuleUI::clearAllWindow();
    // With these flags the mask goes to -200 instead of one step below the window.
    ModuleUI::addModuleUI(create(""), false, true, false);
    EXPECT_EQ(maskOrder(), -200);
}

TEST_F(ModuleUITest, WhatComesIntoAWindowLiesAsHighAsTheWindow) {
    // A node added later takes over the global order of its parent. If it kept 0, it would be
    // drawn beneath the window that it belongs to.
    const auto heightOfNewRowIn = [](Node& parent) {
        Node* row = Node::create();
        parent.addChild(row);
        return row->getGlobalZOrder();
    };
    EXPECT_EQ(heightOfNewRowIn(*open("")), kWindowZOrder);
    EXPECT_EQ(heightOfNewRowIn(*showWindow(create("popup"), 1500)), 1500);
}

TEST_F(ModuleUITest, AWindowKeepsTouchesFromWhatLiesBelow) {
    int heard = 0;
    TouchListener* below = TouchListener::create();
    // Counts the touch and claims it, as a button of the host would.
    below->onTouchBegan = [&](Touch*, Event*) { return ++heard > 0; };
    Node::events().addListener(below, host);

    for (const auto& [letsThrough, expected] : {std::pair(false, 0), std::pair(true, 1)}) {
        Window* window = create("");
        window->m_letsTouchesThrough = letsThrough;
        ModuleUI::addModuleUI(window);
        run(kAnimation);
        tap(10, 10);
        EXPECT_EQ(heard, expected);
        // Closes without an animation, so the next round begins with an empty stack.
        ModuleUI::popWindowAtOnce();
    }
}

TEST_F(ModuleUITest, ACoveredWindowStaysVisibleAndInactive) {
    Window* below = open("A");
    run(kAnimation);
    open("B");
    run(kAnimation);
    // By default the window below stays visible: A hears that it is covered and switched off, but
    // not that it is hidden.
    EXPECT_THAT(takeEvents(), ElementsAre("A on", "A added", "B on", "A covered", "A off", "B added"));
    EXPECT_TRUE(below->isShown());

    ModuleUI::popWindow();
    // A is active again as soon as B is closed, while B is freed only after its animation.
    EXPECT_THAT(takeEvents(), ElementsAre("A on", "A back"));
    EXPECT_FLOAT_EQ(below->m_container->getScale(), 1) << "it doesn't come in again";
    run(kAnimation);
    EXPECT_THAT(takeEvents(), ElementsAre("B freed"));
}

TEST_F(ModuleUITest, AWindowWaitsUntilTheOneBelowHasGone) {
    Window* below = open("A");
    run(kAnimation);
    takeEvents();
    Window* above = create("B");
    // True hides the window below, and false makes the new one wait until that has happened. Until
    // then B is on the stack but not in the scene.
    ModuleUI::addModuleUI(above, true, false);
    EXPECT_FALSE(above->isRunning());
    run(kAnimation);
    EXPECT_THAT(takeEvents(), ElementsAre("B on", "A covered", "B added", "A hidden"));
    EXPECT_TRUE(above->isRunning());
    EXPECT_FALSE(below->isRunning());

    // The same wait in the other direction: A comes back only after B has gone.
    ModuleUI::popWindow(true, false);
    EXPECT_FALSE(below->isRunning());
    run(kAnimation);
    EXPECT_THAT(takeEvents(), ElementsAre("A back", "B removed", "B freed"));
    EXPECT_TRUE(below->isRunning());
    EXPECT_EQ(below->m_container->getLocalZOrder(), 102);
}

TEST_F(ModuleUITest, AWaitingWindowThatIsClosedNeverShows) {
    Window* below = open("A");
    run(kAnimation);
    ModuleUI::addModuleUI(create("B"), true, false);
    takeEvents();
    // B is closed while A is still hiding. The end of that hiding must not bring B in any more, so
    // "B added" is missing below.
    ModuleUI::popWindow();
    EXPECT_TRUE(below->isRunning());
    run(kAnimation);
    EXPECT_THAT(takeEvents(), ElementsAre("A back", "B freed"));
    EXPECT_TRUE(below->isShown()) << "its hiding was cut short";
}

TEST_F(ModuleUITest, TwoWindowsCloseAtOnce) {
    Window* below = open("A");
    run(kAnimation);
    ModuleUI::addModuleUI(create("B"), true);
    run(kAnimation);
    takeEvents();
    ModuleUI::popWindow(true, false);
    EXPECT_FALSE(below->isRunning()) << "it waits for the one above";
    // A is closed before it has come back. Its pending return must be dropped, or the host would
    // stay locked.
    ModuleUI::popWindow();
    run(kAnimation);
    // Only the two frees matter here, in whatever order they come.
    EXPECT_THAT(takeEvents(), testing::IsSupersetOf({"A freed", "B freed"}));
    EXPECT_TRUE(host->isTouchable);
}

TEST_F(ModuleUITest, TheHostIsFreeWhenTheLastWindowHasGone) {
    open("A");
    EXPECT_FALSE(host->isTouchable);
    run(kAnimation);
    ModuleUI::popWindow();
    step();
    // One frame after the call the window is still leaving, and a tap must not reach the host yet.
    EXPECT_FALSE(host->isTouchable);
    run(kAnimation);
    EXPECT_TRUE(host->isTouchable);
    EXPECT_EQ(host->reInits, 1);
    EXPECT_FALSE(ModuleUI::s_darkFrame->getParent());

    open("B");
    // This way of closing frees the host at once and skips its new initialisation, so the count
    // stays at 1.
    ModuleUI::popWindow(false, false, false);
    EXPECT_TRUE(host->isTouchable);
    EXPECT_EQ(host->reInits, 1);
}

TEST_F(ModuleUITest, TheHostStaysLockedWhenTheNextWindowOpensAtOnce) {
    open("A");
    run(kAnimation);
    ModuleUI::popWindow();
    // A is still leaving when B opens. The end of A must not unlock the host or remove the mask,
    // since both now belong to B.
    open("B");
    run(kAnimation);
    EXPECT_FALSE(host->isTouchable);
    EXPECT_TRUE(ModuleUI::s_darkFrame->getParent());
    ModuleUI::popWindow();
    run(kAnimation);
    EXPECT_TRUE(host->isTouchable);
}

TEST_F(ModuleUITest, AnotherWindowTakesThePlaceOfTheTopOne) {
    open("A");
    open("B");
    run(kAnimation);
    takeEvents();
    ModuleUI* next = create("C");
    // C takes over B's place at 104 and the mask stays at 103. A remains covered throughout and
    // hears nothing.
    ModuleUI::changeModuleUI(next);
    EXPECT_EQ(next->m_container->getLocalZOrder(), 104);
    EXPECT_EQ(maskOrder(), 103);
    run(kAnimation);
    EXPECT_THAT(takeEvents(), ElementsAre("C on", "C added", "B freed"));
    EXPECT_TRUE(next->isOnTop());

    ModuleUI* last = create("D");
    // False lets D wait until C has left. C then reports its removal, which B did not in the quick
    // change above.
    ModuleUI::changeModuleUI(last, false);
    EXPECT_FALSE(last->isRunning());
    run(kAnimation);
    EXPECT_THAT(takeEvents(), ElementsAre("D on", "D added", "C removed", "C freed"));
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 2u);
}

TEST_F(ModuleUITest, TheNextSceneEndsEveryWindowWithoutItsCallbacks) {
    Host* former = host;
    // The scene change has to cope with three states at once: a window hidden under another, an
    // open one and one that is still leaving.
    ModuleUI::addModuleUI(create("hidden"));
    ModuleUI::addModuleUI(create("open"), true);
    run(kAnimation);
    open("leaving");
    run(kAnimation);
    takeEvents();
    ModuleUI::popWindow();
    takeEvents();
    // The back of the stack is "open" here, since "leaving" was taken off by the call above.
    ModuleUI::s_waitingStack.back()->m_finishRemoveCallback = [] { FAIL(); };

    // Keeps the old host alive beyond its scene, so that its counter can still be read.
    const RefPtr<Host> held(former);
    host = enterHost();
    run(kAnimation);
    std::vector<std::string> freed = takeEvents();
    // Nothing but the frees may be heard, and their order is left open.
    EXPECT_THAT(freed, testing::UnorderedElementsAre("hidden freed", "open freed", "leaving freed"));
    EXPECT_EQ(former->reInits, 0);
    EXPECT_TRUE(ModuleUI::s_waitingStack.empty());
    EXPECT_EQ(ModuleUI::s_parentLayer, host);

    runScene();
    EXPECT_EQ(ModuleUI::s_parentLayer, nullptr);
    // With no parent layer, opening must do no harm; there is nothing else to expect.
    open("without a scene");
    run(kAnimation);
}

TEST_F(ModuleUITest, AWindowLivesUntilItsOwnHandlerHasEnded) {
    Window* window = open("A");
    // The handler closes its window, takes the parent layer away and clears the stack, and then
    // still uses the window. It must therefore be kept alive until the handler returns, and only
    // then be freed.
    window->swallowAllTouchEvent([this, window] {
        ModuleUI::popWindow(false, false, true);
        ModuleUI::setParentLayer(nullptr);
        ModuleUI::clearAllWindow();
        window->onReShow();
        EXPECT_EQ(events.back(), "A back");
    });
    run(kAnimation);
    tap(10, 10);
    EXPECT_EQ(events.back(), "A freed");
}

TEST_F(ModuleUITest, AHastySecondTapDoesNotCloseTheWindowBelow) {
    for (int i = 0; i < 3; ++i) {
        // Any tap on such a window closes whatever is on top.
        open("")->swallowAllTouchEvent([] { ModuleUI::popWindow(); });
        run(kAnimation);
    }
    tap(10, 10);
    // The top window is still leaving and keeps this tap from the next one. Otherwise two quick
    // taps would close two windows, and 3 would become 1 instead of 2.
    tap(10, 10);
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 2u);
    run(kAnimation);
    tap(10, 10);
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
}

TEST_F(ModuleUITest, AKeptWindowOpensAgainWhileItGoes) {
    // Held by the test, the window survives its closing and can be opened a second time.
    const RefPtr<Window> window = open("A");
    run(kAnimation);
    ModuleUI::popWindow();
    step();
    // The leaving animation is still running. Its end must not take away the window that has just
    // been opened again.
    ModuleUI::addModuleUI(window);
    run(kAnimation);
    EXPECT_TRUE(window->isShown());
    EXPECT_FALSE(host->isTouchable);
    ModuleUI::clearAllWindow();
    // One frame lets temporary references go, so that the test's own is the last one. A higher
    // count would mean that the stack or an action still held the window.
    step();
    EXPECT_EQ(window->getReferenceCount(), 1u);
}

TEST_F(ModuleUITest, AKeptWindowThatIsOpenComesToTheTop) {
    const RefPtr<Window> kept = open("A");
    open("B");
    run(kAnimation);
    // The window lies under B and is moved to the top, not entered twice. Replacing the top window
    // by itself must then change nothing.
    ModuleUI::addModuleUI(kept);
    ModuleUI::changeModuleUI(kept);
    run(kAnimation);
    ASSERT_EQ(ModuleUI::s_waitingStack.size(), 2u);
    EXPECT_TRUE(kept->isOnTop());
    EXPECT_EQ(kept->m_container->getLocalZOrder(), 104);
    EXPECT_EQ(ModuleUI::s_waitingStack.front()->m_container->getLocalZOrder(), 102);

    open("C");
    run(kAnimation);
    // The stack is B, kept, C. Replacing C by a window that is already below leaves B, kept, so
    // two remain.
    ModuleUI::changeModuleUI(kept);
    run(kAnimation);
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 2u);
    for (int i = 0; i < 2; ++i) {
        EXPECT_TRUE(ModuleUI::s_waitingStack.back()->isShown());
        ModuleUI::popWindow();
        run(kAnimation);
    }
    EXPECT_TRUE(host->isTouchable);
    EXPECT_FALSE(ModuleUI::s_darkFrame->getParent());
}

TEST_F(ModuleUITest, APopupStaysOnTopOfWhatOpensBehindIt) {
    ModuleUI* popup = showWindow(create("popup"), 1500);
    // Opened later but at a lower order, the window goes under the popup and waits there for its
    // turn.
    ModuleUI* window = showWindow(create("window"));
    EXPECT_TRUE(popup->isOnTop());
    EXPECT_FALSE(window->isOnTop());
    popup->closeWindowAtOnce();
    EXPECT_TRUE(window->isOnTop());
    run(kAnimation);
    EXPECT_TRUE(window->isShown());
}

TEST_F(ModuleUITest, APopupThatTheNextWindowHasHiddenIsNotOnTop) {
    ModuleUI* popup = showWindow(create("popup"), 1500);
    run(kAnimation);
    ModuleUI* window = create("window");
    // True hides the popup although its order is higher, so the hidden popup must no longer count
    // as the top one.
    ModuleUI::addModuleUI(window, true);
    run(kAnimation);
    EXPECT_FALSE(popup->isOnTop());
    EXPECT_TRUE(window->isOnTop());
    window->closeWindow();
    run(kAnimation);
    EXPECT_TRUE(popup->isOnTop());
}

TEST_F(ModuleUITest, AWindowThatComesMayOpenTheNextOrCloseItself) {
    Window* window = create("A");
    // B is opened from the callback that reports A's arrival, while the stack is still busy with
    // A. A has to keep the first place and its order.
    window->m_finishAddCallback = [this] { open("B"); };
    ModuleUI::addModuleUI(window);
    run(kAnimation);
    ASSERT_EQ(ModuleUI::s_waitingStack.size(), 2u);
    EXPECT_EQ(ModuleUI::s_waitingStack.front(), window);
    EXPECT_EQ(window->m_container->getLocalZOrder(), 102);

    Window* brief = create("C");
    // C closes itself as soon as it has arrived, which leaves A and B.
    brief->m_finishAddCallback = [] { ModuleUI::popWindow(); };
    ModuleUI::addModuleUI(brief);
    run(kAnimation);
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 2u);
    EXPECT_EQ(ModuleUI::s_waitingStack.front(), window);
}

// Windows come and go while others still do; at the end the top one must be there, and then the host free.
TEST_F(ModuleUITest, HoweverHastilyWindowsComeAndGoTheTopOneIsShown) {
    // Not seeded, the generator delivers the same sequence in every run, so a failing story can be
    // repeated.
    std::mt19937 random;
    const auto draw = [&random](int count) { return static_cast<int>(random() % count); };
    const RefPtr<Window> kept = create("kept");
    for (int round = 0; round < 300; ++round) {
        std::string story = std::to_string(round);
        for (int i = 0; i < 8; ++i) {
            const int what = draw(5);
            const bool first = draw(2), second = draw(2);
            // Each move is written as its number and two signs for the flags: "2+-" is a change
            // with first set and second not. A failure prints the whole round.
            story += " " + std::to_string(what) + (first ? "+" : "-") + (second ? "+" : "-");
            // One draw in three takes the kept window, which may be open, leaving or closed at
            // that moment.
            Window* window = draw(3) ? create("new") : kept.get();
            if (what < 2) ModuleUI::addModuleUI(window, first, second);
            if (what == 2) ModuleUI::changeModuleUI(window, first);
            if (what == 3) ModuleUI::popWindow(first, second);
            // 0.05 seconds stop in the middle of an animation, so the next move meets windows that
            // are still coming or going.
            if (what == 4) run(first ? 0.05f : kAnimation);
        }
        // Twice the usual time, because a waiting window comes in only after another has left.
        // Then the stack is emptied from the top, and each window that comes to light must be
        // shown above the mask.
        for (run(kAnimation * 2); !ModuleUI::s_waitingStack.empty(); run(kAnimation)) {
            const ModuleUI& top = *ModuleUI::s_waitingStack.back();
            ASSERT_TRUE(top.isRunning() && top.isShown()) << story;
            ASSERT_LT(maskOrder(), top.m_container->getLocalZOrder()) << story;
            ModuleUI::popWindow();
        }
        ASSERT_TRUE(host->isTouchable && !kept->isRunning()) << story;
    }
}

TEST_F(ModuleUITest, ATapOutsideClosesAWindowThatHasFullyCome) {
    Window* window = open("A");
    window->m_contentRect = Rect({300, 200}, {500, 300});
    window->setIsCloseWithOutTouch(true);
    // A tap while the window is still coming in is ignored, or the tap that opened it could close
    // it again.
    tap(10, 10);
    EXPECT_TRUE(window->isOnTop()) << "it is still coming";
    run(kAnimation);
    // (400, 300) lies inside the content, (10, 10) outside.
    tap(400, 300);
    EXPECT_TRUE(window->isOnTop());
    tap(10, 10);
    EXPECT_TRUE(ModuleUI::s_waitingStack.empty());
}

TEST_F(ModuleUITest, ATapOutsideAPopupLeavesWhatHasOpenedBehindIt) {
    ModuleUI* popup = showWindow(create("popup"), 1500);
    popup->m_contentRect = Rect({300, 200}, {500, 300});
    popup->setIsCloseWithOutTouch(true);
    const ModuleUI* window = showWindow(create("window"));
    run(kAnimation);
    // The tap belongs to the popup alone. The window behind it is newer, but it must not be closed
    // in its place.
    tap(10, 10);
    ASSERT_EQ(ModuleUI::s_waitingStack.size(), 1u);
    EXPECT_TRUE(window->isOnTop());
}

TEST_F(ModuleUITest, WindowsComeAndGoInSevenWays) {
    struct Way {
        InOutType type;
        Vec2 start;
        float seconds;
    };
    // A slide takes as long as its way.
    for (const auto& [type, start, seconds] : std::vector<Way>{{InOutType::Scale, {0, 0}, 0.233f},
                                                               {InOutType::Right, {1136, 0}, 0.23f},
                                                               {InOutType::Left, {-1136, 0}, 0.23f},
                                                               {InOutType::Bottom, {0, -640}, 0.16f},
                                                               {InOutType::Top, {0, 640}, 0.16f},
                                                               {InOutType::Fade, {0, 0}, 1},
                                                               {InOutType::None, {0, 0}, 0}}) {
        SCOPED_TRACE(static_cast<int>(type));
        Window* window = create("");
        // The 1 sets the duration of Fade only; the rows for the scale and the slides expect times
        // of their own.
        window->setInOutMode(type, 1);
        ModuleUI::addModuleUI(window);
        // The window is freed after it closes, so the container is held here to be looked at
        // afterwards.
        const RefPtr<Node> container(window->m_container);
        EXPECT_EQ(container->getPosition(), start);
        // Stops three frames before the expected end; the six frames below then lead to three
        // frames after it. So the arrival is pinned down to that span.
        if (seconds > 0) run(seconds - 3 * kFrame);
        EXPECT_EQ(window->m_canCloseByOutTouch, false);
        run(6 * kFrame);
        EXPECT_TRUE(window->m_canCloseByOutTouch);
        EXPECT_NEAR(container->getPosition().x, 0, 0.01f);
        EXPECT_NEAR(container->getPosition().y, 0, 0.01f);
        EXPECT_FLOAT_EQ(container->getScale(), 1);
        EXPECT_EQ(container->getOpacity(), 255);
        ModuleUI::popWindow();
        // Longer than the slowest way, the fade of one second.
        run(1.1f);
        EXPECT_FALSE(container->isRunning());
    }
    ModuleUI* window = create("");
    // A number outside the known ways falls back to Scale.
    window->setInOutMode(static_cast<InOutType>(7), 1);
    EXPECT_EQ(window->m_inOutParam.type, InOutType::Scale);
}

TEST_F(ModuleUITest, APreloadEndsOnceAndKeepsItsWindow) {
    Window* window = create("A");
    // A missing picture and an empty name must not keep the preload from ending.
    window->files = {"UI/darkMask.png", "UI/absent.png", ""};
    window->preLoadAsync();
    // The second call joins the preload that is under way, so "preloaded" is noted once. Nothing
    // else holds the window; the preload keeps it alive and lets it go at the end.
    window->preLoadAsync();
    run(kAnimation);
    EXPECT_THAT(takeEvents(), ElementsAre("A preloaded", "A freed"));

    // With no files at all the end is reported as well.
    create("B")->preLoadAsync();
    run(kAnimation);
    EXPECT_THAT(takeEvents(), ElementsAre("B preloaded", "B freed"));
}

TEST_F(ModuleUITest, AWindowIsCreatedWhenItsLayoutsAreLoaded) {
    class Heavy : public ModuleUI {
    public:
        void preparePreload() override { scanLayouts({"UI/Common/AlertBoxNode.csb"}); }
        // Records whether a picture used by the layout is in the cache by now. Only the layout's
        // name was given, so the scan has to find the pictures in it.
        void afterPreloaded() override { isBuilt = TextureCache::instance().get("UI/Common/alertPanel.png"); }
        bool isBuilt = false;
    };
    createAsync<Heavy>([](Heavy* window) {
        EXPECT_TRUE(window->isBuilt);
        ModuleUI::addModuleUI(window);
    });
    // The window is handed over in a later frame, so callers can't count on it right after the
    // call.
    EXPECT_TRUE(ModuleUI::s_waitingStack.empty());
    run(kAnimation);
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
}

TEST_F(ModuleUITest, ANoticeTakesItselfAway) {
    // Held by the test, as the notice would otherwise be freed when it removes itself after its
    // second.
    const RefPtr<Node> notice = Node::create();
    ModuleUI::showStaticNoticeNode(notice, 1);
    run(0.9f);
    EXPECT_TRUE(notice->isRunning());
    run(0.2f);
    EXPECT_FALSE(notice->isRunning());
}

TEST_F(ModuleUITest, WithoutWindowsClosingDoesNothing) {
    ModuleUI::popWindow();
    // An empty stack must not trigger the host's new initialisation, which belongs to the end of a
    // last window.
    EXPECT_EQ(host->reInits, 0);
    EXPECT_TRUE(host->isTouchable);
}

TEST_F(ModuleUITest, ACallbackSetBeforeOpeningWaitsUntilTheWindowHasHidden) {
    // The callback must come exactly once, whether the next window enters at the same time or
    // waits for the first to hide.
    for (const bool showsNextAtOnce : {true, false}) {
        int calls = 0;
        Window* first = create("first");
        first->m_finishHideCallback = [&calls] { ++calls; };
        ModuleUI::addModuleUI(first);
        run(kAnimation);
        EXPECT_EQ(calls, 0);
        Window* next = create("next");
        ModuleUI::addModuleUI(next, true, showsNextAtOnce);
        run(kAnimation);
        EXPECT_EQ(calls, 1);
        EXPECT_TRUE(next->isRunning());
        // Ends both windows, so the second round doesn't open on top of the first.
        ModuleUI::clearAllWindow();
    }
}

}  // namespace
}  // namespace Orvanta
