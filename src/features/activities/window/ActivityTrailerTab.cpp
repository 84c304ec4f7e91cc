#include "features/activities/window/ActivityTrailerTab.h"

#include "engine/io/FileUtils.h"
#include "features/activities/activities/ActivityTimeTexts.h"

namespace Orvanta {

bool ActivityTrailerTab::init(const ActivityInfo* activity) {
    const std::string& picture = activity->basic.trailerBgImage;
    return initWithLayout(
        activity, "UI/ActivityUI/TrailerTabNode.csb",
        {
            showText("activity-desc-richlabel", activity->basic.trailerDesc),
            showText("activity-time-label", getActivityPeriodDesc(activity)),
            showPicture("image-sprite", FileUtils::instance().fileExists(picture) ? picture : ""),
        });
}

}  // namespace Orvanta
