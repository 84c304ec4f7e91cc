/*
 * Keeps up to two BaseWeather objects in a world, the weather and the look by day or night, and
 * passes time, speed, pause, flashes and camera height on to both. A change takes the old one out
 * of the world before the new one enters. The looping sound belongs to the weather alone: its name
 * is stored at the change, and it plays once the world has been entered.
 */
#include "battle/world/render/weather/WeatherAndDayNightManager.h"

#include "battle/world/render/weather/BaseWeather.h"
#include "battle/world/render/weather/WeatherConfigManager.h"
#include "core/audio/AudioManager.h"
#include "engine/audio/AudioEngine.h"

namespace Orvanta {

WeatherAndDayNightManager* WeatherAndDayNightManager::create(BaseWorld* world) {
    return autoreleased(new WeatherAndDayNightManager(*world));
}

WeatherAndDayNightManager::WeatherAndDayNightManager(BaseWorld& world) : m_world(world) {}

// The sound loops without end, so it has to be stopped along with its owner.
WeatherAndDayNightManager::~WeatherAndDayNightManager() {
    stopSound();
}

// Weather first, then the look; an empty slot is skipped.
template <class Visit>
void WeatherAndDayNightManager::forBoth(Visit visit) {
    if (m_weather) visit(*m_weather);
    if (m_dayNight) visit(*m_dayNight);
}

void WeatherAndDayNightManager::replace(RefPtr<BaseWeather>& slot, const WeatherParam& param) {
    if (slot) slot->exit();
    slot = BaseWeather::createWithWeatherParam(param);
    slot->enter(m_world);
    // A new weather knows nothing of a slow-down already in force, so it is given the current
    // scale.
    slot->setUpdateTimeScale(getUpdateTimeScale());
}

void WeatherAndDayNightManager::changeWeatherByParam(const WeatherParam* param) {
    if (!param) return;
    replace(m_weather, *param);
    // Without this the old loop's id would still be valid, and replayWeatherSound would leave the
    // old sound playing. It also means that a change to the same weather starts its sound afresh.
    stopSound();
    m_soundName = param->sound;
    // Outside the world only the name is kept, and onWorldEnter starts the sound later.
    if (m_isInWorld) replayWeatherSound();
}

void WeatherAndDayNightManager::changeWeatherById(const std::string& name) {
    changeWeatherByParam(WeatherConfigManager::getInstance()->getWeatherParamByName(name));
}

// The sound of these parameters isn't used.
void WeatherAndDayNightManager::changeDayNightByParam(const WeatherParam* param) {
    if (param) replace(m_dayNight, *param);
}

void WeatherAndDayNightManager::changeDayNightById(const std::string& name) {
    changeDayNightByParam(WeatherConfigManager::getInstance()->getWeatherParamByName(name));
}

void WeatherAndDayNightManager::clearWeather() {
    if (m_weather) m_weather->exit();
    m_weather = nullptr;
}

BaseWeather* WeatherAndDayNightManager::getWeather() const {
    return m_weather;
}

BaseWeather* WeatherAndDayNightManager::getDayNight() const {
    return m_dayNight;
}

void WeatherAndDayNightManager::update(float dt) {
    forBoth([dt](BaseWeather& weather) { weather.update(dt); });
}

void WeatherAndDayNightManager::setUpdateTimeScale(float scale) {
    Ref::setUpdateTimeScale(scale);
    forBoth([scale](BaseWeather& weather) { weather.setUpdateTimeScale(scale); });
}

void WeatherAndDayNightManager::pause() {
    AudioEngine::instance().pause(m_soundId);
    forBoth([](BaseWeather& weather) { weather.pause(); });
}

void WeatherAndDayNightManager::resume() {
    AudioEngine::instance().resume(m_soundId);
    forBoth([](BaseWeather& weather) { weather.resume(); });
}

// Both get the strike, so the darks of the look lift together with those of the weather, even if
// only one of them has a bolt.
void WeatherAndDayNightManager::onFlash(float darkHideTime, float flashDelayTime) {
    forBoth([=](BaseWeather& weather) { weather.onFlash(darkHideTime, flashDelayTime); });
}

void WeatherAndDayNightManager::adjustHeight(float height) {
    forBoth([height](BaseWeather& weather) { weather.adjustHeight(height); });
}

void WeatherAndDayNightManager::replayWeatherSound() {
    AudioManager& audio = *AudioManager::getInstance();
    // The check of the id keeps a second loop from starting over one that still plays.
    if (!m_soundName.empty() && !audio.isSoundIdValid(m_soundId))
        m_soundId = audio.playSoundEffectOnceLoop(m_soundName, false);
}

void WeatherAndDayNightManager::onWorldEnter() {
    replayWeatherSound();
    m_isInWorld = true;
}

void WeatherAndDayNightManager::stopSound() {
    if (m_soundId != AudioEngine::kInvalidId) AudioManager::getInstance()->stopSoundByID(m_soundId);
    m_soundId = AudioEngine::kInvalidId;
}

}  // namespace Orvanta
