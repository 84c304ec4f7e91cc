#pragma once

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"

namespace engine {

// Shows its children only where the stencil has drawn. The stencil lies in this node's space, is retained,
// is no child, and may be replaced or changed at any time.
class ClippingNode : public Node {
public:
    static ClippingNode* create(Node* stencil = nullptr);

    void setStencil(Node* stencil);
    // A hole instead of a window; an empty stencil then hides nothing.
    void setInverted(bool inverted) { m_inverted = inverted; }
    // Only pixels above this alpha count; by default any drawn pixel.
    void setAlphaThreshold(float threshold) { m_alphaThreshold = threshold; }

    void beforeDraw(Renderer& renderer) override;

private:
    RefPtr<Node> m_stencil;
    bool m_inverted = false;
    float m_alphaThreshold = 0;
};

}  // namespace engine
