#pragma once

#include <functional>
#include <optional>
#include <string>

#include "core/base/Observable.h"
#include "core/base/Singleton.h"
#include "engine/base/Value.h"
#include "features/social/chat/ControlQueue.h"
#include "features/social/chat/IChatObserver.h"

namespace Orvanta {

struct ChatBody;

// The one door to the chat: logs the player in, sends one line at a time, and tells its observers what comes.
class ChatMgr : public Singleton<ChatMgr>, public Observable<IChatObserver> {
public:
    using Text = const std::string&;

    // Once until the next reset. The ids name the conversations of the world and of the server's own news.
    void tryLogin(Text worldConversationId, Text accountName, Text broadcastConversationId);
    // One attempt; after a failure it repeats itself.
    void autoLogin(Text worldConversationId, Text accountName);
    void resetLoginState();
    bool isLogin() const;
    bool isValid() const;
    bool isForbidChat(ChatMessageType type) const;
    // Other lines are refused until its result has come, or is given up.
    bool isSending() const { return m_sending; }

    static std::string accountIdToChatId(Text account);
    static std::string chatIdToAccountId(Text chatId);

    // These answer whether it is on its way. A broadcast's parameter is its priority.
    bool sendMessageToWorld(std::string text, ChatMessageType type, int param);
    bool sendMessageToPlayer(Text account, std::string text, ChatMessageType type);
    bool sendMessageToGroup(Text groupId, std::string text, ChatMessageType type);
    // For the receiver's game: they wait for their turn.
    bool sendControlMessageToPlayer(Text account, const ValueMap& values);
    bool sendControlMessageToGroup(Text groupId, const ValueMap& values);
    // A line that only this player sees.
    bool pushSystemMessage(Text senderName, Text text, ChatMessageType type);

    // What the service reports.
    void onChatKitWorldMessage(Text body, Text error, bool own);
    void onChatKitSysMessage(Text body);
    void onChatKitPlayerMessage(Text fromChatId, Text body, Text error, bool own = false);
    void onChatKitGroupMessage(Text groupId, Text fromChatId, Text body, Text error, bool own = false);
    void onChatKitWorldSendResult(bool isOk, Text error);
    void onChatKitPlayerSendResult(Text toChatId, bool isOk, Text error);
    void onChatKitGroupSendResult(Text groupId, bool isOk, Text error);
    void onChatKitStatusChanged(bool isValid);
    void onChatKitKicked(Text conversationId, Text text);

private:
    // What the three kinds of send don't have in common.
    struct Route {
        ChatReceiver receiver;
        std::size_t mostBytes;
        bool isMasked;
        std::optional<int> param;
        std::function<void(Text body)> handOver;
        std::function<void(Text error)> refuse;
    };

    void installHandlers();
    void onLoginDone(int resetCount, bool isOk, Text text);
    bool sendLine(std::string text, ChatMessageType type, const Route& route);
    void beginSending(const std::function<void()>& giveUp);
    // Answers the body, for its one echo.
    std::string endSending();
    // The result of a line that was given up may come while another one is on its way.
    std::string endSendingTo(const ChatReceiver& receiver);
    void deliverToWorld(const ChatBody& line);
    void askForBroadcastTable();

    std::string m_loginAccount;
    std::string m_worldConversationId;
    std::string m_broadcastConversationId;
    bool m_loginTried = false;
    // Tells a former player's login from the present one's.
    int m_resetCount = 0;

    bool m_sending = false;
    ChatReceiver m_receiver;
    // Empty when there is nothing to echo: a former player's line, or one that was given up.
    std::string m_lastSentBody;
    ChatMessageType m_lastMessageType = ChatMessageType::Text;
    ControlQueue m_controls;

    double m_nextTableAt = 0;
};

}  // namespace Orvanta
