/*
 * Sets up a window and its touch handling. The layer is centred at design size, then the layout is
 * loaded, hung below it and bound to the members. On its first entry the window adds a listener
 * that swallows touches, unless it lets them through. A second listener, added on demand, closes
 * it by a tap outside its content rectangle, but only while it is on top and has fully come.
 */
#include "core/windows/ModuleUI.h"

#include "core/layout/StandIns.h"
#include "core/windows/isHastyTap.h"
#include "engine/director/Director.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/layout/LayoutLoader.h"

namespace Orvanta {

bool ModuleUI::init() {
    if (!Layer::init()) return false;
    inheritGlobalZOrder(kWindowZOrder);
    reposToCenter();
    return true;
}

bool ModuleUI::initWithLayout(const std::string& file, const std::vector<ChildBinding>& children) {
    if (!ModuleUI::init()) return false;
    m_rootNode = loadPart(file);
    // Nobody could close what nobody sees.
    if (StandIns::hold(m_rootNode)) schedule([this](float) { closeWindowAtOnce(); }, 0, "closeUnseen");
    addChild(m_rootNode);
    bindChildren(m_rootNode, children);
    return true;
}

void ModuleUI::onEnter() {
    Layer::onEnter();
    // The flag marks the first entry: a window that was hidden enters again when it is shown, and
    // would get another listener each time.
    if (!m_letsTouchesThrough && !std::exchange(m_keepsTouches, true)) swallowAllTouchEvent(nullptr);
}

void ModuleUI::reposToCenter() {
    const Size screen = Director::instance().getWinSize();
    // A screen of 1280 by 720 gives (72, 40); on a smaller one the offset turns negative and both
    // sides are cut evenly.
    setPosition((screen.width - kDesignSize.width) / 2, (screen.height - kDesignSize.height) / 2);
}

void ModuleUI::setInOutMode(InOutType type, float duration) {
    switch (type) {
        case InOutType::Scale:
        case InOutType::Fade:
            m_inOutParam = {type, duration, {}, {}};
            break;
        case InOutType::Right:
        case InOutType::Left:
        case InOutType::Bottom:
        case InOutType::Top:
            // Slides ignore the given duration and keep the default 0.14; the empty start becomes
            // one screen away.
            m_inOutParam = InOutParam::createMoveParam(type, InOutParam().duration, {}, {});
            break;
        case InOutType::None:
            m_inOutParam.type = type;
            m_inOutParam.duration = 0;
            break;
    }
}

void ModuleUI::swallowAllTouchEvent(const std::function<void()>& onTap) {
    swallowAllTouchEventEx([onTap](Touch*) {
        if (onTap) onTap();
    });
}

void ModuleUI::swallowAllTouchEventEx(const std::function<void(Touch*)>& onTap) {
    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [](Touch*, Event*) { return true; };
    listener->onTouchEnded = [onTap](Touch* touch, Event*) {
        // A tap within half a second of an opening is still swallowed, but doesn't call back.
        if (onTap && !isHastyTap()) onTap(touch);
    };
    events().addListener(listener, this);
}

void ModuleUI::setIsCloseWithOutTouch(bool enable) {
    m_isCloseWithOutTouch = enable;
    // The listener is added once and stays; switching off only clears the flag that
    // `closeByOutTouch` checks.
    if (!enable || std::exchange(m_hearsOutTouch, true)) return;
    TouchListener* listener = TouchListener::create();
    listener->onTouchBegan = [this](Touch* touch, Event*) {
        closeByOutTouch(*touch);
        return false;
    };
    events().addListener(listener, this);
}

void ModuleUI::closeByOutTouch(Touch& touch) {
    if (!m_isCloseWithOutTouch || !m_canCloseByOutTouch || !isOnTop()) return;
    if (m_contentRect.containsPoint(convertTouchToNodeSpace(&touch))) return;
    m_canCloseByOutTouch = false;
    closeWindow();
}

}  // namespace Orvanta
