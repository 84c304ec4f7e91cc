#pragma once

#include "battle/world/script/Trigger.h"

namespace Orvanta {

// The triggers of one world.
class TriggerManager : public Ref {
public:
    static TriggerManager* create() { return autoreleased(new TriggerManager); }

    // Null, as `Trigger::createTrigger` answers for a record without a script, adds nothing.
    void addTrigger(Trigger* trigger);
    void clearAll() { m_triggers.clear(); }
    void updateTrigger(float dt, BaseWorld* world);

private:
    RefVector<Trigger> m_triggers;
};

}  // namespace Orvanta
