#pragma once

#include <string>

#include "engine/base/RefPtr.h"

namespace Orvanta {

class BaseWeather;
class BaseWorld;
struct WeatherParam;

// The weather of a world, its look by day or night, and the weather's endless sound.
class WeatherAndDayNightManager : public Ref {
public:
    static WeatherAndDayNightManager* create(BaseWorld* world);
    explicit WeatherAndDayNightManager(BaseWorld& world);
    ~WeatherAndDayNightManager() override;

    // Null and unknown names change nothing.
    void changeWeatherByParam(const WeatherParam* param);
    void changeWeatherById(const std::string& name);
    void changeDayNightByParam(const WeatherParam* param);
    void changeDayNightById(const std::string& name);
    void clearWeather();
    // Null when there is none.
    BaseWeather* getWeather() const;
    BaseWeather* getDayNight() const;

    void update(float dt);
    void setUpdateTimeScale(float scale) override;
    void pause();
    void resume();
    void onFlash(float darkHideTime, float flashDelayTime);
    // The camera has risen by this height.
    void adjustHeight(float height);

    // If it isn't playing.
    void replayWeatherSound();
    void onWorldEnter();
    void onWorldExit() { m_isInWorld = false; }

private:
    void replace(RefPtr<BaseWeather>& slot, const WeatherParam& param);
    void stopSound();
    template <class Visit>
    void forBoth(Visit visit);

    BaseWorld& m_world;
    RefPtr<BaseWeather> m_weather;
    RefPtr<BaseWeather> m_dayNight;
    int m_soundId = -1;
    std::string m_soundName;
    bool m_isInWorld = false;
};

}  // namespace Orvanta
