#pragma once

#include "engine/base/Geometry.h"

namespace engine {

// x' = a x + c y + tx, y' = b x + d y + ty
struct AffineTransform {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    bool operator==(const AffineTransform&) const = default;

    Vec2 apply(const Vec2& p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    // The upright box around the transformed rectangle.
    Rect apply(const Rect& rect) const;
    // First `inner`, then this: world = parent * child.
    AffineTransform operator*(const AffineTransform& inner) const {
        return {a * inner.a + c * inner.b,        b * inner.a + d * inner.b,
                a * inner.c + c * inner.d,        b * inner.c + d * inner.d,
                a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
    }
    // A transform without area inverts as if its scale were 1e-16.
    AffineTransform inverse() const;
};

}  // namespace engine
