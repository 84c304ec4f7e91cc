#pragma once

#include "engine/base/Geometry.h"

namespace Orvanta {

// How a window comes and goes.
enum class InOutType : int { Scale = 0, Right = 1, Left = 2, Bottom = 3, Top = 4, Fade = 5, None = 6 };

struct InOutParam {
    // A slide; from (0, 0) means from beyond the edge of the screen that the type names.
    static InOutParam createMoveParam(InOutType type, float duration, const Vec2& from, const Vec2& to);

    InOutType type = InOutType::Scale;
    float duration = 0.14f;
    Vec2 fromPos;
    Vec2 toPos;
};

}  // namespace Orvanta
