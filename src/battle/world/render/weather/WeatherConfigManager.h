#pragma once

#include <string>
#include <unordered_map>

#include "battle/world/render/weather/WeatherParam.h"
#include "core/base/Singleton.h"

namespace Orvanta {

// The weathers that a stage can have.
class WeatherConfigManager : public Singleton<WeatherConfigManager> {
public:
    void loadWeatherConfig();
    // Null for an unknown name.
    const WeatherParam* getWeatherParamByName(const std::string& name) const;
    const std::unordered_map<std::string, WeatherParam>& getWeathers() const { return m_weathers; }

private:
    std::unordered_map<std::string, WeatherParam> m_weathers;
};

}  // namespace Orvanta
