#pragma once

#include <string>
#include <unordered_map>

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace Orvanta {

// The red dot of one key.
struct NoticeLevel {
    // The registry's only reference: a node that nobody else holds is abandoned.
    RefPtr<Node> node;
    int level = 0;
    Vec2 anchor{1, 1};
    // From the node's top right corner.
    Vec2 offset;
};

// Which red dots are on, and the nodes that show them. A key keeps its state while it has no node.
class NoticeRegistry {
public:
    // A node has one key and a key one node; the former partners part.
    void registerNode(const std::string& key, Node* node, const Vec2& anchor = {1, 1},
                      const Vec2& offset = {});
    void unregisterNode(const std::string& key);
    void showNotice(const std::string& key);
    void hidenNotice(const std::string& key);
    void switchNotice(const std::string& key, bool isOn) { isOn ? showNotice(key) : hidenNotice(key); }
    void switchNotices(std::initializer_list<const char*> keys, bool isOn);
    bool isShowNotice(const std::string& key) const;
    // Null for an unknown key.
    NoticeLevel* getNoticeLevel(const std::string& key);
    void setNoticeNodeVisible(NoticeLevel& entry);
    // No dot shows while a drama plays.
    void updateGlobalNoticeVisible();
    // Closed windows leave theirs behind, and not every key is switched again.
    void letAbandonedNodesGo();
    static bool IsEnableNotice() { return true; }

protected:
    // The nodes stay registered.
    void hideAllNotices();

private:
    void detachNode(NoticeLevel& entry);

    std::unordered_map<std::string, NoticeLevel> m_levels;
    std::unordered_map<const Node*, std::string> m_nodeKeys;
    bool m_globalVisible = true;
};

}  // namespace Orvanta
