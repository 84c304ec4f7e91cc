#pragma once

#include "engine/scene/Node.h"

namespace engine {

class Event;

// A node of window size whose anchor is its pivot only: position is the lower left corner of the unscaled area.
class Layer : public Node {
public:
    static Layer* create() { return createObject<Layer>(); }
    Layer();
    bool init() override;

    // Makes the anchor count for the position, as on other nodes.
    void setAnchorForPosition(bool counts);
    AffineTransform getNodeToParentTransform() const override;

    // Never called by the layer itself: windows bind their own listener to them.
    virtual bool onTouchBegan(Touch* touch, Event* event);
    virtual void onTouchMoved(Touch* touch, Event* event);
    virtual void onTouchEnded(Touch* touch, Event* event);
    virtual void onTouchCancelled(Touch* touch, Event* event);

private:
    bool m_anchorForPosition = false;
};

}  // namespace engine
