#pragma once

#include "battle/world/render/weather/WeatherParam.h"
#include "engine/scene/Layer.h"

namespace engine {
class Armature;
}

namespace Orvanta {

class BaseWorld;

// Lightning: it tells its world when to strike, and shows the bolt when asked.
class FlashController : public Layer {
public:
    static FlashController* create(const FlashConfig& config);
    void initWithParam(const FlashConfig& config);

    const FlashConfig& getConfig() const { return m_config; }
    void setWorld(BaseWorld* world) { m_world = world; }
    // Somewhere on the screen.
    void showFlash();
    void update(float dt) override;
    void pause() override;
    void resume() override;
    void setUpdateTimeScale(float scale) override;

private:
    FlashConfig m_config;
    BaseWorld* m_world = nullptr;
    // Null when it is missing; the sky still lights up.
    Armature* m_bolt = nullptr;
    float m_nextInterval = 0;
    float m_elapsed = 0;
};

}  // namespace Orvanta
