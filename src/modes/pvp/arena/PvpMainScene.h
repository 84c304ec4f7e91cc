#pragma once

namespace Orvanta {

// The scene of the arena.
class PvpMainScene {
public:
    static void jumpToThisScene();
};

}  // namespace Orvanta
