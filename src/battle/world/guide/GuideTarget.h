#pragma once

#include "battle/world/guide/WeakNode.h"

namespace Orvanta {

// The widget that a guide points at: it stands above the dark layer, and is watched for as long as a player
// could use it.
class GuideTarget {
public:
    // It is in sight, and not off.
    static bool canBeTapped(const Node& widget);
    // A window takes the touches before it hears them.
    static bool isCovered(const Node& widget);

    explicit GuideTarget(Node& widget);
    ~GuideTarget();

    // So many seconds later: nobody can use it any more, or its use has changed nothing.
    bool isInVain(float seconds);

private:
    bool isOutOfReach() const;

    WeakNode m_widget;
    float m_order;
    RefPtr<TouchListener> m_tapListener;
    bool m_isTapped = false;
    float m_secondsOutOfReach = 0;
    float m_secondsSinceTap = 0;
};

}  // namespace Orvanta
