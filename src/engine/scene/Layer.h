#pragma once

#include "engine/scene/Node.h"

namespace engine {

class Event;

// A node of window size whose anchor is its pivot only: position is the lower left corner of the unscaled
// area.
class Layer : public Node {
public:
    static Layer* create() { return createObject<Layer>(); }
    Layer();

    // Makes the anchor count for the position, as on other nodes.
    void setAnchorForPosition(bool counts) { m_anchorForPosition = counts; }
    AffineTransform getNodeToParentTransform() const override;

    // Never called by the layer itself: windows bind their own listener to them.
    virtual bool onTouchBegan(Touch*, Event*) { return false; }
    virtual void onTouchMoved(Touch*, Event*) {}
    virtual void onTouchEnded(Touch*, Event*) {}
    virtual void onTouchCancelled(Touch*, Event*) {}

private:
    bool m_anchorForPosition = false;
};

}  // namespace engine
