#pragma once

#include <chrono>

struct lua_Debug;
struct lua_State;

namespace Orvanta {

// Scripts may come from the server: they are read as text only, reach no files but the game's own scripts,
// and come to an end.

// With the base library and "string".
lua_State* newScriptState();
// As lua_pcall without results. Only what runs in it is short of room.
int callLimited(lua_State* state, int argumentCount, int handler);

// The game's own code, while a script calls it, is not: an error would jump past all that the game holds.
class GamesOwnRoom {
public:
    GamesOwnRoom();
    GamesOwnRoom(const GamesOwnRoom&) = delete;
    GamesOwnRoom& operator=(const GamesOwnRoom&) = delete;
    ~GamesOwnRoom();

private:
    bool m_wasLimited;
};

// Ends a script that takes too many steps, too long or too much room. What it calls forth shares the limit.
class ScriptLimit {
public:
    explicit ScriptLimit(lua_State* state);
    ScriptLimit(const ScriptLimit&) = delete;
    ScriptLimit& operator=(const ScriptLimit&) = delete;
    ~ScriptLimit();

    // Once for each script that took too much room, when it has ended. It may have kept that anywhere in the
    // state.
    static bool takeRoomUsedUp();

private:
    static void check(lua_State* state, lua_Debug*);

    // Of the outermost call that runs.
    static inline ScriptLimit* s_outermost = nullptr;

    lua_State* m_state;
    int m_steps = 0;
    // By the first check. Most scripts end before, and to read this clock takes longer than they do.
    std::chrono::nanoseconds m_start{};
};

}  // namespace Orvanta
