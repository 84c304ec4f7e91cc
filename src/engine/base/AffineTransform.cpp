/*
 * Works out the box around a transformed rectangle and the inverse of a transform, also of one
 * that has no area.
 */
#include "engine/base/AffineTransform.h"

#include <algorithm>

namespace engine {

Rect AffineTransform::apply(const Rect& rect) const {
    // A rotation can bring any corner to the outside, so all four are moved. A quarter turn to the
    // left takes (0, 0, 2, 1) to the box (-1, 0, 1, 2).
    const Vec2 corners[] = {
        apply(Vec2(rect.getMinX(), rect.getMinY())), apply(Vec2(rect.getMaxX(), rect.getMinY())),
        apply(Vec2(rect.getMinX(), rect.getMaxY())), apply(Vec2(rect.getMaxX(), rect.getMaxY()))};
    const auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
    const auto [bottom, top] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
    return {left, bottom, right - left, top - bottom};
}

AffineTransform AffineTransform::inverse() const {
    // In double: scales down to 1e-16 leave a determinant that a float cannot hold.
    double A = a, B = b, C = c, D = d;
    double determinant = A * D - B * C;
    if (determinant == 0) {
        constexpr double tiny = 1e-16;
        // With a scale of 0 by 2, A becomes 1e-16 and the determinant 2e-16, so the inverse scales
        // x by 1e16 and y by 0.5.
        if (A == 0 && B == 0) A = tiny;
        if (C == 0 && D == 0) D = tiny;
        determinant = A * D - B * C;
        // Reached for instance when both axes are parallel but not zero, as with a = b = c = d =
        // 1.
        if (determinant == 0) determinant = tiny * tiny;
    }
    const double ia = D / determinant, ib = -B / determinant, ic = -C / determinant, id = A / determinant;
    return {static_cast<float>(ia),
            static_cast<float>(ib),
            static_cast<float>(ic),
            static_cast<float>(id),
            static_cast<float>(-(ia * tx + ic * ty)),
            static_cast<float>(-(ib * tx + id * ty))};
}

}  // namespace engine
