#pragma once

#include <span>
#include <string>
#include <vector>

#include "testing/server/ServerCall.h"

namespace Orvanta {

// The players or guilds who have hit a boss, the hardest first.
class DamageRanking {
public:
    struct Row {
        std::string name;
        int damage;
    };

    // Of a map from name to damage.
    explicit DamageRanking(const Value& damages);

    // From 0; -1 for one who has not hit.
    int getPlace(const std::string& name) const;
    // As many of these places as are taken.
    std::span<const Row> getRows(int first, int count) const;

private:
    std::vector<Row> m_rows;
};

}  // namespace Orvanta
