#pragma once

#include <map>
#include <string>
#include <vector>

#include "server/pending/BattleReport.h"
#include "server/transport/Done.h"

namespace Orvanta {

struct OfflineOppEntData;
struct OnlineFakePlayerInfo;
struct PvpBoardData;
struct PvpEndData;
struct PvpLogData;
struct PvpOppProfileData;
struct PvpResultData;

// The arena and other players' teams.
class WebServersArena {
public:
    using OppTeam = std::map<int, OfflineOppEntData>;
    // Asks only while the record has no opponents: who wants others empties that list first.
    static void getPvpOppList(const Done<const std::vector<PvpOppProfileData>&>& done, int refreshKind);
    static void getOppCharMap(const std::string& recordId, const Done<const OppTeam&>& done);
    static void uploadPvpCharMap(const Done<>& done);
    static BattleReport describeEnd(const PvpEndData& end);
    static void commitPvpEndResult(const PvpEndData& end, const Done<const PvpResultData&>& done);
    // These two never tell of a failed request.
    static void getSelfPvpRank(const Done<const PvpBoardData&>& done);
    static void getPvpBoardDataVec(int start, int length, const Done<const std::vector<PvpBoardData>&>& done);
    static void getPvpLogDataMap(const Done<const std::map<std::string, PvpLogData>&>& done);
    static void clearPvpEnterCD(const Done<>& done);
    static void soulPillage(int soulId, const std::string& userId, const Done<const OppTeam&>& done);
    static void requestFakePlayerDetailInfo(const std::string& recordId,
                                            const Done<const OnlineFakePlayerInfo&>& done);
};

}  // namespace Orvanta
