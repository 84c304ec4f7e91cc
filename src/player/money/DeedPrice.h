#pragma once

#include "core/widgets/CoinIcon.h"
#include "record/types/Ingredient.h"

namespace Orvanta {

// What a deed of the server costs; a negative price is what it brings. Its answer may tell the money that is
// left, which then has the price taken off already. Else the game takes it.
class DeedPrice {
public:
    // As the request goes out.
    DeedPrice(int cost, CoinType coin);
    // Once the answer is read.
    void take() const;
    // With the total that a caller has read itself; the present one is none.
    void takeWith(int total) const;
    // Counts it for the achievements, too.
    void settle() const;

private:
    int m_cost;
    CoinType m_coin;
    int m_timesTold;
};

// The same for materials.
class DeedMaterials {
public:
    explicit DeedMaterials(const std::vector<Ingredient>& materials);
    void take() const;

private:
    struct Heap {
        Ingredient needed;
        int before;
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
    int m_timesTold;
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
