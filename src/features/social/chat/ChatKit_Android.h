#pragma once

#include <functional>
#include <optional>
#include <string>

#include "features/social/chat/ChatKit.h"

namespace Orvanta {

// The chat service behind the app's class `SimpleLeanChat`.
class ChatKit_Android : public ChatKit {
public:
    static ChatKit_Android& instance();

    void login(Text conversationId, Text clientId, Result done) override;
    bool isLogin() const override { return m_loggedIn; }
    void logout() override;
    bool isValid() const override { return m_valid && m_loggedIn; }
    bool isLogging() const override { return m_logging; }
    void joinConversation(Text conversationId) override;
    void sendMessageToWorld(Text body) override;
    void sendMessageToPlayer(Text chatId, Text body, bool isControl) override;
    void sendMessageToGroup(Text groupId, Text body, bool isControl) override;
    void sendMessageToPvpPlayer(Text id, Text body, bool isControl) override;

    void setWorldMessageHandler(Message handler) override { m_worldMessageHandler = std::move(handler); }
    void setSysMessageHandler(Message handler) override { m_sysMessageHandler = std::move(handler); }
    void setPlayerMessageHandler(PairMessage handler) override {
        m_playerMessageHandler = std::move(handler);
    }
    void setGroupMessageHandler(GroupMessage handler) override { m_groupMessageHandler = std::move(handler); }
    void setKickedHandler(PairMessage handler) override { m_kickedHandler = std::move(handler); }
    void setStatusHandler(std::function<void(bool)> handler) override {
        m_statusHandler = std::move(handler);
    }
    void setSendWorldMessageResultHandler(Result handler) override {
        m_sendWorldResultHandler = std::move(handler);
    }
    void setSendPlayerMessageResultHandler(AddressedResult handler) override {
        m_sendPlayerResultHandler = std::move(handler);
    }
    void setSendGroupMessageResultHandler(AddressedResult handler) override {
        m_sendGroupResultHandler = std::move(handler);
    }

    // What the Java class calls, on any thread; the work is done in the next turn.
    static void nativeOnTextMessage(Text body);
    static void nativeOnSysMessage(Text body);
    static void nativeOnPlayerTextMessage(Text fromChatId, Text body);
    static void nativeOnGroupTextMessage(Text groupId, Text fromChatId, Text body);
    static void nativeOnPvpTextMessage(Text id, Text fromChatId, Text body);
    static void nativeOnKicked(Text conversationId, Text text);
    static void nativeOnLoginDone(bool isOk, Text text);
    static void nativeOnStatusChanged(bool isValid);
    static void nativeOnSendResult(bool isOk, Text error);
    static void nativeOnSendPlayerResult(Text chatId, bool isOk, Text error);
    static void nativeOnSendGroupResult(Text groupId, bool isOk, Text error);
    static void nativeOnSendPvpResult(Text id, Text result, Text error);

private:
    // The reason, when the service didn't get it.
    template <class... Arguments>
    std::optional<std::string> handOver(const char* method, const Arguments&... arguments) const;

    bool m_loggedIn = false;
    bool m_logging = false;
    bool m_valid = false;
    Result m_loginCallback;
    Message m_worldMessageHandler;
    Message m_sysMessageHandler;
    PairMessage m_playerMessageHandler;
    GroupMessage m_groupMessageHandler;
    PairMessage m_kickedHandler;
    std::function<void(bool)> m_statusHandler;
    Result m_sendWorldResultHandler;
    AddressedResult m_sendPlayerResultHandler;
    AddressedResult m_sendGroupResultHandler;
    GroupMessage m_pvpMessageHandler;
};

}  // namespace Orvanta
