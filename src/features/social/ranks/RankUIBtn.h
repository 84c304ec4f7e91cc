#pragma once

#include <functional>

#include "engine/ui/Widget.h"

namespace Orvanta {

// Chooses a ranking: a plate with that ranking's picture.
class RankUIBtn : public Widget {
public:
    static RankUIBtn* create(int type, const std::function<void(int)>& onTap) {
        return createObject<RankUIBtn>(type, onTap);
    }
    using Widget::init;
    bool init(int type, const std::function<void(int)>& onTap);
    bool isTouchIn(const Vec2& world) const { return hitTest(world); }
};

}  // namespace Orvanta
