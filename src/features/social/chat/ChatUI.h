#pragma once

#include <map>

#include "core/base/LockClick.h"
#include "core/base/Singleton.h"
#include "engine/scene/Node.h"
#include "features/social/chat/IChatObserver.h"
#include "features/social/chat/SpeakerBanners.h"

namespace engine {
class TextField;
}

namespace Orvanta {

class ButtonWithLabel;
class ChatConversationContainer;

// The chat window: a small bar with the last lines, and the panel that slides in when it is tapped. There is
// one for the whole run, which each scene that shows it adds to itself.
class ChatUI : public Node, public Singleton<ChatUI>, public IChatObserver {
public:
    ChatUI();
    ~ChatUI() override;
    bool init() override;
    void onExit() override;

    void showMain(bool show);
    void showChannel(ConversationChannel channel);
    // Whether the small bar opens the panel.
    void setEnableTouch(bool enabled) { m_touchEnabled = enabled; }
    void onSendBtnClicked();
    void onPackupClicked();
    void onSpeekerClicked();
    void pushMiniMessage(const ChatMessageData& line);
    void clearMessages();

    static int getSpeakerCount();
    void showBroadcastMessage(const ChatMessageData& line);
    // Shows the next of the speaker lines that wait.
    void processBroadcastCache() { m_banners.showNext(); }

    void OBS_OnWorldMessage(Text text, ChatMessageType type, const ExtraInfo& sender, bool own) override;
    void OBS_OnSystemMessage(Text text, ChatMessageType type, const ExtraInfo& sender) override;
    void OBS_OnGroupMessage(Text groupId, Text account, Text text, ChatMessageType type,
                            const ExtraInfo& sender) override;
    void OBS_OnWorldSendResult(bool isOk, Text error, ChatMessageType type) override;
    void OBS_OnValidStatusChanged(bool isValid) override;
    void OBS_OnLogin(bool isOk, Text text) override;

private:
    struct Tab {
        ChatConversationContainer* list = nullptr;
        Node* background = nullptr;
    };

    bool buildMainPanel();
    bool buildMiniBar();
    void showLine(ConversationChannel tab, const ChatMessageData& line);

    Node* m_mainPanel = nullptr;
    std::map<ConversationChannel, Tab> m_tabs;
    ConversationChannel m_currentChannel = ConversationChannel::World;
    TextField* m_inputField = nullptr;
    ButtonWithLabel* m_sendButton = nullptr;
    ChatConversationContainer* m_miniList = nullptr;
    SpeakerBanners m_banners;
    LockClick m_speakerLock;
    // No slide is running.
    bool m_ready = true;
    bool m_touchEnabled = true;
};

}  // namespace Orvanta
