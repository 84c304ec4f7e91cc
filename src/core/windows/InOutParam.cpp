/*
 * Gives a sliding window its start offset, one screen width or height away on the side the type
 * names, when the caller has set none.
 */
#include "core/windows/InOutParam.h"

#include "engine/director/Director.h"

namespace Orvanta {
namespace {

constexpr float kTolerance = 1;

Vec2 beyondEdge(InOutType type) {
    const Size screen = Director::instance().getWinSize();
    switch (type) {
        case InOutType::Right:
            return {screen.width, 0};
        case InOutType::Left:
            return {-screen.width, 0};
        case InOutType::Bottom:
            return {0, -screen.height};
        case InOutType::Top:
            return {0, screen.height};
        default:
            return {};
    }
}

}  // namespace

InOutParam InOutParam::createMoveParam(InOutType type, float duration, const Vec2& from, const Vec2& to) {
    // Both coordinates must lie within 1 of zero: (0.5, -1) counts as unset, while (0, 2) is kept
    // as a real start.
    const bool isUnset = std::abs(from.x) <= kTolerance && std::abs(from.y) <= kTolerance;
    return {type, duration, isUnset ? beyondEdge(type) : from, to};
}

}  // namespace Orvanta
