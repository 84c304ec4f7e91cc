#pragma once

#include "engine/scene/Layer.h"

namespace Orvanta {

class EntityObject;
class GameWorld;

// The battle holds its music still itself.
inline bool isLogicPauseMusic = false;

// The scene of a battle.
class GameFrame : public Layer {
public:
    // Null outside a battle.
    static inline GameFrame* s_pCurFrame = nullptr;

    // Null while the battle loads.
    GameWorld* getWorld() const;
    // Whom the player controls; null while the battle loads.
    EntityObject* getPlayer() const;
};

}  // namespace Orvanta
