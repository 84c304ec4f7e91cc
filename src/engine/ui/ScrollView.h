#pragma once

#include <functional>
#include <memory>

#include "engine/ui/LayoutPanel.h"

namespace engine {

class ScrollAxis;

// A panel whose inner container moves with the finger. Children, look-ups and removals mean the container.
// 0 % is the left and the top end, 100 % the right and the bottom one. It hears every touch that begins in
// it, also on a widget in there; for the view itself every lifted finger is "ended", wherever it is lifted.
class ScrollView : public LayoutPanel {
public:
    enum class Direction { none, vertical, horizontal, both };
    enum class EventType { scrolling = 4 };
    using Handler = std::function<void(Ref* sender, EventType type)>;

    static ScrollView* create() { return createObject<ScrollView>(); }
    ScrollView();
    ~ScrollView() override;

    virtual void setDirection(Direction direction);
    Direction getDirection() const;
    void setBounceEnabled(bool enabled);
    bool isBounceEnabled() const;

    // Equals the view's size until it is set; may be smaller.
    virtual void setInnerContainerSize(const Size& size);
    Size getInnerContainerSize() const;
    // Immediate and unclamped; ends every movement.
    void setInnerPosition(const Vec2& position);
    // From the view's lower left corner: y is the content's bottom edge.
    Vec2 getInnerPosition() const;

    // At once.
    void jumpToTop() { jumpToPercentVertical(0); }
    void jumpToBottom() { jumpToPercentVertical(100); }
    void jumpToLeft() { jumpToPercentHorizontal(0); }
    void jumpToPercentVertical(float percent);
    void jumpToPercentHorizontal(float percent);
    // In the given time; off stage at once, and not at all while a finger scrolls. The target is fixed when
    // ordered; "bottom" follows the end of the content.
    void scrollToTop(float seconds, bool slowingDown) { scrollToPercentVertical(0, seconds, slowingDown); }
    void scrollToBottom(float seconds, bool slowingDown);
    void scrollToPercentVertical(float percent, float seconds, bool slowingDown);
    void scrollToPercentHorizontal(float percent, float seconds, bool slowingDown);
    float getPercentVertical() const;
    float getPercentHorizontal() const;
    bool isBouncingBack() const;
    // By a finger, a glide or a timed scroll.
    bool isScrolling() const;

    // "Scrolling", at each change of the inner position by finger, glide or timed scroll.
    void addEventListener(Handler handler);
    // A drag or its glide has reached the bottom, or pushes on against it; once per touch. It may append
    // items.
    virtual void scrollToBottomEvent() {}

    void setContentSize(const Size& size) override;
    void setCascadeColorEnabled(bool enabled) override;
    void setCascadeOpacityEnabled(bool enabled) override;
    bool hitTest(const Vec2& world) const override;
    bool clipsTouchAt(const Vec2& world) const override;
    bool onTouchBegan(Touch* touch, Event* event) override;
    void onTouchMoved(Touch* touch, Event* event) override;
    void onTouchEnded(Touch* touch, Event* event) override;
    void onTouchCancelled(Touch* touch, Event* event) override;
    void onEnter() override;
    void onExit() override;
    void beforeDraw(Renderer& renderer) override;
    // Glide, bounce and timed scroll.
    void update(float dt) override;

protected:
    Node& childHost() override;
    // Lays out what has changed: called before anything that depends on the content's size.
    virtual void layoutContent() {}
    virtual void onContentAdded(Node&) {}
    virtual void onContentRemoved(Node&) {}

    void resizeContent(const Size& size);
    // Rows before the shown part have gone or come: the picture stays.
    void shiftContent(const Vec2& distance);
    Vec2 getScrolledDistance() const;

private:
    class Container;
    struct Impl;

    void upToDate() const { const_cast<ScrollView*>(this)->layoutContent(); }
    void placeContent();
    void reportMovement(const Vec2& before);
    bool followsDrag(Touch* touch);
    void follow(Touch* touch);
    void letGo(Touch* touch);
    void forgetLifted();
    void scroll(ScrollAxis& axis, float percent, float seconds, bool slowingDown);

    std::unique_ptr<Impl> m_impl;
};

}  // namespace engine
