#include "features/activities/tabs/gifts/GodEquipActivityTab.h"

#include "config/LocaleManager.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "features/activities/activities/ActivityTimeTexts.h"
#include "features/activities/window/ActivityWidgets.h"
#include "features/activities/window/RewardSlots.h"

namespace Orvanta {

namespace {

// A start hides the end.
std::string describePeriod(const ActivityBasicInfo& activity) {
    constexpr std::size_t kShortestDate = 6;
    const bool hasStart = activity.startTime.size() >= kShortestDate;
    const std::string& date = hasStart ? activity.startTime : activity.endTime;
    if (date.size() < kShortestDate) return localized("forever");
    if (getTimeFromString(date) == -1) return localized("unknown");
    return hasStart ? getPeriodDesc(date, "") : getPeriodDesc("", date);
}

}  // namespace

bool GodEquipActivityTab::init(const ActivityInfo* activity) {
    if (!initWithLayout(activity, "UI/ActivityUI/GodEquipTabNode.csb",
                        {onTap("g-bwl", [this] { onBtnClicked(); })}))
        return false;
    updateData();
    return true;
}

void GodEquipActivityTab::updateData() {
    const ActivityExtraInfo& step = m_activity.step(m_activity->basic.curStep);
    redraw({
        showStep(step, "id_stage_lvl"),
        showText("activity-time-label", describePeriod(m_activity->basic)),
        showText("activity-desc-richlabel", localized(m_activity->basic.desc)),
    });
    if (!step.isOpen()) redraw({showRedButton("g-bwl", "getAlready", false)});
}

ChildBinding GodEquipActivityTab::showStep(const ActivityExtraInfo& step, const std::string& unitKey) {
    return [=](const ChildBinder& children) {
        RewardSlots{.format = "r%d-ib", .count = 3}.show(step.rewardIds)(children);
        showRedButton("g-bwl",
                      step.isCanbeClimed() ? "GetReward"
                      : step.isOpen()      ? "id_go_lvl"
                                           : "getAlready",
                      true)(children);
        if (step.status != ActivityExtraInfo::kInProgress) return;
        showText("rate-richlabel",
                 formatChecked("[fontColor=255#0#0]%d/[fontColor=255#255#0]%d%s",
                               {step.curProcess, step.cntTarget, localized(unitKey)}))(children);
    };
}

void GodEquipActivityTab::onClaimed(int step, bool isOk, const std::string& text) {
    endClaim(step, isOk, text);
    if (isOk) updateData();
}

}  // namespace Orvanta
