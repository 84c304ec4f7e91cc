#pragma once

#include <string>
#include <vector>

#include "testing/server/ServerCall.h"

namespace Orvanta {

// The arena's ranking of one game server: made-up teams at first, and each player from the first visit on,
// who begins as the last. Ranks count from 1.
class ArenaLadder {
public:
    static constexpr int kTeamSize = 3;

    explicit ArenaLadder(ServerCall& call);

    void admitCaller();
    int getSize() const { return static_cast<int>(m_ids.size()); }
    int getOwnRank() const { return rankOf(m_call.player()["record_id"].asString()); }
    // 0 for an unknown id.
    int rankOf(const std::string& recordId) const;
    void swap(int rank, int otherRank);
    // So many of them pass all players.
    void putMadeUpTeamsFirst(int count);

    // "id", "name", "iconID", "rank", "winNum" and "loseNum".
    Value describe(int rank) const;
    // By position, as a fight needs them.
    Value describeFighters(int rank) const;
    int getPower(int rank) const;
    // Null for a made-up team.
    Value* findPlayer(int rank) const;

private:
    void store() const;

    ServerCall& m_call;
    std::vector<std::string> m_ids;
};

}  // namespace Orvanta
