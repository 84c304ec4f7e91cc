/*
 * Keeps the nodes and positions that a tutorial looks up by widget id, and the actions that it
 * looks up by guide id. Nodes are held weakly, so findNode can return null for an id that was
 * added.
 */
#pragma once

#include <functional>
#include <map>
#include <string>

#include "battle/world/guide/WeakNode.h"
#include "core/base/FindRecord.h"

namespace Orvanta {

// What the tutorial may point at on one screen.
class GuideWidgets {
public:
    void addNode(const std::string& widgetId, Node& node) {
        // A WeakNode can't be assigned, so the old entry goes first and the new one is built in
        // place. The latest node wins.
        m_nodes.erase(widgetId);
        m_nodes.try_emplace(widgetId, node);
    }
    void addPosition(const std::string& widgetId, const Vec2& position) {
        // Unlike addNode, this keeps the first entry: a second position under the same id is
        // ignored until remove is called.
        m_positions.emplace(widgetId, position);
    }
    void addLayerAction(const std::string& guideId, const std::function<void()>& action) {
        m_layerActions.emplace(guideId, action);
    }
    // Layer actions stay, since their keys are guide ids.
    void remove(const std::string& widgetId) {
        m_nodes.erase(widgetId);
        m_positions.erase(widgetId);
    }

    Node* findNode(const std::string& widgetId) const {
        const auto found = m_nodes.find(widgetId);
        return found == m_nodes.end() ? nullptr : found->second.get();
    }
    const Vec2* findPosition(const std::string& widgetId) const { return findRecord(m_positions, widgetId); }
    const std::function<void()>* findLayerAction(const std::string& guideId) const {
        return findRecord(m_layerActions, guideId);
    }

private:
    std::map<std::string, WeakNode> m_nodes;
    std::map<std::string, Vec2> m_positions;
    std::map<std::string, std::function<void()>> m_layerActions;
};

}  // namespace Orvanta
