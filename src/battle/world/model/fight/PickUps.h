#pragma once

#include "engine/base/RefVector.h"

namespace engine {
class Sprite;
}

namespace Orvanta {

class BaseWorld;

// Pictures on the road that the player picks up by touching them; each is named after its drop.
class PickUps {
public:
    explicit PickUps(BaseWorld& world);
    ~PickUps();

    void add(Sprite* drop);
    void remove(Sprite* drop);
    void _updateDropItemCollision();

private:
    void _getDrop(Sprite& drop);

    BaseWorld& m_world;
    RefVector<Sprite> m_dropItems;
};

}  // namespace Orvanta
