#pragma once

#include <functional>

#include "engine/base/RefPtr.h"
#include "engine/events/Touch.h"
#include "engine/scene/Node.h"

namespace engine {

class Event;
class TouchListener;

// Base of everything that can be pressed. Handlers may free their own widget, list or window.
class Widget : public Node {
public:
    enum class TouchEventType { began = 0, moved = 1, ended = 2, cancelled = 3 };
    using TouchHandler = std::function<void(Ref* sender, TouchEventType type)>;
    using ClickHandler = std::function<void(Ref* sender)>;

    static Widget* create() { return createObject<Widget>(); }
    Widget();
    ~Widget() override;
    bool init() override;

    // Off also stops the events.
    virtual void setEnabled(bool enabled) { m_enabled = enabled; }
    bool isEnabled() const { return m_enabled; }
    virtual void setTouchEnabled(bool enabled);
    bool isTouchEnabled() const { return m_touchEnabled; }
    void setSwallowTouches(bool swallow);
    bool isSwallowTouches() const { return m_swallowTouches; }
    // Off removes the widget's own listener, for classes that bind their own to the same handlers.
    void setBuiltInTouches(bool builtIn);
    // The look of a disabled widget; changes no touches.
    virtual void setBright(bool bright) { m_bright = bright; }
    bool isBright() const { return m_bright; }

    // One slot each; setting replaces, null clears. The touch listener hears an "ended" before the click.
    void addTouchEventListener(TouchHandler handler) { m_touchHandler = std::move(handler); }
    void addClickEventListener(ClickHandler handler) { m_clickHandler = std::move(handler); }

    // Visible and enabled with all ancestors, and the point inside every clipping ancestor.
    bool canReceiveTouchAt(const Vec2& world) const;
    // The point lies in the content rectangle, tested in node space.
    virtual bool hitTest(const Vec2& world) const;

    virtual bool onTouchBegan(Touch* touch, Event* event);
    virtual void onTouchMoved(Touch* touch, Event* event);
    virtual void onTouchEnded(Touch* touch, Event* event);
    virtual void onTouchCancelled(Touch* touch, Event* event);
    void onEnter() override;

    const Vec2& getTouchBeganPosition() const { return m_touchBegan; }
    const Vec2& getTouchEndPosition() const { return m_touchEnded; }
    // Pressed now, with the finger on it.
    bool isHighlighted() const { return m_highlighted; }

protected:
    // The pressed look; also at the end of a press that nobody heard.
    virtual void setHighlighted(bool highlighted) { m_highlighted = highlighted; }
    // A press was released on the widget and its listeners have heard it.
    virtual void onTapped() {}
    // Enabled, shown, and hit at this point.
    bool isPressableAt(const Vec2& world) const;
    // Notes the point and calls the listeners.
    void sendTouchEvent(TouchEventType type, const Vec2& world);
    TouchListener& touchListener();

private:
    void endPress();

    TouchHandler m_touchHandler;
    ClickHandler m_clickHandler;
    RefPtr<TouchListener> m_listener;
    RefPtr<Touch> m_press;  // the finger that the widget follows
    Vec2 m_touchBegan, m_touchEnded;
    bool m_enabled = true;
    bool m_touchEnabled = false;
    bool m_swallowTouches = true;
    bool m_builtInTouches = true;
    bool m_bright = true;
    bool m_highlighted = false;
};

}  // namespace engine
