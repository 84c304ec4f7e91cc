#pragma once

#include <set>

#include "journeys/support/Chance.h"
#include "journeys/support/Town.h"
#include "journeys/support/WaysOut.h"

namespace Orvanta {

// Taps, drags, holds and presses keys at random, with a liking for what it hasn't touched yet, and often
// faster than the animations.
class RestlessPlayer {
public:
    void makeGesture();
    void pause();
    void goHome();

    // The classes of the windows and scenes that it has been in.
    const std::set<std::string>& getPlacesSeen() const { return m_placesSeen; }

private:
    Spot chooseSpot();
    static Vec2 anyPoint();
    void touchSpot(const Spot& spot);
    // A finger of its own, which stays down for some gestures.
    void holdOrLetGo();
    void letGo();
    void typeSomething();
    void expectNoWindowTwice();
    void note(const std::string& deed);

    std::map<std::string, int> m_touches;
    std::set<std::string> m_placesSeen;
    bool m_isHolding = false;
    bool m_hasUsedTwoFingers = false;
};

}  // namespace Orvanta
