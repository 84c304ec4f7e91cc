#pragma once

#include <string>

#include "engine/ui/LayoutPanel.h"

namespace Orvanta {

struct ChatMessageData;

// A line in a conversation: head, time and name, and the text in a bubble.
class ChatMessageContainer : public LayoutPanel {
public:
    static ChatMessageContainer* createByData(const ChatMessageData& line);
    bool initByData(const ChatMessageData& line);
    static void onChatClickCmd(const std::string& command);

private:
    void refreshContentSize();

    Node* m_frame = nullptr;
    Node* m_header = nullptr;
    Node* m_bubble = nullptr;
    Node* m_text = nullptr;
};

}  // namespace Orvanta
