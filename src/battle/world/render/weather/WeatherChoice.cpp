/*
 * Picks weather ids at random from a map's lists and hands them to the manager. Ordinary maps draw
 * a weather and a look; a hub draws only a weather, from its day or night list, and leaves the id
 * with the town for the raid hub to use.
 */
#include "battle/world/render/weather/WeatherChoice.h"

#include "battle/world/files/WorldConfigInfo.h"
#include "battle/world/render/weather/WeatherAndDayNightManager.h"
#include "core/base/RandomIndex.h"
#include "core/text/TimeTexts.h"
#include "stages/session/CurrentStage.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {
namespace {

// An empty list is caught first, so randomIndex isn't asked for an index among none.
std::string anyOf(const std::vector<std::string>& ids) {
    return ids.empty() ? "" : ids[randomIndex(ids.size())];
}

// Day starts with 7:00:00 and ends before 19:00:00, which is already night.
bool isDay() {
    const auto now = static_cast<std::int64_t>(engine::now());
    return now >= getTimeAtTotay(7, 0, 0) && now < getTimeAtTotay(19, 0, 0);
}

}  // namespace

void chooseWeather(WeatherAndDayNightManager& manager, const WorldConfigInfo& info) {
    manager.changeWeatherById(anyOf(info.randWeatherSet));
    manager.changeDayNightById(anyOf(info.randDayAndNightSet));
}

void chooseFirstWeather(WeatherAndDayNightManager& manager, const WorldConfigInfo& info) {
    if (!currentMode().isHub) return chooseWeather(manager, info);
    MainTownScene* town = MainTownScene::getSelf();
    if (findStageSession()->getCurUIWorldSceneType() == UIWorldSceneType::RaidHub) {
        // Nothing is drawn here; without a town the weather stays as it is.
        if (town) manager.changeWeatherById(town->getCurUseWeatherId());
        return;
    }
    const std::string id = anyOf(isDay() ? info.randWeatherSet : info.randWeatherNightSet);
    manager.changeWeatherById(id);
    if (town) town->setCurUseWeatherId(id);
}

}  // namespace Orvanta
