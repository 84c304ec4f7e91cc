#pragma once

#include "journeys/support/Journey.h"

// What a player does alike in many windows.
namespace Orvanta {

// A request is under way that the player has to wait for.
bool isWaiting();

// The first that shows, in the window on top if there is one.
bool tapOneOf(std::initializer_list<const char*> names);
// By the windows' own ways out.
void closeAll();
// So many stay open.
void leaveWindowsAbove(std::size_t depth);

// All that the window in front has ready for the player. Answers how much it was.
int takeGifts();

}  // namespace Orvanta
