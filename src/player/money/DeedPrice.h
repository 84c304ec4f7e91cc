#pragma once

#include "core/widgets/CoinIcon.h"
#include "record/Untold.h"
#include "record/types/Ingredient.h"

namespace Orvanta {

// What a deed of the server costs; a negative price is what it brings. Its answer may tell the money that is
// left, which then has the price taken off already. Else the game takes it.
class DeedPrice {
public:
    // As the request goes out.
    DeedPrice(int cost, CoinType coin);
    // Once the answer is read. What is spent counts for the achievements.
    void take() const { take(m_cost); }
    // The answer has told what it costs, or brings.
    void take(int cost) const;

private:
    int m_cost;
    CoinType m_coin;
    Untold m_isUntold;
};

// The same for materials.
class DeedMaterials {
public:
    explicit DeedMaterials(const std::vector<Ingredient>& materials);
    void take() const;

private:
    struct Heap {
        Ingredient needed;
        Untold isUntold;
    };
    std::vector<Heap> m_heaps;
};

// And for energy.
class DeedEnergy {
public:
    explicit DeedEnergy(int cost);
    // Of so many rounds.
    void take(int times = 1) const;

private:
    int m_cost;
    Untold m_isUntold;
};

// For the request's completion, which finds the price taken.
template <class Done>
auto afterPaying(int cost, CoinType coin, const Done& done) {
    return [price = DeedPrice(cost, coin), done](bool isOk, const auto&... values) {
        if (isOk) price.take();
        done(isOk, values...);
    };
}

// The server has told what the player has left.
void takeGoldTotal(int gold);
void takeCopperTotal(int copper);
void takeEnergyTotal(int energy);

}  // namespace Orvanta
