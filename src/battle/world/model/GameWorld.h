#pragma once

#include "engine/base/Ref.h"

namespace Orvanta {

class GameWorldRender;

// One map of a battle with everything on it.
class GameWorld : public Ref {
public:
    // After a pause. With the flag the player stays still.
    void resumeGame(bool keepPlayerPaused);
    // Null while the map loads.
    GameWorldRender* getRender() const;
};

}  // namespace Orvanta
