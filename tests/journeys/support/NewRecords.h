#pragma once

#include <functional>

namespace Orvanta {

// The player's record comes anew, as after a payment, and has no news.
void bringNewRecord();

// With JOURNEY_RECORDS=quiet one comes after each step of a journey, wherever the game itself may ask for
// one: nothing may change. "nap" is a phone that has slept, so that windows follow the record or close;
// "none" takes the same time without one, to tell what only the time breaks. What was chosen or on the screen
// before and isn't after it, or the other way round, is printed with "RECORD".
void letRecordCome(const std::function<void()>& nextFrame);

}  // namespace Orvanta
