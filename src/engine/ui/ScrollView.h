#pragma once

#include <functional>
#include <memory>

#include "engine/ui/LayoutPanel.h"

namespace engine {

// A panel whose inner container moves with the finger. Children, look-ups and removals mean the container.
// 0 % is the left and the top end, 100 % the right and the bottom one.
class ScrollView : public LayoutPanel {
public:
    enum class Direction { none, vertical, horizontal, both };
    enum class EventType { scrolling = 4 };
    using Handler = std::function<void(Ref* sender, EventType type)>;

    static ScrollView* create() { return createObject<ScrollView>(); }
    ScrollView();
    ~ScrollView() override;
    bool init() override;

    virtual void setDirection(Direction direction);
    Direction getDirection() const;
    void setBounceEnabled(bool enabled);
    bool isBounceEnabled() const;

    Node* getInnerContainer() const;
    // Equals the view's size until it is set; may be smaller.
    virtual void setInnerContainerSize(const Size& size);
    virtual Size getInnerContainerSize() const;
    // Immediate and unclamped; ends every movement.
    void setInnerPosition(const Vec2& position);
    virtual Vec2 getInnerPosition() const;

    // At once.
    void jumpToTop();
    void jumpToBottom();
    void jumpToLeft();
    void jumpToRight();
    void jumpToPercentVertical(float percent);
    void jumpToPercentHorizontal(float percent);
    // In the given time; "bottom" follows the end of the content.
    void scrollToTop(float seconds, bool slowingDown);
    void scrollToBottom(float seconds, bool slowingDown);
    void scrollToPercentVertical(float percent, float seconds, bool slowingDown);
    void scrollToPercentHorizontal(float percent, float seconds, bool slowingDown);
    float getPercentVertical() const;
    float getPercentHorizontal() const;
    void stopScrolling();
    bool isBouncingBack() const;
    bool isScrolling() const;

    // "Scrolling", at each change of the inner position by finger, glide or timed scroll.
    void addEventListener(Handler handler);
    // A drag or its glide has reached the bottom, or pushes on against it; once per touch.
    virtual void scrollToBottomEvent() {}

    void setContentSize(const Size& size) override;
    bool onTouchBegan(Touch* touch, Event* event) override;
    void onTouchMoved(Touch* touch, Event* event) override;
    void onTouchEnded(Touch* touch, Event* event) override;
    void onTouchCancelled(Touch* touch, Event* event) override;
    void onEnter() override;
    void onExit() override;
    // Glide, bounce and timed scroll.
    void update(float dt) override;

protected:
    Node& childHost() override;

private:
    struct Impl;
    std::unique_ptr<Impl> m_impl;
};

}  // namespace engine
