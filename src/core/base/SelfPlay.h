#pragma once

namespace Orvanta {

// Whether the game plays itself, in runs that nobody watches. The play-test driver answers.

// In whatever way.
bool playsItself();
// Stages from a tape, of which the server hears nothing.
bool playsTape();
// The tutorial, or all of the game.
bool playsTutorial();
// All of the game: nothing may stand in its way, and nobody closes an alert. The first call decides for good,
// by the account: before a login that is "no".
bool playsWholeGame();

// Then the driver taps a screen that waits for a touch.
void letDriverTap();
// The screen has had its touch.
void stopDriverTap();

}  // namespace Orvanta
