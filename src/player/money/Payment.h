#pragma once

#include <cstdint>

#include "core/widgets/CoinIcon.h"

namespace engine {
class TextNode;
}

namespace Orvanta {

// 0 of an unknown currency.
int getOwnedCoins(CoinType type);
// Whether the player has as much; with `isPaid` it is also taken.
bool checkCanPayCost(int cost, CoinType type, bool isPaid);
// Takes the price; false when the player doesn't have it.
bool pay(int cost, CoinType type);
// The two halves of `pay`: the totals of what was spent count for achievements. What a deed of the server
// costs is for `DeedPrice`.
bool takeCoins(int cost, CoinType type);
void countSpent(int cost, CoinType type);
void countGoldSpent(int cost);
void countCopperSpent(int cost);
// What the deed that is just being answered has cost, where only the server knows the price. An answer that
// doesn't tell the copper leaves that to the next record.
void countCopperSpentByDeed();

// The price of a deed whose answer is lost. Only the server's record tells it, and whether there is one.
class UncountedSpending {
public:
    // Before the record comes.
    UncountedSpending();
    // The player has so much less in it.
    void readPrice();
    void count() const;

private:
    std::int64_t m_gold;
    std::int64_t m_copper;
};

// While one lives, prices are taken and not counted: the record has told them already.
class SpendingCounted {
public:
    SpendingCounted();
    ~SpendingCounted();
    SpendingCounted(const SpendingCounted&) = delete;
    SpendingCounted& operator=(const SpendingCounted&) = delete;
};

// Red when the player can't pay it, else yellow.
void changeCoinLabelColor(engine::TextNode* label, int cost, CoinType type);

}  // namespace Orvanta
