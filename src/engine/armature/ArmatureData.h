#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Geometry.h"

namespace engine {

// Place of a bone or skin relative to its parent. Skews in radians; a clockwise turn by r is (+r, -r).
struct BoneData {
    float x = 0, y = 0;
    float scaleX = 1, scaleY = 1;
    float skewX = 0, skewY = 0;
    int zOrder = 0;
    bool operator==(const BoneData&) const = default;
};

struct DisplayData {
    std::string pictureName;  // a frame name, else a file
    BoneData transform;
    Vec2 anchor{0.5f, 0.5f};
};

struct BoneInfo {
    std::string name;
    std::string parent;
    BoneData rest;
    std::vector<DisplayData> displays;
};

struct KeyFrame {
    int at = 0;
    BoneData offset;
    float r = 1, g = 1, b = 1, a = 1;  // multiply the bone's colour
    int display = 0;
};

struct Track {
    int bone = 0;
    std::vector<KeyFrame> keys;
};

struct MovementEvent {
    int at = 0;
    std::string name;
};

struct MovementData {
    std::string name;
    int frames = 1;
    bool loop = false;
    float speed = 1;
    std::vector<Track> tracks;
    std::vector<MovementEvent> events;
};

// Bones and movements of one armature, in file order. Never changes after loading.
struct ArmatureData {
    std::string name;
    float rate = 60;
    std::vector<BoneInfo> bones;
    std::vector<MovementData> movements;
};

}  // namespace engine
