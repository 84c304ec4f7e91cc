#include "battle/world/script/LuaScriptEngine.h"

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
