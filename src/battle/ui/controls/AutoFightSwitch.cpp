/*
 * Switches the fighter between the player's hand and an AI, and keeps button, label, manual
 * controls and stored setting in step. A touch or `restore` leads to `_doAutoFight`, which starts
 * or stops the agent, stores the choice, fades the manual controls and then tells the owner.
 * Whether auto fight is on is held by the operate layer and not here; `showState` writes it there
 * and `onTouch` reads it back to toggle. The fighter must exist before a switch can take effect.
 */
#include "battle/ui/controls/AutoFightSwitch.h"

#include "app/start/ModeFlags.h"
#include "battle/actors/ai/AISleep.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/controls/ControlsLayout.h"
#include "battle/ui/controls/OperateLayer.h"
#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/audio/AudioManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/Places.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "player/rules/GuideStatus.h"
#include "record/StageRecordManager.h"
#include "record/storage/OnlineLocalStorage.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

constexpr char kSetting[] = "autoFight_open";

// Debug mode opens everything that asks here. Otherwise the stage itself counts as reached: if the
// setting yields 5, a highest unlocked index of 4 is too low and 5 is enough.
bool hasReached(const char* stageSetting, int usualStage) {
    return isDebugMode || StageRecordManager::getInstance()->getMaxUnlockStageIdx() >=
                              getWholeParam(stageSetting, usualStage);
}

}  // namespace

bool isAutoFightUnlocked() {
    return hasReached("ui_open_auto_stageIdx", 5);
}

bool isBurstUnlocked() {
    return hasReached("ui_open_dazhao_stageIdx", 3);
}

AutoFightSwitch::AutoFightSwitch(OperateLayer& layer, const ControlsLayout& layout,
                                 std::vector<Node*> manualControls, std::function<void(bool)> onSwitched)
    : m_layer(layer),
      m_node(layout.find("OperateNode/autoFightNode")),
      m_armature(layout.find<Armature>("OperateNode/autoFightNode/autoFightArm")),
      m_button(layout.find<Widget>("OperateNode/autoFightNode/autoFightBtn")),
      m_label(layout.find("OperateNode/autoFightLabel")),
      m_lockedHint(layout.find("OperateNode/hardUnlockInfoNode")),
      m_manualControls(std::move(manualControls)),
      m_onSwitched(std::move(onSwitched)) {
    richLabelIn(*m_lockedHint, {.fontSize = 25, .maxWidth = 500})
        ->setString(localized("id_autoFight_unlockCon"));
    m_lockedHint->setVisible(false);
    showState(false);
    // The listener keeps `this`, so the switch has to stay alive and in place for as long as the
    // button can be touched.
    m_button->addTouchEventListener([this](Ref*, Widget::TouchEventType type) { onTouch(type); });
    // Auto fight needs the burst stage as well as its own, and a mode that has it.
    _setAutoFightEnable(isBurstUnlocked() && isAutoFightUnlocked() && currentMode().hasAutoFight);
    layer.registerNodeToGuideMap(m_node, "guide_autoFight", "AutoFight");
}

void AutoFightSwitch::_setAutoFightEnable(bool isEnabled) {
    for (Node* node : {m_node, static_cast<Node*>(m_armature)}) node->setVisible(isEnabled);
    m_button->setEnabled(isEnabled);
}

void AutoFightSwitch::onTouch(Widget::TouchEventType type) {
    // A press shows the hint while auto fight is locked, and lifting or cancelling hides it. A
    // moving finger leaves it as it is.
    if (type != Widget::TouchEventType::moved)
        m_lockedHint->setVisible(type == Widget::TouchEventType::began && !isAutoFightUnlocked());
    if (type == Widget::TouchEventType::ended) {
        setInnerLogicGuideStatus("guide_tuoguan");
        AudioManager::getInstance()->playSoundEffectOnce("click", true);
        _doAutoFight(!m_layer.getIsInAutoFight());
    }
    m_layer.finishGuideStep();
}

// This can turn auto fight on but not off. Without a fighter `_doAutoFight` gives up, so call it
// once the layer has one.
void AutoFightSwitch::restore() {
    if (currentMode().hasAutoFight && getWholeParam("switch_autoFight_status", 1) > 0 &&
        OnlineLocalStorage::getInstance()->GetInt(kSetting, 0) > 0)
        _doAutoFight(true);
}

// Without a fighter nothing is stored or shown, so the earlier choice stands. `m_onSwitched` is
// called unchecked and must hold a function.
void AutoFightSwitch::_doAutoFight(bool isOn) {
    EntityObject* fighter = m_layer.getCurOperateObj();
    if (!fighter) return;
    if (isOn)
        startAgent(*fighter);
    else
        stopAgent(*fighter);
    OnlineLocalStorage::getInstance()->SetValueT(kSetting, isOn ? 1 : 0, true);
    _showAutofightEffect(isOn);
    m_onSwitched(isOn);
}

void AutoFightSwitch::startAgent(EntityObject& fighter) {
    // A fighter that already has an AI keeps it and merely loses a reason to sleep; a new one is
    // started only where there is none.
    if (fighter.getAI()) {
        dropAISleepReason(fighter);
    } else {
        fighter.excuteNpcAI("AutoFightAI");
    }
    showState(true);
}

void AutoFightSwitch::stopAgent(EntityObject& fighter) {
    // A fighter caught moving is first set on the ground and brought to a stand, since after the
    // next step no AI is left to end its run.
    if (fighter.isInMoveState()) {
        fighter.setPositionY(fighter.getCurOnGroundHeight());
        fighter.standByWithOperate();
    }
    fighter.setAI(nullptr);
    showState(false);
}

void AutoFightSwitch::showState(bool isOn) {
    m_layer.setIsInAutoFight(isOn);
    m_armature->getAnimation()->play(isOn ? "Zhandou2" : "Zhandou1");
    m_label->setVisible(isOn);
}

void AutoFightSwitch::_showAutofightEffect(bool isOn) {
    constexpr int kFadeTag = 44312;
    constexpr float kFadeTime = 0.2f;
    for (Node* control : m_manualControls) {
        // The fade-out ended by hiding the control, so it must be visible again before a fade-in
        // can be seen.
        if (!isOn) control->setVisible(true);
        // Switching on and off within 0.2 seconds would otherwise leave the old sequence running,
        // and its last step would hide the control that has just come back.
        control->stopActionByTag(kFadeTag);
        Action* fade = isOn ? actions::sequence({actions::fadeOut(kFadeTime), actions::hide()})
                            : actions::fadeIn(kFadeTime);
        control->runAction(fade)->setTag(kFadeTag);
    }
}

}  // namespace Orvanta
