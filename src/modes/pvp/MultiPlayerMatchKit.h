#pragma once

namespace Orvanta {

class IMultiPlayerMatchDelegate;

// Carries the messages of a live match between two devices.
class MultiPlayerMatchKit {
public:
    // The way they take; every number means Bluetooth.
    enum class KitType : int { Bluetooth = 1 };

    // Once; the first one stays.
    static void init(int minPlayers, int maxPlayers, KitType type, IMultiPlayerMatchDelegate* delegate);
};

}  // namespace Orvanta
