#include "journeys/support/DeedTraces.h"

#include <gtest/gtest.h>

#include "journeys/support/RequestKinds.h"
#include "journeys/support/ServersPlayer.h"
#include "journeys/support/hasContentChanged.h"
#include "server/pending/BattleRules.h"
#include "server/transport/DeedQueue.h"

namespace Orvanta {
namespace {

// Their operations ask otherwise after a silence: another function, or a value of the record.
constexpr char kShownElsewhere[] = R"(
    getOneMailReward getAllMailReward getFriendEnergy getAllFriendEnergy giftFriendEnergy giftAllFriendEnergy
    stage/enter enterFortStage startHitPubBoss resetDuel towerSweepStart refreshShopList exitGuild
    upgradeGuildBuildLevel takeHangupTask refreshHangupTasks oreMining oreSteal uploadCacheWebserversOper
    claimHangupTask getFortReward getOnlineReward soulClaimSummonReward)";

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
    m_player = m_serversPlayer.read(session);
    if (!m_player.empty()) m_before = m_serversPlayer.describe(session);
}

void DeedTraces::afterCall(const std::string& function, const std::string& session) {
    if (!m_before || !hasContentChanged(m_player, m_serversPlayer.read(session))) return;
    const PlayerDescription& after = m_serversPlayer.describe(session);
    // The game takes no value of the day for a trace close to midnight, though it is told.
    if (after == *m_before && after.ofTheDay.value == m_before->ofTheDay.value)
        ADD_FAILURE() << function << " has changed nothing that describePlayer tells";
}

}  // namespace Orvanta
