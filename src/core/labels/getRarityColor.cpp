/*
 * Picks colours from a table of levels.
 */
#include "core/labels/getRarityColor.h"

#include <array>

namespace Orvanta {

Color3B getLevelColor(int level) {
    constexpr std::array kColors{Color3B(30, 255, 0), Color3B(0, 255, 255), Color3B(230, 0, 255),
                                 Color3B(255, 180, 0)};
    return level >= 2 && level <= 5 ? kColors[level - 2] : Color3B(255, 255, 255);
}

Color3B getRarityColor(int rarity) {
    // Twenty points make a level: 19 gives 1 and 45 gives 3. Without the cap, 100 would give 6,
    // which is white.
    return getLevelColor(rarity >= 80 ? 5 : rarity / 20 + 1);
}

}  // namespace Orvanta
