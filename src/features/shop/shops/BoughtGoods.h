#pragma once

#include <string>

#include "engine/scene/Node.h"
#include "player/money/Payment.h"

namespace Orvanta {

// The icon swells and fades over its box.
void showBoughtIcon(Node& box, const std::string& icon);
// The price rises and fades over the button that paid it.
void showPaidPrice(Node& button, int price, CoinType coin);

}  // namespace Orvanta
