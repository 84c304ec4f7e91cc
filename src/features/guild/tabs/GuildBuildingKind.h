#pragma once

#include <array>
#include <string>

#include "features/characters/BaseAdds.h"

namespace Orvanta {

// One of the guild's four buildings, each of which adds to one attribute.
struct GuildBuildingKind {
    // One without a bonus or a picture for any other name.
    static GuildBuildingKind find(const std::string& name);

    // At this level.
    int getBonus(int level) const;

    std::string name;
    std::string bonusKey = {};
    std::string picture = {};
    // Its place in `BaseAdds`.
    int attribute = -1;
};

const std::array<GuildBuildingKind, 4>& getGuildBuildingKinds();

}  // namespace Orvanta
