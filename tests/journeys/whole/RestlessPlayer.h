#pragma once

#include <random>

#include "journeys/support/Town.h"

namespace Orvanta {

// Taps, drags, holds and presses keys at random, with a liking for what it hasn't touched yet, and often
// faster than the animations.
class RestlessPlayer : public Journey {
public:
    void seed(unsigned seed) { m_chance.seed(seed); }
    bool happens(double probability) { return std::bernoulli_distribution(probability)(m_chance); }
    template <class List>
    auto anyOf(const List& list) {
        return list[m_chance() % list.size()];
    }

    void makeGesture();
    void pause();
    struct Spot {
        std::string name;
        Vec2 point;
    };
    // What can be touched in the window in front.
    static std::vector<Spot> findSpots();
    static bool leadsOut(const Spot& spot);

    // By the ways out that are in sight, to a town that answers.
    void goHome();
    // Or a deed whose reply is lost would seem to be done.
    void expectNothingNewInTheRecord();

    // The classes of the windows and scenes that it has been in.
    const std::set<std::string>& getPlacesSeen() const { return m_placesSeen; }

private:
    Spot chooseLeastTouched(const std::vector<Spot>& spots, std::map<std::string, int>& touches);
    Spot chooseSpot();
    Vec2 anyPoint();
    void touchSpot(const Spot& spot);
    // A finger of its own, which stays down for some gestures.
    void holdOrLetGo();
    void letGo();
    void typeSomething();
    bool declineQuitting();
    void waitForAnswers();
    bool fightItOut();
    void tryWayOut(std::map<std::string, int>& tries);
    void expectNoWindowTwice();
    void note(const std::string& deed);

    std::mt19937 m_chance;
    std::map<std::string, int> m_touches;
    std::set<std::string> m_placesSeen;
    bool m_isHolding = false;
    bool m_hasUsedTwoFingers = false;
};

}  // namespace Orvanta
