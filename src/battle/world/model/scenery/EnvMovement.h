#pragma once

#include "engine/base/Geometry.h"

namespace Orvanta {

class EnvObject;
struct EnvParam;

// How a scenery object moves by itself: it drifts around its origin, or crosses the screen now and then.
class EnvMovement {
public:
    static constexpr int kDrift = 0;
    static constexpr int kCross = 1;

    struct Settings {
        int moveType = kDrift;
        Vec2 origin;
        // How far a drift strays to both sides.
        Vec2 range;
        float speed = 0;
        float speedVar = 0;
        // A crossing starts while this span is on screen, after a wait that counts frames.
        float triggerStartX = 0;
        float triggerEndX = 0;
        float idleTime = 0;
        float idleTimeVar = 0;
    };

    explicit EnvMovement(EnvObject& object) : m_object(object) {}
    void init(const EnvParam& param);
    // Starts to move if the settings allow it; a drift under way ends.
    void start();
    void update(float dt);
    void setTimeScale(float scale);

    Settings settings;

private:
    void drift();
    void cross(float dt);
    void waitForCrossing();
    void startCrossing();

    EnvObject& m_object;
    bool m_isMoving = false;
    bool m_isCrossing = false;
    float m_crossingSpeed = 0;
    float m_idleCountdown = 0;
    float m_baseScaleX = 1;
};

// Evenly within the variation to both sides of the value.
float varied(float value, float variation);

}  // namespace Orvanta
