#include "player/money/DeedPrice.h"

#include "player/money/Payment.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

GameRecord& record() {
    return *GameRecord::getInstance();
}

// The record's member of what the player has. None tells the guild's coins.
std::vector<std::string> listTotals(CoinType coin) {
    if (coin == CoinType::Gold) return {"gold"};
    if (coin == CoinType::Copper) return {"copper"};
    if (coin == CoinType::Pvp) return {"pvpCoin"};
    if (coin == CoinType::Duel) return {"pveDuelCoin"};
    return {};
}

}  // namespace

DeedPrice::DeedPrice(int cost, CoinType coin) : m_cost(cost), m_coin(coin), m_isUntold(listTotals(coin)) {}

void DeedPrice::take(int cost) const {
    if (m_isUntold) takeCoins(cost, m_coin);
    if (cost > 0) countSpent(cost, m_coin);
}

DeedMaterials::DeedMaterials(const std::vector<Ingredient>& materials) {
    for (const Ingredient& one : materials) m_heaps.push_back({one, Untold({one.id, "materialMap"})});
}

void DeedMaterials::take() const {
    for (const Heap& heap : m_heaps)
        if (heap.isUntold) reduceIngredient({heap.needed});
}

DeedEnergy::DeedEnergy(int cost) : m_cost(cost), m_isUntold({"energy"}) {}

void DeedEnergy::take(int times) const {
    if (m_isUntold) record().addEnergy(-m_cost * times);
}

void takeGoldTotal(int gold) {
    noteTold("gold");
    record().setGoldCoin(gold);
}

void takeCopperTotal(int copper) {
    noteTold("copper");
    record().setCopperCoin(copper);
}

void takeEnergyTotal(int energy) {
    noteTold("energy");
    record().setEnergyNum(energy);
}

}  // namespace Orvanta
