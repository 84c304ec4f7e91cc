#pragma once

#include <cstdint>

namespace engine {
class TextNode;
}

namespace Orvanta {

// The currencies.
enum class CoinType : int { Gold = 1, Copper = 2, Pvp = 4, Guild = 5, Duel = 6 };

// 0 of an unknown currency.
int getOwnedCoins(CoinType type);
// Whether the player has as much; with `pay` it is also taken.
bool checkCanPayCost(int cost, CoinType type, bool pay);
// Takes the price; false when the player doesn't have it.
bool pay(int cost, CoinType type);
// For money that the server has taken: the totals count for achievements.
void countGoldSpent(int cost);
void countCopperSpent(int cost);

// For a price that nobody counts, because the reply is lost: the player had more when this was made.
class UncountedSpending {
public:
    UncountedSpending();
    void count() const;

private:
    std::int64_t m_gold;
    std::int64_t m_copper;
};

// Red when the player can't pay it, else yellow.
void changeCoinLabelColor(engine::TextNode* label, int cost, CoinType type);

}  // namespace Orvanta
