#include "battle/world/scene/BattleDrops.h"

#include "battle/actors/drops/DropObj.h"
#include "battle/actors/entity/BaseObject.h"
#include "engine/director/Scheduler.h"

namespace Orvanta {

BattleDrops::BattleDrops() = default;
BattleDrops::~BattleDrops() = default;

void BattleDrops::add(DropObj* drop) {
    m_dropObjs.pushBack(drop);
}

// A drop may bring forth another meanwhile.
void BattleDrops::update(float dt) {
    for (std::size_t i = 0; i < m_dropObjs.size();) {
        if (!m_dropObjs.at(i)->getIsNeedToRemove()) {
            ++i;
            continue;
        }
        m_dropObjs.at(i)->removeFromParent();
        m_dropObjs.erase(i);
    }
    for (std::size_t i = 0, count = m_dropObjs.size(); i < count; ++i) m_dropObjs.at(i)->update(dt);
}

void BattleDrops::lock(DropObj* drop, BaseObject* owner) {
    m_dropLocks[drop] = {drop, owner};
}

// Both may be in the midst of the call that asks for it.
bool BattleDrops::unlock(DropObj* drop) {
    const auto lock = m_dropLocks.extract(drop);
    if (lock) Node::scheduler().runOnMainThread([kept = lock.mapped()] {});
    return !lock.empty();
}

}  // namespace Orvanta
