#pragma once

#include <map>

#include "battle/world/render/SceneLayerLocalZOrder.h"
#include "engine/scene/ParallaxContainer.h"

namespace Orvanta {

class EnvObject;

// Draws a battle world in layers that scroll at different speeds. Moving this node is moving the camera.
class GameWorldRender : public ParallaxContainer {
public:
    static GameWorldRender* create() { return createObject<GameWorldRender>(); }
    bool init() override;
    using Node::setPosition;

    // Null for an order that has no layer; the other operations then do nothing.
    Node* getLayer(int order) const;
    // In place of the layer of that order.
    void addLayer(int order, const Vec2& ratio);
    void addLayer(int order, float speed) { addLayer(order, {speed, 1}); }
    // The layer's present position becomes its offset.
    void changeSpeed(int order, const Vec2& ratio);
    void changeSpeed(int order, float speed) { changeSpeed(order, {speed, 1}); }
    void changeLayerOffset(int order, const Vec2& offset);
    Vec2 getLayerOffset(int order) const;
    Vec2 getLayerRatio(int order) const;
    // After this length a tiled layer repeats; 0 for the others.
    void setLength(int order, float length) { m_lengths[order] = length; }
    float getLength(int order) const;
    // Whatever the order, it is the backdrop that is scaled.
    void scaleLayerByTag(int order, float scale);

    void addEnv(EnvObject* env);
    void addToLayer(int order, Node* node);
    void addToLayerByZOrder(int order, Node* node, float localZOrder);

    // "Pos" is this node's space, "world" the screen.
    Vec2 convertPosToWorldPos(const Vec2& position) const { return convertToWorldSpace(position); }
    Vec2 convertWorldPosToParentPos(const Vec2& position) const;
    Vec2 convertNodePosToParentPos(const Vec2& position) const;
    Vec2 convertWorldPosToLayer(int order, const Vec2& position) const;
    Vec2 convertLayerPosToPos(int order, const Vec2& position) const;
    Vec2 convertLayerPosToWorld(int order, const Vec2& position) const;

    void setDrawBox() { m_isDrawBox = !m_isDrawBox; }
    bool getisDrawBox() const { return m_isDrawBox; }
    void setisDrawBox(bool isDrawn) { m_isDrawBox = isDrawn; }
    bool getIsRing() const { return m_isRing; }
    void setIsRing(bool isRing) { m_isRing = isRing; }

private:
    std::map<int, RefPtr<Node>> m_layers;
    std::map<int, float> m_lengths;
    bool m_isDrawBox = false;
    bool m_isRing = false;
};

}  // namespace Orvanta
