#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/AffineTransform.h"
#include "engine/base/Color.h"

namespace engine {

// Place of a bone or skin relative to its parent. Skews in radians; a clockwise turn by r is (+r, -r).
struct BoneData {
    float x = 0, y = 0;
    float scaleX = 1, scaleY = 1;
    float skewX = 0, skewY = 0;
    int zOrder = 0;
    bool operator==(const BoneData&) const = default;
    AffineTransform transform() const;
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

// Where a movement puts a bone at one frame: places and angles add to its rest transform, scales and colour
// multiply.
struct KeyFrame {
    int at = 0;
    BoneData offset;
    Color4B color;
    int display = 0;  // -1: none
};

struct Track {
    std::size_t bone = 0;        // index in the armature's bones
    std::vector<KeyFrame> keys;  // at least one, by frame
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
    std::vector<MovementEvent> events;  // by frame
};

// Bones and movements of one armature, in file order. Never changes after loading.
struct ArmatureData {
    std::string name;
    float rate = 60;
    std::vector<BoneInfo> bones;
    std::vector<MovementData> movements;
};

}  // namespace engine
