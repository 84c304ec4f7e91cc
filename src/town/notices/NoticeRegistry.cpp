#include "town/notices/NoticeRegistry.h"

#include "battle/world/drama/DramaManager.h"
#include "core/base/FindRecord.h"
#include "town/notices/RedDot.h"

namespace Orvanta {
namespace {

constexpr char kDotName[] = "_TopRightNoticeSpr";
constexpr int kDotZOrder = 99999;
constexpr float kDotScale = 0.9f;

Node* addDot(const NoticeLevel& entry) {
    Node* dot = addRedDot(*entry.node, kDotName, entry.anchor, entry.offset);
    if (!dot) return nullptr;
    dot->setLocalZOrder(kDotZOrder);
    // As large on a scaled button as on any other.
    const float scale = entry.node->getScaleX();
    dot->setScale(scale == 0 ? kDotScale : kDotScale / scale);
    return dot;
}

}  // namespace

void NoticeRegistry::registerNode(const std::string& key, Node* node, const Vec2& anchor,
                                  const Vec2& offset) {
    if (!node) return;
    RefPtr<Node> held(node);
    if (const std::string* formerKey = findRecord(m_nodeKeys, node)) detachNode(m_levels[*formerKey]);
    NoticeLevel& entry = m_levels[key];
    detachNode(entry);
    entry = {std::move(held), entry.level, anchor, offset};
    m_nodeKeys[node] = key;
    if (entry.level >= 1) setNoticeNodeVisible(entry);
}

void NoticeRegistry::unregisterNode(const std::string& key) {
    if (NoticeLevel* entry = getNoticeLevel(key)) detachNode(*entry);
}

void NoticeRegistry::detachNode(NoticeLevel& entry) {
    const RefPtr<Node> node = std::exchange(entry.node, nullptr);
    if (!node) return;
    // It ends after the turn: what goes with it may come back here, amid a loop over all keys.
    node->retain();
    node->autorelease();
    if (Node* dot = node->getChildByName(kDotName)) dot->setVisible(false);
    m_nodeKeys.erase(node.get());
}

void NoticeRegistry::showNotice(const std::string& key) {
    NoticeLevel& entry = m_levels[key];
    entry.level = 1;
    setNoticeNodeVisible(entry);
}

void NoticeRegistry::hidenNotice(const std::string& key) {
    NoticeLevel* entry = getNoticeLevel(key);
    if (!entry || entry->level < 1) return;
    entry->level = 0;
    setNoticeNodeVisible(*entry);
}

void NoticeRegistry::switchNotices(std::initializer_list<const char*> keys, bool isOn) {
    for (const char* key : keys) switchNotice(key, isOn);
}

void NoticeRegistry::hideAllNotices() {
    for (auto& [key, entry] : m_levels) hidenNotice(key);
}

bool NoticeRegistry::isShowNotice(const std::string& key) const {
    const NoticeLevel* entry = findRecord(m_levels, key);
    return entry && entry->level > 0;
}

NoticeLevel* NoticeRegistry::getNoticeLevel(const std::string& key) {
    return findRecord(m_levels, key);
}

void NoticeRegistry::setNoticeNodeVisible(NoticeLevel& entry) {
    if (!entry.node) return;
    if (entry.node->getReferenceCount() <= 1) return detachNode(entry);
    Node* dot = entry.node->getChildByName(kDotName);
    if (!dot && entry.level >= 1) dot = addDot(entry);
    if (!dot) return;
    dot->setVisible(entry.level >= 1 && m_globalVisible);
    dot->setAllGlobalZOrder(entry.node->getGlobalZOrder());
}

void NoticeRegistry::letAbandonedNodesGo() {
    for (auto& [key, entry] : m_levels)
        if (entry.node && entry.node->getReferenceCount() <= 1) detachNode(entry);
}

void NoticeRegistry::updateGlobalNoticeVisible() {
    const bool isVisible = !DramaManager::getGlobalDramaManager()->isDramaPlaying();
    if (std::exchange(m_globalVisible, isVisible) == isVisible) return;
    for (auto& [key, entry] : m_levels) setNoticeNodeVisible(entry);
}

}  // namespace Orvanta
