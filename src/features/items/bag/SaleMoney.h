#pragma once

#include "player/money/Payment.h"

namespace Orvanta {

struct ItemDataInfo;

CoinType getSaleCurrency(const ItemDataInfo& item);
// Adds the price to the player's gold or copper; an item of another price type brings nothing.
void creditSale(const ItemDataInfo& item, int price);

}  // namespace Orvanta
