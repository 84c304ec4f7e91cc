#pragma once

#include <functional>

#include "engine/base/Geometry.h"

namespace engine {
class Touch;
}

namespace Orvanta {

class EnvObject;

enum class TouchType : int { Began = 0, Ended = 1, Cancelled = 2 };

// Taps on a scenery object.
class EnvTouch {
public:
    using Callback = std::function<void(EnvObject*, TouchType)>;

    explicit EnvTouch(EnvObject& object) : m_object(object) {}
    void listen();

    // On the screen. Without a width and a height the object's own shape counts.
    Rect customBox;
    // The object swells under the finger.
    bool hasAction = true;
    Callback callback;

private:
    bool onBegan(const Touch& touch);
    void onMoved(const Touch& touch);
    void onEnded(const Touch& touch);
    void onCancelled();
    bool isHit(const Vec2& point) const;
    void setTouching(bool isTouching);
    void tell(TouchType type);

    EnvObject& m_object;
    // A composite or a mirrored bird has a scale of its own.
    Vec2 m_restScale{1, 1};
    bool m_isTouching = false;
    bool m_isCancelledByMove = false;
};

}  // namespace Orvanta
