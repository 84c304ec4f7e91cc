/*
 * Places a boss's entity in a window and switches it between two looped movements. Until show has
 * created an entity, setBeaten does nothing and remembers nothing.
 */
#include "modes/pve/boss/BossFigure.h"

#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/entity/EntityObject.h"

namespace Orvanta {

BossFigure::BossFigure() = default;

BossFigure::~BossFigure() {
    if (m_entity) m_entity->dispose(true);
}

void BossFigure::show(const std::string& npcId, Node& place, float side) {
    m_entity = RefPtr(EntityCreateHelper::createNpcById(npcId, "pug_boss_ui", 1));
    if (!m_entity) return;
    place.addChild(m_entity.get());
    const Size size = m_entity->getMainRender()->getBoundingBox().size;
    // The longer side decides: 200 by 400 in a square of 100 gives 0.25. The 1.0f avoids a
    // division by zero for an empty box.
    const float factor = side / std::max({size.width, size.height, 1.0f});
    m_entity->setScale(m_entity->getScaleX() * factor, m_entity->getScaleY() * factor);
}

void BossFigure::setBeaten(bool isBeaten) {
    if (!m_entity || std::exchange(m_isBeaten, isBeaten) == isBeaten) return;
    m_entity->playAnimation(isBeaten ? "Shoushang" : "Idle1", true);
}

}  // namespace Orvanta
