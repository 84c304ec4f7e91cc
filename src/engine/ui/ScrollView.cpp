/*
 * Turns touches, elapsed time and orders from code into two offsets, one per ScrollAxis, and moves
 * an inner container to match. Touch moves and update feed the axes, after which reportMovement
 * places the container and tells the listener; jumps and newly ordered scrolls set an axis and
 * call placeContent, which sends no event. Queries and orders that need the content's size bring
 * the layout up to date first, so a subclass can put its layout off until then. The offsets lead
 * and the container follows: a changed axis shows after the next placeContent.
 */
#include "engine/ui/ScrollView.h"

#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/ui/ScrollAxis.h"

namespace engine {

namespace {

// What a finger may tremble before it scrolls.
constexpr float kDragThreshold = 10;

}  // namespace

// Tells its view of each child, however that comes or goes.
class ScrollView::Container : public Node {
public:
    explicit Container(ScrollView* view) : m_view(view) {}
    // The container is reference counted and may outlive its view, which it knows by a plain
    // pointer. The view's destructor cuts that link, so that later child changes do not call into
    // a destroyed view.
    void forgetView() { m_view = nullptr; }

protected:
    void onChildAdded(Node& child) override {
        if (m_view) m_view->onContentAdded(child);
    }
    void onChildRemoved(Node& child) override {
        if (m_view) m_view->onContentRemoved(child);
    }

private:
    ScrollView* m_view;
};

struct ScrollView::Impl {
    RefPtr<Container> container;
    ScrollAxis x;  // from the left
    ScrollAxis y;  // from the top
    Direction direction = Direction::vertical;
    Handler handler;
    RefVector<Touch> touches;
    // Null while touches is empty, otherwise its front: letGo hands the role to the next touch in
    // order of arrival.
    RefPtr<Touch> finger;  // the first of them: only this scrolls
    bool dragging = false;
    bool bounce = false;
    // Set by setInnerContainerSize alone. A size given through resizeContent leaves it false, and
    // the next setContentSize then replaces that size with the view's own.
    bool hasOwnInnerSize = false;
    // Cleared when a finger is taken up, not when it is lifted, so the glide after a drag still
    // belongs to the same touch.
    bool bottomReported = false;

    bool scrollsX() const { return direction == Direction::horizontal || direction == Direction::both; }
    bool scrollsY() const { return direction == Direction::vertical || direction == Direction::both; }
};

ScrollView::ScrollView() : m_impl(std::make_unique<Impl>()) {
    m_impl->container = adopt(new Container(this));
    addProtectedChild(m_impl->container);
    setClippingEnabled(true);
    setTouchEnabled(true);
    touchListener().setHearsInside(true);
}

ScrollView::~ScrollView() {
    m_impl->container->forgetView();
}

Node& ScrollView::childHost() {
    return *m_impl->container;
}

// Limits what a finger can move and whether the bottom is reported. Jumps and timed scrolls work
// on both axes whatever the direction.
void ScrollView::setDirection(Direction direction) {
    m_impl->direction = direction;
}

ScrollView::Direction ScrollView::getDirection() const {
    return m_impl->direction;
}

void ScrollView::setBounceEnabled(bool enabled) {
    m_impl->bounce = enabled;
}

bool ScrollView::isBounceEnabled() const {
    return m_impl->bounce;
}

void ScrollView::addEventListener(Handler handler) {
    m_impl->handler = std::move(handler);
}

// The container stands between the view and its children, so it needs the same setting for the
// cascade to get through to them. The same holds for opacity.
void ScrollView::setCascadeColorEnabled(bool enabled) {
    LayoutPanel::setCascadeColorEnabled(enabled);
    m_impl->container->setCascadeColorEnabled(enabled);
}

void ScrollView::setCascadeOpacityEnabled(bool enabled) {
    LayoutPanel::setCascadeOpacityEnabled(enabled);
    m_impl->container->setCascadeOpacityEnabled(enabled);
}

void ScrollView::setContentSize(const Size& size) {
    LayoutPanel::setContentSize(size);
    resizeContent(m_impl->hasOwnInnerSize ? m_impl->container->getContentSize() : size);
}

void ScrollView::setInnerContainerSize(const Size& size) {
    m_impl->hasOwnInnerSize = true;
    resizeContent(size);
}

Size ScrollView::getInnerContainerSize() const {
    upToDate();
    return m_impl->container->getContentSize();
}

// The lengths go to the axes before the container is placed, because they may change the offsets
// that placeContent reads.
void ScrollView::resizeContent(const Size& size) {
    const Size view = getContentSize();
    m_impl->container->setContentSize(size);
    m_impl->x.setLengths(view.width, size.width);
    m_impl->y.setLengths(view.height, size.height);
    placeContent();
}

// Positions count upwards from the lower left corner, but the y offset counts down from the top.
// With a view 100 high and content 300 high, top is -200: offset 0 puts the container at -200 and
// shows the upper end, offset 200 puts it at 0 and shows the lower end.
void ScrollView::placeContent() {
    const float top = getContentSize().height - m_impl->container->getContentSize().height;
    m_impl->container->setPosition(-m_impl->x.getOffset(), top + m_impl->y.getOffset());
}

// Moves the axes alone; the container keeps its old position until the next placeContent, such as
// the one in resizeContent.
void ScrollView::shiftContent(const Vec2& distance) {
    m_impl->x.shift(distance.x);
    m_impl->y.shift(distance.y);
}

Vec2 ScrollView::getScrolledDistance() const {
    return {m_impl->x.getOffset(), m_impl->y.getOffset()};
}

// The reverse of placeContent: with a view 100 high and content 300 high, a y of -50 gives the
// offset -50 - (-200) = 150.
void ScrollView::setInnerPosition(const Vec2& position) {
    upToDate();
    const float top = getContentSize().height - m_impl->container->getContentSize().height;
    m_impl->x.moveTo(-position.x);
    m_impl->y.moveTo(position.y - top);
    placeContent();
}

Vec2 ScrollView::getInnerPosition() const {
    upToDate();
    return m_impl->container->getStoredPosition();
}

// The other axis is finished too, so a timed scroll there lands on its target at once instead of
// running on.
void ScrollView::jumpToPercentVertical(float percent) {
    upToDate();
    m_impl->x.finish();
    m_impl->y.moveTo(m_impl->y.at(percent));
    placeContent();
}

void ScrollView::jumpToPercentHorizontal(float percent) {
    upToDate();
    m_impl->y.finish();
    m_impl->x.moveTo(m_impl->x.at(percent));
    placeContent();
}

void ScrollView::scroll(ScrollAxis& axis, float percent, float seconds, bool slowingDown) {
    upToDate();
    if (m_impl->dragging) return;
    // Off stage a time of 0 is passed, since update is scheduled in onEnter and would not carry
    // the scroll on.
    axis.scrollTo(axis.at(percent), isRunning() ? seconds : 0, slowingDown);
    placeContent();
}

void ScrollView::scrollToPercentVertical(float percent, float seconds, bool slowingDown) {
    scroll(m_impl->y, percent, seconds, slowingDown);
}

void ScrollView::scrollToPercentHorizontal(float percent, float seconds, bool slowingDown) {
    scroll(m_impl->x, percent, seconds, slowingDown);
}

void ScrollView::scrollToBottom(float seconds, bool slowingDown) {
    upToDate();
    if (m_impl->dragging) return;
    m_impl->y.scrollToEnd(isRunning() ? seconds : 0, slowingDown);
    placeContent();
}

float ScrollView::getPercentVertical() const {
    upToDate();
    return m_impl->y.getPercent();
}

float ScrollView::getPercentHorizontal() const {
    upToDate();
    return m_impl->x.getPercent();
}

bool ScrollView::isBouncingBack() const {
    return m_impl->x.isBouncingBack() || m_impl->y.isBouncingBack();
}

// An axis that bounces back counts as moving as well.
bool ScrollView::isScrolling() const {
    return m_impl->dragging || m_impl->x.isMoving() || m_impl->y.isMoving();
}

// Without clipping, content may be touched beside the view.
bool ScrollView::hitTest(const Vec2& world) const {
    upToDate();
    if (LayoutPanel::hitTest(world)) return true;
    if (isClippingEnabled()) return false;
    // The children's boxes are in the container's coordinates, so the point is taken there once
    // and compared with each of them.
    const Vec2 point = m_impl->container->getNodeToWorldTransform().inverse().apply(world);
    const auto& children = m_impl->container->getChildren();
    return std::any_of(children.begin(), children.end(),
                       [&](const auto& child) { return child->getBoundingBox().containsPoint(point); });
}

bool ScrollView::clipsTouchAt(const Vec2& world) const {
    upToDate();
    return LayoutPanel::clipsTouchAt(world);
}

void ScrollView::beforeDraw(Renderer& renderer) {
    layoutContent();
    LayoutPanel::beforeDraw(renderer);
}

bool ScrollView::onTouchBegan(Touch* touch, Event*) {
    if (m_impl->touches.contains(touch)) return true;
    // Touches whose lift was missed go first; otherwise one of them could still be the finger and
    // keep the new touch from scrolling.
    forgetLifted();
    if (m_impl->container->getChildren().empty() || !isPressableAt(touch->getLocation())) return false;
    m_impl->touches.pushBack(touch);
    if (!m_impl->finger) {
        follow(touch);
        m_impl->x.stopGlide();
        m_impl->y.stopGlide();
    }
    sendTouchEvent(TouchEventType::began, touch->getLocation());
    return true;
}

void ScrollView::onTouchMoved(Touch* touch, Event*) {
    if (!m_impl->touches.contains(touch)) return;
    // Listeners called below may drop the last reference to this view, which is still used for the
    // touch event afterwards.
    const RefPtr<ScrollView> held(this);
    if (followsDrag(touch)) {
        const AffineTransform toView = getNodeToWorldTransform().inverse();
        const Vec2 moved = toView.apply(touch->getLocation()) - toView.apply(touch->getPreviousLocation());
        const Vec2 before = m_impl->container->getStoredPosition();
        // Offsets grow as the content moves left or up. A finger that goes 15 to the left gives
        // moved.x = -15 and so a drag of +15.
        if (m_impl->scrollsX()) m_impl->x.drag(-moved.x, m_impl->bounce);
        if (m_impl->scrollsY()) m_impl->y.drag(moved.y, m_impl->bounce);
        reportMovement(before);
    }
    sendTouchEvent(TouchEventType::moved, touch->getLocation());
}

// The finger scrolls from the moment it has moved far enough in a direction of this view, unless an inner
// view was faster.
bool ScrollView::followsDrag(Touch* touch) {
    if (touch != m_impl->finger) return false;
    // Once dragging, the finger keeps the content even if touch is switched off meanwhile. The
    // mark on the touch keeps a second scroll view from starting with the same finger.
    if (m_impl->dragging || touch->isScrolling() || !isTouchEnabled()) return m_impl->dragging;
    const AffineTransform toView = getNodeToWorldTransform().inverse();
    // Measured from where the touch began, so slow movement adds up. In a vertical view, 12
    // sideways and 8 up is not far enough, nor is exactly 10 up. The drag itself then uses just
    // the latest movement, so the content does not jump by the threshold.
    const Vec2 way = toView.apply(touch->getLocation()) - toView.apply(touch->getStartLocation());
    const bool far = (m_impl->scrollsX() && std::fabs(way.x) > kDragThreshold) ||
                     (m_impl->scrollsY() && std::fabs(way.y) > kDragThreshold);
    if (!far) return false;
    m_impl->dragging = true;
    touch->setScrolling(true);
    events().takeOver(touch, this);
    return true;
}

void ScrollView::onTouchEnded(Touch* touch, Event*) {
    if (!m_impl->touches.contains(touch)) return;
    // The axes are released before the event goes out, so a listener already finds the state after
    // the drag.
    letGo(touch);
    sendTouchEvent(TouchEventType::ended, touch->getLocation());
}

void ScrollView::onTouchCancelled(Touch* touch, Event*) {
    if (!m_impl->touches.contains(touch)) return;
    letGo(touch);
    sendTouchEvent(TouchEventType::cancelled, touch->getLocation());
}

void ScrollView::letGo(Touch* touch) {
    const bool followed = touch == m_impl->finger;
    m_impl->touches.eraseObject(touch);
    if (!followed) return;
    m_impl->finger = nullptr;
    m_impl->dragging = false;
    m_impl->x.release();
    m_impl->y.release();
    // The next finger does not inherit the drag: it has to pass the threshold itself, measured
    // from its own start.
    if (!m_impl->touches.empty()) follow(m_impl->touches.front());
}

void ScrollView::follow(Touch* touch) {
    m_impl->finger = touch;
    m_impl->bottomReported = false;
}

// Fingers may be lifted while the view is off stage.
void ScrollView::forgetLifted() {
    // Runs backwards because letGo erases from the list. It also removes later lifted touches
    // before the front one, so the role of finger passes to one that is still down. No touch event
    // is sent for these.
    for (std::size_t i = m_impl->touches.size(); i-- > 0;)
        if (!m_impl->touches.at(i)->isDown()) letGo(m_impl->touches.at(i));
}

void ScrollView::onEnter() {
    LayoutPanel::onEnter();
    scheduleUpdate();
}

// Brings both axes to rest while the view is still on stage; the listener is not told of this last
// move.
void ScrollView::onExit() {
    m_impl->x.finish();
    m_impl->y.finish();
    placeContent();
    LayoutPanel::onExit();
}

void ScrollView::update(float dt) {
    layoutContent();
    forgetLifted();
    // Read after the layout, so that a container moved by new content is not reported as
    // scrolling.
    const Vec2 before = m_impl->container->getStoredPosition();
    m_impl->x.step(dt, m_impl->bounce);
    m_impl->y.step(dt, m_impl->bounce);
    reportMovement(before);
}

void ScrollView::reportMovement(const Vec2& before) {
    const RefPtr<ScrollView> held(this);
    // Read before the listener runs, because its handler may move the axis or change the content.
    const bool pushesBottom = m_impl->scrollsY() && m_impl->y.isPushingEnd();
    placeContent();
    if (m_impl->container->getStoredPosition() != before)
        if (const Handler handler = m_impl->handler) handler(this, EventType::scrolling);
    if (!pushesBottom || m_impl->bottomReported) return;
    // Set before the call, so that movement caused inside scrollToBottomEvent does not report the
    // bottom again.
    m_impl->bottomReported = true;
    scrollToBottomEvent();
}

}  // namespace engine
