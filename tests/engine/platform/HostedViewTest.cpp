#include "engine/platform/HostedView.h"

#include "engine/base/Clock.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TextTarget.h"
#include "engine/events/TouchListener.h"
#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

using namespace engine;

namespace {

// An app that tells from a thread of its own.
class HostedViewTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        auto hosted = std::make_unique<HostedView>(ContextAttributes());
        view = hosted.get();
        director().setView(std::move(hosted));
        view->setLifecycleHandler([this](View::Lifecycle change) {
            told += change == View::Lifecycle::background ? "away " : "back ";
        });
        Scene* scene = runScene();
        TouchListener* listener = TouchListener::create();
        listener->onTouchBegan = [this](Touch* touch, Event*) {
            const Vec2 at = touch->getLocation();
            told += std::to_string(std::lround(at.x)) + "," + std::to_string(std::lround(at.y)) + " ";
            return true;
        };
        Node::events().addListener(listener, scene);
    }

    void frame() {
        view->pollInput();
        step();
    }

    HostedView* view = nullptr;
    std::string told;
};

TEST_F(HostedViewTest, WhatOtherThreadsTellWaitsForTheNextFrame) {
    std::thread([&] {
        view->resize({2272, 1280});
        view->touch(0, TouchPhase::began, {200, 80});
        view->change(View::Lifecycle::foreground);
    }).join();
    step();
    EXPECT_EQ(told, "");
    frame();
    EXPECT_EQ(told, "back 100,600 ");
}

TEST_F(HostedViewTest, APauseReturnsOnceTheGameHasHeardIt) {
    std::thread app([&] { view->change(View::Lifecycle::background); });
    while (told.empty()) frame();
    app.join();
    EXPECT_EQ(told, "away ");
    // Nobody draws any more.
    std::thread([&] { view->change(View::Lifecycle::background); }).join();
    // On the thread that draws there is nobody to wait for.
    view->change(View::Lifecycle::foreground);
    EXPECT_EQ(told, "away away back ");
}

TEST_F(HostedViewTest, TheKeyboardOpensAndClosesWithTheText) {
    struct Field : TextTarget {
        void insertText(const std::string& letters) override { text += letters; }
        void deleteBackward() override {}
        void finishText() override { Node::events().setTextTarget(nullptr); }
        std::string text;
    } field;
    view->onTyping = [this](bool begins) { told += begins ? "open " : "close "; };
    Node::events().setTextTarget(&field);
    frame();
    view->type("\u6b66");
    frame();
    // The next activity has a keyboard of its own.
    view->renewContext();
    frame();
    view->press(KeyCode::escape, true);
    frame();
    frame();
    EXPECT_EQ(told, "open open close ");
    EXPECT_EQ(field.text, "\u6b66");
}

}  // namespace
