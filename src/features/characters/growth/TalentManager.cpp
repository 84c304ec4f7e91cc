/*
 * Holds the ordered talent nodes and the player's state, whose index points at the next node.
 * Server data replaces the state as a whole; only incTalentPoint changes a part of it here. The
 * cost queries combine that state with the copper the player can pay.
 */
#include "features/characters/growth/TalentManager.h"

#include "config/ConfigDataManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "player/money/Payment.h"
#include "player/notices/GlobalObservableCenter.h"
#include "record/PlayerScoped.h"
#include "record/json/JsonReader.h"
#include "record/types/BattlePoint.h"

namespace Orvanta {

namespace {

// Resets the state only; the loaded nodes stay.
const PlayerScoped kForget([] { TalentManager::getInstance()->forgetPlayer(); });

bool hasCopper(int cost) {
    return checkCanPayCost(cost, CoinType::Copper, false);
}

}  // namespace

void TalentManager::loadConfig() {
    JsonDocument nodes;
    ConfigDataManager::getJsonFromFile("data/talent/talent.json", nodes);
    // Emptied first, so that no node of an earlier load remains.
    m_nodes.clear();
    JsonReader::getVectorValue(nodes, m_nodes);
}

void TalentManager::loadOnlineConfig(const JsonValue& config) {
    JsonReader::getVectorOrList(config, "talentList", m_nodes);
}

void TalentManager::incTalentPoint(int count) {
    m_state.points = clampedSum(m_state.points, count);
    GlobalObservableCenter::getInstance()->notifyTalentPointChanged();
}

bool TalentManager::activateCurNode() {
    GlobalObservableCenter::getInstance()->notifyTalentPointChanged();
    return true;
}

const TalentNodeConfig* TalentManager::getCurNodeConfig() const {
    return findRecordAt(m_nodes, m_state.index);
}

const TalentNodeConfig* TalentManager::getOnlineNodeConfig() const {
    if (const TalentNodeConfig* next = getCurNodeConfig()) return next;
    return m_nodes.empty() ? nullptr : &m_nodes.back();
}

bool TalentManager::checkCanActive() const {
    // hasPointForNode also proves that the node exists, so it must stand before the dereference.
    return hasPointForNode() && hasCopper(getCurNodeConfig()->cost);
}

bool TalentManager::isNotOfEnoughMoney() const {
    return hasPointForNode() && !hasCopper(getCurNodeConfig()->cost);
}

int TalentManager::getAutoLevelUpCost() const {
    if (!getCurNodeConfig()) return 0;
    int sum = 0;
    for (int taken = 0; taken < m_state.points; ++taken) {
        const TalentNodeConfig* node = findRecordAt(m_nodes, m_state.index + taken);
        // Tests the running total, not the single cost. With 3 points, 350 copper and costs of
        // 100, 200 and 400, the totals 100 and 300 pass, 700 fails, and the result is 300.
        if (!node || !hasCopper(clampedSum(sum, node->cost))) break;
        sum = clampedSum(sum, node->cost);
    }
    // Without points or enough copper the sum is 0, and the next node's cost is returned as the
    // price to show.
    return sum != 0 ? sum : getCurNodeConfig()->cost;
}

int TalentManager::getPower() const {
    return calcBattlePoint(m_state.atk, m_state.def, m_state.hp, m_state.skill);
}

}  // namespace Orvanta
