#include "journeys/support/DeedTraces.h"

#include <gtest/gtest.h>

#include "journeys/support/RequestKinds.h"
#include "journeys/support/describeServersPlayer.h"
#include "journeys/support/hasContentChanged.h"
#include "server/pending/BattleRules.h"
#include "server/transport/DeedQueue.h"
#include "testing/server/ServerAccounts.h"

namespace Orvanta {
namespace {

// Their operations ask otherwise after a silence: another function, or a value of the record.
constexpr char kShownElsewhere[] = R"(
    getOneMailReward getAllMailReward getFriendEnergy getAllFriendEnergy giftFriendEnergy giftAllFriendEnergy
    stage/enter enterFortStage startHitPubBoss resetDuel towerSweepStart refreshShopList exitGuild
    upgradeGuildBuildLevel takeHangupTask refreshHangupTasks oreMining oreSteal uploadCacheWebserversOper)";

// They begin what costs and pays nothing yet: after a silence the player begins anew.
constexpr char kBeginnings[] = "tovixpay oreImpressMining soulPillage";

// No window asks for them.
constexpr char kUnused[] = "reborn";

bool isJudgedByDescription(const std::string& function) {
    static const std::set<std::string> exceptions = [] {
        std::set<std::string> names = namesIn(kShownElsewhere);
        for (const char* more : {kBeginnings, kUnused}) names.merge(namesIn(more));
        return names;
    }();
    return !harmlessFunctions().contains(function) && !BattleRules::all().contains(function) &&
           !exceptions.contains(function);
}

}  // namespace

void DeedTraces::beforeCall(const std::string& function, const std::string& session) {
    m_before.reset();
    // Describing takes longer than the deed, and other journeys look at the same one.
    if (!DeedQueue::isBusy() || !isJudgedByDescription(function) || !m_seen.insert(function).second) return;
    m_player = readPlayer(session);
    if (!m_player.empty()) m_before = describeServersPlayer(m_accounts, session);
}

void DeedTraces::afterCall(const std::string& function, const std::string& session) {
    if (!m_before || !hasContentChanged(m_player, readPlayer(session))) return;
    if (describeServersPlayer(m_accounts, session) == *m_before)
        ADD_FAILURE() << function << " has changed nothing that describePlayer tells";
}

std::string DeedTraces::readPlayer(const std::string& session) const {
    const ServerAccounts::Session* owner = m_accounts.findSession(session);
    return owner ? m_accounts.readPlayer(owner->account, owner->serverId) : "";
}

}  // namespace Orvanta
