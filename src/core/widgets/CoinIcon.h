#pragma once

#include <string>

#include "core/player/Payment.h"

namespace Orvanta {

// The picture of a currency: gold, or copper for all others.
std::string getCoinIconPath(CoinType type);

}  // namespace Orvanta
