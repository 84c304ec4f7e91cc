#pragma once

#include <functional>

// With JOURNEY_RECORDS=quiet the player's record comes anew after each step of a journey, wherever the game
// itself may ask for one, and has no news: nothing may change. "nap" is a phone that has slept, so that
// windows follow the record or close; "none" takes the same time without one, to tell what only the time
// breaks. What was chosen or on the screen before and isn't after it, or the other way round, is printed with
// "RECORD".
namespace Orvanta {

void letRecordCome(const std::function<void()>& nextFrame);

}  // namespace Orvanta
