#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>

#include "core/base/Observable.h"
#include "features/companions/souls/ISoulObserver.h"
#include "features/companions/souls/OwnedSouls.h"
#include "server/transport/Silence.h"

namespace Orvanta {

class ReplyObject;

// The one door to souls: it asks the server for their changes, one at a time, and tells its observers.
// A request that is refused answers false and sends nothing.
class SoulMgr : public Observable<ISoulObserver>, public OwnedSouls {
public:
    static SoulMgr* getInstance();

    // The tables stay.
    void forgetPlayer();

    // May run beside another request. Answers at once when souls and targets are there.
    bool reqRefreshData(const std::function<void(bool isOk)>& done);
    bool reqUpgradeLevel(int soulId);
    bool reqUpgradeAdvanceLevel(int soulId);
    bool reqEquipSoul(int soulId, int charInstanceId);
    bool reqLight();
    bool reqClaimLightRewards();
    bool reqDecompose(int soulId, int count);

    // Enters the fight once the server has agreed.
    bool reqPillage(int soulId, const SoulPillageTargetMiniData& target);
    // The result is 1 for a win, 0 for a loss.
    bool reqPillageReport(int soulId, int result);
    void showPillageResult(int result);
    const std::map<std::string, int>& getPillageTmpRewards() const { return m_pillageRewards; }

    // These three answer nothing when the fight is no pillage.
    std::optional<BattleReport> describeWin() const;
    bool handleSoulPillageShowResuilt(bool isWin);
    bool comeBackFromPvpResult();
    void clearPvpFightingState() { m_pillagedSoulId.reset(); }

private:
    struct Request {
        const char* function;
        ValueMap parameters = {};
        // Only after a success.
        std::function<void(const ReplyObject& reply)> take;
        std::function<void(bool isOk)> tell;
        bool isRetrying = false;
        // Where the record doesn't show whether it has arrived.
        std::optional<Silence> silence = {};
    };

    static bool sendDeed(const Request& request);
    static void send(const Request& request);

    void takeGrowth(int soulId, const SoulStepCfg& step, const ReplyObject& reply);
    void takeSummon(const ReplyObject& reply);
    void takeClaim(const ReplyObject& reply);
    void takePillageReport(int soulId, const ReplyObject& reply);

    // Of the last win that was reported.
    std::map<std::string, int> m_pillageRewards;
    // From the start of a fight until the town is entered.
    std::optional<int> m_pillagedSoulId;
};

}  // namespace Orvanta
