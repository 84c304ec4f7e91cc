/*
 * Times the lightning and shows its bolt, as two separate steps. update counts up to the next
 * strike and reports it to the world without showing anything; the bolt appears when showFlash is
 * called, as BaseWeather does after a delay.
 */
#include "battle/world/render/weather/FlashController.h"

#include "battle/world/model/BaseWorld.h"
#include "core/base/RandomIndex.h"
#include "core/layout/ArmatureHelpers.h"
#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureAnimation.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/director/Director.h"

namespace Orvanta {

FlashController* FlashController::create(const FlashConfig& config) {
    auto* flash = autoreleased(new FlashController);
    flash->initWithParam(config);
    return flash;
}

void FlashController::initWithParam(const FlashConfig& config) {
    m_config = config;
    // The first strike waits for the bare interval; the random part is added from the second on.
    m_nextInterval = config.interval;
    ArmatureDataManager::instance().addFile(config.fileName);
    m_bolt = Armature::create(config.animationName);
    if (m_bolt) {
        addChild(m_bolt);
    }
    setLocalZOrder(config.zOrder);
    setPositionY(config.height);
    setVisible(false);
    setAllGlobalZOrder(config.getOverlayZOrder());
}

void FlashController::showFlash() {
    if (!m_bolt) return;
    setVisible(true);
    setPositionX(Director::instance().getWinSize().width * randomShare());
    playToEnd(*m_bolt, 0, [this] { setVisible(false); });
}

void FlashController::update(float dt) {
    // BaseWeather calls update directly, so the pause has to be checked here.
    if (isPaused()) return;
    m_elapsed += getUpdateTimeScale() * dt;
    if (m_elapsed <= m_nextInterval) return;
    m_elapsed = 0;
    // With an interval of 3, an intervalVar of 1 and a random share of 0.5, the next strike is due
    // after 3.5 seconds, or 7 at a time scale of 0.5.
    m_nextInterval = m_config.interval + m_config.intervalVar * randomShare();
    if (m_world) m_world->onFlash(m_config.darkHideTime, m_config.flashDelayTime);
}

void FlashController::pause() {
    Layer::pause();
    if (m_bolt) m_bolt->pause();
}

void FlashController::resume() {
    Layer::resume();
    if (m_bolt) m_bolt->resume();
}

void FlashController::setUpdateTimeScale(float scale) {
    Layer::setUpdateTimeScale(scale);
    if (m_bolt) m_bolt->setUpdateTimeScale(scale);
}

}  // namespace Orvanta
