#include "features/social/chat/ChatConversationContainer.h"

#include "features/social/chat/ChatMessageContainer.h"
#include "features/social/chat/ChatMessageMiniContainer.h"

namespace Orvanta {

ChatConversationContainer* ChatConversationContainer::createLike(Node& pattern) {
    ChatConversationContainer* list = create();
    list->setContentSize(pattern.getContentSize());
    list->setPosition(pattern.getPosition());
    pattern.getParent()->addChild(list);
    list->setAllGlobalZOrder(pattern.getGlobalZOrder());
    return list;
}

bool ChatConversationContainer::init() {
    if (!ListView::init()) return false;
    setAnchorPoint({0, 0});
    setDirection(Direction::vertical);
    setClippingEnabled(true);
    return true;
}

void ChatConversationContainer::onEnter() {
    ListView::onEnter();
    schedule([this](float) { buildRows(); }, 0, "buildRows");
}

void ChatConversationContainer::push(Waiting waiting) {
    if (std::ssize(m_waiting) > m_maxItems) m_waiting.pop_front();
    m_waiting.push_back(std::move(waiting));
}

void ChatConversationContainer::clearMessages() {
    m_waiting.clear();
    removeAllItems();
}

bool ChatConversationContainer::isAtBottom() const {
    constexpr float kNearBottom = 80;
    return getInnerContainerSize().height <= getContentSize().height || getPercentVertical() > kNearBottom ||
           uptime() < m_followsUntil;
}

void ChatConversationContainer::buildRows() {
    constexpr int kRowsPerFrame = 8;
    constexpr float kScrollSeconds = 0.3f;
    if (m_waiting.empty()) return;
    const bool follows = m_waiting.front().isMini || isAtBottom();
    for (int built = 0; built < kRowsPerFrame && !m_waiting.empty(); ++built, m_waiting.pop_front()) {
        const auto& [line, isMini] = m_waiting.front();
        Widget* row = isMini ? static_cast<Widget*>(ChatMessageMiniContainer::createByData(line))
                             : ChatMessageContainer::createByData(line);
        if (!row) continue;
        if (getItemCount() > m_maxItems) removeItem(0);
        pushBackCustomItem(row);
        row->setAllGlobalZOrder(getGlobalZOrder());
    }
    if (!follows) return;
    scrollToBottom(kScrollSeconds, true);
    m_followsUntil = uptime() + kScrollSeconds;
}

}  // namespace Orvanta
