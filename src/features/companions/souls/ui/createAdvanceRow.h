#pragma once

namespace engine {
class Widget;
}  // namespace engine

namespace Orvanta {

struct SoulAdvanceLevelCfg;

// What one advance level grants, as a row of a list: grey until the soul has reached it.
Widget* createAdvanceRow(const SoulAdvanceLevelCfg& cfg, int reachedLevel);

}  // namespace Orvanta
