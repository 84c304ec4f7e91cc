#include "features/activities/signin/SignInLayerV3.h"

#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/signin/SignInTab.h"
#include "player/notices/RecordViews.h"

namespace Orvanta {

namespace {

const FollowsRecord<SignInLayerV3> kFollows;

}  // namespace

bool SignInLayerV3::init() {
    Node* panel = nullptr;
    if (!initWithLayout("UI/ActivityUI/SignInLayer.csb",
                        {bind("signNode", panel), onTap("closeBtn", [this] { closeIfOnTop(); })}))
        return false;
    addChild(
        SignInTab::createEx(ActivityRecord::getInstance()->getActivityByType(ActivityType::SignIn), panel));
    return true;
}

}  // namespace Orvanta
