#include "player/money/DeedPrice.h"

#include "player/money/Payment.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

int s_goldTold = 0, s_copperTold = 0, s_energyTold = 0;

GameRecord& record() {
    return *GameRecord::getInstance();
}

int getTimesTold(CoinType coin) {
    return coin == CoinType::Gold ? s_goldTold : coin == CoinType::Copper ? s_copperTold : 0;
}

}  // namespace

DeedPrice::DeedPrice(int cost, CoinType coin) : m_cost(cost), m_coin(coin), m_timesTold(getTimesTold(coin)) {}

void DeedPrice::take() const {
    if (getTimesTold(m_coin) == m_timesTold) takeCoins(m_cost, m_coin);
}

void DeedPrice::takeWith(int total) const {
    if (total != getOwnedCoins(m_coin))
        m_coin == CoinType::Gold ? takeGoldTotal(total) : takeCopperTotal(total);
    take();
}

void DeedPrice::settle() const {
    take();
    if (m_cost > 0) countSpent(m_cost, m_coin);
}

DeedMaterials::DeedMaterials(const std::vector<Ingredient>& materials) {
    for (const Ingredient& one : materials) m_heaps.push_back({one, record().getItemInfoItemCount(one.id)});
}

void DeedMaterials::take() const {
    for (const Heap& heap : m_heaps)
        if (record().getItemInfoItemCount(heap.needed.id) == heap.before) reduceIngredient({heap.needed});
}

DeedEnergy::DeedEnergy(int cost) : m_cost(cost), m_timesTold(s_energyTold) {}

void DeedEnergy::take(int times) const {
    if (s_energyTold == m_timesTold) record().addEnergy(-m_cost * times);
}

void takeGoldTotal(int gold) {
    ++s_goldTold;
    record().setGoldCoin(gold);
}

void takeCopperTotal(int copper) {
    ++s_copperTold;
    record().setCopperCoin(copper);
}

void takeEnergyTotal(int energy) {
    ++s_energyTold;
    record().setEnergyNum(energy);
}

}  // namespace Orvanta
