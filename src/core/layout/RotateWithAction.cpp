/*
 * Passes each step on to an inner action and compares the node's position before and after it to
 * get the direction. A step without movement leaves the rotation as it was.
 */
#include "core/layout/RotateWithAction.h"

namespace Orvanta {

RotateWithAction* RotateWithAction::create(Action* inner) {
    RotateWithAction* action = autoreleased(new RotateWithAction);
    action->initWithAction(inner);
    return action;
}

void RotateWithAction::startWithTarget(Node* target) {
    Action::startWithTarget(target);
    m_inner->startWithTarget(target);
}

float RotateWithAction::step(float dt) {
    // Holds the node through the inner step, which could otherwise release it before its new
    // position is read.
    const RefPtr<Node> target = getTarget();
    const Vec2 before = target->getPosition();
    const float left = m_inner->step(dt);
    const Vec2 way = target->getPosition() - before;
    // Without a way there is no direction.
    if (way != Vec2()) target->setRotation(std::atan(-way.y / way.x) / 3.14159f * 180);
    return left;
}

}  // namespace Orvanta
