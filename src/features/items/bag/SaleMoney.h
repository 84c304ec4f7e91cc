#pragma once

#include "player/money/DeedPrice.h"

namespace Orvanta {

struct ItemDataInfo;

CoinType getSaleCurrency(const ItemDataInfo& item);
// Gold or copper; an item of another price type brings nothing.
DeedPrice getSaleGain(const ItemDataInfo& item, int price);
void creditSale(const DeedPrice& gain);

}  // namespace Orvanta
