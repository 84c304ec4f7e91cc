// Which of a map's weathers it gets.
#pragma once

namespace Orvanta {

class WeatherAndDayNightManager;
struct WorldConfigInfo;

// One weather and one look by day or night, at random; an empty list changes nothing.
void chooseWeather(WeatherAndDayNightManager& manager, const WorldConfigInfo& info);
// For a new world. A hub's depends on the time of day, and the raid hub shares the town's.
void chooseFirstWeather(WeatherAndDayNightManager& manager, const WorldConfigInfo& info);

}  // namespace Orvanta
