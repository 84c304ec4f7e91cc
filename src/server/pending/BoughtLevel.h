#pragma once

#include <string>

namespace Orvanta {

// A skill's level that was bought at once, as a waiting change names it.
struct BoughtLevel {
    explicit BoughtLevel(const std::string& change);

    // Of the skill in the player's record, or -1.
    int findLevel() const;
    // On a new record, which doesn't have it. False when the player can't buy it any more.
    bool buyAgain() const;

    int characterId = -1;
    std::string skillId;
};

}  // namespace Orvanta
