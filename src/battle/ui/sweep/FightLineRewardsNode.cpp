#include "battle/ui/sweep/FightLineRewardsNode.h"

#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "core/lists/RewardList.h"
#include "core/widgets/ItemBoxWithText.h"
#include "engine/layout/LayoutLoader.h"

namespace Orvanta {

bool FightLineRewardsNode::init() {
    Node* root = layout_loader::load("UI/Sweep/FightSweepRewardLineNode.csb");
    if (!LayoutPanel::init() || !root) return false;
    addChild(root);
    const ChildBinder children(root);
    children(&m_titleNode, "title-node")(&m_titleLabel, "title-node/title-lable-node/label");
    for (std::size_t i = 0; i < m_boxes.size(); ++i) children(&m_boxes[i], std::to_string(i + 1) + "-ib");
    setContentSize(children.g<Node*>("bg-layout")->getContentSize());
    return true;
}

void FightLineRewardsNode::setTitle(int round) {
    m_titleNode->setVisible(round >= 1);
    if (round >= 1)
        m_titleLabel->setString(localized("LC_FIGHT_TURN", localized("LC_" + std::to_string(round))));
}

void FightLineRewardsNode::setRewards(const std::vector<std::string>& rewards, int copper, int teamExp,
                                      int factor) {
    AudioManager::getInstance()->playSoundEffectOnce("saodang", true);
    for (std::size_t i = 0; i < m_boxes.size(); ++i) {
        ItemBoxWithText& box = *m_boxes[i];
        box.setVisible(i <= rewards.size() + 1);
        if (i < rewards.size()) showRewardInBox(box, rewards[i], factor);
        if (i == rewards.size()) showItemInBox(box, "Copper_Coin", clampedProduct(copper, factor));
        if (i == rewards.size() + 1) showItemInBox(box, "Team_Exp", teamExp);
    }
}

}  // namespace Orvanta
