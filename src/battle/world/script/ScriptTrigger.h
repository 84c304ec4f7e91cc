#pragma once

#include "battle/world/script/Trigger.h"

namespace Orvanta {

// Tells a script when the watched entity comes and goes.
class ScriptTrigger : public Trigger {
public:
    static ScriptTrigger* create(const TriggerParam& param) { return createObject<ScriptTrigger>(param); }
    bool init(const TriggerParam& param) override;

protected:
    void onEnter(EntityObject& entity) override;
    void onExit(EntityObject& entity) override;

private:
    std::string m_scriptId;
};

}  // namespace Orvanta
