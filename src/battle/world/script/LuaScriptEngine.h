#pragma once

#include <array>
#include <map>
#include <string>

#include "core/base/Singleton.h"

struct lua_State;

namespace Orvanta {

class EntityObjectBinder;
class EnvObjectBinder;
class WorldBinder;

// The functions that a script may define, by their names in Lua.
enum ScriptCallback : int {
    OnBorn,
    OnHpChange,
    OnBeHit,
    OnBeTouch,
    OnDie,
    OnSkillCast,
    OnSkillRespond,
    OnEnterTrigger,
    OnExitTrigger,
    OnStageFailed,
    OnStageSucceed,
    OnStageTaskSuccess,
    OnWorldEnter,
    OnWorldExit,
    OnMenuChoose,
    OnEntTimer,
    OnWorldTimer,
    OnEnvBeTouch,
    OnEnvBeTouchEnded,
    OnEnvBeHit,
    OnLimitClear,
    OnDoorLimitClear,
    OnGroupEnemyDie,
    kScriptCallbackCount,
};

// Runs the scripts of stages, maps, triggers, scenery and entities in one Lua state. A script's id is the
// path under which it was loaded. A callback that a script lacks is passed over; its errors are logged.
class LuaScriptEngine : public Singleton<LuaScriptEngine> {
public:
    LuaScriptEngine();
    ~LuaScriptEngine() override;

    static bool isCallback(const std::string& name);

    // Runs the file, unless it is loaded already, and keeps its callbacks.
    void loadScript(const char* path);
    void loadScript(const std::string& path) { loadScript(path.c_str()); }
    bool checkScriptIDOK(const std::string& id, int index) const;
    // Forgets the variables and the scripts of battles. Those of hubs, which outlive a battle, stay loaded.
    void clearAll();
    // Runs the chunk that takes the callbacks' names out of the globals.
    void clearFunVar();

    void setGlobalVar(const std::string& name, int value) { m_variables[name] = value; }
    int getGlobalVar(const std::string& name) { return m_variables[name]; }

    void onBorn(EntityObjectBinder* entity);
    void onHpChange(EntityObjectBinder* entity, int oldHp, int newHp);
    void onBeHit(EntityObjectBinder* entity, int value);
    void onBeTouch(EntityObjectBinder* entity);
    void onDie(EntityObjectBinder* entity);
    void onSkillCast(EntityObjectBinder* entity, const char* skillName);
    void onSkillRespond(EntityObjectBinder* entity, int value);
    void onEntTimer(EntityObjectBinder* entity, int timerId);
    void onEnterTrigger(const std::string& id, EntityObjectBinder* entity);
    void onExitTrigger(const std::string& id, EntityObjectBinder* entity);
    // These two are false when the callback is missing or breaks off: nothing will then end the stage.
    bool onStageFailed(const std::string& id);
    bool onStageSuccess(const std::string& id);
    void onStageTaskSuccess(const std::string& id, int taskNumber);
    void onWorldEnter(const std::string& id);
    void onWorldExit(const std::string& id);
    void onMenuChoose(const std::string& id, WorldBinder* world, const char* choice);
    void onWorldTimer(const std::string& id, WorldBinder* world, int timerId);
    void onEnvBeTouch(EnvObjectBinder* object, int count);
    void onEnvBeTouchEnded(EnvObjectBinder* object);
    void onEnvBeHit(EnvObjectBinder* object, int count);
    void onLimitEnemyClear(const std::string& id);
    void onDoorEnemyClear(const std::string& id);
    void onGroupEnemyDie(const std::string& id, const char* groupId, int deadCount, int groupSize);
    // One of the callbacks runs that the death of an enemy calls.
    bool isAnsweringDeath() const;

    // In bytes, after a full collection.
    std::size_t getMemoryInUse();

private:
    struct Script {
        // In the registry; 0 for a callback that the script lacks.
        std::array<int, kScriptCallbackCount> references{};
        bool isOfHub = false;
    };

    void initScriptEngine();
    void closeScriptEngine();
    void startAnewIfFull();
    void runChunk(const std::string& text, const std::string& name);
    // Answers whether the script has that callback, and it has run to its end.
    template <class... Arguments>
    bool dispatch(const std::string& id, ScriptCallback callback, Arguments... arguments);

    lua_State* m_state = nullptr;
    std::string m_clearChunk;
    std::map<std::string, Script> m_scripts;
    std::map<std::string, int> m_variables;
    ScriptCallback m_running = kScriptCallbackCount;
};

}  // namespace Orvanta
