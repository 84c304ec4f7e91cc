#pragma once

#include "journeys/support/Agreement.h"
#include "journeys/support/Battle.h"
#include "stages/chapters/SectionUI.h"
#include "stages/chapters/StageChoose.h"

// The main road: between town, map, stage window and battle.
namespace Orvanta {

// The veteran, so far and in the town, with a fighter who makes short work of them.
void enterAfterStage(int count, const Preparation& prepare = nullptr);

inline SectionUI& map() {
    return *StageChoose::getInstance()->getMap();
}
bool isLocked(const std::string& stage);
std::size_t starsOn(const std::string& stage);

// From the town.
void openMap();
// Until nothing moves on it any more.
void waitForMap(Place place = Place::current());
void tapStage(const std::string& stage, Place place = Place::current());
// In the window before a fight.
std::vector<int> getTeam();
// By the item box of the stage window.
void takeAlong(const std::string& itemId);
// From the stage window to the result's exits.
void fightAndWin(Place place = Place::current());
void winTheBattle(Place place = Place::current());
// From the map back to the map.
void play(const std::string& stage, Place place = Place::current());

// By the items' names.
using Counts = std::map<std::string, int>;
// What the stage window says that there is to win.
Counts readPromises();
Counts countOwned(const Counts& names);

}  // namespace Orvanta
