#include "features/activities/tabs/draws/ChestTab.h"

#include "engine/ui/LoadingBar.h"
#include "features/equipment/tooltips/OverlapRewardsUI.h"

namespace Orvanta {

float ChestTab::getBarPercent(const ActivityInfo& activity, int value) {
    float quarters = 0;
    float previous = 0;
    for (int chest = 0; chest < kChests && chest < std::ssize(activity.extras); ++chest) {
        const auto target = static_cast<float>(activity.extras[chest].cntTarget);
        if (value < activity.extras[chest].cntTarget) {
            if (target > previous) quarters += (static_cast<float>(value) - previous) / (target - previous);
            break;
        }
        quarters += 1;
        previous = target;
    }
    return quarters * 100 / kChests;
}

ChildBinding ChestTab::bindChests() {
    return [this](const ChildBinder& children) {
        children(&m_loadingBar, "bag-node/loadingBar");
        for (int chest = 0; chest < kChests; ++chest) {
            const std::string name = "bag-node/b" + std::to_string(chest + 1) + "-btn";
            m_chests.emplace_back(children.g<Node*>(name), chest + 1).show(RewardChest::State::closed);
            onTap(name, [this, chest] { onBagClicked(chest); })(children);
        }
    };
}

void ChestTab::updateBags(int openedChest) {
    using enum RewardChest::State;
    for (int chest = 0; chest < kChests; ++chest) {
        const ActivityExtraInfo& step = m_activity.step(chest);
        m_chests[chest].getButton()->setVisible(m_activity.hasStep(chest));
        m_chests[chest].show(chest == openedChest ? opening
                             : step.isClaimed()   ? open
                             : isFull(chest)      ? full
                                                  : closed);
        m_chests[chest].setCaption(describeTarget(step.cntTarget));
    }
    m_loadingBar->setPercent(getBarPercent(*m_activity, getChestValue()));
}

bool ChestTab::isFull(int chest) const {
    return m_activity.step(chest).isOpen() && getChestValue() >= m_activity.step(chest).cntTarget;
}

void ChestTab::onBagClicked(int chest) {
    if (!m_isReady || !m_activity.hasStep(chest)) return;
    isFull(chest) ? claim(chest) : OverlapRewardsUI::showRewards(m_activity.step(chest).rewardIds);
}

void ChestTab::onClaimed(int step, bool isOk, const std::string& text) {
    endClaim(step, isOk, text);
    if (isOk) updateBags(step);
}

}  // namespace Orvanta
