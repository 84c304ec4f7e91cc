#include "battle/ui/sweep/FightLineRewardsNode.h"

#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/Places.h"
#include "engine/layout/LayoutLoader.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"

namespace Orvanta {

bool FightLineRewardsNode::init() {
    Node* root = layout_loader::load("UI/Sweep/FightSweepRewardLineNode.csb");
    if (!LayoutPanel::init() || !root) return false;
    addChild(root);
    const ChildBinder children(root);
    children(&m_titleNode, "title-node");
    m_titleLabel = richLabelIn(m_titleNode, "title-lable-node", {.fontSize = 20, .anchor = {0.5f, 1}});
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
    std::size_t used = 0;
    for (; used < std::min(rewards.size(), m_boxes.size()); ++used)
        showRewardInBox(*m_boxes[used], rewards[used], factor);
    // A box without a number would read as one.
    const auto add = [&](const char* itemId, int count) {
        if (count > 0 && used < m_boxes.size()) showItemInBox(*m_boxes[used++], itemId, count);
    };
    add("Copper_Coin", clampedProduct(copper, factor));
    add("Team_Exp", teamExp);
    for (std::size_t i = 0; i < m_boxes.size(); ++i) m_boxes[i]->setVisible(i < used);
}

}  // namespace Orvanta
