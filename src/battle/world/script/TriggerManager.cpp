#include "battle/world/script/TriggerManager.h"

namespace Orvanta {

void TriggerManager::addTrigger(Trigger* trigger) {
    if (trigger) m_triggers.pushBack(trigger);
}

// A script may empty the list meanwhile.
void TriggerManager::updateTrigger(float, BaseWorld* world) {
    for (std::size_t i = 0; i < m_triggers.size(); ++i) RefPtr(m_triggers.at(i))->test(world);
}

}  // namespace Orvanta
