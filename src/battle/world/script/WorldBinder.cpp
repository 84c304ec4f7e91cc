#include "battle/world/script/WorldBinder.h"

#include "battle/world/model/GameWorld.h"

namespace Orvanta {

void WorldBinder::addTimer(int timerId, float interval, int count, float delay, const std::string& scriptId) {
    m_world->addTimer(timerId, interval, count, delay, scriptId);
}

void WorldBinder::removeTimer(int timerId) {
    m_world->removeTimer(timerId);
}

}  // namespace Orvanta
