/*
 * Shows the card of step 0 with its rewards and a button that follows the step's status.
 * updateData draws the button at init and after a successful claim, while a refusal shows its text
 * and leaves the button as it was.
 */
#include "features/activities/tabs/gifts/ServerCardTab.h"

#include "features/activities/window/ActivityWidgets.h"
#include "features/activities/window/RewardSlots.h"

namespace Orvanta {

bool ServerCardTab::init(const ActivityInfo* activity) {
    constexpr RewardSlots kSlots{.format = "r%d-ib", .count = 3, .placing = RewardSlots::Placing::row};
    if (!initWithLayout(activity, "UI/ActivityUI/ServerCardNode.csb",
                        {kSlots.show(ActivityRef(activity).step(0).rewardIds),
                         onTap("g-bwl", [this] { onBtnClicked(); })}))
        return false;
    updateData();
    return true;
}

void ServerCardTab::updateData() {
    const ActivityExtraInfo& step = m_activity.step(0);
    // Claimable is tested before open, so a step that is both reads "active" and not "id_go_lvl".
    redraw({showRedButton("g-bwl",
                          step.isCanbeClimed() ? "active"
                          : step.isOpen()      ? "id_go_lvl"
                                               : "actived",
                          step.isOpen())});
}

void ServerCardTab::onClaimed(int, bool isOk, const std::string& text) {
    m_isReady = true;
    isOk ? updateData() : showRefusal(text);
}

}  // namespace Orvanta
