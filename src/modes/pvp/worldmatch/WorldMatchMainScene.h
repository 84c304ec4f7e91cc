#pragma once

namespace Orvanta {

// The scene of the world match.
class WorldMatchMainScene {
public:
    static void jumpToThisScene();
};

}  // namespace Orvanta
