#pragma once

#include <deque>
#include <string>

#include "features/social/chat/ChatMessageData.h"

namespace Orvanta {

// A conversation with one player.
struct PrivateChatData {
    static constexpr int kMostMessages = 61;

    // The partner's.
    std::string account;
    std::string senderName;
    std::string headIcon;
    // The newest ones.
    std::deque<ChatMessageData> messages;
    // All that have come, also those that are gone.
    int messageCount = 0;
};

}  // namespace Orvanta
