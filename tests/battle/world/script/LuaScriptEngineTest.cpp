#include "battle/world/script/LuaScriptEngine.h"

#include <filesystem>
#include <fstream>
#include <lua.hpp>
#include <thread>

#include "battle/world/script/EntityObjectBinder.h"
#include "record/GameRecord.h"
#include "support/FilesTest.h"

using namespace Orvanta;

namespace {

class LuaScriptEngineTest : public FilesTest {
protected:
    void SetUp() override {
        FilesTest::SetUp();
        put("data/script/clear.lua", "OnWorldEnter = nil OnWorldExit = nil");
        LuaScriptEngine::deleteInstance();
        setLogListener([this](const std::string& line) { logged += line + "\n"; });
    }

    void TearDown() override {
        setLogListener(nullptr);
        LuaScriptEngine::deleteInstance();
        GameRecord::clearAll();
        FilesTest::TearDown();
    }

    static LuaScriptEngine& scripts() { return *LuaScriptEngine::getInstance(); }

    void load(const std::string& id, const std::string& text) {
        put(id, text);
        scripts().loadScript(id);
    }

    // What the chunk has written to the log.
    std::string outputOf(const std::string& chunk) {
        logged.clear();
        load("chunk" + std::to_string(++m_chunks) + ".lua", chunk);
        return logged;
    }

    std::string logged;

private:
    int m_chunks = 0;
};

TEST_F(LuaScriptEngineTest, EachScriptRunsOnceAndKeepsItsOwnCallbacks) {
    load("a.lua",
         "print('load a') function OnWorldEnter() print('enter a') end function OnWorldExit() print('exit "
         "a') end");
    load("b.lua", "function OnWorldEnter() print('enter b') end");
    scripts().loadScript("a.lua");
    for (const char* id : {"a.lua", "b.lua", "", "never.lua"}) {
        scripts().onWorldEnter(id);
        scripts().onWorldExit(id);
    }
    EXPECT_EQ(logged, "load a\nenter a\nexit a\nenter b\n");
}

TEST_F(LuaScriptEngineTest, AMissingFileIsTriedAgain) {
    scripts().loadScript("late.lua");
    EXPECT_NE(logged.find("AI script file late.lua is not exist!"), logged.npos);
    load("late.lua", "function OnWorldEnter() end");
    EXPECT_TRUE(scripts().checkScriptIDOK("late.lua", OnWorldEnter));
}

TEST_F(LuaScriptEngineTest, ErrorsAreReportedAndTheGameGoesOn) {
    load("a.lua",
         "function OnWorldEnter() setGlobalVar('calls', getGlobalVar('calls') + 1) printInt({}) end "
         "error('late')");
    EXPECT_NE(logged.find("a.lua:1: late"), logged.npos);
    for (int i = 0; i < 500; ++i) scripts().onWorldEnter("a.lua");
    EXPECT_EQ(scripts().getGlobalVar("calls"), 500);
    EXPECT_NE(logged.find("stack traceback"), logged.npos);
    EXPECT_NE(outputOf("not lua").find("unexpected symbol"), std::string::npos);
    EXPECT_EQ(outputOf("function _ALERT() print('alerted') end error()"), "alerted\n");
}

TEST_F(LuaScriptEngineTest, GlobalsConvertTheirArguments) {
    GameRecord::getInstance()->setCurSkillUnlockIdx(1);
    for (const auto& [chunk, expected] : std::vector<std::pair<const char*, const char*>>{
             {"printInt(-2.9)", "-2"},
             {"printInt('7')", "7"},
             {"printInt()", "0"},
             {"printInt(1e300)", "2147483647"},
             {"print(12)", "12"},
             {"print('%s%n')", "%s%n"},
             {"print(getRandomInt(3, 3))", "3"},
             {"print(getRandomFloat(2.9, 2.1))", "2"},
             {"print(getGlobalVar('never'))", "0"},
             {"print(tostring(checkGuideIsComplete('guide_unlock_skill2')))", "true"},
             {"print(tostring(checkGuideIsComplete('guide_unlock_skill3')))", "false"},
             {"print(tostring(isGroupSkill('')))", "false"},
             {"print(string.rep('a', 2))", "aa"},
             {"print(string.rep('', 2 ^ 31 - 1) .. 'at once')", "at once"},
             {"print(string.gsub('2026-12-28 04:14', '(%d+)-(%d+)-(%d+)', '%3.%2.%1'))", "28.12.2026 04:14"},
             {"print(string.find(('a'):rep(1e5) .. '*-+', '*-+', 1, true))", "100001"},
             {"print(tostring(table or math or io or os or debug))", "nil"},
             {"win() lose() shakeScreen(1, 2, 3, 4) unlockAidRole() stageTaskFinish(1) print('no battle')",
              "no battle"}})
        EXPECT_EQ(outputOf(chunk), std::string(expected) + "\n") << chunk;
}

TEST_F(LuaScriptEngineTest, RandomWholeNumbersCoverBothEndsInEitherOrder) {
    EXPECT_EQ(outputOf("local seen = {} for i = 1, 200 do seen[getRandomInt(3, 1)] = true end print(#seen) "
                       "print(tostring(seen[0]))"),
              "3\nnil\n");
}

// As a script would write it.
std::string bytecodeOf(const std::string& chunk) {
    const std::unique_ptr<lua_State, void (*)(lua_State*)> state(luaL_newstate(), lua_close);
    luaL_openlibs(state.get());
    luaL_dostring(state.get(), ("return string.dump(load([[" + chunk + "]]))").c_str());
    std::size_t size = 0;
    const char* bytes = lua_tolstring(state.get(), -1, &size);
    return {bytes, size};
}

std::string quoted(const std::string& bytes) {
    std::string text = "'";
    for (const char byte : bytes) {
        const std::string digits = std::to_string(static_cast<unsigned char>(byte));
        text += "\\" + std::string(3 - digits.size(), '0') + digits;
    }
    return text + "'";
}

TEST_F(LuaScriptEngineTest, RunsTextAndNeverBytecode) {
    const std::string code = bytecodeOf("print('ran')");
    ASSERT_TRUE(code.starts_with("\x1bLua"));
    put("code.lua", code);
    scripts().loadScript("code.lua");
    const std::string text = "code = " + quoted(code) + " ";
    for (const char* attempt :
         {"f = load(code)", "f = load(code, 'x', 'b')", "f = load(code, 'x', 'bt', _G)",
          "f = load(function() local part = code code = nil return part end)", "f = loadstring(code)",
          "f = loadfile('code.lua')", "f = loadfile('code.lua', 'b')", "pcall(dofile, 'code.lua')",
          "string.find = function() return true end f = load(code, 'x', 'b')"})
        EXPECT_EQ(outputOf(text + attempt + " print(type(f)) if f then f() end f = nil"), "nil\n") << attempt;
    EXPECT_EQ(outputOf("print(type(string.dump))"), "nil\n");
    EXPECT_EQ(logged.find("ran"), std::string::npos);

    for (const auto& [chunk, expected] : std::vector<std::pair<const char*, const char*>>{
             {"print(load('return 1 + 1')())", "2"},
             {"print(load('return x', 'x', 't', {x = 3})())", "3"},
             {"print(type(load('return 1', 'x', 'b')))", "nil"},
             {"print(select(2, load('not lua', '=name')))", "name:1: unexpected symbol near 'not'"},
             {"print(xpcall(error, function(text) return text .. '!' end, 'a') or 'false')", "false"},
             {"print(select(2, xpcall(error, function(text) return text .. '!' end, 'a')))", "a!"},
             {"print(select(3, xpcall(function(...) return ... end, error, 'a', 'b')))", "b"},
             {"print(getmetatable(setmetatable({}, {__index = {}, __metatable = 'kept'})))", "kept"}})
        EXPECT_EQ(outputOf(chunk), std::string(expected) + "\n") << chunk;
}

TEST_F(LuaScriptEngineTest, ReachesNoFilesButTheGamesScripts) {
    put("data/trigger/other.lua", "print('other') return 7");
    put("account.cache", "print('secret')");
    std::ofstream(writablePath() + "../outside.lua") << "print('outside')";
    EXPECT_EQ(outputOf("print(dofile('data/trigger/other.lua'))"), "other\n7\n");
    EXPECT_EQ(outputOf("print(loadfile('data/trigger/other.lua', 't', {print = print})())"), "other\n7\n");
    for (const std::string& name :
         {"'account.cache'", "'../outside.lua'", "'data/../../outside.lua'", "'never.lua'", "nil", "{}"})
        EXPECT_EQ(
            outputOf("print(type(loadfile(" + name + "))) print(tostring(pcall(dofile, " + name + ")))"),
            "nil\nfalse\n")
            << name;
    const std::string absolute = "'" + writablePath() + "../outside.lua'";
    EXPECT_EQ(outputOf("print(tostring(pcall(dofile, " + absolute + ")))"), "false\n");
    std::filesystem::remove(writablePath() + "../outside.lua");
}

TEST_F(LuaScriptEngineTest, AScriptThatNeverEndsIsEnded) {
    for (const char* chunk :
         {"while true do end", "while true do pcall(function() while true do end end) end",
          "while true do xpcall(error, function() while true do end end) end",
          "function f() pcall(f) pcall(f) end f()",
          "setmetatable({}, {__gc = function() while true do end end})",
          "function _ALERT() while true do end end error()",
          "function _ALERT() while true do end end not lua",
          "local text = 'a' while true do text = text .. text end", "string.rep('a', 2 ^ 31 - 1)",
          "local all = {} while true do all[#all + 1] = string.rep('a', 1e6) .. #all end",
          "kept = {} while true do kept[#kept + 1] = string.rep('a', 1e6) .. #kept end",
          "kept = {} for i = 1, 1e7 do kept[i] = 'a' .. i end",
          "string.find(('a'):rep(100000), ('a*'):rep(50) .. 'b')",
          "string.match(('a'):rep(100), ('a*'):rep(50) .. 'b')", "while true do string.rep('a', 4e6) end"}) {
        EXPECT_NE(outputOf(chunk), "") << chunk;
        EXPECT_EQ(outputOf("_ALERT = nil print('next')"), "next\n") << chunk;
    }
    load("a.lua", "function OnWorldEnter() while true do end end function OnWorldExit() print('exit') end");
    scripts().onWorldEnter("a.lua");
    logged.clear();
    scripts().onWorldExit("a.lua");
    EXPECT_EQ(logged, "exit\n");
}

TEST_F(LuaScriptEngineTest, WhatFillsTheRoomIsClearedForTheNextScript) {
    for (const char* place : {"_G", "string", "getmetatable('')"}) {
        const std::string part = std::string(place) + "[name]";
        for (const std::string name : {"a", "b", "c", "d", "e", "f"})
            outputOf("local name, all = '" + name + "', {} for i = 1, 130000 do all[i] = name .. i end " +
                     part + " = all function OnWorldEnter() return all end");
        EXPECT_EQ(outputOf("local name, all = 'a', {} print(type(" + part +
                           ")) for i = 1, 10 do all[i] = string.rep('a', 1e6) .. i end print('next')"),
                  "nil\nnext\n")
            << place;
    }
}

TEST_F(LuaScriptEngineTest, NoScriptIsLateBecauseOthersHaveTheMachine) {
    setLogListener([this](const std::string& line) {
        if (logged.empty()) std::this_thread::sleep_for(std::chrono::milliseconds(3100));
        logged += line + "\n";
    });
    EXPECT_EQ(outputOf("print('begins') for i = 1, 1000 do end print('ends')"), "begins\nends\n");
}

// Out of its midst, an error of Lua's would jump past all that it holds.
TEST_F(LuaScriptEngineTest, TheGamesOwnCodeIsNotShortOfRoomWhenAScriptCallsIt) {
    const std::string large(5 << 20, 'a');
    load("inner.lua", "function OnGroupEnemyDie(group) setGlobalVar('length', #group) end");
    int calls = 0, returns = 0;
    setLogListener([&](const std::string&) {
        ++calls;
        scripts().onGroupEnemyDie("inner.lua", large.c_str(), 1, 1);
        ++returns;
    });
    load("outer.lua", "print('call')");
    EXPECT_EQ(std::pair(calls, returns), std::pair(1, 1));
    EXPECT_EQ(scripts().getGlobalVar("length"), large.size());
}

TEST_F(LuaScriptEngineTest, ABinderThatOutlivesItsObjectDoesNothing) {
    load("a.lua", "function OnHpChange(self, old, new) kept = self print(old .. '>' .. new) end");
    {
        EntityObjectBinder binder(nullptr);
        binder.setScriptId("a.lua");
        scripts().onHpChange(&binder, 10, 4);
    }
    EXPECT_EQ(logged, "10>4\n");
    EXPECT_EQ(outputOf("kept:setToDie() EntityObject(kept):talk('hi') print(kept:getMaxHP())"), "0\n");
    for (const char* misuse : {"EnvObjectBinder.onDie(kept, 1)", "kept.talk('no self')", "WorldBinder(kept)"})
        EXPECT_NE(outputOf(misuse).find("expected"), std::string::npos) << misuse;
}

}  // namespace
