/*
 * Shows items side by side around a center item, as a row with ends or as a ring. Nearly
 * everything follows from m_centerIndex: moves change it, _freshAllNode then gives each item the x
 * of its slot, and the scale and drawing order come from that x. A drag shifts the items without
 * changing the center, and lifting the finger either picks a new center or sends them back. Items
 * get their slots at the first opening, which a touch can also cause.
 */
#include "core/lists/SlideUINew.h"

#include "engine/actions/Actions.h"
#include "engine/events/EventDispatcher.h"

namespace Orvanta {
namespace {

constexpr float kMoveTime = 0.3f;
// It is short but above 0, so _freshAllNode uses actions instead of placing the items directly.
constexpr float kSettleTime = 0.01f;
constexpr float kTapTremble = 10;  // a finger that moves farther doesn't tap
// A finger that ends between kTapTremble and this distance neither taps nor swipes, and the items
// go back.
constexpr float kSwipe = 15;
constexpr float kDragShare = 0.25f;  // the items follow the finger this much

}  // namespace

SlideUINew* SlideUINew::create(const Size& size, int showCount, float posY) {
    return createObject<SlideUINew>(size, showCount, posY);
}

bool SlideUINew::init(const Size& size, int showCount, float posY) {
    if (!LayoutPanel::init()) return false;
    setContentSize(size);
    setAnchorPoint(Vec2(0.5f, 0.5f));
    setClippingEnabled(true);
    setTouchEnabled(true);
    // At least one slot must remain, whatever the caller asks for.
    m_showCount = std::max(showCount, 1);
    m_posY = posY == kMiddleHeight ? size.height / 2 : posY;
    return true;
}

void SlideUINew::PushBackSlide(Node* item) {
    item->setAnchorPoint(Vec2(0.5f, 0));
    // This is only a starting place. The slot is assigned when the items are next laid out.
    item->setPosition(getWidth() / 2, m_nodeBoundingBox.size.height);
    item->setScale(m_maxScale);
    addChild(item);
    m_slides.pushBack(item);
}

void SlideUINew::firstOpen() {
    if (m_isOpened) return;
    m_isOpened = true;
    _freshAllNode(0);
}

void SlideUINew::setCenterIndex(int index, bool openNow) {
    m_centerIndex = limitCenter(index);
    // Without openNow only the drawing order changes. The center is remembered, and the layout
    // uses it later.
    if (!openNow) return bringToFront(m_centerIndex);
    if (m_isOpened) return setCurrentIdx(index, true);
    firstOpen();
}

void SlideUINew::setCurrentIdx(int index, bool relayout) {
    if (relayout) {
        // The places depend on m_centerIndex and not on the index given here, so the center has to
        // be set before.
        for (int i = 0; i < getCount(); ++i) _setNodeScaleByPosx(m_slides.at(i), _getNodePosxByIndex(i));
    } else if (!m_isOpened) {
        bringToFront(index);
    }
}

void SlideUINew::move2Left() {
    const bool isFirst = m_centerIndex == 0;
    // From item 0 a ring of five goes to item 4. A row stays within the limits of limitCenter.
    moveCenter(m_isLoop && isFirst ? getCount() - 1 : limitCenter(m_centerIndex - 1), true, kMoveTime);
}

void SlideUINew::move2Right() {
    const bool isLast = m_centerIndex == getCount() - 1;
    moveCenter(m_isLoop && isLast ? 0 : limitCenter(m_centerIndex + 1), false, kMoveTime);
}

void SlideUINew::move2Index(int index) {
    // The new center is not passed through limitCenter, so a tap can center the first or last item
    // of a row. A duration of 0 places the items at once.
    moveCenter(index, m_centerIndex > index || m_centerIndex == 0, 0);
}

void SlideUINew::moveCenter(int index, bool movingLeft, float duration) {
    m_isMovingLeft = movingLeft;
    m_centerIndex = std::clamp(index, 0, std::max(getCount() - 1, 0));
    _freshAllNode(duration);
}

int SlideUINew::limitCenter(int index) const {
    const int last = std::max(getCount() - 1, 0);
    // In a row the center keeps off both ends: with 5 items, 0 becomes 1 and 7 becomes 3. For a
    // single item this gives 1, which the clamp below brings back to 0.
    if (!m_isLoop) index = std::max(std::min(index, last - 1), 1);
    return std::clamp(index, 0, last);
}

// In a ring the way from the middle item is the shorter one.
int SlideUINew::_safeShowOffset(int offset) const {
    const int count = getCount(), half = count / 2;
    if (!m_isLoop || count <= 1) return offset;
    if (offset < -half) offset += count;
    // With three items half is 1, so without this exception the next item would go to -2 instead
    // of 1. In a ring of five an offset of 4 becomes -1, just before the center.
    const bool isNextOfFew = count <= 3 && offset == 1;
    return offset < half || isNextOfFew ? offset : offset - count;
}

float SlideUINew::_getNodePosxByIndex(int index) const {
    if (m_slides.empty()) return 0;
    // With 3 slots of 200 the center item gets slot 1 and x = 300. When it is the first of a row
    // it moves to slot 0 and x = 100, and when it is the last to slot 2 and x = 500.
    int slot = m_showCount / 2 + _safeShowOffset(index - m_centerIndex);
    // The ends of a row stand at the edges.
    if (!m_isLoop && m_centerIndex == 0) {
        --slot;
    } else if (!m_isLoop && m_centerIndex == getCount() - 1) {
        ++slot;
    }
    return (static_cast<float>(slot) + 0.5f) * getSlotWidth();
}

bool SlideUINew::isNearCenter(int index) const {
    if (m_isLoop) return true;
    if (m_centerIndex == 0) return index < m_showCount;
    if (m_centerIndex == getCount() - 1) return index >= getCount() - m_showCount;
    const int before = (m_showCount - 1) / 2;
    // With 3 slots and center 4 this accepts 3 to 6, one more on the right than there are slots.
    return index >= m_centerIndex - before && index <= m_centerIndex + m_showCount - before;
}

// The callback may change or remove the slide.
void SlideUINew::_freshAllNode(float duration) {
    const RefPtr<SlideUINew> held(this);
    // The loop runs over a copy, because the callback may change m_slides in the middle of it.
    const RefVector<Node> items = m_slides;
    for (int i = 0; i < static_cast<int>(items.size()); ++i) {
        Node* item = items.at(i);
        if (!m_isLoop) item->setVisible(isNearCenter(i));
        const float x = _getNodePosxByIndex(i);
        if (duration > 0) {
            runToPlace(item, x, duration);
            continue;
        }
        // A move still under way would otherwise go on and pull the item off its new place.
        item->stopAllActions();
        item->setPositionY(m_posY);
        _setNodeScaleByPosx(item, x);
        // This runs for each item, so one layout calls the callback several times with the same
        // center. Callbacks must bear repeats.
        reportIndex();
    }
}

void SlideUINew::runToPlace(Node* item, float x, float duration) {
    // A place outside the panel gets the smallest scale, and the item's visibility is left alone.
    const float scale = isInPanel(scaleAt(x)) ? scaleAt(x) : m_minScale;
    if (isInPanel(scaleAt(x))) item->setVisible(true);
    // This also drops the arrival call of an interrupted move, so that move reports nothing.
    item->stopAllActions();
    // It changes where the item starts, so it has to come before the move begins.
    enterFromBeside(item, x);

    Action* move = actions::moveTo(duration, Vec2(x, m_posY));
    if (m_isScaleEnabled) move = actions::spawn({move, actions::scaleTo(duration, scale)});
    Action* arrive = actions::call([this, item, scale] {
        item->setLocalZOrder(static_cast<int>(scale * 1000));
        reportIndex();
    });
    item->runAction(actions::sequence({move, arrive}));
}

// One that changes ends of the ring doesn't cross the whole panel.
void SlideUINew::enterFromBeside(Node* item, float x) const {
    const float from = item->getPositionX();
    const float left = x - getSlotWidth();
    if (from < 0 && x > 0) {
        if (!m_isMovingLeft) {
            // With slots of 200, an item at -100 bound for 500 starts at 700 and comes in from the
            // right.
            item->setPositionX(x + getSlotWidth());
        } else if (left > from) {
            item->setPositionX(left);
        }
    } else if (m_isMovingLeft && x < 0 && from > x) {
        // An item at 500 bound for -100 starts at -500 instead, so it stays out of view on the
        // left.
        item->setPositionX(-from);
    }
}

void SlideUINew::reportIndex() {
    if (const IndexCallback callback = m_onIndexChanged) callback(m_centerIndex, true);
}

float SlideUINew::scaleAt(float x) const {
    const float middle = getWidth() / 2;
    // With a width of 600 and scales from 0.6 to 1, x = 300 gives 1, x = 100 gives 0.73 and the
    // edges give 0.6. Beyond the edges the value falls below the minimum.
    return m_maxScale - std::fabs(middle - x) / middle * (m_maxScale - m_minScale);
}

void SlideUINew::_setNodeScaleByPosx(Node* item, float x) {
    item->setPositionX(x);
    const float scale = scaleAt(x);
    if (!m_isScaleEnabled || !isInPanel(scale)) return;
    item->setVisible(true);
    item->setScale(scale);
    // The larger item, nearer the middle, is drawn on top. A scale of 0.75 becomes order 750.
    item->setLocalZOrder(static_cast<int>(scale * 1000));
}

void SlideUINew::bringToFront(int index) {
    for (int i = 0; i < getCount(); ++i) m_slides.at(i)->setLocalZOrder(i == index ? 10 : 0);
}

bool SlideUINew::onTouchBegan(Touch* touch, Event*) {
    if (!isPressableAt(touch->getLocation())) return false;
    // The further touch is claimed, but the other handlers ignore it since it isn't m_finger. A
    // stored finger that is no longer down doesn't block a new one.
    if (m_finger && m_finger->isDown()) return true;  // a further finger is nobody else's
    m_finger = touch;
    m_isDragging = false;
    // Read this before firstOpen, which sets m_isOpened.
    m_isOpenedByThisTouch = !m_isOpened;
    firstOpen();
    // The items must be in their slots before they can be hit, so this follows firstOpen.
    m_touchedIndex = findItemAt(touch->getLocation());
    return true;
}

int SlideUINew::findItemAt(const Vec2& world) const {
    for (int i = 0; i < getCount(); ++i) {
        const Node* item = m_slides.at(i);
        // The test runs in the item's own space, so its scale counts. Where items overlap, the
        // lowest index wins.
        if (item->isVisible() && m_nodeBoundingBox.containsPoint(item->convertToNodeSpace(world))) return i;
    }
    return -1;
}

void SlideUINew::onTouchMoved(Touch* touch, Event*) {
    if (touch != m_finger) return;
    m_isDragging = true;
    const float way = touch->getLocation().x - touch->getStartLocation().x;
    if (std::fabs(way) > kTapTremble && !touch->isScrolling()) {
        // From here on the touch can't pick an item, even if the finger returns to where it began.
        m_touchedIndex = -1;
        // Buttons on the items don't take a swipe for a tap.
        touch->setScrolling(true);
        events().takeOver(touch, this);
    }
    const float distance = touch->getDelta().x * kDragShare;
    shiftItems(distance);
    m_isMovingLeft = distance < 0;
}

// Far items of a row would come into view from the wrong side.
void SlideUINew::shiftItems(float distance) {
    const int lastStart = getCount() - 1 - m_showCount;
    for (int i = 0; i < getCount(); ++i) {
        Node* item = m_slides.at(i);
        // With 10 items and 3 slots, center 1 hides the items after 4, and center 8 hides those
        // before 6. Centers from 3 to 6 hide none.
        const bool isTooFar = m_centerIndex < m_showCount ? i > m_centerIndex + m_showCount
                                                          : m_centerIndex > lastStart && i < lastStart;
        if (!m_isLoop && isTooFar) {
            item->setVisible(false);
        } else {
            _setNodeScaleByPosx(item, item->getPositionX() + distance);
        }
    }
}

void SlideUINew::onTouchEnded(Touch* touch, Event*) {
    if (touch != m_finger) return;
    // endDrag clears the flag, so it is read first.
    const bool wasDragged = m_isDragging;
    endDrag();
    // Positive means the finger went left, which brings the next item to the center.
    const float way = touch->getStartLocation().x - touch->getLocation().x;
    // The order of the cases matters. A tap on another item comes first, and the touch that opened
    // the panel only settles the items, even when it was a swipe.
    if (m_touchedIndex != -1 && m_touchedIndex != m_centerIndex) {
        move2Index(m_touchedIndex);
    } else if (m_isOpenedByThisTouch) {
        _freshAllNode(kSettleTime);
    } else if (way > kSwipe) {
        move2Right();
    } else if (way < -kSwipe) {
        move2Left();
    } else if (wasDragged) {
        _freshAllNode(0);  // small pushes would add up
    }
}

void SlideUINew::onTouchCancelled(Touch* touch, Event*) {
    if (touch != m_finger) return;
    endDrag();
    // The center stays as it was, and the items return to their slots.
    _freshAllNode(kSettleTime);
}

void SlideUINew::endDrag() {
    m_finger = nullptr;
    m_isDragging = false;
}

}  // namespace Orvanta
