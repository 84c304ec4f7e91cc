#pragma once

#include <set>
#include <string>

#include "core/base/Singleton.h"

namespace Orvanta {

// Ids that the game has given by itself to what the server counts, too, since the last record. The server may
// have given others: whoever is sold or worn by one of these may be somebody else there. What a battle has
// brought is not among them: its report tells the server.
class GuessedIds : public Singleton<GuessedIds> {
public:
    void add(int id) { m_ids.insert(id); }
    bool isEmpty() const { return m_ids.empty(); }
    bool contains(int id) const { return m_ids.contains(id); }
    // Whether a request may name one of them: each number in it counts.
    bool areNamedIn(const std::string& request) const;

private:
    std::set<int> m_ids;
};

}  // namespace Orvanta
