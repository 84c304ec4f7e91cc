#include "engine/render/ClippingNode.h"

#include "engine/render/Renderer.h"

namespace engine {

ClippingNode* ClippingNode::create(Node* stencil) {
    auto* node = createObject<ClippingNode>();
    node->setStencil(stencil);
    return node;
}

void ClippingNode::setStencil(Node* stencil) {
    m_stencil = stencil;
}

void ClippingNode::beforeDraw(Renderer& renderer) {
    renderer.clip(m_stencil, m_inverted, m_alphaThreshold);
}

}  // namespace engine
