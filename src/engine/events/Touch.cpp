/*
 * Creates touches from UI points and moves them, keeping their locations in world points.
 */
#include "engine/events/Touch.h"

#include "engine/director/Director.h"
#include "engine/events/TouchListener.h"

namespace engine {

Touch::Touch(int id) : m_id(id) {}
Touch::~Touch() = default;

Touch* Touch::createAtUIPoint(int id, const Vec2& uiPoint) {
    Touch* touch = autoreleased(new Touch(id));
    // All three points start equal, so a new touch has a delta of zero.
    touch->m_start = touch->m_previous = touch->m_current = Director::instance().uiToWorld(uiPoint);
    return touch;
}

void Touch::setUIPoint(const Vec2& uiPoint) {
    setLocation(Director::instance().uiToWorld(uiPoint));
}

void Touch::setLocation(const Vec2& world) {
    m_previous = m_current;
    m_current = world;
}

}  // namespace engine
