/*
 * Both functions hold nothing but a macro that is given the name of its caller.
 */
#include "features/activities/missions/AchievementUILayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

AchievementUILayer::AchievementUILayer() {
    NOT_BUILT_WINDOW("AchievementUILayer");
}

void AchievementUILayer::updateView() {
    NOT_BUILT("AchievementUILayer::updateView");
}

}  // namespace Orvanta
