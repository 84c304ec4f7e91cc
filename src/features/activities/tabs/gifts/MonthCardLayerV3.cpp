/*
 * Puts a ForeverCardActivityTab into a window and passes re-shows and claim results on to it.
 * Without the activity the window still opens, with its host node hidden and m_tab null, so both
 * handlers test the pointer.
 */
#include "features/activities/tabs/gifts/MonthCardLayerV3.h"

#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/tabs/gifts/ForeverCardActivityTab.h"
#include "features/activities/window/ActivityWidgets.h"
#include "player/notices/RecordViews.h"

namespace Orvanta {

namespace {

const FollowsRecord<MonthCardLayerV3> kFollows;

}  // namespace

bool MonthCardLayerV3::init() {
    m_activity = ActivityRecord::getInstance()->getActivityByType(ActivityType::MonthCard);
    Node* host = nullptr;
    if (!initWithLayout("UI/ActivityUI/MouthCardLayer.csb",
                        {bind("acNode", host), showIf("acNode", m_activity.find()),
                         onTap("closeBtn", [this] { closeIfOnTop(); })}))
        return false;
    // Has to follow initWithLayout, which is what sets host.
    if (m_activity.find()) m_tab = ForeverCardActivityTab::createEx(&*m_activity, host);
    if (m_tab) addChild(m_tab);
    return true;
}

void MonthCardLayerV3::onReShow() {
    if (m_tab) m_tab->updateData();
}

void MonthCardLayerV3::onClaimed(int step, bool isOk, const std::string& text) {
    if (m_tab) m_tab->onClaimed(step, isOk, text);
}

}  // namespace Orvanta
