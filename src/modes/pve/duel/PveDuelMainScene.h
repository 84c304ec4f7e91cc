#pragma once

namespace Orvanta {

// The scene of the boss duels.
class PveDuelMainScene {
public:
    static void jumpToThisScene();
};

}  // namespace Orvanta
