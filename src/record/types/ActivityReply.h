#pragma once

namespace Orvanta {

// What the reply to a claim or a draw has told. The rest is counted by the game itself.
struct ActivityReply {
    bool hasGold = false;
    bool hasActivity = false;
};

}  // namespace Orvanta
