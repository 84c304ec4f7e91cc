// How a window comes and goes: its animations, and what happens when they are over.
#include "core/base/CallLater.h"
#include "core/layout/NodeHelpers.h"
#include "core/windows/DarkMaskLayer.h"
#include "core/windows/ModuleUI.h"
#include "core/windows/StateEnableModuleUI.h"
#include "core/windows/WindowContainer.h"
#include "engine/actions/Actions.h"

namespace Orvanta {
namespace {

constexpr float kShortestFade = 0.00001f;
constexpr float kShortestScale = 1e-7f;
constexpr float kSettleTime = 0.07f;
constexpr float kLeaveTime = 0.14f;

// Slides go a little too far and settle back.
constexpr float kOvershoot = 1.1f;

// The time grows with the longer side of the way. For 1136 the first move covers 1249.6 in about
// 0.16 seconds, and the second takes back 113.6 in 0.07, so the sum is the way itself.
Action* slideIn(const Vec2& way) {
    const float longer = std::max(std::abs(way.x), std::abs(way.y));
    const float seconds = longer * kOvershoot / 2738.5715f * 0.5f * 0.7f;
    return actions::sequence(
        {actions::moveBy(seconds, way * kOvershoot), actions::moveBy(kSettleTime, way * (1 - kOvershoot))});
}

void report(const ModuleUI& window, const char* event) {
    if (window.m_sendDramaEvent && ModuleUI::s_tellDrama) ModuleUI::s_tellDrama(event);
}

// A one-shot callback; it may set the next one.
bool runOnce(std::function<void()>& callback) {
    // Emptied before the call, or a callback that is set while this one runs would be wiped
    // afterwards.
    const auto running = std::exchange(callback, nullptr);
    if (running) running();
    return running != nullptr;
}

}  // namespace

void ModuleUI::actionShow() {
    // A `showLater` that hasn't run yet finds the flag cleared and does nothing, so the window
    // isn't shown twice.
    m_isShowPending = m_canCloseByOutTouch = false;
    m_showNext = nullptr;  // of a hiding that this cuts short
    // A new container starts without the scale, opacity or offset that an earlier exit left on the
    // old one.
    const RefPtr<WindowContainer> former = std::exchange(m_container, WindowContainer::create());
    m_container->addChild(this);
    if (former) former->removeFromParent();

    // Runs before the container is on the host, so that its start state, such as a scale near
    // zero, is set before it can be drawn.
    onActionShowa();
    if (s_parentLayer) {
        const int order = wantedLocalZOrder();
        s_parentLayer->addChild(m_container, order);
        if (!getMask().getParent()) s_parentLayer->addChild(&getMask());
        // Only the top window places the mask; one that shows late from further down leaves it
        // where the top one needs it.
        if (order == s_currentLocalZOrder) getMask().setLocalZOrder(m_maskLocalZOrder);
    }
    // Comes as soon as the window is added, not when its animation ends; that moment belongs to
    // `callshowEventWithDelay`.
    onFinishAdd();
}

std::function<void()> ModuleUI::showLater() {
    m_isShowPending = true;
    // The reference keeps the window alive until the call. The flag tells whether it still wants
    // to show: a hiding, a removal, a drop or an earlier show has cleared it.
    return [window = RefPtr<ModuleUI>(this)] {
        if (window->m_isShowPending) window->actionShow();
    };
}

void ModuleUI::onFinishAdd() {
    if (runOnce(m_finishAddCallback)) _onFinishShow();
}

void ModuleUI::onActionShowa() {
    const auto done = [this] { callshowEventWithDelay(0); };
    if (m_inOutParam.type == InOutType::None) return done();
    m_container->runAction(actions::sequence({_getShowAction(), actions::call(done)}));
}

void ModuleUI::callshowEventWithDelay(float seconds) {
    runAfter(*m_container, seconds, [this] {
        report(*this, "popWindowShow");
        m_canCloseByOutTouch = true;
    });
}

// Sets the container's start state and returns the action that leads from there to rest. A scale
// goes from near zero to 1.1 and back to 1 in about 0.23 seconds; its duration only decides
// whether it is animated at all.
Action* ModuleUI::_getShowAction() {
    const InOutParam& way = m_inOutParam;
    if (way.type == InOutType::Fade && way.duration > kShortestFade) {
        m_container->setOpacity(0);
        setAllCOE(m_container);
        return actions::fadeIn(way.duration);
    }
    if (way.type == InOutType::Scale && way.duration > kShortestScale) {
        m_container->setScale(1e-16f);
        return actions::sequence(
            {actions::scaleTo(0.16333333f, kOvershoot), actions::scaleTo(kSettleTime, 1)});
    }
    // A fade or scale without a duration still needs some action, so that the sequence reaches its
    // closing callback.
    if (way.type == InOutType::Fade || way.type == InOutType::Scale) return actions::delay(kShortestFade);
    m_container->setPosition(way.fromPos);
    return slideIn(way.toPos - way.fromPos);
}

Action* ModuleUI::_getHideAction() {
    const InOutParam& way = m_inOutParam;
    if (way.type == InOutType::Fade && way.duration > kShortestFade) {
        setAllCOE(m_container);
        return actions::fadeOut(way.duration);
    }
    if (way.type == InOutType::Scale && way.duration > kShortestScale)
        return actions::scaleTo(kLeaveTime, 1e-10f);
    if (way.type == InOutType::Fade || way.type == InOutType::Scale) return actions::delay(kShortestFade);
    // A slide leaves the way it came: with a start of (1136, 0) and an end of (0, 0) it moves by
    // (1136, 0), without the overshoot.
    return actions::moveBy(kSettleTime, way.fromPos - way.toPos);
}

// What nobody sees needs no animation, and off stage it would never end.
bool ModuleUI::canMove() const {
    return m_container && m_container->isRunning();
}

void ModuleUI::leaveBy(void (ModuleUI::*end)(float)) {
    m_container->close(getGlobalZOrder());
    m_container->stopAllActions();  // a hiding would take the container off before the removal ends
    // `end` is the step after the animation, the hiding or the removal; a window of type None goes
    // to it directly.
    const auto done = [this, end] { (this->*end)(0); };
    if (m_inOutParam.type == InOutType::None) return done();
    m_container->runAction(actions::sequence({_getHideAction(), actions::call(done)}));
}

void ModuleUI::onActionHidea() {
    m_isShowPending = false;
    canMove() ? leaveBy(&ModuleUI::actionHideWithDelay) : hideAfterAction();
}

void ModuleUI::onActionRemovea() {
    m_isShowPending = false;
    canMove() ? leaveBy(&ModuleUI::actionRemoveWithDelay) : removeAfterAction();
}

void ModuleUI::actionHideWithDelay(float seconds) {
    runAfter(*m_container, seconds, [this] { hideAfterAction(); });
}

void ModuleUI::actionRemoveWithDelay(float seconds) {
    runAfter(*m_container, seconds, [this] { removeAfterAction(); });
}

void ModuleUI::hideAfterAction() {
    if (m_container) {
        m_container->setVisible(false);
        m_container->removeFromParent(false);
    }
    onFinishHide();
    report(*this, "popWindowHide");
}

void ModuleUI::onFinishHide() {
    const bool hadCallback = runOnce(m_finishHideCallback);
    // `runOnce` has to stand on the left: the other way round, `||` would skip it after a
    // callback, and the waiting window would not show.
    if (runOnce(m_showNext) || hadCallback) _onFinishHide();
}

void ModuleUI::removeAfterAction() {
    // The stack has let go of the window by now, and the container is about to.
    const RefPtr<ModuleUI> held(this);
    m_isShowPending = false;
    // With the member emptied first, a second removal finds no container and skips this part.
    if (const RefPtr<WindowContainer> container = std::exchange(m_container, nullptr)) {
        container->removeChild(this);
        container->setVisible(false);
        container->removeFromParent();
    }
    onFinishRemove();
    deleteMe();
    report(*this, "popWindowHide");
}

void ModuleUI::onFinishRemove() {
    if (runOnce(m_finishRemoveCallback)) _onFinishRemove();
}

void ModuleUI::deleteMe() {
    // Put into one list before it is erased from the other, so that the window is held throughout.
    s_shouldRemoveArray.pushBack(this);
    s_leavingWindows.eraseObject(this);
    // Without a host nothing is scheduled, and the window stays in the array until
    // `cleanNotUsedUI` runs, for instance from `setParentLayer`.
    if (!s_parentLayer) return;
    s_parentLayer->scheduleOnce([host = s_parentLayer](float dt) { host->clearNotUsedModuleUI(dt); }, 0,
                                "clearNotUsedModuleUI");
}

}  // namespace Orvanta
