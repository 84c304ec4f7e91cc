#pragma once

#include <deque>

#include "engine/ui/ListView.h"
#include "features/social/chat/ChatMessageData.h"

namespace Orvanta {

// A list of chat lines that drops its oldest. Lines wait for the next frame on stage, and only the newest of
// them get rows: hours of chat arrive at once when the game comes back from the background.
class ChatConversationContainer : public ListView {
public:
    static ChatConversationContainer* create() { return createObject<ChatConversationContainer>(); }
    // Beside the pattern, with its size and place.
    static ChatConversationContainer* createLike(Node& pattern);
    bool init() override;

    // The list follows, unless the player has scrolled up.
    void pushMessage(const ChatMessageData& line) { push({line, false}); }
    void pushMiniMessage(const ChatMessageData& line) { push({line, true}); }
    void clearMessages();

    void onEnter() override;

    // It holds one row more.
    int m_maxItems = 40;

private:
    struct Waiting {
        ChatMessageData line;
        bool isMini;
    };

    void push(Waiting waiting);
    void buildRows();
    bool isAtBottom() const;

    std::deque<Waiting> m_waiting;
    // Until then the list is on its way to the bottom by itself.
    double m_followsUntil = 0;
};

}  // namespace Orvanta
