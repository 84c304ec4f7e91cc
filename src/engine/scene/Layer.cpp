/*
 * Gives a layer the window's size and a transform that pivots on the anchor.
 */
#include "engine/scene/Layer.h"

#include "engine/director/Director.h"

namespace engine {

Layer::Layer() {
    setContentSize(Director::instance().getWinSize());
    setAnchorPoint(Vec2(0.5f, 0.5f));
}

AffineTransform Layer::getNodeToParentTransform() const {
    AffineTransform transform = Node::getNodeToParentTransform();
    if (m_anchorForPosition) return transform;
    const Size size = getContentSize();
    // Adds back the unscaled anchor: width 100, anchor 0.5, scale 2, position 0 gives -100 + 50 =
    // -50.
    transform.tx += getAnchorPoint().x * size.width;
    transform.ty += getAnchorPoint().y * size.height;
    return transform;
}

}  // namespace engine
