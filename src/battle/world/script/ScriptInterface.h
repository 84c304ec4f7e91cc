#pragma once

struct lua_State;

namespace Orvanta {

// Gives a Lua state all that scripts may call: the global functions and the binder classes.
void registerScriptInterface(lua_State* state);

}  // namespace Orvanta
