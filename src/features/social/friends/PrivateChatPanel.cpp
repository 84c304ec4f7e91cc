#include "features/social/friends/PrivateChatPanel.h"

#include "core/audio/SoundID.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/lists/ListRows.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/io/FileUtils.h"
#include "engine/ui/TextField.h"
#include "features/social/chat/ChatConversationContainer.h"
#include "features/social/chat/ChatInput.h"
#include "features/social/chat/ChatMgr.h"
#include "features/social/friends/FriendMgr.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {
namespace {

using Color = ButtonWithLabel::ColorType;

constexpr std::size_t kMostFriends = 30;

FriendMgr& friends() {
    return *FriendMgr::getInstance();
}

// Empty when there is no such picture.
std::string iconOf(const PrivateChatData& chat) {
    return !chat.headIcon.empty() && FileUtils::instance().fileExists(chat.headIcon) ? chat.headIcon : "";
}

}  // namespace

PrivateChatPanel::PrivateChatPanel(Node& panel, std::function<void()> onEmptied)
    : m_panel(panel), m_onEmptied(std::move(onEmptied)) {
    bindChildren(
        &panel, {
                    bind("friend-listview", m_tabList),
                    bind("pattern-listview", m_pattern),
                    bind("friend-icon-ib", m_partnerIcon),
                    bind("friend-add-bwl", m_addBtn),
                    bind("chat-close-bwl", m_closeBtn),
                    labelledButton("friend-add-bwl", "add friend", Color::gold,
                                   [this] { onChatAddFriendBtnClicked(); }),
                    labelledButton("chat-close-bwl", "Close", Color::blue, [this] { onChatDelBtnClicked(); }),
                    labelledButton("send-bwl", "Send", Color::teal, [this] { onSendBtnClicked(); }),
                    bindTypingField("chat-textfield", m_field, "input chat content"),
                });
    switchChatTab("");
}

void PrivateChatPanel::addChatTab(const std::string& account) {
    constexpr float kLongestTap = 10;
    if (m_chatTabs.contains(account)) return;
    Widget* root = loadListRow("UI/FriendUI/FriendLabelNode.csb", "root-layout");
    const PrivateChatData& chat = friends().getPrivateChatData(account);
    Widget* button = nullptr;
    bindChildren(root, {showText("name-label", chat.senderName), showPicture("icon-sprite", iconOf(chat)),
                        bind("touch-btn", button)});
    button->setSwallowTouches(false);
    button->addClickEventListener([this, button, account](Ref*) {
        if (std::abs(button->getTouchEndPosition().y - button->getTouchBeganPosition().y) < kLongestTap)
            onChatFriendTabClicked(account);
    });
    m_tabList->pushBackCustomItem(root);

    ChatConversationContainer* conversation = ChatConversationContainer::createLike(*m_pattern);
    conversation->m_maxItems = PrivateChatData::kMostMessages - 1;
    // Shown, it would lie over the chosen one and take its touches.
    conversation->setVisible(false);
    m_chatTabs[account] = {root, conversation};
}

void PrivateChatPanel::refreshChatTab(const std::string& account) {
    ChatTab* tab = findRecord(m_chatTabs, account);
    if (!tab) return;
    const PrivateChatData& chat = friends().getPrivateChatData(account);
    const auto unseen =
        std::min<std::ptrdiff_t>(chat.messageCount - tab->shownCount, std::ssize(chat.messages));
    for (auto line = chat.messages.end() - unseen; line != chat.messages.end(); ++line)
        tab->tabConversation->pushMessage(*line);
    tab->shownCount = chat.messageCount;
}

void PrivateChatPanel::switchChatTab(const std::string& account) {
    constexpr int kDimmed = 150;
    m_chatPartner = account;
    for (const auto& [own, tab] : m_chatTabs) {
        tab.tabRoot->setOpacity(own == account ? 255 : kDimmed);
        tab.tabConversation->setVisible(own == account);
    }
    for (Node* part : {static_cast<Node*>(m_partnerIcon), m_addBtn, m_closeBtn}) part->setVisible(false);
    if (!m_chatTabs.contains(account)) return;
    showPartner();
    refreshChatTab(account);
}

void PrivateChatPanel::showPartner() {
    const PrivateChatData& chat = friends().getPrivateChatData(m_chatPartner);
    if (const std::string icon = iconOf(chat); !icon.empty()) {
        m_partnerIcon->setIconWithFile(icon);
        m_partnerIcon->setVisible(true);
    }
    bindChildren(&m_panel, {showText("nameLabel", chat.senderName)});
    m_addBtn->setVisible(!friends().getFriendData(m_chatPartner) &&
                         friends().m_friends.size() < kMostFriends);
    m_closeBtn->setVisible(true);
}

void PrivateChatPanel::onChatFriendTabClicked(const std::string& account) {
    audio_utils::playUISound(SoundID::SD_CHAT_PRIVATE_SWITCH);
    switchChatTab(account);
}

void PrivateChatPanel::onChatAddFriendBtnClicked() {
    audio_utils::playUISound("add_friend_clicked");
    friends().addFriend(m_chatPartner);
}

void PrivateChatPanel::onChatDelBtnClicked() {
    const auto closed = m_chatTabs.extract(m_chatPartner);
    if (closed.empty()) return;
    m_tabList->removeItem(closed.mapped().tabRoot);
    closed.mapped().tabConversation->removeFromParent();
    friends().removePrivateChatData(closed.key());
    switchChatTab(isEmpty() ? "" : m_chatTabs.begin()->first);
    if (isEmpty()) m_onEmptied();
}

void PrivateChatPanel::onSendBtnClicked() {
    constexpr std::size_t kShortest = 2;
    constexpr std::size_t kLongest = 1999;
    if (ChatMgr::getInstance()->isSending()) return;
    const std::string text = m_field->getString();
    m_field->setString("");
    if (m_chatPartner.empty() || text.size() < kShortest || text.size() > kLongest) return;
    audio_utils::playUISound(SoundID::SD_CHAT_PRIVATE_SEND);
    ChatMgr::getInstance()->sendMessageToPlayer(m_chatPartner, text, ChatMessageType::Text);
}

}  // namespace Orvanta
