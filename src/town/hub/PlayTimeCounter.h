#pragma once

namespace Orvanta {

// Counts the day's play time of a player under the limit, in every scene, until another player logs in.
void startPlayTimeCounter();

}  // namespace Orvanta
