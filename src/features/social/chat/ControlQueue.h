#pragma once

#include <deque>
#include <functional>

#include "features/social/chat/ChatReceiver.h"

namespace Orvanta {

// What this game tells those of other players, one after the other and in its order. It holds up no line that
// the player types. What a killed game leaves here, the others see when they load their lists anew.
class ControlQueue {
public:
    void add(const ChatReceiver& receiver, std::function<void()> handOver);
    // Answers whether this was the result of the one under way. A refused one is tried again.
    bool takeResult(const ChatReceiver& receiver, bool isOk);
    void clear();

private:
    struct Message {
        ChatReceiver receiver;
        std::function<void()> handOver;
        int triesLeft = 3;
    };

    void tryFirst();
    void tryFirstIn(float seconds);

    std::deque<Message> m_waiting;
    bool m_isFirstUnderWay = false;
};

}  // namespace Orvanta
