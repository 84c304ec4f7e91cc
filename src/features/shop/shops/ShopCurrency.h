#pragma once

#include <string>

#include "player/money/Payment.h"

namespace Orvanta {

// What the shops need to know of a currency.
struct ShopCurrency {
    // An unknown one looks like copper, and every price of it is confirmed.
    static const ShopCurrency& of(int priceType);

    // Prices above it must be confirmed.
    int getConfirmLimit() const;
    void tellShortage() const;
    // For the analytics services.
    void reportCost(const std::string& itemId, int price) const;

    CoinType coin;
    const char* confirmLimitKey;
    const char* confirmKey;
    void (*report)(const char* event, int amount) = nullptr;
    const char* event = nullptr;
    // Null for what can be bought.
    const char* shortageKey = nullptr;
    const char* shortageSound = nullptr;
};

}  // namespace Orvanta
