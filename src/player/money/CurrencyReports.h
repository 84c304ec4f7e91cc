#pragma once

#include <string>

namespace Orvanta {

// Where gold came from, as the analytics services number it.
using BonusSource = int;

// Tell the analytics services what the player gains and spends.
void bonusCopper(const char* event, int amount);
void bonusDuelCopper(const char* event, int amount);
void costCopper(const char* event, int amount);
void costPvpCoin(const char* event, int amount);
void costGuildCoin(const char* event, int amount);
void costDuelCoin(const char* event, int amount);
// The gold or copper in a reward.
void analyseRewardBonus(const std::string& reward, BonusSource source, const char* event);

}  // namespace Orvanta
