#pragma once

#include <map>
#include <string>
#include <vector>

#include "features/guild/goldmine/GoldMinePlayers.h"
#include "record/types/GoldMineRecords.h"

namespace Orvanta {

struct FormerIds;

// The player's mines, defenders and log, and those of the players who were visited, as the server last told
// them.
class GoldMineState : public GoldMinePlayers {
public:
    using Text = const std::string&;

    // Empty for a player who was never fetched.
    const GoldMines& getMineDatas(Text userId = "") const;
    // An unknown mine of a known player is added.
    const GoldMineMineData& getMineData(int mineId) { return getMineData("", mineId); }
    const GoldMineMineData& getMineData(Text userId, int mineId);
    // Adds nothing.
    const GoldMineMineData& findMine(Text userId, int mineId) const;
    bool isGetMineData(Text userId) const { return !getMineDatas(userId).empty(); }

    static bool isIdle(const GoldMineMineData& mine) { return mine.end_time < 1; }
    static bool isWorking(const GoldMineMineData& mine) { return !isIdle(mine) && !isWorkOut(mine); }
    static bool isWorkOut(const GoldMineMineData& mine);
    bool canMining(int mineId) const { return isIdle(findMine("", mineId)); }
    bool canClaim(int mineId) const { return isWorkOut(findMine("", mineId)); }
    // Has beaten off being forced to work this mine of the player's.
    bool isBadFriend(int mineId, Text userId) const;
    // By the player, who can do so once.
    bool isStoleGoldMine(Text userId, int mineId) const { return isStolen(findMine(userId, mineId)); }
    static bool isStolen(const GoldMineMineData& mine);

    // The player's own are the main team until others are chosen.
    const GoldMineDefenders& getDefendDatas(Text userId = "");
    // One who defends already changes places.
    void changeDefend(int slot, int characterId);
    bool isDefendChanged() const;
    // A record may know the chosen ones by other ids.
    void followDefenders(const FormerIds& former);

    // The newest first, with a line of its own for a harvest's extra rewards. There is only the player's.
    std::vector<GoldMineLogData> getLogDatas(Text userId = "") const;

protected:
    // Null for a player who was never fetched.
    GoldMineData* findPlayer(Text userId);

    GoldMineData m_own;
    // -1 for never.
    std::int64_t m_ownFetchTime = -1;
    // As the server has them.
    GoldMineDefenders m_uploadedGuard;
    std::map<std::string, GoldMineOnlineData> m_others;
    std::vector<GoldMineLogData> m_log;
};

}  // namespace Orvanta
