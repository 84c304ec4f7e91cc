#pragma once

#include "engine/scene/Node.h"

namespace Orvanta {

// What fights and can be hit.
class LogicObject : public Node {
public:
    virtual Rect getHitBox();
};

}  // namespace Orvanta
