#include "features/activities/tabs/gifts/BugRedeemActivityTab.h"

#include "app/platform/java/AndroidHelpers.h"
#include "config/LocaleManager.h"
#include "core/audio/SoundID.h"
#include "core/audio/audio_utils.h"
#include "core/windows/CommonAlerts.h"
#include "features/activities/window/ActivityWidgets.h"

namespace Orvanta {

bool BugRedeemActivityTab::init(const ActivityInfo* activity) {
    if (!initWithLayout(activity, "UI/ActivityUI/BugRedeemTabNode.csb",
                        {onTap("add-btn", [this] { onBtnClicked(); })}))
        return false;
    updateData();
    return true;
}

void BugRedeemActivityTab::updateData() {
    redraw({showText("activity-desc-richlabel", localized(m_activity->basic.desc)),
            showText("add-group-desc-richlabel", localized(m_activity.step(0).desc))});
}

void BugRedeemActivityTab::onBtnClicked() {
    audio_utils::playUISound(SoundID::SD_ACTIVITY_JOIN_QQ);
    if (m_activity.hasStep(0) && !joinQQGroup(m_activity.step(0).strTarget))
        showNotice(localized("id_no_chatGroup"));
}

void BugRedeemActivityTab::onClaimed(int step, bool isOk, const std::string& text) {
    endClaim(step, isOk, text);
    if (isOk) updateData();
}

}  // namespace Orvanta
