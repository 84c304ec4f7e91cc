#pragma once

#include <string>

#include "battle/world/script/TriggerCondition.h"

namespace Orvanta {

class BaseWorld;
class EntityObject;
struct TriggerParam;

// An area of a world that watches one entity come and go.
class Trigger : public Ref {
public:
    // Null for a record without a script.
    static Trigger* createTrigger(const TriggerParam& param);

    virtual bool init(const TriggerParam& param);
    void setTriggerRegion(const Rect& region);
    TriggerEvent test(BaseWorld* world);
    // Empty: the player is watched.
    const std::string& getNpcName() const { return m_npcName; }
    void setNpcName(const std::string& name) { m_npcName = name; }

protected:
    virtual void onEnter(EntityObject& entity) = 0;
    virtual void onExit(EntityObject& entity) = 0;

private:
    // Null for a type of trigger that never fires.
    RefPtr<TriggerCondition> m_condition;
    std::string m_npcName;
};

}  // namespace Orvanta
