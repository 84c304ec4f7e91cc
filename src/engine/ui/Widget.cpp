#include "engine/ui/Widget.h"

#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"

namespace engine {

Widget::Widget() = default;
Widget::~Widget() = default;

bool Widget::init() {
    return Node::init();
}

TouchListener& Widget::touchListener() {
    if (!m_listener) {
        m_listener = TouchListener::create(this);
        m_listener->setSwallowTouches(m_swallowTouches);
        m_listener->setYieldsToScroll(true);
    }
    return *m_listener;
}

// Most widgets are pictures that are never pressed: they get no listener.
void Widget::setTouchEnabled(bool enabled) {
    m_touchEnabled = enabled;
    if (enabled && m_builtInTouches && !touchListener().getNode()) events().addListener(m_listener, this);
}

void Widget::setSwallowTouches(bool swallow) {
    m_swallowTouches = swallow;
    if (m_listener) m_listener->setSwallowTouches(swallow);
}

void Widget::setBuiltInTouches(bool builtIn) {
    m_builtInTouches = builtIn;
    if (m_listener && !builtIn) events().removeListener(m_listener);
    if (builtIn) Widget::setTouchEnabled(m_touchEnabled);
}

bool Widget::canReceiveTouchAt(const Vec2& world) const {
    if (!m_enabled || !isVisible()) return false;
    for (const Node* node = getParent(); node; node = node->getParent()) {
        if (!node->isVisible() || node->clipsTouchAt(world)) return false;
        const auto* widget = dynamic_cast<const Widget*>(node);
        if (widget && !widget->isEnabled()) return false;
    }
    return true;
}

bool Widget::hitTest(const Vec2& world) const {
    const Vec2 point = getNodeToWorldTransform().inverse().apply(world);
    return Rect({0, 0}, getContentSize()).containsPoint(point);
}

bool Widget::isPressableAt(const Vec2& world) const {
    return m_touchEnabled && canReceiveTouchAt(world) && hitTest(world);
}

bool Widget::onTouchBegan(Touch* touch, Event*) {
    if (!isPressableAt(touch->getLocation())) return false;
    if (m_press && m_press->isDown()) return true;  // a further finger is nobody else's
    m_press = touch;
    setHighlighted(true);
    sendTouchEvent(TouchEventType::began, touch->getLocation());
    return true;
}

void Widget::onTouchMoved(Touch* touch, Event*) {
    if (touch != m_press) return;
    setHighlighted(isPressableAt(touch->getLocation()));
    sendTouchEvent(TouchEventType::moved, touch->getLocation());
}

void Widget::onTouchEnded(Touch* touch, Event* event) {
    if (touch != m_press) return;
    if (!isPressableAt(touch->getLocation())) return onTouchCancelled(touch, event);
    const RefPtr<Widget> held(this);
    endPress();
    sendTouchEvent(TouchEventType::ended, touch->getLocation());
    onTapped();
}

void Widget::onTouchCancelled(Touch* touch, Event*) {
    if (touch != m_press) return;
    endPress();
    sendTouchEvent(TouchEventType::cancelled, touch->getLocation());
}

// The finger may have been lifted while the widget was off stage.
void Widget::onEnter() {
    Node::onEnter();
    if (m_press && !m_press->isDown()) endPress();
}

void Widget::endPress() {
    m_press = nullptr;
    setHighlighted(false);
}

void Widget::sendTouchEvent(TouchEventType type, const Vec2& world) {
    if (type == TouchEventType::began) m_touchBegan = world;
    if (type == TouchEventType::ended || type == TouchEventType::cancelled) m_touchEnded = world;
    const RefPtr<Widget> held(this);
    if (const TouchHandler handler = m_touchHandler) handler(this, type);
    if (type != TouchEventType::ended) return;
    if (const ClickHandler handler = m_clickHandler) handler(this);
}

}  // namespace engine
