#pragma once

#include "modes/pvp/live/MultiPlayDelegate.h"

namespace Orvanta {

// Whether one device of a live match may say this to the other one, which is in that state. `subject` is the
// player that the message speaks of: the sender itself when it names nobody.
bool mayBeSaid(int messageId, int sender, int subject, MultiPlayDelegate::State state);

}  // namespace Orvanta
