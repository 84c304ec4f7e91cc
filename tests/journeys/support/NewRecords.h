#pragma once

#include <functional>

namespace Orvanta {

// The player's record comes anew, as after a payment, and has no news.
void bringNewRecord();

// With JOURNEY_RECORDS=quiet one comes while a journey waits after a step, wherever the game itself may ask
// for one. The test fails when it changes what was chosen, typed, ticked, scrolled or open. "nap" is a phone
// that has slept, so that windows follow the record or close: then the log tells of each change. False when
// nothing has been done, and no time has passed.
bool letRecordCome(float seconds, const std::function<void()>& nextFrame);

}  // namespace Orvanta
