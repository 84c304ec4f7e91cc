#include "player/money/DeedPrice.h"

#include "player/money/Payment.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

int s_goldTold = 0, s_copperTold = 0;

GameRecord& record() {
    return *GameRecord::getInstance();
}

int getTimesTold(CoinType coin) {
    return coin == CoinType::Gold ? s_goldTold : coin == CoinType::Copper ? s_copperTold : 0;
}

}  // namespace

DeedPrice::DeedPrice(int cost, CoinType coin) : m_cost(cost), m_coin(coin), m_timesTold(getTimesTold(coin)) {}

void DeedPrice::take() const {
    if (getTimesTold(m_coin) != m_timesTold || !checkCanPayCost(m_cost, m_coin, false)) return;
    if (m_coin == CoinType::Gold)
        record().addGoldCoin(-m_cost);
    else if (m_coin == CoinType::Copper)
        record().addCopperCoin(-m_cost);
    else
        pay(m_cost, m_coin);
}

void DeedPrice::takeWith(int total) const {
    if (total != getOwnedCoins(m_coin))
        m_coin == CoinType::Gold ? takeGoldTotal(total) : takeCopperTotal(total);
    take();
}

void DeedPrice::settle() const {
    take();
    if (m_cost < 1) return;
    if (m_coin == CoinType::Gold) countGoldSpent(m_cost);
    if (m_coin == CoinType::Copper) countCopperSpent(m_cost);
}

DeedMaterials::DeedMaterials(const std::vector<Ingredient>& materials) {
    for (const Ingredient& one : materials) m_heaps.push_back({one, record().getItemInfoItemCount(one.id)});
}

void DeedMaterials::take() const {
    for (const Heap& heap : m_heaps)
        if (record().getItemInfoItemCount(heap.needed.id) == heap.before) reduceIngredient({heap.needed});
}

DeedEnergy::DeedEnergy(int cost) : m_cost(cost), m_before(record().getEnergyNum()) {}

void DeedEnergy::take() const {
    if (record().getEnergyNum() == m_before) record().addEnergy(-m_cost);
}

void takeGoldTotal(int gold) {
    ++s_goldTold;
    record().setGoldCoin(gold);
}

void takeCopperTotal(int copper) {
    ++s_copperTold;
    record().setCopperCoin(copper);
}

}  // namespace Orvanta
