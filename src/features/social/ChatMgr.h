#pragma once

#include <string>

#include "core/base/Singleton.h"

namespace Orvanta {

enum class ChatMessageType : int { Text = 0, Broadcast = 6 };

// The one door to the chat.
class ChatMgr : public Singleton<ChatMgr> {
public:
    void resetLoginState();
    // Answers whether it is on its way. A broadcast's parameter is its priority.
    bool sendMessageToWorld(const std::string& text, ChatMessageType type, int param);
    // A line that only this player sees.
    bool pushSystemMessage(const std::string& sender, const std::string& text, ChatMessageType type);
    // Does nothing while the player is logged in. The ids name the conversations of the world and of the
    // server's own news.
    void tryLogin(const std::string& worldId, const std::string& userName, const std::string& broadcastId);

    std::string m_userName;
};

}  // namespace Orvanta
