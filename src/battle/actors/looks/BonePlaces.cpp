#include "battle/actors/looks/BonePlaces.h"

#include <numbers>
#include "engine/armature/Bone.h"
#include "engine/armature/Skin.h"

namespace Orvanta {
namespace {

BoneData placed(BoneData data, float rotation, const Vec2& scale, const Vec2& position) {
    data.skewX = rotation * std::numbers::pi_v<float> / 180;
    data.skewY = -data.skewX;
    data.scaleX = scale.x;
    data.scaleY = scale.y;
    data.x = position.x;
    data.y = position.y;
    return data;
}

}  // namespace

void setSkinRotationAndScale(Skin& skin, float rotation, const Vec2& scale) {
    setSkinRotationAndScale(skin, rotation, scale, {skin.getSkinData().x, skin.getSkinData().y});
}

void setSkinRotationAndScale(Skin& skin, float rotation, const Vec2& scale, const Vec2& position) {
    skin.setSkinData(placed(skin.getSkinData(), rotation, scale, position));
}

void setSkinRotationAndScale(Node& armature, float rotation, const Vec2& scale, const Vec2& position) {
    armature.setRotation(rotation);
    armature.setScale(scale.x, scale.y);
    armature.setPosition(position);
}

void setBoneCustomParam(Bone& bone, float rotation, const Vec2& position, int zOrder) {
    BoneData data = bone.getBoneData();
    data.zOrder = zOrder;
    bone.setBoneData(data);
    setBoneRotationAndPositionAndScale(bone, rotation, position, {data.scaleX, data.scaleY});
}

void setBoneRotationAndPositionAndScale(Bone& bone, float rotation, const Vec2& position, const Vec2& scale) {
    const float x = bone.getName() == "MAINBone" ? 0 : position.x;
    bone.setBoneData(placed(bone.getBoneData(), rotation, scale, {x, position.y}));
}

}  // namespace Orvanta
