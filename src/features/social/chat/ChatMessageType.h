#pragma once

namespace Orvanta {

// The numbers travel in the chat's bodies.
enum class ChatMessageType : int {
    Text = 0,
    Speaker = 1,
    // What was received and is no JSON.
    Raw = 2,
    Control = 5,
    // For the marquee.
    Broadcast = 6,
    BroadcastTable = 7,
    PubBossHit = 8,
};

}  // namespace Orvanta
