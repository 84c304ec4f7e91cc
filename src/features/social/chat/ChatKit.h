#pragma once

#include <functional>
#include <string>

namespace Orvanta {

// The chat service. Main thread; each send is answered by its kind's result, perhaps within the call.
class ChatKit {
public:
    using Text = const std::string&;
    using Result = std::function<void(bool isOk, Text error)>;
    using AddressedResult = std::function<void(Text id, bool isOk, Text error)>;
    using Message = std::function<void(Text body)>;
    using PairMessage = std::function<void(Text id, Text body)>;
    using GroupMessage = std::function<void(Text groupId, Text fromChatId, Text body)>;

    static ChatKit* getInstance();
    virtual ~ChatKit() = default;

    virtual void login(Text conversationId, Text clientId, Result done) = 0;
    virtual bool isLogin() const = 0;
    virtual void logout() = 0;
    virtual bool isValid() const = 0;
    virtual bool isLogging() const = 0;
    virtual void joinConversation(Text conversationId) = 0;
    virtual void sendMessageToWorld(Text body) = 0;
    virtual void sendMessageToPlayer(Text chatId, Text body, bool isControl) = 0;
    virtual void sendMessageToGroup(Text groupId, Text body, bool isControl) = 0;
    virtual void sendMessageToPvpPlayer(Text id, Text body, bool isControl) = 0;

    virtual void setWorldMessageHandler(Message handler) = 0;
    virtual void setSysMessageHandler(Message handler) = 0;
    virtual void setPlayerMessageHandler(PairMessage handler) = 0;
    virtual void setGroupMessageHandler(GroupMessage handler) = 0;
    virtual void setKickedHandler(PairMessage handler) = 0;
    virtual void setStatusHandler(std::function<void(bool)> handler) = 0;
    virtual void setSendWorldMessageResultHandler(Result handler) = 0;
    virtual void setSendPlayerMessageResultHandler(AddressedResult handler) = 0;
    virtual void setSendGroupMessageResultHandler(AddressedResult handler) = 0;
};

}  // namespace Orvanta
