#pragma once

namespace Orvanta {

// The layers of a world, from back to front; maps name them by these numbers. Each has two more, one and two
// above it, that follow the camera in height only.
enum SceneLayerLocalZOrder : int {
    kBackdropLayer = 0,
    kFarLayer = 10,
    kMiddleLayer = 20,
    kRoadLayer = 30,
    kFrontLayer = 40,
};

// The global z-order of the player's side.
inline constexpr float kEntityZOrder = 380;

}  // namespace Orvanta
