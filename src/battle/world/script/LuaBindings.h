#pragma once

#include <functional>

#include "battle/world/script/LuaValues.h"
#include "battle/world/script/ScriptSandbox.h"

namespace Orvanta {

// Fills the table on top of Lua's stack with functions of the game, whose signatures say how arguments and
// results are converted, and pops it at its end. An operation of a class, or a function whose first parameter
// is a reference to one, acts on what `LuaReceiver` finds, and does nothing when that finds none.
class LuaBindings {
public:
    explicit LuaBindings(lua_State* state) : m_state(state) {}
    LuaBindings(const LuaBindings&) = delete;
    LuaBindings& operator=(const LuaBindings&) = delete;
    ~LuaBindings() { lua_pop(m_state, 1); }

    template <class Result, class Target, class... Values>
    void add(const char* name, Result (Target::*operation)(Values...)) {
        bind<Result, Target, std::decay_t<Values>...>(name, operation);
    }

    template <class Result, class Target, class... Values>
    requires(!std::is_const_v<Target>) void add(const char* name, Result (*function)(Target&, Values...)) {
        bind<Result, Target, std::decay_t<Values>...>(name, function);
    }

    template <class Result, class... Values>
    void add(const char* name, Result (*function)(Values...)) {
        bind<Result, void, std::decay_t<Values>...>(name, function);
    }

    template <class Lambda>
    requires std::is_class_v<Lambda>
    void add(const char* name, Lambda lambda) { add(name, +lambda); }

private:
    template <class Result, class Target, class... Values, class Function>
    void bind(const char* name, Function function) {
        new (lua_newuserdata(m_state, sizeof function)) Function(function);
        const lua_CFunction entry = [](lua_State* state) {
            return call<Function, Result, Target, Values...>(state, std::index_sequence_for<Values...>());
        };
        lua_pushcclosure(m_state, entry, 1);
        lua_setfield(m_state, -2, name);
    }

    template <class Function, class Result, class Target, class... Values, std::size_t... I>
    static int call(lua_State* state, std::index_sequence<I...>);

    lua_State* m_state;
};

// Whom a bound operation acts on. For a binder class that is the first argument; others say it themselves.
template <class Target>
struct LuaReceiver {
    static constexpr int kFirstValue = 2;
    static Target* find(lua_State* state) {
        return static_cast<Target*>(lua::checkBinder(state, 1, Target::kClassName));
    }
};

template <>
struct LuaReceiver<void> {
    static constexpr int kFirstValue = 1;
    static void* find(lua_State* state) { return state; }
};

// Lua's errors jump: they are raised only before the first C++ object is made, and after the last is gone.
template <class Function, class Result, class Target, class... Values, std::size_t... I>
int LuaBindings::call(lua_State* state, std::index_sequence<I...>) {
    [[maybe_unused]] constexpr int first = LuaReceiver<Target>::kFirstValue;
    Target* target = LuaReceiver<Target>::find(state);
    ((std::is_same_v<Values, int> || std::is_same_v<Values, float>
          ? lua::checkNumberOrAbsent(state, first + I)
          : void()),
     ...);

    const Function function = *static_cast<Function*>(lua_touserdata(state, lua_upvalueindex(1)));
    const auto run = [&]() -> Result {
        const GamesOwnRoom room;
        if constexpr (std::is_void_v<Target>)
            return function(lua::read<Values>(state, first + I)...);
        else
            return target ? std::invoke(function, *target, lua::read<Values>(state, first + I)...) : Result();
    };
    try {
        if constexpr (std::is_void_v<Result>)
            run();
        else
            lua::push(state, run());
        return std::is_void_v<Result> ? 0 : 1;
    } catch (const std::exception& error) {
        lua_pushstring(state, error.what());
    }
    return lua_error(state);
}

}  // namespace Orvanta
