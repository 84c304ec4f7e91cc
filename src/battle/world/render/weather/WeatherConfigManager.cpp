#include "battle/world/render/weather/WeatherConfigManager.h"

namespace Orvanta {

void WeatherConfigManager::loadWeatherConfig() {
    NOT_BUILT("WeatherConfigManager::loadWeatherConfig");
}

}  // namespace Orvanta
