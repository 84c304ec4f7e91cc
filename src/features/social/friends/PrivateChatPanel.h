#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/scene/Node.h"

namespace engine {
class ListView;
class TextField;
class Widget;
}  // namespace engine

namespace Orvanta {

class ChatConversationContainer;
class ItemBoxWithText;

// The face of the friend window with the private conversations: a tab for each, and the chosen one's lines.
class PrivateChatPanel {
public:
    // `onEmptied` hears that the last conversation was closed.
    PrivateChatPanel(Node& panel, std::function<void()> onEmptied);

    bool isEmpty() const { return m_chatTabs.empty(); }
    const std::string& getPartner() const { return m_chatPartner; }
    void addChatTab(const std::string& account);
    // Adds the lines that have come since.
    void refreshChatTab(const std::string& account);
    // Empty: none.
    void switchChatTab(const std::string& account);

    void onChatFriendTabClicked(const std::string& account);
    void onChatAddFriendBtnClicked();
    void onChatDelBtnClicked();
    void onSendBtnClicked();

private:
    struct ChatTab {
        Widget* tabRoot;
        ChatConversationContainer* tabConversation;
        int shownCount = 0;
    };

    void showPartner();

    Node& m_panel;
    std::function<void()> m_onEmptied;
    std::map<std::string, ChatTab> m_chatTabs;
    std::string m_chatPartner;
    ListView* m_tabList = nullptr;
    Node* m_pattern = nullptr;
    ItemBoxWithText* m_partnerIcon = nullptr;
    Node* m_addBtn = nullptr;
    Node* m_closeBtn = nullptr;
    TextField* m_field = nullptr;
};

}  // namespace Orvanta
