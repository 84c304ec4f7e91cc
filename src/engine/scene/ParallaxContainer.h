#pragma once

#include <vector>

#include "engine/scene/Node.h"

namespace engine {

// Children that follow the container's movement by a share of their own.
class ParallaxContainer : public Node {
public:
    static ParallaxContainer* create() { return createObject<ParallaxContainer>(); }

    using Node::addChild;
    void addChild(Node* child, int localZOrder, const Vec2& ratio, const Vec2& offset);
    // Harmless for a node that is no entry.
    void setRatio(Node* child, const Vec2& ratio);
    void setOffset(Node* child, const Vec2& offset);
    Vec2 getRatio(Node* child) const;
    Vec2 getOffset(Node* child) const;

    void setPosition(float x, float y) override;
    void setPositionX(float x) override;
    void setPositionY(float y) override;
    void beforeDraw(Renderer& renderer) override;

protected:
    void onChildRemoved(Node& child) override;

private:
    struct Entry {
        Node* child;
        Vec2 ratio;
        Vec2 offset;
    };
    Entry* find(const Node* child);
    void place(const Entry& entry);
    void placeAll();

    std::vector<Entry> m_entries;
    Vec2 m_placedFor;
};

}  // namespace engine
