#pragma once

#include "engine/scene/Layer.h"

namespace Orvanta {

class EntityObject;

// The scene of a battle.
class GameFrame : public Layer {
public:
    // Null outside a battle.
    static inline GameFrame* s_pCurFrame = nullptr;

    // Whom the player controls; null while the battle loads.
    EntityObject* getPlayer() const;
};

}  // namespace Orvanta
