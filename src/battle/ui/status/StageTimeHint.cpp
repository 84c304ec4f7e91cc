#include "battle/ui/status/StageTimeHint.h"

#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/hints/TipsContainer.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/render/BattleArmatures.h"
#include "battle/world/scene/GameFrame.h"
#include "config/LocaleManager.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/TimeTexts.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

constexpr int kTimerCondition = 5;
constexpr float kWarningTime = 30;
constexpr float kBlinkTime = 0.3f;

// The last one counts; null for a stage without.
const WinFailedParam* findTimer() {
    const WinFailedParam* timer = nullptr;
    for (const WinFailedParam& condition : currentStageInfo().winFailed)
        if (condition.type == kTimerCondition) timer = &condition;
    return timer;
}

float elapsed() {
    return stageSession().getStageUseTime();
}

bool isTimeStill() {
    const GameFrame* battle = GameFrame::s_pCurFrame;
    return !battle || battle->getIsPreEnd() || DramaManager::getGlobalDramaManager()->isDramaPlaying();
}

}  // namespace

StageTimeHint::StageTimeHint(OperateLayer& layer, Label& matchTimeLabel)
    : m_layer(layer), m_matchTimeLabel(matchTimeLabel) {
    const WinFailedParam* timer = findTimer();
    if (!timer || currentMode().isOnlyWatched) return;
    m_stageDeadline = static_cast<int>(timer->time);
    build();
    layer.setUpdateTime(true);
    if (GameFrame* battle = GameFrame::s_pCurFrame)
        battle->getTipsContainer()->addTipsNode(m_node, 60, false);
}

void StageTimeHint::build() {
    Sprite* background = createSprite("UI/Common/Fg_Ing2.png");
    background->setScaleX(1.3f);
    m_node->addChild(background);
    m_label = createOutlinedLabel(getCommonTimeStrMS(m_stageDeadline), 25);
    m_node->addChild(m_label, 0, "timeHintLabel");
    m_timeWarnArmature = createBattleArmature("UI/FightUI/Animation/TimeDss.csb", "TimeDss");
    if (!m_timeWarnArmature) return;
    m_timeWarnArmature->setPosition(-80, 0);
    m_timeWarnArmature->setScale(1.2f);
    m_timeWarnArmature->getAnimation()->play("Idle");
    m_node->addChild(m_timeWarnArmature);
}

float StageTimeHint::secondsLeft() const {
    return static_cast<float>(m_stageDeadline) - elapsed();
}

void StageTimeHint::_updateTimeHint() {
    if (!m_layer.getUpdateTime() || !m_label || m_stageDeadline <= 0 || isTimeStill()) return;
    const int left = std::max(static_cast<int>(secondsLeft()), 0);
    if (currentMode().isLive) return m_matchTimeLabel.setString(std::to_string(left));
    m_label->setString(localized(getCommonTimeStrMS(left)));
    setWarning(secondsLeft() < kWarningTime);
}

void StageTimeHint::setWarning(bool isWarning) {
    if (std::exchange(m_isWarning, isWarning) == isWarning) return;
    if (m_timeWarnArmature) m_timeWarnArmature->getAnimation()->play(isWarning ? "Warn" : "Idle");
    m_label->stopAllActions();
    m_label->setColor(Color3B());
    if (!isWarning) return;
    m_label->runAction(actions::repeatForever(
        actions::sequence({actions::delay(kBlinkTime), actions::tintTo(0, Color3B(255, 0, 0)),
                           actions::delay(kBlinkTime), actions::tintTo(0, Color3B())})));
}

void StageTimeHint::resetWinFailedParams() {
    const WinFailedParam* timer = findTimer();
    if (!timer || !m_label) return;
    m_stageDeadline = static_cast<int>(elapsed() + timer->resetTime);
    setWarning(false);
}

bool StageTimeHint::isInCriticalTime() const {
    return m_stageDeadline > 0 && secondsLeft() >= 0 && secondsLeft() < 1;
}

}  // namespace Orvanta
