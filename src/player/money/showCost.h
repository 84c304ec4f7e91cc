#pragma once

#include <string>

#include "core/widgets/CoinIcon.h"

namespace Orvanta {

class ButtonWithLabel;

// A button's text and its price, which is red when the player lacks the money.
void showCost(ButtonWithLabel& button, const std::string& text, CoinType coin, int cost);

}  // namespace Orvanta
