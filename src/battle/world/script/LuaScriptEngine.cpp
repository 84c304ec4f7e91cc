#include "battle/world/script/LuaScriptEngine.h"

#include "battle/world/scene/GameFrame.h"
#include "battle/world/script/EntityObjectBinder.h"
#include "battle/world/script/EnvObjectBinder.h"
#include "battle/world/script/LuaValues.h"
#include "battle/world/script/ScriptInterface.h"
#include "battle/world/script/ScriptSandbox.h"
#include "battle/world/script/WorldBinder.h"
#include "core/audio/AudioManager.h"
#include "core/base/Logging.h"
#include "core/files/ResourceFiles.h"
#include "engine/base/Missing.h"
#include "engine/base/Numbers.h"

namespace Orvanta {

namespace {

constexpr std::array<const char*, kScriptCallbackCount> kCallbackNames{
    "OnBorn",         "OnHpChange",         "OnBeHit",        "OnBeTouch",         "OnDie",
    "OnSkillCast",    "OnSkillRespond",     "OnEnterTrigger", "OnExitTrigger",     "OnStageFailed",
    "OnStageSucceed", "OnStageTaskSuccess", "OnWorldEnter",   "OnWorldExit",       "OnMenuChoose",
    "OnEntTimer",     "OnWorldTimer",       "OnEnvBeTouch",   "OnEnvBeTouchEnded", "OnEnvBeHit",
    "OnLimitClear",   "OnDoorLimitClear",   "OnGroupEnemyDie"};

// Past any metatable that a script may have given the globals: no error may be raised here.
void pushGlobal(lua_State* state, const char* name) {
    lua_pushglobaltable(state);
    lua_pushstring(state, name);
    lua_rawget(state, -2);
    lua_remove(state, -2);
}

// Takes the text on top of the stack to the scripts' own "_ALERT", or reports it.
void reportError(lua_State* state) {
    const ScriptLimit limit(state);
    const char* text = lua_tostring(state, -1);
    pushGlobal(state, "_ALERT");
    lua_pushvalue(state, -2);
    const int top = lua_gettop(state) - 3;
    if (!lua_isfunction(state, -2) || callLimited(state, 1, 0) != LUA_OK)
        reportMissing(text ? text : "a script's error without text");
    lua_settop(state, top);
}

int addCallStack(lua_State* state) {
    luaL_traceback(state, state, lua_tostring(state, 1), 1);
    return 1;
}

// Calls the function below these arguments, and takes all of them off the stack. False after an error.
bool callProtected(lua_State* state, int argumentCount) {
    const ScriptLimit limit(state);
    const PlainNumbers plain;
    const int handler = lua_gettop(state) - argumentCount;
    lua_pushcfunction(state, addCallStack);
    lua_insert(state, handler);
    const bool isOk = callLimited(state, argumentCount, handler) == LUA_OK;
    if (!isOk) reportError(state);
    lua_settop(state, handler - 1);
    return isOk;
}

bool isInHub() {
    return !GameFrame::s_pCurFrame || !GameFrame::s_pCurFrame->isOfCurrentStage();
}

}  // namespace

LuaScriptEngine::LuaScriptEngine() : m_clearChunk(getFileData("data/script/clear.lua")) {
    initScriptEngine();
}

LuaScriptEngine::~LuaScriptEngine() {
    closeScriptEngine();
}

void LuaScriptEngine::initScriptEngine() {
    m_state = newScriptState();
    registerScriptInterface(m_state);
}

void LuaScriptEngine::closeScriptEngine() {
    lua_close(std::exchange(m_state, nullptr));
}

bool LuaScriptEngine::isCallback(const std::string& name) {
    return std::ranges::count(kCallbackNames, name) > 0;
}

void LuaScriptEngine::loadScript(const char* path) {
    clearFunVar();
    if (const auto loaded = m_scripts.find(path); loaded != m_scripts.end()) {
        loaded->second.isOfHub |= isInHub();
        return;
    }
    const std::string text = getFileData(path);
    if (text.empty()) return reportMissing("AI script file " + std::string(path) + " is not exist!");

    runChunk(text, path);
    Script& script = m_scripts[path];
    script.isOfHub = isInHub();
    for (int i = 0; i < kScriptCallbackCount; ++i) {
        pushGlobal(m_state, kCallbackNames[i]);
        if (lua_isfunction(m_state, -1))
            script.references[i] = luaL_ref(m_state, LUA_REGISTRYINDEX);
        else
            lua_pop(m_state, 1);
    }
}

void LuaScriptEngine::runChunk(const std::string& text, const std::string& name) {
    if (luaL_loadbufferx(m_state, text.data(), text.size(), ("@" + name).c_str(), "t") == LUA_OK)
        callProtected(m_state, 0);
    else
        reportError(m_state);
    startAnewIfFull();
}

// The other scripts come back when their owners are built anew.
void LuaScriptEngine::startAnewIfFull() {
    if (!ScriptLimit::takeRoomUsedUp()) return;
    closeScriptEngine();
    initScriptEngine();
    m_scripts.clear();
}

bool LuaScriptEngine::checkScriptIDOK(const std::string& id, int index) const {
    const auto script = m_scripts.find(id);
    return script != m_scripts.end() && index >= 0 && index < kScriptCallbackCount &&
           script->second.references[index] > 0;
}

void LuaScriptEngine::clearAll() {
    for (const auto& [id, script] : m_scripts)
        for (const int reference : script.references)
            if (!script.isOfHub && reference > 0) luaL_unref(m_state, LUA_REGISTRYINDEX, reference);
    std::erase_if(m_scripts, [](const auto& entry) { return !entry.second.isOfHub; });
    m_variables.clear();
}

void LuaScriptEngine::clearFunVar() {
    runChunk(m_clearChunk, "clear");
}

std::size_t LuaScriptEngine::getMemoryInUse() {
    // The first round only finalises the binders' values.
    lua_gc(m_state, LUA_GCCOLLECT, 0);
    lua_gc(m_state, LUA_GCCOLLECT, 0);
    return lua_gc(m_state, LUA_GCCOUNT, 0) * std::size_t{1024} + lua_gc(m_state, LUA_GCCOUNTB, 0);
}

template <class... Arguments>
bool LuaScriptEngine::dispatch(const std::string& id, ScriptCallback callback, Arguments... arguments) {
    if (!checkScriptIDOK(id, callback)) return false;
    // With room for the error's handler and its report; callbacks nest.
    if (!lua_checkstack(m_state, sizeof...(arguments) + 6)) return false;
    lua_rawgeti(m_state, LUA_REGISTRYINDEX, m_scripts.at(id).references[callback]);
    (lua::push(m_state, arguments), ...);
    const ScriptCallback outer = std::exchange(m_running, callback);
    const bool isDone = callProtected(m_state, sizeof...(arguments));
    m_running = outer;
    startAnewIfFull();
    return isDone;
}

bool LuaScriptEngine::isAnsweringDeath() const {
    return m_running == OnDie || m_running == OnGroupEnemyDie || m_running == OnLimitClear ||
           m_running == OnDoorLimitClear;
}

void LuaScriptEngine::onBorn(EntityObjectBinder* entity) {
    dispatch(entity->getScriptId(), OnBorn, entity);
}

void LuaScriptEngine::onHpChange(EntityObjectBinder* entity, int oldHp, int newHp) {
    dispatch(entity->getScriptId(), OnHpChange, entity, oldHp, newHp);
}

void LuaScriptEngine::onBeHit(EntityObjectBinder* entity, int value) {
    dispatch(entity->getScriptId(), OnBeHit, entity, value);
}

void LuaScriptEngine::onBeTouch(EntityObjectBinder* entity) {
    if (dispatch(entity->getScriptId(), OnBeTouch, entity))
        AudioManager::getInstance()->playSoundEffectOnce("Kedianji", true);
}

void LuaScriptEngine::onDie(EntityObjectBinder* entity) {
    dispatch(entity->getScriptId(), OnDie, entity);
}

void LuaScriptEngine::onSkillCast(EntityObjectBinder* entity, const char* skillName) {
    dispatch(entity->getScriptId(), OnSkillCast, entity, skillName);
}

void LuaScriptEngine::onSkillRespond(EntityObjectBinder* entity, int value) {
    dispatch(entity->getScriptId(), OnSkillRespond, entity, value);
}

void LuaScriptEngine::onEntTimer(EntityObjectBinder* entity, int timerId) {
    dispatch(entity->getScriptId(), OnEntTimer, entity, timerId);
}

void LuaScriptEngine::onEnterTrigger(const std::string& id, EntityObjectBinder* entity) {
    dispatch(id, OnEnterTrigger, entity);
}

void LuaScriptEngine::onExitTrigger(const std::string& id, EntityObjectBinder* entity) {
    dispatch(id, OnExitTrigger, entity);
}

bool LuaScriptEngine::onStageFailed(const std::string& id) {
    return dispatch(id, OnStageFailed);
}

bool LuaScriptEngine::onStageSuccess(const std::string& id) {
    if (GameFrame::s_pCurFrame) GameFrame::s_pCurFrame->setIsPlayStageSuccScript(true);
    LogDebug("onStageSuccess", ("call script " + id).c_str());
    return dispatch(id, OnStageSucceed);
}

void LuaScriptEngine::onStageTaskSuccess(const std::string& id, int taskNumber) {
    dispatch(id, OnStageTaskSuccess, taskNumber);
}

void LuaScriptEngine::onWorldEnter(const std::string& id) {
    dispatch(id, OnWorldEnter);
}

void LuaScriptEngine::onWorldExit(const std::string& id) {
    dispatch(id, OnWorldExit);
}

void LuaScriptEngine::onMenuChoose(const std::string& id, WorldBinder* world, const char* choice) {
    dispatch(id, OnMenuChoose, world, choice);
}

void LuaScriptEngine::onWorldTimer(const std::string& id, WorldBinder* world, int timerId) {
    dispatch(id, OnWorldTimer, world, timerId);
}

void LuaScriptEngine::onEnvBeTouch(EnvObjectBinder* object, int count) {
    dispatch(object->getScriptId(), OnEnvBeTouch, object, count);
}

void LuaScriptEngine::onEnvBeTouchEnded(EnvObjectBinder* object) {
    dispatch(object->getScriptId(), OnEnvBeTouchEnded, object);
}

void LuaScriptEngine::onEnvBeHit(EnvObjectBinder* object, int count) {
    dispatch(object->getScriptId(), OnEnvBeHit, object, count);
}

void LuaScriptEngine::onLimitEnemyClear(const std::string& id) {
    dispatch(id, OnLimitClear);
}

void LuaScriptEngine::onDoorEnemyClear(const std::string& id) {
    dispatch(id, OnDoorLimitClear);
}

void LuaScriptEngine::onGroupEnemyDie(const std::string& id, const char* groupId, int deadCount,
                                      int groupSize) {
    dispatch(id, OnGroupEnemyDie, groupId, deadCount, groupSize);
}

}  // namespace Orvanta
