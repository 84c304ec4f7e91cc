/*
 * Turns touches on two mirrored arrows into press and release events. A touch is matched to a side
 * by its zone, `choose` lets go of the former side before it presses the new one, and `notify`
 * passes the change to the callbacks. `m_held` is the side now pressed and `m_isTouching` tells
 * whether a finger is being followed; the two are separate because a side can also be chosen from
 * code.
 */
#include "battle/ui/controls/MoveController.h"

#include "core/layout/NodeHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/render/Sprite.h"

namespace Orvanta {
namespace {

void setToNormalStatus(Sprite& arrow) {
    arrow.runAction(actions::scaleTo(0.2f, 1));
}

void setToPressedStatus(Sprite& arrow) {
    arrow.runAction(actions::scaleTo(0.2f, 1.1f));
}

}  // namespace

bool MoveController::init(const std::string& picture, float gap) {
    m_right.sprite = createSprite(picture);
    m_right.sprite->setAnchorPoint({0, 0.5f});
    m_right.sprite->setPositionX(gap / 2);
    addChild(m_right.sprite, 0, "rightArrow");

    m_left.sprite = createSprite(picture);
    m_left.sprite->setAnchorPoint({1, 0.5f});
    m_left.sprite->setFlippedX(true);
    m_left.sprite->setPositionX(-gap / 2);
    addChild(m_left.sprite, 0, "leftArrow");

    // A thumb strays upwards.
    const Size size = m_right.sprite->getContentSize();
    const float leftWidth = size.width + gap / 2;
    // Both zones reach from half a height below the middle to one and a half above it. With a
    // picture of 100 by 80 and no gap, the left zone covers x -100 to 0, the right one 0 to 100,
    // and both y -40 to 120, though the pictures end at 40.
    m_right.zone = Rect(0, -size.height / 2, size.width, size.height * 2);
    m_left.zone = Rect(-leftWidth, -size.height / 2, leftWidth, size.height * 2);

    // Each arrow listens for itself: a guide raises one of them above its dark layer.
    for (const Dir dir : {Dir::left, Dir::right}) {
        TouchListener* listener = TouchListener::create(this);
        listener->onTouchBegan = [this, dir](Touch* touch, Event* event) {
            // A listener takes a touch that begins on its own side. Later moves are judged by
            // position alone, so the finger may slide to the other arrow.
            return sideAt(touch) == dir && onTouchBegan(touch, event);
        };
        listener->setSwallowTouches(true);
        events().addListener(listener, getArrow(dir));
    }
    return true;
}

void MoveController::setEnableTouch(bool isEnabled) {
    // The flag must change before the touch ends, because `notify` stays silent once it is off.
    // Whoever switches touch off has to stop the fighter itself.
    m_isEnableTouch = isEnabled;
    if (m_isTouching) onTouchEnd();
}

std::optional<MoveController::Dir> MoveController::sideAt(Touch* touch) const {
    const Vec2 point = convertTouchToNodeSpace(touch);
    // The zones meet at x 0, and a point that lies in both counts as right.
    if (m_right.zone.containsPoint(point)) return Dir::right;
    if (m_left.zone.containsPoint(point)) return Dir::left;
    return std::nullopt;
}

bool MoveController::onTouchBegan(Touch* touch, Event*) {
    const auto dir = sideAt(touch);
    if (!m_isEnableTouch || !dir) return false;
    m_isTouching = true;
    choose(*dir);
    return true;
}

void MoveController::onTouchMoved(Touch* touch, Event*) {
    if (!m_isEnableTouch || !m_isTouching) return;
    if (const auto dir = sideAt(touch))
        choose(*dir);
    else
        onTouchEnd();
}

void MoveController::onTouchEnded(Touch*, Event*) {
    if (m_isEnableTouch && m_isTouching) onTouchEnd();
}

void MoveController::onTouchEnd() {
    m_isTouching = false;
    resetStatus();
}

void MoveController::resetStatus() {
    if (!m_held) return;
    // The side is cleared before the callbacks run, so a release asked for from within them finds
    // nothing held and is not reported twice.
    const Dir dir = *std::exchange(m_held, std::nullopt);
    setToNormalStatus(*getArrow(dir));
    notify(dir, EventType::released);
}

void MoveController::choose(Dir dir) {
    // A finger that moves about on the same arrow ends here, so a press is reported once and not
    // with each move.
    if (m_held == dir || !m_isEnableTouch) return;
    resetStatus();
    notify(dir, EventType::pressed);
    setToPressedStatus(*getArrow(dir));
    m_held = dir;
}

void MoveController::notify(Dir dir, EventType type) {
    if (m_isEnableTouch && moveCallback) moveCallback(dir, type);
    const Widget::TouchHandler& callback = dir == Dir::left ? leftCallback : rightCallback;
    // The flag is asked again because `moveCallback` may have switched touch off.
    if (m_isEnableTouch && callback)
        callback(this,
                 type == EventType::pressed ? Widget::TouchEventType::began : Widget::TouchEventType::ended);
}

}  // namespace Orvanta
