/*
 * Passes the elapsed time to each registered manager; none may be added or removed during the
 * loop.
 */
#include "battle/actors/visuals/EquipVisualEffectUpdator.h"

#include "battle/actors/visuals/VisualEffectManager.h"

namespace Orvanta {

void EquipVisualEffectUpdator::update(float dt) {
    for (VisualEffectManager* manager : m_managers) manager->update(dt);
}

}  // namespace Orvanta
