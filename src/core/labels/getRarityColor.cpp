#include "core/labels/getRarityColor.h"

namespace Orvanta {

Color3B getRarityColor(int rarity) {
    if (rarity >= 80) return {255, 180, 0};
    if (rarity >= 60) return {236, 130, 255};
    if (rarity >= 40) return {0, 255, 255};
    if (rarity >= 20) return {30, 255, 0};
    return {255, 255, 255};
}

}  // namespace Orvanta
