#include "battle/world/script/ScriptSandbox.h"

#include <filesystem>
#include <lua.hpp>

#include "core/files/ResourceFiles.h"

namespace Orvanta {

namespace {

// The game's own callbacks take some hundreds.
constexpr int kMostSteps = 2'000'000;
constexpr int kStepsToACheck = 200;
constexpr int kMostKilobytes = 32 << 10;
constexpr std::size_t kLargestBlock = 4 << 20;

// Nothing checks bytecode, and a damaged one crashes the game. No steps count in a finaliser, nor in a
// handler that is called where an error is raised.
constexpr char kSafeFunctions[] = R"(
    local readScript = ...
    local assert, error, find, loadAny, pcall, rawget, setAny, tostring, type =
        assert, error, string.find, load, pcall, rawget, setmetatable, tostring, type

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
)";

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
void* allocate(void*, void* block, std::size_t, std::size_t size) {
    if (size > 0) return size <= kLargestBlock ? std::realloc(block, size) : nullptr;
    std::free(block);
    return nullptr;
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

void ScriptLimit::check(lua_State* state, lua_Debug*) {
    s_outermost->m_steps += kStepsToACheck;
    if (s_outermost->m_steps < kMostSteps && lua_gc(state, LUA_GCCOUNT, 0) < kMostKilobytes) return;
    // Who catches the error ends at the next step.
    lua_sethook(state, check, LUA_MASKCOUNT, 1);
    luaL_error(state, "the script doesn't end");
}

}  // namespace Orvanta
