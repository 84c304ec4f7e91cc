#pragma once

#include "engine/base/Geometry.h"

namespace engine {
class Bone;
class Node;
class Skin;
}  // namespace engine

namespace Orvanta {

// Where skins, armatures and bones stand on their bones. Angles are degrees, clockwise.
void setSkinRotationAndScale(Skin& skin, float rotation, const Vec2& scale);
void setSkinRotationAndScale(Skin& skin, float rotation, const Vec2& scale, const Vec2& position);
void setSkinRotationAndScale(Node& armature, float rotation, const Vec2& scale, const Vec2& position);
// The main bone keeps an x of 0.
void setBoneCustomParam(Bone& bone, float rotation, const Vec2& position, int zOrder);
void setBoneRotationAndPositionAndScale(Bone& bone, float rotation, const Vec2& position, const Vec2& scale);

}  // namespace Orvanta
