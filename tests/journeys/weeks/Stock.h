#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Value.h"

namespace Orvanta {

// Remembers what a player has ever spent of what he gathers.
class Stock {
public:
    // After each deed.
    void note(Value player);
    // Of what he has now. The letters and shards of somebody are only saved up.
    std::vector<std::string> listUnused() const;

private:
    // By item.
    std::map<std::string, int> m_counts;
    std::set<std::string> m_spent;
};

}  // namespace Orvanta
