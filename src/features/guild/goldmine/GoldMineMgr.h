#pragma once

#include <functional>
#include <optional>
#include <string>

#include "core/base/Observable.h"
#include "engine/base/Value.h"
#include "features/guild/goldmine/GoldMineState.h"
#include "features/guild/goldmine/GoldMineTables.h"
#include "features/guild/goldmine/IGoldMineObserver.h"
#include "server/pending/BattleReport.h"

namespace Orvanta {

class ReplyObject;

// The one door to the gold mine. Requests answer whether they are on their way; one that isn't calls back
// with a failure at once, and the observers hear nothing of it.
class GoldMineMgr : public Observable<IGoldMineObserver>, public GoldMineTables, public GoldMineState {
public:
    using Callback = std::function<void(bool isOk)>;

    static GoldMineMgr* getInstance();
    // The tables and the observers stay.
    void forgetPlayer();

    const GoldMineLevelCfg& getSelfMineLevelCfg(int mineId) const;
    bool getMineIsUnlock(Text userId, int mineId) const {
        return getTeamLevel(userId) >= getMineUnlockLevel(mineId);
    }
    // Any mine, as long as raids are left.
    bool canSteal(Text /*userId*/, int /*mineId*/) const { return getLeftStealCount() > 0; }
    int getLeftStealCount() const;
    bool canUpgrade(int mineId) const;
    // The price alone is not enough.
    bool enoughMoneyForHireMining(int mineId) const;

    // Unless forced, mines are fetched once in five seconds.
    bool reqSelfMineData(bool isForced, const Callback& done);
    bool reqOnlineMineData(Text userId, const Callback& done);
    bool reqUpgrade(int mineId, const Callback& done);
    bool reqMiningBySelf(int mineId, const Callback& done);
    bool reqMiningByHire(int mineId, Text userId, const Callback& done);
    bool reqClaim(int mineId);
    bool reqLog();
    bool reqUploadDefendDataIfNeed();

    // The first leads into a battle, the second when the mine is guarded.
    bool reqMiningByPillage(int mineId, Text userId, const Callback& done);
    bool reqSteal(Text userId, int mineId);
    bool reqMiningPillageReport(int mineId, Text userId, bool isWin, const Callback& done);
    bool reqStealReport(Text userId, int mineId, bool isWin, const Callback& done);
    // These three answer nothing, and do nothing, when the battle is not about a mine.
    std::optional<BattleReport> describeWin();
    bool handleInbreakPvpShowResuilt(bool isWin);
    bool comeBackFromPvpResult();
    void clearPvpFightingState() { m_raid.isPending = false; }
    void showStealReportResultLayer(bool isWin);
    // What the last steal has brought.
    int getStealCopper() const { return m_stealCopper; }
    bool isFightPillage() const { return m_raid.isPillage; }

private:
    struct Request;
    struct Raid {
        // From the battle's start until the town.
        bool isPending = false;
        bool isPillage = true;
        std::string target;
        // The player's own when somebody is forced to work, else the target's.
        int mineId = 0;
    };

    bool request(const Request& steps);
    Callback tellingStatus(int mineId);
    Callback concludingRaid(bool isWin);
    void takeOwnMine(const ReplyObject& reply, int mineId);
    void takeStealCount(const ReplyObject& reply);
    void takeSteal(const ReplyObject& reply, Text userId, int mineId);
    void beginRaid(const ReplyObject& reply, const Raid& raid);

    Raid m_raid;
    int m_stealCopper = 0;
};

}  // namespace Orvanta
