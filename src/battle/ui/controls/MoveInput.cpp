/*
 * Turns arrow touches and keys into running, dashing and standing still. Touches arrive in
 * `onArrow` and keys in `pressKey`, and both lead to `press`, which picks a run or, on a quick
 * second tap, a dash. Each direction has its own tap window, which a run opens, `update` ages and
 * a dash or a late tap resets. The held key is noted on the fighter and, for touches, on the layer
 * too, so both notes have to be cleared when the controls are switched off.
 */
#include "battle/ui/controls/MoveInput.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/controls/ControlsLayout.h"
#include "battle/ui/controls/MoveController.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/controls/OperatedFighter.h"
#include "battle/world/scene/GameFrame.h"
#include "core/layout/showChild.h"
#include "engine/render/Sprite.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

constexpr float kDoubleTapTime = 0.5f;

OperateKeyType keyOf(LogicDir dir) {
    return dir == LogicDir::Left ? OperateKeyType::Left : OperateKeyType::Right;
}

bool isBattleOver() {
    const GameFrame* battle = GameFrame::s_pCurFrame;
    // Without a current battle the answer is no.
    return battle && battle->getIsPreEnd();
}

}  // namespace

void MoveInput::TapWindow::closeWhenOver() {
    // The time counts from the first press, not from its release. Exactly half a second is still
    // in time.
    if (time > kDoubleTapTime) *this = {};
}

MoveInput::MoveInput(OperateLayer& layer, const ControlsLayout& layout)
    : m_layer(layer), m_controller(MoveController::create("UI/FightUI/UI_Fight_ArrowBtn.png", 0)) {
    m_controller->setPosition(221, 73);
    m_controller->moveCallback = [this](MoveController::Dir dir, MoveController::EventType type) {
        onArrow(dir == MoveController::Dir::left ? LogicDir::Left : LogicDir::Right,
                type == MoveController::EventType::pressed);
    };
    Node* controls = layout.find("OperateNode");
    controls->addChild(m_controller, 0, "moveController");
    // The controller takes the place of the layout's own two arrows, which would otherwise show as
    // well.
    for (const char* formerArrow : {"LArrowBtn", "RArrowBtn"}) showChild(*controls, formerArrow, false);
    for (const char* guide : {"guide_move", "guide_dash"})
        layer.registerNodeToGuideMap(m_controller->getArrow(MoveController::Dir::right), guide, "RArrowBtn");
}

void MoveInput::update(float dt) {
    // A window that has run out is not closed here but at the next press or release of its side.
    for (TapWindow* window : {&m_leftWindow, &m_rightWindow})
        if (window->isOpen) window->time += dt;
}

bool MoveInput::isEnabled(LogicDir dir) const {
    return m_layer.getEnableAllBtnClick() && (dir == LogicDir::Left ? m_layer.getEnableLeftArrowBtnClick()
                                                                    : m_layer.getEnableRightArrowBtnClick());
}

void MoveInput::onArrow(LogicDir dir, bool isPressed) {
    EntityObject* fighter = m_layer.getCurOperateObj();
    if (!fighter || isBattleOver()) return;
    if (!isEnabled(dir) || fighter->getIsDie()) {
        // A tap made while the arrow is off or the fighter dead also wipes the earlier one, so the
        // two can't add up to a dash later.
        windowOf(dir) = {};
        return;
    }
    // Also a stunned fighter must hear of the release, or it runs on by itself afterwards.
    if (!isPressed) {
        m_layer.setCurDownKeyType(OperateKeyType::None);
        return release(dir);
    }
    if (isStunned(*fighter)) return;
    m_layer.setCurDownKeyType(keyOf(dir));
    const Step step = press(*fighter, dir);
    // The first run to the right finishes a guide step, and so does every dash to the right. A
    // dash leaves `m_isMoveGuideDone` untouched, as the exchange is then not reached.
    if (dir == LogicDir::Right && (step == Step::dash || !std::exchange(m_isMoveGuideDone, true)))
        m_layer.finishGuideStep();
}

// A key skips the layer's note of the held arrow and finishes no guide step.
void MoveInput::pressKey(LogicDir dir) {
    EntityObject* fighter = m_layer.getCurOperateObj();
    if (fighter && isEnabled(dir) && !isStunned(*fighter)) press(*fighter, dir);
}

MoveInput::Step MoveInput::press(EntityObject& fighter, LogicDir dir) {
    TapWindow& window = windowOf(dir);
    fighter.setCurOperKeyType(keyOf(dir));
    // What a short tap has left open long ago would spoil this double tap.
    window.closeWhenOver();
    // A second press after 0.4 seconds dashes; after 0.6 the window has just been closed, so the
    // fighter runs and a new window opens. The facing matters too: with the left window still
    // open, a fighter who faces right runs to the left instead of dashing.
    if (window.isOpen && fighter.getCurFaceDir() == dir) {
        window = {};
        fighter.tryDashBehavior();
        return Step::dash;
    }
    fighter.tryMoveWithOperateBehavior({signOf(dir), 0}, EntityMoveType::Run);
    window.isOpen = true;
    return Step::run;
}

void MoveInput::release(LogicDir dir) {
    EntityObject* fighter = m_layer.getCurOperateObj();
    if (!fighter) return;
    fighter->setCurOperKeyType(OperateKeyType::None);
    // The other device must hear of every release, also of one before the run has begun here.
    if (currentMode().isLive)
        fighter->standByWithOperate();
    else if (!isStunned(*fighter) && fighter->getShouldUpdateMovePhysical())
        fighter->tryStandByBehavior(EntityIdleType::Fight);
    // A run held for longer than the tap time closes its window here, while a short tap leaves it
    // open for the second one.
    windowOf(dir).closeWhenOver();
}

void MoveInput::setEnableTouch(bool isEnabled) {
    // The fighter is stopped first because the controller lets go of a held arrow without calling
    // back, so `release` would not run.
    if (!isEnabled) pauseCurOperate();
    m_controller->setEnableTouch(isEnabled);
}

void MoveInput::pauseCurOperate() {
    EntityObject* fighter = m_layer.getCurOperateObj();
    // With no direction held there is nothing to undo, and a fighter moving for another reason is
    // left alone.
    if (!fighter || fighter->getCurOperKeyType() == OperateKeyType::None) return;
    // The release will not be heard while the controls are off.
    m_layer.setCurDownKeyType(OperateKeyType::None);
    fighter->setCurOperKeyType(OperateKeyType::None);
    if (fighter->isInMoveState()) fighter->standByWithOperate();
}

}  // namespace Orvanta
