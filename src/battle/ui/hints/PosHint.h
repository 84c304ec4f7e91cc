#pragma once

#include "record/types/Property.h"

namespace engine {
class Slider;
}

namespace Orvanta {

// Shows how far the player has come through the map, and where the enemy is.
class PosHint : public Node {
public:
    static PosHint* create() { return createObject<PosHint>(); }
    bool init() override;

    // Both are places in the map.
    void showPlayerAt(float x);
    void showEnemyAt(float x);

    PROPERTY(float, MapLength, 0)

private:
    float shareOf(float x) const { return m_MapLength > 0 ? x / m_MapLength : 0; }

    Slider* m_slider = nullptr;
    Node* m_enemyMark = nullptr;
};

}  // namespace Orvanta
