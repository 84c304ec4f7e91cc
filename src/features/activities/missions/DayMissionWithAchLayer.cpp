/*
 * Shows the day's missions with the achievements; showAsync hands the layer to its caller once the
 * preload calls back.
 */
#include "features/activities/missions/DayMissionWithAchLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

DayMissionWithAchLayer::DayMissionWithAchLayer() {
    NOT_BUILT_WINDOW("DayMissionWithAchLayer");
}

void DayMissionWithAchLayer::showAsync(const std::function<void(DayMissionWithAchLayer*)>& ready) {
    // The callback is copied, but the layer isn't held: it has to live until then.
    preLoadAsync([this, ready] { ready(this); });
}

void DayMissionWithAchLayer::updateView() {
    NOT_BUILT("DayMissionWithAchLayer::updateView");
}

}  // namespace Orvanta
