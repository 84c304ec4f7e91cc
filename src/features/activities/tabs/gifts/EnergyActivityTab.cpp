#include "features/activities/tabs/gifts/EnergyActivityTab.h"

#include "core/widgets/ButtonBinding.h"
#include "engine/armature/Armature.h"
#include "engine/armature/Bone.h"
#include "features/activities/activities/ActivityMgr.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/window/ActivityWidgets.h"
#include "player/items/RewardNotices.h"

namespace Orvanta {

bool EnergyActivityTab::init(const ActivityInfo* activity) {
    if (!initWithLayout(activity, "UI/ActivityUI/EnergyGetNode.csb",
                        {bind("arm-arm", m_table),
                         labelledButton("eat-bwl", "eat baozi", ButtonWithLabel::ColorType::gold,
                                        [this] { onEatBtnClicked(); })}))
        return false;
    refresh();
    schedule(
        [this](float) {
            if (updateStatus() != m_shownStatus) refresh();
        },
        1, "watchMeals");
    return true;
}

int EnergyActivityTab::updateStatus() const {
    ActivityRecord::getInstance()->finishActivity(ActivityType::Meal, "", 0);
    return m_activity.step(0).status;
}

void EnergyActivityTab::refresh() {
    m_shownStatus = updateStatus();
    const bool isServed = m_shownStatus == ActivityExtraInfo::kClaimable;
    m_table->getAnimation()->play(isServed ? "Idle2" : "Idle1");
    if (Bone* sign = m_table->getBone("TimeBone"))
        sign->changeDisplayByIndex(
            std::max(ActivityRecord::getInstance()->m_energyConfig.getTimePt().getNextIndex(), 0), true);
    redraw({showIf("eat-bwl", isServed)});
}

void EnergyActivityTab::onEatBtnClicked() {
    ActivityMgr::getInstance()->claimActivity(m_activity.id(), 0, false);
}

void EnergyActivityTab::onClaimed(int step, bool isOk, const std::string& text) {
    if (!isOk) return showRefusal(text);
    m_shownStatus = m_activity.step(0).status;
    tellAfter(*m_table, "Eat", [rewards = m_activity.step(step).rewardIds] { showRewards(rewards); });
    redraw({showIf("eat-bwl", false)});
}

}  // namespace Orvanta
