/*
 * Lays three particle systems in a row on one layer and shifts that layer by whole system widths
 * as its parent moves across the screen. The layer passes pausing, resuming and time scale on to
 * the systems, which are created once in initWithParam; the other methods rely on that having run.
 */
#include "battle/world/render/weather/WeatherParticle.h"

#include "battle/world/render/SceneLayerLocalZOrder.h"
#include "battle/world/render/weather/WeatherParam.h"
#include "engine/director/Director.h"
#include "engine/particles/ParticleSystem3D.h"

namespace Orvanta {
namespace {

constexpr float kSystemWidth = 1136;
// The layer moves on before the screen comes this near to one of its ends.
constexpr float kMargin = 300;

}  // namespace

WeatherParticle* WeatherParticle::create(const ParticleConfig& config) {
    auto* particles = autoreleased(new WeatherParticle);
    particles->initWithParam(config);
    return particles;
}

void WeatherParticle::initWithParam(const ParticleConfig& config) {
    // The systems sit at x 568, 1704 and 2840, so the row spans 3 * 1136 = 3408.
    float x = kSystemWidth / 2;
    for (ParticleSystem3D*& system : m_systems) {
        system = ParticleSystem3D::create(config.fileName, config.material);
        system->setRotationX(config.rotateX);
        system->setPositionX(x);
        addChild(system);
        x += kSystemWidth;
    }
    setPosition(0, config.height);
    setLocalZOrder(config.zOrder);
    setAllGlobalZOrder(config.layerTag != kRoadLayer ? -749 : config.zOrder >= 1 ? 501 : -599);
}

void WeatherParticle::setRainColor(const Color3B& color) {
    for (ParticleSystem3D* system : m_systems) {
        system->setCascadeColorEnabled(true);
        system->setColor(color);
    }
}

void WeatherParticle::startSystem() {
    for (ParticleSystem3D* system : m_systems) system->start();
}

void WeatherParticle::stopSystem() {
    for (ParticleSystem3D* system : m_systems) system->stop();
}

void WeatherParticle::update(float) {
    if (!getParent()) return;
    const auto screenX = [this](float x) {
        return getParent()->convertToWorldSpace(getPosition() + Vec2(x, 0)).x;
    };
    // With a 1136 window and an unscaled parent, a right end at screen x 1435 puts the tested
    // point at 1135, so the layer moves right by 1136. A left end at -299 puts the other point at
    // 1 and moves it left. One update shifts by one width at most.
    if (screenX(3 * kSystemWidth - kMargin) < Director::instance().getWinSize().width)
        setPositionX(getPositionX() + kSystemWidth);
    else if (screenX(kMargin) > 0)
        setPositionX(getPositionX() - kSystemWidth);
}

void WeatherParticle::pause() {
    Layer::pause();
    for (ParticleSystem3D* system : m_systems) system->pause();
}

void WeatherParticle::resume() {
    Layer::resume();
    for (ParticleSystem3D* system : m_systems) system->resume();
    // Resuming also starts the systems, even if stopSystem was called before the pause.
    startSystem();
}

void WeatherParticle::setUpdateTimeScale(float scale) {
    Layer::setUpdateTimeScale(scale);
    for (ParticleSystem3D* system : m_systems) system->setUpdateTimeScale(scale);
}

}  // namespace Orvanta
