#pragma once

#include <functional>

#include "engine/base/Value.h"

namespace Orvanta {

// The player's record comes anew, as after a payment, and has no news.
void bringNewRecord();
// The same with some copper that he hasn't seen, so that what is in sight follows.
void bringNews();
// Has the server number these two of a map of the player's record the other way round, as if the game had
// just gained them.
void swapNumbers(Value& owned, int one, int other);
// The same for two heroes, with what they wear.
void swapHeroes(Value& player, int one, int other);

// With JOURNEY_RECORDS=quiet one comes while a journey waits after a step, wherever the game itself may ask
// for one. The test fails when it changes what was chosen, typed, ticked, scrolled or open. "nap" is a phone
// that has slept, so that windows follow the record or close: then the log tells of each change. False when
// nothing has been done, and no time has passed.
bool letRecordCome(float seconds, const std::function<void()>& nextFrame);

}  // namespace Orvanta
