#include "server/transport/WebServerWaitUI.h"

#include "core/windows/AlertViewUI.h"
#include "engine/ui/Button.h"
#include "server/transport/DelayCallFunc.h"
#include "server/transport/NetworkAlerts.h"
#include "support/WindowTest.h"

namespace Orvanta {
namespace {

class WebServerWaitUITest : public WindowTest {
protected:
    static WebServerWaitUI& ui() { return *WebServerWaitUI::getUI(); }
    static bool isShown() { return ui().getParent() == director().runningScene(); }
};

}  // namespace

TEST_F(WebServerWaitUITest, RequestsShowItOnlyAfterAWhile) {
    ui().showForWeb(1);
    run(0.9f);
    EXPECT_FALSE(isShown());
    run(0.3f);
    EXPECT_TRUE(isShown());
    // Another one sets the time back.
    ui().showForWeb(1);
    EXPECT_FALSE(isShown());
    run(1.2f);
    EXPECT_TRUE(isShown());
    for (const bool stays : {true, false, false}) {
        ui().hideForWeb();
        EXPECT_EQ(isShown(), stays);
    }
    EXPECT_EQ(ui().getRequestCount(), 0);
}

TEST_F(WebServerWaitUITest, WindowsShowItAtOnceAndItFollowsTheScene) {
    ui().showForUI();
    EXPECT_TRUE(isShown());
    enterHost();
    ui().showForUI();
    EXPECT_TRUE(isShown());
    ui().hideForUI();
    EXPECT_TRUE(isShown());
    ui().hideForUI();
    EXPECT_FALSE(isShown());
}

// It takes all touches: a wait that nobody ends must not lock the game.
TEST_F(WebServerWaitUITest, ForgottenWaitsEnd) {
    ui().showForUI();
    ui().showForUI();
    ui().showForWeb(1);
    run(70);
    EXPECT_EQ(ui().getRequestCount(), 3);
    ui().hideForWeb();
    run(29);
    EXPECT_EQ(ui().getRequestCount(), 2);
    run(2);
    EXPECT_FALSE(isShown());
}

// Whether its reply has failed before or after it opened, and whatever has opened since.
TEST_F(WebServerWaitUITest, AWindowThatStaysUnseenEndsWithTheLastWait) {
    const auto openUnseen = [] {
        ModuleUI* unseen = ModuleUI::createDummy();
        ModuleUI::addModuleUI(unseen);
        unseen->setVisible(false);
    };
    openUnseen();
    ui().showForUI();
    run(5);
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
    AlertViewUI* alert = showNetworkAlert("", "failed", nullptr, true);
    EXPECT_FALSE(isShown());
    openUnseen();
    run(2);
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
    EXPECT_TRUE(alert->isOnTop());
}

TEST_F(WebServerWaitUITest, APostponedTapIsMadeUnlessThePhoneFallsAsleep) {
    int taps = 0;
    Button* button = Button::create("UI/Common/round_plus.png");
    director().runningScene()->addChild(button);
    button->setPosition(300, 300);
    button->addClickEventListener([&taps](Ref*) { ++taps; });
    for (const bool fallsAsleep : {false, true}) {
        taps = 0;
        ui().postponeTaps(true);
        press(300, 300);
        if (fallsAsleep) {
            director().stopAnimation();
            director().startAnimation();
        }
        release(300, 300);
        EXPECT_EQ(taps, 0);
        ui().postponeTaps(false);
        step();
        EXPECT_EQ(taps, fallsAsleep ? 0 : 1);
    }
}

TEST_F(WebServerWaitUITest, DelayedCallsEndWithTheirScene) {
    int calls = 0;
    const auto call = [&] { ++calls; };
    DelayCallFunc(call, false);
    DelayCallFunc(call, true);
    run(0.9f);
    EXPECT_EQ(calls, 0);
    run(0.2f);
    EXPECT_EQ(calls, 1);
    DelayCallFunc(call, true);
    enterHost();
    run(2);
    EXPECT_EQ(calls, 1);
}

}  // namespace Orvanta
