// The stack of open windows.
#include "core/audio/AudioManager.h"
#include "core/windows/DarkMaskLayer.h"
#include "core/windows/FrontWindow.h"
#include "core/windows/ModuleUI.h"
#include "core/windows/StateEnableModuleUI.h"
#include "core/windows/WindowContainer.h"
#include "core/windows/isHastyTap.h"
#include "engine/actions/Actions.h"
#include "engine/base/Clock.h"
#include "engine/director/Director.h"
#include "engine/scene/Scene.h"

namespace Orvanta {
namespace {

constexpr int kBehindHost = -200;
constexpr int kFirstOpacity = 100;
constexpr double kHaste = 0.5;

// Starts half a second back, so that a tap at uptime 0 isn't hasty before any window has opened.
double s_lastOpening = -kHaste;
int s_hostNumber = 0;

// Of the top one of so many windows; its mask is just below it.
int localZOrderOf(std::size_t windows) {
    // One window gets 102 and its mask 101, two get 104 and 103.
    return 100 + 2 * static_cast<int>(windows);
}

void playUiSound(const std::string& name) {
    if (!name.empty()) AudioManager::getInstance()->playSoundEffectOnce(name, true, -1);
}

}  // namespace

bool isHastyTap() {
    return uptime() - s_lastOpening < kHaste;
}

int getHostNumber() {
    return s_hostNumber;
}

void ModuleUI::create() {
    if (s_darkFrame) return;
    s_darkFrame = DarkMaskLayer::create();
    // The static pointer holds nothing by itself; this reference keeps the mask while it has no
    // parent, and `destroy` gives it back.
    s_darkFrame->retain();
    s_darkFrame->setAllGlobalZOrder(kWindowZOrder);
}

void ModuleUI::destroy() {
    if (s_darkFrame) std::exchange(s_darkFrame, nullptr)->release();
}

DarkMaskLayer& ModuleUI::getMask() {
    // Makes the mask when it is needed, so the reference below is valid before the first scene and
    // after `destroy` too.
    create();
    return *s_darkFrame;
}

void ModuleUI::setParentLayer(StateEnableModuleUI* host) {
    cleanNotUsedUI();
    // A new number tells each `FrontWindow` that its place is gone. Windows whose exit still runs
    // belong to the old host and are dropped without their callbacks.
    if (host != s_parentLayer) {
        ++s_hostNumber;
        dropLeavingWindows();
    }
    // The stack survives when the same host is set again, or when there was none before.
    if (!host || (s_parentLayer && host != s_parentLayer)) clearAllWindow();
    s_parentLayer = host;
}

ModuleUI* ModuleUI::getTop() {
    return s_waitingStack.empty() ? nullptr : s_waitingStack.back().get();
}

void ModuleUI::addModuleUI(ModuleUI* window, bool hidePrevious, bool showAtOnce, bool ownMask,
                           bool lockHostTouch, bool storeHost) {
    if (!window || window == getTop()) return;
    const RefPtr<ModuleUI> held(window);
    // A window that is still leaving ends its exit now, callbacks included, and one from lower
    // down is taken out, so none is on the stack twice.
    window->finishLeaving();
    window->takeOffStack();
    window->enableUItouch(true);
    s_lastOpening = uptime();
    // It may open or close others itself, as the callbacks of the new one may.
    if (const RefPtr<ModuleUI> top = getTop()) top->onPushBack();
    const RefPtr<ModuleUI> below = getTop();
    s_waitingStack.push_back(held);
    s_currentLocalZOrder = localZOrderOf(s_waitingStack.size());
    if (below)
        window->openAbove(*below, hidePrevious, showAtOnce, ownMask);
    else
        window->openOnHost(showAtOnce, ownMask, lockHostTouch, storeHost);
    playUiSound(window->m_openSound);
}

// There are three ways. If the lower window stays visible, it only loses its touches. If it hides
// and `showAtOnce` is set, both animations overlap. Otherwise this one waits in `m_showNext` until
// the hiding ends.
void ModuleUI::openAbove(ModuleUI& below, bool hideBelow, bool showAtOnce, bool ownMask) {
    below.m_isHiddenByNext = hideBelow;
    // Without a mask of its own the window shares the level of the one below, so the mask stays
    // under both.
    m_maskLocalZOrder = ownMask ? s_currentLocalZOrder - 1 : below.m_maskLocalZOrder;
    if (!hideBelow) below.enableUItouch(false);
    // Set before the hiding starts, since a window that can't move finishes hiding inside
    // `onActionHidea`.
    if (hideBelow && !showAtOnce) below.m_showNext = showLater();
    if (hideBelow) below.onActionHidea();
    if (!hideBelow || showAtOnce) actionShow();
}

void ModuleUI::openOnHost(bool showAtOnce, bool ownMask, bool lockHostTouch, bool storeHost) {
    // The mask is added even when the window wants none, but then far down at -200.
    m_maskLocalZOrder = ownMask ? s_currentLocalZOrder - 1 : kBehindHost;
    const RefPtr<StateEnableModuleUI> host(s_parentLayer);
    if (host && lockHostTouch) host->disableLayerTouch();
    // It may still be fading out after the last window, and has to leave its parent before it is
    // added again.
    getMask().removeFromParent();
    getMask().setLayerOpacityWithAction(m_maskFadeTime, kFirstOpacity, static_cast<int>(m_maskOpacity));
    if (host) {
        // Has to be in place before the host is told to store, because the end of that shows the
        // window.
        if (!showAtOnce) host->m_storeEndCallback = showLater();
        host->addChild(&getMask(), m_maskLocalZOrder);
        storeHost ? host->store() : host->onStoreEnd();
    }
    if (showAtOnce) actionShow();
}

void ModuleUI::changeModuleUI(ModuleUI* window, bool showAtOnce) {
    if (!window || window == getTop()) return;
    const RefPtr<ModuleUI> held(window);
    window->finishLeaving();
    window->takeOffStack();
    // With nothing to replace, it opens as the first window, without a mask of its own.
    if (s_waitingStack.empty()) return addModuleUI(window, true, showAtOnce, false, true, true);
    // Swaps the top entry in place, so the windows below are neither shown again nor told of the
    // change.
    const RefPtr<ModuleUI> former = std::exchange(s_waitingStack.back(), held);
    s_currentLocalZOrder = localZOrderOf(s_waitingStack.size());
    window->enableUItouch(true);  // a kept one may have been covered when it went
    s_lastOpening = uptime();
    window->m_maskLocalZOrder = former->m_maskLocalZOrder;
    if (!showAtOnce) former->m_finishRemoveCallback = window->showLater();
    former->leave();
    if (showAtOnce) window->actionShow();
}

void ModuleUI::popWindow(bool animated, bool showAtOnce, bool reInitHost) {
    if (s_waitingStack.empty()) return;
    getMask().setAllGlobalZOrder(kWindowZOrder);
    const RefPtr<ModuleUI> window = s_waitingStack.back();
    // Off the stack before the removal, whose callbacks may ask for the top window or open
    // another.
    s_waitingStack.pop_back();
    s_currentLocalZOrder = localZOrderOf(s_waitingStack.size());
    // Without animation the window goes before anything below returns. With it, `returnTo` or
    // `returnToHost` starts the exit, once the callback is set.
    if (!animated) window->removeAfterAction();
    if (s_waitingStack.empty())
        window->returnToHost(animated, reInitHost);
    else
        window->returnTo(*s_waitingStack.back(), animated, showAtOnce);
    playUiSound(window->m_closeSound);
}

// Looks for the highest global z-order from the bottom up, where `>=` lets the later of two equals
// win. A popup at 2000 stays in front of a window opened after it at 1000. A lower window that
// isn't running counts as hidden, but the last one to open counts even before it shows.
bool ModuleUI::isOnTop() const {
    const auto orderOf = [](const ModuleUI& window) {
        return std::max(window.getGlobalZOrder(), kWindowZOrder);
    };
    const ModuleUI* front = nullptr;
    for (const auto& window : s_waitingStack) {
        const bool isHidden = window != getTop() && !window->isRunning();
        if (!isHidden && (!front || orderOf(*window) >= orderOf(*front))) front = window;
    }
    return front == this;
}

void ModuleUI::closeWindow() {
    if (this == getTop()) return popWindow();
    const RefPtr<ModuleUI> held(this);
    if (leaveFromBelow()) leave();
}

void ModuleUI::closeWindowAtOnce() {
    if (this == getTop()) return popWindowAtOnce();
    const RefPtr<ModuleUI> held(this);
    if (leaveFromBelow()) removeAfterAction();
}

bool ModuleUI::leaveFromBelow() {
    if (!takeOffStack()) return false;
    getMask().setAllGlobalZOrder(kWindowZOrder);
    // Callers have ruled out the top window, so one is left on the stack and `back` is valid.
    getMask().setLocalZOrder(s_waitingStack.back()->m_maskLocalZOrder);
    playUiSound(m_closeSound);
    return true;
}

// From below the top; false when it isn't open.
bool ModuleUI::takeOffStack() {
    // The one above may wait until this one has hidden.
    if (const auto showNext = std::exchange(m_showNext, nullptr)) showNext();
    const auto place = std::find(s_waitingStack.begin(), s_waitingStack.end(), this);
    if (place == s_waitingStack.end()) return false;
    // `erase` gives the place of the window above, and from there up each moves down one place,
    // say from 106 to 104.
    for (auto above = s_waitingStack.erase(place); above != s_waitingStack.end(); ++above)
        (*above)->moveDown();
    s_currentLocalZOrder = localZOrderOf(s_waitingStack.size());
    return true;
}

// By its place in the stack; one that is about to enter it comes to the top.
int ModuleUI::wantedLocalZOrder() const {
    // The second window has index 1, so it counts as two and gets 104.
    const auto place = std::find(s_waitingStack.begin(), s_waitingStack.end(), this);
    return place == s_waitingStack.end() ? s_currentLocalZOrder
                                         : localZOrderOf(place - s_waitingStack.begin() + 1);
}

// Into the place of the window that was below.
void ModuleUI::moveDown() {
    constexpr int kStep = 2;
    if (m_container) m_container->setLocalZOrder(m_container->getLocalZOrder() - kStep);
    // A negative level isn't tied to a place in the stack and stays as it is.
    if (m_maskLocalZOrder > 0) m_maskLocalZOrder -= kStep;
}

void ModuleUI::returnTo(ModuleUI& below, bool animated, bool showAtOnce) {
    const RefPtr<ModuleUI> held(&below);
    const bool waits = below.m_isHiddenByNext && animated && !showAtOnce;
    // Set before `leave`, because a window that can't move is removed inside that call and runs
    // its callback there.
    if (waits) m_finishRemoveCallback = below.showLater();
    if (animated) leave();
    // A window that stayed visible only gets its touches and the mask back; a hidden one places
    // the mask itself in `actionShow`.
    if (!below.m_isHiddenByNext) {
        below.enableUItouch(true);
        getMask().setLocalZOrder(below.m_maskLocalZOrder);
    } else if (!waits) {
        below.actionShow();
    }
    below.onReShow();
    // `popWindow` has put the mask back to the usual order; below a popup it has to rise to that
    // of the popup.
    if (below.getGlobalZOrder() > kWindowZOrder) getMask().setAllGlobalZOrder(below.getGlobalZOrder());
}

void ModuleUI::returnToHost(bool animated, bool reInitHost) {
    const auto freeHost = [reInitHost] {
        const RefPtr<StateEnableModuleUI> host(s_parentLayer);
        // The next window may be open already.
        if (host && s_waitingStack.empty()) host->enableLayerTouch();
        if (host && reInitHost) host->reInit();
    };
    // `popWindow` has already removed the window in this case, so the host is free at once;
    // otherwise it waits for the end of the exit.
    if (!animated) freeHost();
    getMask().removeWithAction(m_maskFadeTime);
    if (!animated) return;
    m_finishRemoveCallback = freeHost;
    leave();
}

void ModuleUI::leave() {
    // Listed before the exit starts, which may reach `deleteMe` at once and strike it off again.
    // The list holds the window off the stack and lets `finishLeaving` and `dropLeavingWindows`
    // find it.
    s_leavingWindows.pushBack(this);
    onActionRemovea();
}

// A kept window may open again before it has gone.
void ModuleUI::finishLeaving() {
    if (s_leavingWindows.contains(this)) removeAfterAction();
}

void ModuleUI::clearAllWindow() {
    while (!s_waitingStack.empty()) {
        const RefPtr<ModuleUI> window = s_waitingStack.back();
        s_waitingStack.pop_back();
        window->drop();
    }
    // The mask only leaves its parent; the reference taken in `create` keeps it for the next
    // window.
    if (s_darkFrame) s_darkFrame->removeFromParent();
}

void ModuleUI::dropLeavingWindows() {
    // Works on a list of its own, so that changes to the static one during a drop don't disturb
    // the loop.
    const RefVector<ModuleUI> windows = std::exchange(s_leavingWindows, {});
    for (const auto& window : windows) window->drop();
}

void ModuleUI::drop() {
    // Also stops a `showLater` that the host or another window still holds from bringing this one
    // back.
    m_isShowPending = false;
    m_finishAddCallback = m_finishHideCallback = m_finishRemoveCallback = m_showNext = nullptr;
    if (const RefPtr<WindowContainer> container = std::exchange(m_container, nullptr))
        container->removeFromParent();
    removeFromParent();
    keepForThisTurn();
}

void ModuleUI::cleanNotUsedUI() {
    const RefVector<ModuleUI> windows = std::exchange(s_shouldRemoveArray, {});
    for (const auto& window : windows) window->keepForThisTurn();
}

// A handler of the window may be the one that ends it.
void ModuleUI::keepForThisTurn() {
    // The autorelease gives this reference back later, so the window outlives the one that the
    // caller is about to let go.
    retain();
    autorelease();
}

void ModuleUI::showStaticNoticeNode(Node* node, float seconds) {
    Scene* scene = Director::instance().runningScene();
    if (!scene) return;
    // Hangs on the scene and not on the host layer, so closing the windows doesn't take it away.
    scene->addChild(node);
    node->runAction(actions::sequence({actions::delay(seconds), actions::removeSelf()}));
}

}  // namespace Orvanta
