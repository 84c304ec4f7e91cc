#include "battle/world/script/LuaValues.h"

#include "battle/world/script/ScriptBinder.h"

namespace Orvanta::lua {

namespace {

using Handle = std::weak_ptr<ScriptBinder* const>;

int forgetHandle(lua_State* state) {
    static_cast<Handle*>(lua_touserdata(state, 1))->reset();
    return 0;
}

// A class table that is called with a value of its class makes another value for the same object.
int wrapAgain(lua_State* state) {
    const char* className = lua_tostring(state, lua_upvalueindex(1));
    pushBinder(state, checkBinder(state, 2, className), className);
    return 1;
}

}  // namespace

void push(lua_State* state, bool value) {
    lua_pushboolean(state, value);
}

void push(lua_State* state, int value) {
    lua_pushnumber(state, value);
}

void push(lua_State* state, float value) {
    lua_pushnumber(state, value);
}

void push(lua_State* state, const char* text) {
    lua_pushstring(state, text);
}

void pushBinder(lua_State* state, ScriptBinder* binder, const char* className) {
    Handle* handle = new (lua_newuserdata(state, sizeof(Handle))) Handle;
    luaL_setmetatable(state, className);
    if (binder) *handle = binder->getHandle();
}

template <>
bool read<bool>(lua_State* state, int index) {
    if (lua_type(state, index) == LUA_TNUMBER) return lua_tonumber(state, index) != 0;
    return lua_isboolean(state, index) && lua_toboolean(state, index);
}

template <>
int read<int>(lua_State* state, int index) {
    const double number = lua_tonumber(state, index);
    return std::isnan(number) ? 0 : static_cast<int>(std::clamp<double>(number, INT_MIN, INT_MAX));
}

template <>
float read<float>(lua_State* state, int index) {
    return static_cast<float>(lua_tonumber(state, index));
}

template <>
std::string read<std::string>(lua_State* state, int index) {
    const char* text = lua_tostring(state, index);
    return text ? text : "";
}

void checkNumberOrAbsent(lua_State* state, int index) {
    if (!lua_isnoneornil(state, index)) luaL_checknumber(state, index);
}

ScriptBinder* checkBinder(lua_State* state, int index, const char* className) {
    const auto* handle = static_cast<Handle*>(luaL_checkudata(state, index, className));
    return handle->expired() ? nullptr : *handle->lock();
}

void pushNewClass(lua_State* state, const char* className) {
    lua_newtable(state);
    lua_pushvalue(state, -1);
    lua_setglobal(state, className);

    lua_newtable(state);
    lua_pushstring(state, className);
    lua_pushcclosure(state, wrapAgain, 1);
    lua_setfield(state, -2, "__call");
    lua_setmetatable(state, -2);

    luaL_newmetatable(state, className);
    lua_pushvalue(state, -2);
    lua_setfield(state, -2, "__index");
    lua_pushcfunction(state, forgetHandle);
    lua_setfield(state, -2, "__gc");
    // Out of the scripts' reach: they could hand "__gc" any value.
    lua_pushboolean(state, false);
    lua_setfield(state, -2, "__metatable");
    lua_pop(state, 1);
}

}  // namespace Orvanta::lua
