#include "battle/ui/status/LiveMatchPanel.h"

#include "battle/ui/controls/ControlsLayout.h"
#include "battle/ui/controls/OperatedFighter.h"
#include "battle/ui/status/FighterBars.h"
#include "battle/ui/status/HeadIconWithAnimation.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/showChild.h"
#include "engine/text/Label.h"
#include "modes/pvp/live/MultiPlayDelegate.h"
#include "modes/pvp/live/MultiPlayObject.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

Label* addNumber(Node& place, const std::string& text, float scale, const Vec2& anchor) {
    Label* label = createNumberLabel(text, scale, anchor);
    place.addChild(label);
    return label;
}

}  // namespace

LiveMatchPanel::LiveMatchPanel(const ControlsLayout& layout)
    : m_node(layout.find("pvp_node")),
      m_headPlace(layout.find("pvp_node/r_hp_strip/HeadImage")),
      m_leftWinLabel(addNumber(*layout.find("pvp_node/l_win"), "0", 0.25f, {1, 0.5f})),
      m_rightWinLabel(addNumber(*layout.find("pvp_node/r_win"), "0", 0.25f, {1, 0.5f})),
      m_timeLabel(addNumber(*layout.find("pvp_node/timeNode"), "60", 0.5f, {0.5f, 0.5f})),
      m_oppHpPercentLabel(layout.find<Label>("pvp_node/hpPerLabel")),
      m_oppHpBar(addHpBar(*layout.find("pvp_node/r_hp_strip/HpBarNode"))),
      m_oppSpBar(addSpBar(*layout.find("pvp_node/r_hp_strip/SpBarNode"))) {
    showChild(*layout.find("pvp_node/r_hp_strip"), "copperInfoArm", false);
}

void LiveMatchPanel::setShown(bool isShown) {
    m_node->setVisible(isShown);
    if (!isShown) return;
    const MultiPlayDelegate& match = *MultiPlayDelegate::getInstance();
    m_leftWinLabel->setString(std::to_string(match.getWinCount()));
    m_rightWinLabel->setString(std::to_string(match.getLoseCount()));
}

void LiveMatchPanel::showOpponent() {
    const Protocols::PlayerInfo* opponent = MultiPlayDelegate::getInstance()->getOtherSidePlayerInfo();
    replaceHead(*m_headPlace, HeadIconWithAnimation::createByNetworkInfo(opponent, kHeadUsage));
}

void LiveMatchPanel::updateBars() {
    if (!currentMode().isLive) return;
    const EntityObject* opponent = MultiPlayDelegate::getInstance()->getOtherSidePlayer();
    if (!opponent) return;
    const float percent = getHpShare(*opponent) * 100;
    moveBar(*m_oppHpBar, percent);
    showPercent(*m_oppHpPercentLabel, percent);
    moveBar(*m_oppSpBar, opponent->getCurSp());
}

}  // namespace Orvanta
