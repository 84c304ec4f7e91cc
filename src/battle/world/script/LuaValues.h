#pragma once

#include <lua.hpp>
#include <string>

namespace Orvanta {

class ScriptBinder;

// Values between Lua and the game. Only the `check` functions raise Lua errors, which jump over
// destructors: call them while no C++ object is alive.
namespace lua {

void push(lua_State* state, bool value);
void push(lua_State* state, int value);
void push(lua_State* state, float value);
void push(lua_State* state, const char* text);
void pushBinder(lua_State* state, ScriptBinder* binder, const char* className);

template <class Binder>
void push(lua_State* state, Binder* binder) {
    pushBinder(state, binder, Binder::kClassName);
}

// What is absent is 0, false or the empty text.
template <class T>
T read(lua_State* state, int index);
template <>
bool read<bool>(lua_State* state, int index);
template <>
int read<int>(lua_State* state, int index);
template <>
float read<float>(lua_State* state, int index);
template <>
std::string read<std::string>(lua_State* state, int index);

void checkNumberOrAbsent(lua_State* state, int index);
// Null when its object is gone.
ScriptBinder* checkBinder(lua_State* state, int index, const char* className);

// Makes the global table of a binder class and leaves it on the stack, for its methods.
void pushNewClass(lua_State* state, const char* className);

}  // namespace lua
}  // namespace Orvanta
