#pragma once

#include <array>

#include "engine/scene/Layer.h"

namespace engine {
class ParticleSystem3D;
}

namespace Orvanta {

struct ParticleConfig;

// Rain or snow: three systems side by side that keep up with the camera.
class WeatherParticle : public Layer {
public:
    static WeatherParticle* create(const ParticleConfig& config);
    void initWithParam(const ParticleConfig& config);

    void setRainColor(const Color3B& color);
    void startSystem();
    void stopSystem();
    void update(float dt) override;
    void pause() override;
    void resume() override;
    void setUpdateTimeScale(float scale) override;

private:
    std::array<ParticleSystem3D*, 3> m_systems{};
};

}  // namespace Orvanta
