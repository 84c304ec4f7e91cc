#pragma once

#include <string>

#include "server/transport/Silence.h"

namespace Orvanta {

// All that server functions give to the player or take, as a text. What also changes by itself, such as the
// energy, is not in it.
std::string describePlayer();

// The way to see in the player's record whether a request was carried out: `{Failure::retry, deed}`. It sees
// any change; a function whose trace is elsewhere looks there.
inline constexpr auto deed = [] { return describePlayer(); };

// For the way into a battle, which may cost energy alone.
extern const Silence entry;
// For the forge, whose bench takes the materials before the server does: they come back when no work has begun.
extern const Silence forging;

}  // namespace Orvanta
