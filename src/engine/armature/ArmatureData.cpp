/*
 * Turns the place, scales and skews of a bone or skin into one matrix, without any sines when both
 * skews are zero.
 */
#include "engine/armature/ArmatureData.h"

namespace engine {

AffineTransform BoneData::transform() const {
    if (skewX == 0 && skewY == 0) return {scaleX, 0, 0, scaleY, x, y};
    const float sinX = std::sin(skewX), cosX = std::cos(skewX);
    // For a plain turn sin(-a) is -sin(a) and cos(-a) is cos(a), so one pair of values serves both
    // axes.
    const bool turnedOnly = skewY == -skewX;
    const float sinY = turnedOnly ? -sinX : std::sin(skewY);
    const float cosY = turnedOnly ? cosX : std::cos(skewY);
    return {cosY * scaleX, sinY * scaleX, sinX * scaleY, cosX * scaleY, x, y};
}

}  // namespace engine
