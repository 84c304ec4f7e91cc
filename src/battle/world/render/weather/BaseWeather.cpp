/*
 * Builds the nodes of one weather from its parameters, puts them on their layers of a world and
 * passes time, pause and speed on to them. The constructor only gathers the pieces; enter places
 * them and exit takes them out again. In between, update also keeps the fog on the screen, and
 * adjustHeight moves the pieces with the camera. The delays of a lightning strike run on this node
 * itself.
 */
#include "battle/world/render/weather/BaseWeather.h"

#include "battle/world/model/BaseWorld.h"
#include "battle/world/model/scenery/EnvObject.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/render/weather/FlashController.h"
#include "battle/world/render/weather/WeatherDarkLayer.h"
#include "battle/world/render/weather/WeatherParticle.h"
#include "core/audio/AudioManager.h"
#include "core/base/CallLater.h"
#include "engine/actions/Action.h"

namespace Orvanta {

BaseWeather* BaseWeather::createWithWeatherParam(const WeatherParam& param) {
    return autoreleased(new BaseWeather(param));
}

// The node's height at this moment becomes its groundY, so it must be in position before it is
// added. m_pieces holds the reference; m_darks, m_particles and m_flash are plain pointers to the
// same nodes.
template <class Kind>
Kind* BaseWeather::addPiece(Kind* node, int sceneLayer) {
    m_pieces.push_back({node, sceneLayer, node->getPositionY()});
    return node;
}

BaseWeather::BaseWeather(const WeatherParam& param) : m_fog(param) {
    for (const DarkConfig& config : param.darks)
        if (WeatherDarkLayer* dark = WeatherDarkLayer::create(config))
            m_darks.push_back(addPiece(dark, config.layerTag));
    for (const ParticleConfig& config : param.particles) {
        m_particles.push_back(addPiece(WeatherParticle::create(config), kRoadLayer));
        m_particles.back()->setRainColor(param.color);
    }
    if (param.flash.enabled) m_flash = addPiece(FlashController::create(param.flash), param.flash.layerTag);
    for (EnvObject* fog : m_fog.getPieces()) addPiece(fog, fog->getSceneLayerLocalZOrder());
}

void BaseWeather::enter(BaseWorld& world) {
    m_world = &world;
    for (const Piece& piece : m_pieces) world.getRender()->addToLayer(piece.sceneLayer, piece.node);
    for (WeatherParticle* particles : m_particles) particles->startSystem();
    if (m_flash) m_flash->setWorld(&world);
    world.getRender()->addToLayer(kRoadLayer, this);
}

void BaseWeather::exit() {
    m_world = nullptr;
    // The pieces outlive their removal because m_pieces still refers to them, so the particles can
    // be stopped afterwards.
    for (const Piece& piece : m_pieces) piece.node->removeFromParent();
    for (WeatherParticle* particles : m_particles) particles->stopSystem();
    if (m_flash) m_flash->setWorld(nullptr);
    removeFromParent();
}

void BaseWeather::update(float dt) {
    for (const Piece& piece : m_pieces) piece.node->update(dt);
    if (m_world) m_fog.keepOnScreen(*m_world->getRender());
}

void BaseWeather::pause() {
    Node::pause();
    for (const Piece& piece : m_pieces) piece.node->pause();
    // The id is given up here, so thunder cut off by a pause isn't taken up again by resume.
    AudioManager::getInstance()->stopSoundByID(std::exchange(m_thunderSoundId, -1));
}

void BaseWeather::resume() {
    Node::resume();
    for (const Piece& piece : m_pieces) piece.node->resume();
}

void BaseWeather::setUpdateTimeScale(float scale) {
    Node::setUpdateTimeScale(scale);
    for (const Piece& piece : m_pieces) piece.node->setUpdateTimeScale(scale);
}

// Both delays count from the call. With 0.1, 0.3 and a thunderSoundDelayTime of 0.5, the darks
// return at 0.1, the bolt shows at 0.3 and the thunder sounds at 0.8. A weather without lightning
// just lifts its darks.
void BaseWeather::onFlash(float darkHideTime, float flashDelayTime) {
    showDarks(false);
    after(darkHideTime, [this] { showDarks(true); });
    if (!m_flash) return;
    after(flashDelayTime, [this] { m_flash->showFlash(); });
    after(flashDelayTime + m_flash->getConfig().thunderSoundDelayTime, [this] {
        m_thunderSoundId =
            AudioManager::getInstance()->playSoundEffectOnce(m_flash->getConfig().thunderSound, false);
    });
}

void BaseWeather::showDarks(bool isShown) {
    for (WeatherDarkLayer* dark : m_darks) dark->setVisible(isShown);
}

void BaseWeather::after(float seconds, std::function<void()> step) {
    runAfter(*this, seconds, std::move(step))->setUpdateTimeScale(getUpdateTimeScale());
}

void BaseWeather::adjustHeight(float height) {
    if (!m_world) return;
    for (const Piece& piece : m_pieces) {
        // The overlay layers between those of the scenery don't make up for the camera.
        const bool isOnScenery = piece.sceneLayer % 10 == 0;
        // Counted from groundY each time, so repeated calls don't add up. With a groundY of 100, a
        // layer ratio of 0.5 and a height of 40, a piece on layer 20 goes to 120, while one on
        // layer 25 stays at 100.
        const float y = piece.groundY +
                        (isOnScenery ? m_world->getRender()->getLayerRatio(piece.sceneLayer).y * height : 0);
        piece.node->setPositionY(y);
        if (auto* fog = dynamic_cast<EnvObject*>(piece.node.get())) fog->setOriY(y);
    }
}

}  // namespace Orvanta
