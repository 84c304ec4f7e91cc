/*
 * Checks who hears a key: the listeners on stage, or the text field being typed into. The fixture
 * is that field itself, as a TextTarget, and it writes typed text and listener calls into one
 * string, so their order shows too. A plus marks a press and a minus a release.
 */
#include "engine/events/EventDispatcher.h"
#include "engine/events/KeyListener.h"
#include "engine/events/TextTarget.h"
#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

using namespace engine;

namespace {

class KeyTest : public EngineTest, public TextTarget {
protected:
    KeyListener* make(const std::string& name) {
        KeyListener* listener = KeyListener::create();
        // The name is copied into the function, which outlives this call.
        listener->onKeyPressed = [=, this](KeyCode key, Event*) { note(name + "+", key); };
        listener->onKeyReleased = [=, this](KeyCode key, Event*) { note(name + "-", key); };
        return listener;
    }
    void note(const std::string& text, KeyCode key) {
        heard += text + std::to_string(static_cast<int>(key)) + " ";
    }

    void insertText(const std::string& utf8) override { heard += utf8 + " "; }
    void deleteBackward() override { heard += "delete "; }
    // Gives up the field, so that later keys go to the listeners again.
    void finishText() override { director().events().setTextTarget(nullptr); }

    std::string heard;
};

}  // namespace

TEST_F(KeyTest, EveryListenerOnStageHearsEveryKeyOnce) {
    Scene* scene = runScene();
    const RefPtr<Node> guest = Node::create();
    scene->addChild(guest);
    director().events().addListener(make("scene"), scene);
    director().events().addListener(make("guest"), guest);
    director().events().addListener(make("game"), 1);
    director().events().queueKey(KeyCode::digit9, true);
    // The key is down already, so the second press isn't heard.
    director().events().queueKey(KeyCode::digit9, true);
    step();
    guest->removeFromParent();
    // No release is queued; stopping and starting the animation lets go of the held key. The guest
    // has left by then and doesn't hear it.
    director().stopAnimation();
    director().startAnimation();
    step();
    EXPECT_EQ(heard, "guest+85 scene+85 game+85 scene-85 game-85 ");
}

TEST_F(KeyTest, WhatIsTypedIntoAFieldReachesNoListener) {
    director().events().addListener(make("game"), 1);
    director().events().setTextTarget(this);
    type("9");
    key(KeyCode::digit9);
    key(KeyCode::backspace);
    // Enter ends the typing but isn't passed on itself, neither its press nor its release. The
    // next key is the first one the listener hears.
    key(KeyCode::enter);
    EXPECT_EQ(heard, "9 delete ");
    key(KeyCode::f);
    EXPECT_EQ(heard, "9 delete game+129 game-129 ");
}
