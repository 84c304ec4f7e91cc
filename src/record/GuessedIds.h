#pragma once

#include <set>
#include <string>

#include "core/base/Singleton.h"

namespace Orvanta {

// Ids that the game has given by itself to what the player got since the last record. The server may have
// given others: whoever is sold or worn by one of these may be somebody else there.
class GuessedIds : public Singleton<GuessedIds> {
public:
    // What a battle has brought: its report tells the server.
    void add(int id) { m_ids.insert(id); }
    // What the server has counted by itself. It may stand at another number than this one, which comes next.
    void noteCountedByServer(int next);
    bool isEmpty() const { return m_ids.empty(); }
    // The record will tell them better, and perhaps more.
    bool isAnyUntold() const { return m_isAnyUntold; }
    // Whether a request may name one of them: each number in it counts.
    bool areNamedIn(const std::string& request) const;

private:
    std::set<int> m_ids;
    bool m_isAnyUntold = false;
};

}  // namespace Orvanta
