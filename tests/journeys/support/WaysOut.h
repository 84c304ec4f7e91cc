#pragma once

#include <map>

#include "journeys/support/Journey.h"

// How somebody who knows nothing of the game finds out of it again, wherever he is.
namespace Orvanta {

struct Spot {
    std::string name;
    Vec2 point;
};
// What can be touched in the window in front.
std::vector<Spot> findSpots();
bool leadsOut(const Spot& spot);
// By chance, one that was touched least.
Spot chooseLeastTouched(const std::vector<Spot>& spots, std::map<std::string, int>& touches);
std::string classOf(const Node& node);

// To the town. Who knows a way out of what is in front takes it, and answers that.
void findHome(const std::function<bool()>& takeOwnWay = nullptr);
// To a town that answers.
void goHome();
// One step of it each.
void waitForAnswers();
bool declineQuitting();
bool fightItOut();
void tryWayOut(std::map<std::string, int>& tries);

}  // namespace Orvanta
