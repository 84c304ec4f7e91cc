#pragma once

#include <functional>

namespace Orvanta {

struct PveDuelBossData;

// The rules of the boss duel that its windows and its battle share.

// Of a boss whom the server has given none: it grows with the ladder and with the player's best power.
int estimateDuelBossLevel();
// What a standing boss has left.
float getDuelBossHpPercent(const PveDuelBossData& boss);
// For a record that the server has sent without a ladder.
void fillPlaceholderLadder();
// False when none is left; the player is told.
bool checkDuelResetIsLeft();
// Calls back when the server has restored the ladder.
void resetDuel(std::function<void()> done);

}  // namespace Orvanta
