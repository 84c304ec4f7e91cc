#pragma once

namespace Orvanta {

class PriceTag;

// "Cost: " and the price, red when the player lacks the copper. Below 1 there is nothing more to buy: "MAX".
void showCopperCost(PriceTag& tag, int cost);

}  // namespace Orvanta
