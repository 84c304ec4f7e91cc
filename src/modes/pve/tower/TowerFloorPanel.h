#pragma once

#include <array>

namespace engine {
class Armature;
class Label;
}  // namespace engine

namespace Orvanta {

class ItemBoxWithText;
class OrvantaRichLabel;

// What the tower's window tells of one floor: its number, the power it takes and its rewards.
class TowerFloorPanel {
public:
    // 0 for a floor that the table lacks.
    static int getRecommendedPower(int floor);

    void attach(Node& layout);
    // From 0.
    void show(int floor);

private:
    void showRewards(int floor);

    std::array<ItemBoxWithText*, 4> m_boxes{};
    Label* m_floorLabel = nullptr;
    OrvantaRichLabel* m_powerLabel = nullptr;
    Armature* m_tower = nullptr;
};

}  // namespace Orvanta
