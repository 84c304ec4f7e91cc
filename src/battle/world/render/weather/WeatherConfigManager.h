#pragma once

#include "core/base/Singleton.h"

namespace Orvanta {

// The weathers that a stage can have.
class WeatherConfigManager : public Singleton<WeatherConfigManager> {
public:
    void loadWeatherConfig();
};

}  // namespace Orvanta
