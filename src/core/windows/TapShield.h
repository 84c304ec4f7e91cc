#pragma once

#include <optional>

#include "core/windows/PostponedTap.h"

namespace engine {
class Node;
}

namespace Orvanta {

// Takes all touches from what lies behind its node, for those who hold the taps.
class TapShield {
public:
    void putOn(Node& node);

    void hold(bool isHolding) { m_isHeld = isHolding; }
    // The same, but the last tap is made when it ends, unless the player saw that taps don't count.
    void postpone(bool isPostponing);
    bool isPostponing() const { return m_postponedTap.has_value(); }
    bool isNeeded() const { return m_isHeld || isPostponing(); }
    void setReasonSeen(bool isSeen) { m_isReasonSeen = isSeen; }

private:
    bool m_isHeld = false;
    bool m_isReasonSeen = false;
    std::optional<PostponedTap> m_postponedTap;
};

}  // namespace Orvanta
