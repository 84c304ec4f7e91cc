#pragma once

#include <functional>

namespace Orvanta {

// The player's record comes anew, as after a payment, and has no news.
void bringNewRecord();

// With JOURNEY_RECORDS=quiet one comes while a journey waits after a step, wherever the game itself may ask
// for one: nothing may change. "nap" is a phone that has slept, so that windows follow the record or close.
// What was chosen or on the screen before and isn't after it, or the other way round, is printed with
// "RECORD". False when nothing has been done, and no time has passed.
bool letRecordCome(float seconds, const std::function<void()>& nextFrame);

}  // namespace Orvanta
