#pragma once

#include <string>

#include "engine/scene/Node.h"
#include "player/money/Payment.h"

namespace Orvanta {

struct ShopSellData;

// Adds what the server has sold to the record, and saves.
void addBoughtGoods(const ShopSellData& offer);

// The icon swells and fades over its box.
void showBoughtIcon(Node& box, const std::string& icon);
// The price rises and fades over the button that paid it.
void showPaidPrice(Node& button, int price, CoinType coin);

}  // namespace Orvanta
