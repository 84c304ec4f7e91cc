#include "features/activities/v3/LevelRewardsTabV3.h"

#include "config/LocaleManager.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/ui/ListView.h"
#include "features/activities/activities/ActivityMgr.h"
#include "features/activities/window/ActivityWidgets.h"
#include "features/activities/window/RewardSlots.h"
#include "record/GameRecord.h"

namespace Orvanta {

bool LevelRewardsTabV3::init(const ActivityInfo* activity) {
    Node* layout = Node::init() ? layout_loader::load("UI/ActivityUI2/LevelRewardsTabNode.csb") : nullptr;
    if (!layout) return false;
    addChild(layout);
    m_activity = activity;
    ListView* list = nullptr;
    bindChildren(layout, {bind("content-listview", list), pagedByArrows()});
    m_rows.fill(list, StepList::order(m_activity.stepCount()), StepList::kAllAtOnce,
                {.create = std::bind_front(&LevelRewardsTabV3::createRow, this),
                 .refresh = std::bind_front(&LevelRewardsTabV3::refreshRow, this),
                 .isFinished = [this](int step) { return m_activity.step(step).isClaimed(); }});
    m_isReady = true;
    return true;
}

int LevelRewardsTabV3::getStatus(int step) const {
    if (m_activity.step(step).isClaimed()) return ActivityExtraInfo::kClaimed;
    const bool isReached =
        m_activity.hasStep(step) && GameRecord::getUserLevel() >= m_activity.step(step).cntTarget;
    return isReached ? ActivityExtraInfo::kClaimable : ActivityExtraInfo::kInProgress;
}

Widget* LevelRewardsTabV3::createRow(int step) {
    return StepList::loadRow(
        "UI/ActivityUI2/LevelRewardsItemPattern.csb",
        {
            showText("count-richlabel", localized("id_levelat_/n_%d", m_activity.step(step).cntTarget)),
            RewardSlots().show(m_activity.step(step).rewardIds),
            onTap("get-btn", [this, step] { onBtnClicked(step); }),
        });
}

void LevelRewardsTabV3::refreshRow(Widget& row, int step) const {
    bindChildren(&row, {
                           showText("rate-label", describeProgress(GameRecord::getUserLevel(),
                                                                   m_activity.step(step).cntTarget)),
                           showIf("got-mask", m_activity.step(step).isClaimed()),
                           showClaimStatus("get-btn", getStatus(step)),
                       });
}

void LevelRewardsTabV3::onBtnClicked(int step) {
    if (getStatus(step) == ActivityExtraInfo::kClaimable && std::exchange(m_isReady, false))
        ActivityMgr::getInstance()->claimActivity(m_activity.id(), step, false);
}

void LevelRewardsTabV3::onClaimed(int step, bool isOk, const std::string& text) {
    m_isReady = true;
    showClaimResult(m_activity.step(step), isOk, text);
    if (isOk) updateData();
}

}  // namespace Orvanta
