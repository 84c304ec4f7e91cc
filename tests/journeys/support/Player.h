#pragma once

#include <functional>
#include <string>

#include "core/windows/ModuleUI.h"
#include "engine/events/EventDispatcher.h"
#include "journeys/support/Reading.h"
#include "journeys/support/Screen.h"
#include "support/EngineTest.h"

namespace Orvanta {

// The window on top, when it is of this class.
template <class Window = ModuleUI>
Window* topWindow() {
    const auto& windows = ModuleUI::s_waitingStack;
    return windows.empty() ? nullptr : dynamic_cast<Window*>(windows.back().get());
}

// The eyes and fingers of a journey. What a player couldn't do ends the test, and says what was in the way.
class Player : public EngineTest {
public:
    static constexpr float kJourneyFrame = 1.0f / 30;
    // Seconds that a player waits for something to come.
    static constexpr float kPatience = 10;

    // Waits until it can be touched, taps it, and watches for a moment what happens.
    void tap(const Target& target);
    void tapItem(const std::string& itemId, Place place = Place::current()) { tap(itemBox(itemId, place)); }
    // Without the moment afterwards. A second one on the same target doesn't wait for the first one's reply.
    void tapHastily(const Target& target);
    // Whoever takes the touch.
    void tapAt(const Vec2& point);
    void hold(const Target& target, float seconds);
    // The finger stays down until it is lifted.
    void touch(const Target& target, int finger = 0);
    void touchAt(const Vec2& point, int finger = 0);
    void slideTo(const Vec2& point, float seconds, int finger = 0);
    void lift(int finger = 0);
    void drag(const Target& target, const Vec2& distance, float seconds = 0.3f);
    // Drags the list that it lies in; a list that is filled as it goes must be named.
    void scrollTo(const Target& target);
    void scrollTo(const Target& target, const Target& list);
    // In the town or another hub, which is dragged until the thing is near the middle.
    void tapInWorld(const std::string& name);
    void dragWorld(float distance);
    void typeInto(const Target& field, const std::string& text);
    void pressKey(KeyCode code, float seconds = 0);

    // Some text in sight has these words in it.
    testing::AssertionResult sees(const std::string& words) const;
    bool isShown(const Target& target) const;
    // The red one, for something that waits behind this button.
    bool hasDot(const std::string& button) const { return isShown(button + "/_TopRightNoticeSpr"); }
    // The texts in it, with spaces between.
    Reading textOf(const Target& target);
    // The first number in that.
    int numberOf(const Target& target);
    template <class T = Node>
    T& find(const Target& target) {
        auto* node = dynamic_cast<T*>(&waitFor(target));
        if (!node) giveUp(target.description + " is of another class", target.place);
        return *node;
    }

    void wait(float seconds);
    Node& waitFor(const Target& target, float limit = kPatience);
    void waitUntil(const std::function<bool()>& isSo, float limit = kPatience,
                   Place place = Place::current());

    // Ends a step: no key may show, and with JOURNEY_PICTURES the screen is saved under this name.
    virtual void look(const std::string& name);
    [[noreturn]] virtual void giveUp(const std::string& why, const Place& place);
    // Whoever would have to give up turns back, and the journey goes on. Answers whether all is done.
    bool attempt(const std::function<void()>& act);

    // One frame of the game, and what goes on beside it.
    virtual void nextFrame() = 0;
    // Null: none are wanted.
    static const char* getPictureFolder();

private:
    struct Hindrance {
        std::string why;
    };

    // Frames until it is so; false when the time is over first.
    bool passTime(float limit, const std::function<bool()>& isSo);
    void waitForRest(const Target& target);
    // What kept the finger from the target; empty when it lies on it now.
    std::string tryTouch(const Target& target, int finger);
    void sendTouch(int finger, TouchPhase phase, const Vec2& point);
    void dragSlowly(Node& list, const Vec2& distance);
    void savePicture(const std::string& name);

    std::map<int, Vec2> m_fingers;
    std::string m_hastyTarget;
    bool m_isAttempting = false;
    std::set<std::string> m_keysSeen;
    int m_pictureCount = 0;
};

}  // namespace Orvanta
