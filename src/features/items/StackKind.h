#pragma once

#include "config/GameTypes.h"

namespace Orvanta {

// A kind of item that the player holds by count.
struct StackKind {
    using Sold = std::function<void()>;

    ItemType type;
    // The tab of the bag that lists it.
    ItemType tab;
    void (*add)(const std::string& itemId, int count);
    // Calls back after a success only.
    std::function<void(const std::string& itemId, int count, const Sold& sold)> sell;
    // After every sale, not only after that of the last piece.
    bool isAlwaysRelisted = false;
};

// Null for equipment, and for what the bag doesn't sell.
const StackKind* findStackKind(ItemType type);

}  // namespace Orvanta
