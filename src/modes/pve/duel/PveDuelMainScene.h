#pragma once

namespace Orvanta {

// The way to the boss duel, which is a tab of the hub.
class PveDuelMainScene {
public:
    static void jumpToThisScene();
};

}  // namespace Orvanta
