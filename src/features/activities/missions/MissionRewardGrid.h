#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"

namespace Orvanta {

class ItemBoxWithText;

// The four reward boxes of a mission's row, two by two. One or two rewards stand in the middle.
class MissionRewardGrid {
public:
    // The boxes are the row's children "r1-ib" to "r4-ib".
    void bind(Node& row);
    void show(const std::vector<std::string>& rewards);

private:
    std::array<ItemBoxWithText*, 4> m_boxes{};
    // Where the layout has put them.
    std::array<Vec2, 4> m_places;
};

}  // namespace Orvanta
