#pragma once

#include <string>

#include "engine/scene/Node.h"
#include "player/money/Payment.h"

namespace Orvanta {

struct ItemDataInfo;

// Adds what the server has sold to the record, and saves. False for a kind that the game doesn't add itself.
bool addBoughtGoods(const ItemDataInfo& item, int count);

// The icon swells and fades over its box.
void showBoughtIcon(Node& box, const std::string& icon);
// The price rises and fades over the button that paid it.
void showPaidPrice(Node& button, int price, CoinType coin);

}  // namespace Orvanta
