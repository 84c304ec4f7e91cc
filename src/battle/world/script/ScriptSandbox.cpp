#include "battle/world/script/ScriptSandbox.h"

#include <chrono>
#include <ctime>
#include <filesystem>
#include <lua.hpp>
#include <utility>

#include "core/files/ResourceFiles.h"

namespace Orvanta {

namespace {

// The game's own callbacks take some hundreds.
constexpr int kMostSteps = 2'000'000;
constexpr int kStepsToACheck = 200;
constexpr std::chrono::seconds kLongestRun{3};
constexpr std::size_t kMostRoom = 32 << 20;
constexpr std::size_t kLargestBlock = 4 << 20;

struct Room {
    std::size_t used = 0;
    // Outside a protected call, Lua ends the process when it gets no room.
    bool isLimited = false;
    bool isUsedUp = false;
};
Room room;

// Nothing checks bytecode, and a damaged one crashes the game. No steps count in a finaliser, nor in a
// handler that is called where an error is raised. A call of the string library is one step, however long
// it takes.
constexpr char kSafeFunctions[] = R"(
    local readScript = ...
    local assert, error, find, gsub, loadAny, pcall, rawget, rep, select, setAny, tostring, type =
        assert, error, string.find, string.gsub, load, pcall, rawget, string.rep, select, setmetatable,
        tostring, type

    local function loadText(chunk, name, mode, ...)
        local admitsText = mode == nil or find(mode, 't', 1, true)
        return loadAny(chunk, name, admitsText and 't' or '', ...)
    end
    local function loadScript(name, mode, ...)
        local text = readScript(name)
        if not text then return nil, 'cannot open ' .. tostring(name) end
        return loadText(text, '@' .. name, mode, ...)
    end
    load, loadstring, loadfile = loadText, loadText, loadScript
    function dofile(name) return assert(loadScript(name))() end
    string.dump = nil

    local function handleError(handler, isOk, ...)
        if isOk then return true, ... end
        local _, text = pcall(handler, ...)
        return false, text
    end
    function xpcall(call, handler, ...) return handleError(handler, pcall(call, ...)) end

    function setmetatable(value, meta)
        if type(meta) == 'table' and rawget(meta, '__gc') ~= nil then error('no finalisers', 2) end
        return setAny(value, meta)
    end

    function string.rep(text, count, separator)
        if text == '' and (separator == nil or separator == '') then return '' end
        return rep(text, count, separator)
    end

    local function count(text, pattern) return select(2, gsub(text, pattern, '')) end

    -- By the number of ways to share out the text among the pattern's repeats.
    local function checkSearch(text, pattern, isPlain)
        text, pattern = tostring(text), tostring(pattern)
        local repeats = isPlain and 0 or count(pattern, '[*+?-]') + count(pattern, '%%[b%d]')
        local cost = #pattern * (#text + 1)
        for i = 1, repeats do
            if cost > 1e8 then break end
            cost = cost * (#text + 1 + i) / (i + 1)
        end
        if cost > 1e8 then error('the search takes too long', 3) end
    end
    for _, name in ipairs({'find', 'match', 'gmatch', 'gsub'}) do
        local search = string[name]
        string[name] = function(text, pattern, ...)
            checkSearch(text, pattern, name == 'find' and select(2, ...))
            return search(text, pattern, ...)
        end
    end
)";

// Of this thread alone: while others have the machine, the script stands still.
std::chrono::nanoseconds getTimeSpent() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

bool isOwnScript(const std::filesystem::path& name) {
    return name.extension() == ".lua" && name.is_relative() && std::ranges::count(name, "..") == 0;
}

// Answers nothing for what is no script of the game.
int readScript(lua_State* state) {
    const char* name = lua_tostring(state, 1);
    const std::string text = name && isOwnScript(name) ? getFileData(name) : "";
    if (text.empty()) return 0;
    lua_pushlstring(state, text.data(), text.size());
    return 1;
}

// A few steps can double a text until the machine has no room left.
bool hasRoom(bool isNew, std::size_t oldSize, std::size_t size) {
    if (!room.isLimited || size <= oldSize) return true;
    if (isNew && size > kLargestBlock) return false;
    // The check between the steps comes first.
    if (room.used - oldSize + size <= kMostRoom + kLargestBlock) return true;
    room.isUsedUp = true;
    return false;
}

void* allocate(void*, void* block, std::size_t oldSize, std::size_t size) {
    // Of a new block, Lua tells the type in place of the size.
    if (!block) oldSize = 0;
    if (size == 0) {
        std::free(block);
        room.used -= oldSize;
        return nullptr;
    }
    void* moved = hasRoom(!block, oldSize, size) ? std::realloc(block, size) : nullptr;
    if (moved) room.used += size - oldSize;
    return moved;
}

}  // namespace

lua_State* newScriptState() {
    lua_State* state = lua_newstate(allocate, nullptr);
    luaL_requiref(state, "_G", luaopen_base, 1);
    luaL_requiref(state, "string", luaopen_string, 1);
    lua_settop(state, 0);
    luaL_loadstring(state, kSafeFunctions);
    lua_pushcfunction(state, readScript);
    lua_call(state, 1, 0);
    return state;
}

int callLimited(lua_State* state, int argumentCount, int handler) {
    const bool wasLimited = std::exchange(room.isLimited, true);
    const int result = lua_pcall(state, argumentCount, 0, handler);
    room.isLimited = wasLimited;
    return result;
}

GamesOwnRoom::GamesOwnRoom() : m_wasLimited(std::exchange(room.isLimited, false)) {}

GamesOwnRoom::~GamesOwnRoom() {
    room.isLimited = m_wasLimited;
}

ScriptLimit::ScriptLimit(lua_State* state) : m_state(state) {
    if (s_outermost) return;
    s_outermost = this;
    lua_sethook(m_state, check, LUA_MASKCOUNT, kStepsToACheck);
}

ScriptLimit::~ScriptLimit() {
    if (s_outermost != this) return;
    s_outermost = nullptr;
    lua_sethook(m_state, nullptr, 0, 0);
}

bool ScriptLimit::takeRoomUsedUp() {
    return !s_outermost && std::exchange(room.isUsedUp, false);
}

void ScriptLimit::check(lua_State* state, lua_Debug*) {
    const std::chrono::nanoseconds now = getTimeSpent();
    if (s_outermost->m_steps == 0) s_outermost->m_start = now;
    s_outermost->m_steps += kStepsToACheck;
    room.isUsedUp |= room.used >= kMostRoom;
    const bool isLate = now - s_outermost->m_start > kLongestRun;
    if (s_outermost->m_steps < kMostSteps && !isLate && !room.isUsedUp) return;
    // Who catches the error ends at the next step.
    lua_sethook(state, check, LUA_MASKCOUNT, 1);
    luaL_error(state, "the script doesn't end");
}

}  // namespace Orvanta
