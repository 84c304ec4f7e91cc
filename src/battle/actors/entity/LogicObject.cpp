#include "battle/actors/entity/LogicObject.h"

namespace Orvanta {

LogicObject::~LogicObject() {
    for (LogicObject* object : m_collisionObjSet) std::erase(object->m_touchedBy, this);
    for (LogicObject* object : m_touchedBy) std::erase(object->m_collisionObjSet, this);
}

bool LogicObject::addCollisionObjToSet(LogicObject* object) {
    if (!object || std::ranges::count(m_collisionObjSet, object) > 0) return false;
    m_collisionObjSet.push_back(object);
    object->m_touchedBy.push_back(this);
    return true;
}

void LogicObject::removeCollisionObjFromSet(LogicObject* object) {
    if (std::erase(m_collisionObjSet, object) > 0) std::erase(object->m_touchedBy, this);
}

void LogicObject::clearCollisionObjSet() {
    while (!m_collisionObjSet.empty()) removeCollisionObjFromSet(m_collisionObjSet.back());
}

void LogicObject::leaveCollisions() {
    clearCollisionObjSet();
    while (!m_touchedBy.empty()) m_touchedBy.back()->removeCollisionObjFromSet(this);
}

Rect LogicObject::hitBoxAt(float x) const {
    const float width = std::fabs(m_collisionWidth * getScaleX());
    const float height = std::fabs(m_collisionHeight * getScaleY());
    const float lift = m_curArmtureDiffY > 0 ? m_curArmtureDiffY * getScaleY() : 0;
    return {x - width / 2 + m_collisionDx * signOf(m_curFaceDir), getPositionY() + m_collisionDy + lift,
            width, height};
}

}  // namespace Orvanta
