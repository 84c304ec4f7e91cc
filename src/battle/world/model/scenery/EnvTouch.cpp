#include "battle/world/model/scenery/EnvTouch.h"

#include "battle/world/model/scenery/EnvObject.h"
#include "engine/actions/Action.h"
#include "engine/actions/Actions.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/Touch.h"
#include "engine/events/TouchListener.h"

namespace Orvanta {
namespace {

constexpr int kSwellTag = 999996;

}  // namespace

void EnvTouch::listen() {
    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [this](Touch* touch, Event*) { return onBegan(*touch); };
    listener->onTouchMoved = [this](Touch* touch, Event*) { onMoved(*touch); };
    listener->onTouchEnded = [this](Touch* touch, Event*) { onEnded(*touch); };
    listener->onTouchCancelled = [this](Touch*, Event*) { onCancelled(); };
    Node::events().addListener(listener, &m_object);
}

bool EnvTouch::onBegan(const Touch& touch) {
    if (!m_object.isVisible() || !m_object.getIsCanBeTouch() || !isHit(touch.getLocation())) return false;
    m_isCancelledByMove = false;
    setTouching(true);
    tell(TouchType::Began);
    m_object.onBeTouch();
    return true;
}

void EnvTouch::onMoved(const Touch& touch) {
    constexpr float kLongestSlide = 10;
    if (!m_isTouching) return;
    m_isCancelledByMove = touch.getDelta().length() > kLongestSlide;
    if (m_isCancelledByMove || (hasAction && !m_object.checkIsContainWorldPoint(touch.getLocation())))
        onCancelled();
}

void EnvTouch::onEnded(const Touch& touch) {
    if (std::exchange(m_isCancelledByMove, false)) return;
    setTouching(false);
    if (!isHit(touch.getLocation())) return;
    tell(TouchType::Ended);
    m_object.onBeTouchEnded();
}

void EnvTouch::onCancelled() {
    setTouching(false);
    tell(TouchType::Cancelled);
}

bool EnvTouch::isHit(const Vec2& point) const {
    const bool hasCustomBox = customBox.size.width > 0 && customBox.size.height > 0;
    return hasCustomBox ? customBox.containsPoint(point) : m_object.checkIsContainWorldPoint(point);
}

void EnvTouch::setTouching(bool isTouching) {
    // Another finger may touch it meanwhile.
    const bool begins = isTouching && !m_isTouching;
    m_isTouching = isTouching;
    if (!hasAction) return;
    if (begins && !m_object.getActionByTag(kSwellTag))
        m_restScale = {m_object.getScaleX(), m_object.getScaleY()};
    const Vec2 scale = m_restScale * (isTouching ? 1.05f : 1);
    m_object.stopActionByTag(kSwellTag);
    m_object.runAction(actions::scaleTo(0.03f, scale.x, scale.y))->setTag(kSwellTag);
}

void EnvTouch::tell(TouchType type) {
    // A copy: the callback may replace itself.
    if (const Callback told = callback) told(&m_object, type);
}

}  // namespace Orvanta
