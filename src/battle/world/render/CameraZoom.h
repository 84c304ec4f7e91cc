#pragma once

namespace Orvanta {

class GameWorld;

// Zooms on a point of the world by scaling the layer that holds it.
class CameraZoom {
public:
    explicit CameraZoom(GameWorld& world) : m_world(world) {}

    // Ignored while a zoom runs, and outside a battle.
    void scaleCameraWithNoHeroMove(float x, float y, float scale, float duration);
    void scaleResume(float duration);
    // Back to the plain size at once.
    void end();

private:
    void scaleLayer(float scale, float duration);

    GameWorld& m_world;
    bool m_isCameraScaling = false;
    bool m_hasScaled = false;
};

}  // namespace Orvanta
