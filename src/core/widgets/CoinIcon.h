#pragma once

#include <string>

namespace Orvanta {

// The currencies.
enum class CoinType : int { Gold = 1, Copper = 2, Pvp = 4, Guild = 5, Duel = 6 };

// The picture of a currency. An unknown one looks like copper.
std::string getCoinIconPath(CoinType type);

}  // namespace Orvanta
