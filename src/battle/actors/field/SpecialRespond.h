#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

namespace Orvanta {

// Answers hits and touches in place of the scenery object that holds it.
class SpecialRespond : public Ref {
public:
    virtual void onBeHit() = 0;
    virtual void onBeTouch() = 0;
    virtual void onBeTouchEnded() {}
    virtual bool checkIsContainWorldPoint(const Vec2& point) const = 0;
};

}  // namespace Orvanta
