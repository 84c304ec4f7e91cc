#pragma once

#include <string>

#include "core/Singleton.h"

namespace Orvanta {

enum class ChatMessageType : int { Text = 0 };

// The one door to the chat.
class ChatMgr : public Singleton<ChatMgr> {
public:
    // A line that only this player sees.
    bool pushSystemMessage(const std::string& sender, const std::string& text, ChatMessageType type);
};

}  // namespace Orvanta
