/*
 * Shows a sprite by its picture's name, turns bone data in radians into the node's degrees, and
 * passes an added colour on only while that is enabled.
 */
#include "engine/armature/Skin.h"

namespace engine {
namespace {

constexpr float kDegrees = 180 / 3.14159265358979f;  // of one radian

}  // namespace

Skin* Skin::create(const std::string& pictureName) {
    Skin* skin = createObject<Skin>();
    return skin->setPictureName(pictureName) || pictureName.empty() ? skin : nullptr;
}

bool Skin::setPictureName(const std::string& name) {
    m_pictureName = name;
    return setFrameName(name);
}

void Skin::setSkinData(const BoneData& data) {
    m_data = data;
    setPosition(data.x, data.y);
    setScale(data.scaleX, data.scaleY);
    // The skews of a plain turn are opposite, so negating one gives equal angles: 0.5236 and
    // -0.5236 become 30 and 30.
    setRotationSkew(data.skewX * kDegrees, -data.skewY * kDegrees);
}

void Skin::setAdditiveColorEnabled(bool enabled) {
    m_additive = enabled;
    // A colour that was set while this was off shows from now on.
    setAdditiveColor(enabled ? m_added : Color4F(0, 0, 0, 0));
}

void Skin::setAdditiveColor(const Color4F& color) {
    m_added = color;
    setAddedColor(m_additive ? color : Color4F(0, 0, 0, 0));
}

}  // namespace engine
