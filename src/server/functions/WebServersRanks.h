#pragma once

#include <string>
#include <vector>

#include "server/transport/Done.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {

struct LeaderBoardData;
struct OnlineLeaderBoardOnlineData;

// Leaderboards.
class WebServersRanks : public ReturnCodes {
public:
    // The board's id and its rows.
    using BoardRows = Done<const std::string&, const std::vector<LeaderBoardData>&>;
    static void reportScore(const std::string& boardId, int score, const Done<>& done);
    // The rank, or -1, and the score.
    static void getSelfRank(const std::string& boardId, const CodeDone<int, int>& done);
    static void getSelfGuildRank(const std::string& boardId, const CodeDone<int, int>& done);
    static void getLeaderBoardData(const std::string& boardId, int start, int length, const BoardRows& done);
    static void getLeaderBoardDataForOY(const std::string& boardId, int start, int length,
                                        const Done<const OnlineLeaderBoardOnlineData&>& done);
    static void rankThumpUp(const std::string& boardId, const std::string& targetRecordId,
                            const BoardRows& done);
};

}  // namespace Orvanta
