#pragma once

#include <vector>

#include "modes/pvp/live/PlayerInfo.h"

namespace Orvanta {

// The leader of the main team, as the other device gets to know it.
Protocols::PlayerInfo makeOwnPlayerInfo();

// The players of a pairing by their index, the host first, and who of them is ready.
class MatchRoster {
public:
    static constexpr int kHost = 0;
    static constexpr int kJoiner = 1;
    static constexpr int kPlayers = 2;

    // False for a character that the tables lack.
    static bool canFight(const Protocols::PlayerInfo& player);

    const std::vector<Protocols::PlayerInfo>& getPlayers() const { return m_players; }
    bool isComplete() const { return std::ssize(m_players) == kPlayers; }
    bool has(int index) const { return index >= 0 && index < std::ssize(m_players); }

    // -1 until the host has told it.
    int getOwnIndex() const { return m_ownIndex; }
    void setOwnIndex(int index) { m_ownIndex = index; }
    int getOtherIndex() const { return m_ownIndex == kHost ? kJoiner : kHost; }

    // All give a player the place of its index in the world. The first answers that index.
    int add(const Protocols::PlayerInfo& player);
    void setPlayers(const std::vector<Protocols::PlayerInfo>& players);
    void replace(int index, const Protocols::PlayerInfo& player);
    const Protocols::PlayerInfo& refreshOwn();

    bool isReady(int index) const { return has(index) && m_readyFlags[index]; }
    bool isAllReady() const;
    void setReady(int index, bool isReady) { m_readyFlags[index] = isReady; }
    void resetReadyFlags() { m_readyFlags.assign(m_players.size(), false); }

private:
    std::vector<Protocols::PlayerInfo> m_players;
    std::vector<bool> m_readyFlags;
    int m_ownIndex = -1;
};

}  // namespace Orvanta
