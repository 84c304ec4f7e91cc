#pragma once

#include <string>

#include "battle/world/render/ScreenShake.h"

namespace Orvanta {

class EntityObject;
class GameWorld;
class GameWorldRender;

// Follows the player over the map by moving the world's render node: within the map or its limit, and at the
// height of the road.
class WorldCamera {
public:
    explicit WorldCamera(GameWorld& world) : m_world(world) {}

    void _updateCamera(float dt);
    void moveCameraWithDis(float dx, float dy, float shakeX, float shakeY);
    void adjustCamHeight();
    // As far as the map's ends allow.
    void centerOn(const EntityObject& entity);
    void setCameraToEntByName(const std::string& name);
    void resetCameraPos();
    // Whatever the bounds.
    void jumpBy(float dx);
    void shakeScreen(float time, float amplitudeX, float amplitudeY, float speed) {
        m_shake.start(time, {amplitudeX, amplitudeY}, speed);
    }

    const std::string& getTraceName() const { return m_traceName; }
    void setTraceName(std::string name) { m_traceName = std::move(name); }
    void setIsCameraFollow(bool follows) { m_isCameraFollow = follows; }

private:
    struct Span {
        float min;
        float max;
    };

    GameWorldRender& render() const;
    // In the space of the render node's parent.
    float parentXOfScreen(float share) const;
    float parentXOfWorld(float x) const;
    bool isBounded() const;
    Span getBounds() const;
    void keepPlayerInBounds();
    float getFollowStep(float dt);
    float limitStep(float dx) const;

    GameWorld& m_world;
    ScreenShake m_shake;
    // Where the render node stands without the shake.
    Vec2 m_cameraBasePos;
    std::string m_traceName;
    float m_traceStandByTime = 0;
    bool m_isCameraFollow = true;
};

}  // namespace Orvanta
