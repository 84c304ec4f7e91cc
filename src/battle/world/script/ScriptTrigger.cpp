#include "battle/world/script/ScriptTrigger.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/files/WorldConfigInfo.h"
#include "battle/world/script/LuaScriptEngine.h"

namespace Orvanta {

bool ScriptTrigger::init(const TriggerParam& param) {
    m_scriptId = param.fileName;
    LuaScriptEngine::getInstance()->loadScript(m_scriptId);
    return Trigger::init(param);
}

void ScriptTrigger::onEnter(EntityObject& entity) {
    LuaScriptEngine::getInstance()->onEnterTrigger(m_scriptId, entity.getLuaBinder());
}

void ScriptTrigger::onExit(EntityObject& entity) {
    LuaScriptEngine::getInstance()->onExitTrigger(m_scriptId, entity.getLuaBinder());
}

}  // namespace Orvanta
