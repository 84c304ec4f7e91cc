#include "battle/world/drama/DramaParser.h"

#include <gtest/gtest.h>

#include <sstream>

using namespace Orvanta;

namespace {

struct Parsed {
    explicit Parsed(const std::string& text) {
        result = orvantaDrama_parse(
            text, [this](const DramaLogicData& data) { statements.push_back(data); }, trace, errors);
    }

    std::vector<DramaLogicData> statements;
    std::ostringstream trace, errors;
    DramaParseResult result;
};

TEST(DramaParser, ReadsLiterals) {
    for (const auto& [text, expected] :
         std::vector<std::pair<std::string, Param>>{{"12", {Param::Integer, "", 12}},
                                                    {"-3", {Param::Integer, "", -3}},
                                                    {"--3", {Param::Integer, "", 0}},
                                                    {"- 3", {Param::Integer, "", 3}},
                                                    {"1.5f", {Param::Float, "", 1.5f}},
                                                    {"+1.", {Param::Float, "", 1}},
                                                    {"2.5$", {Param::Float, "", 2.5f}},
                                                    {R"("a, b")", {Param::String, "a, b"}},
                                                    {R"("a\n\"")", {Param::String, R"(a\n\")"}},
                                                    {"\"a\nb\"", {Param::String, "a\nb"}}}) {
        const Parsed drama("a|b.say(" + text + ", 7)");
        ASSERT_EQ(drama.statements.size(), 1u) << text;
        EXPECT_EQ(drama.statements[0].object, "a|b");
        EXPECT_EQ(drama.statements[0].params, (std::vector<Param>{expected, {Param::Integer, "", 7}}))
            << text;
    }
}

TEST(DramaParser, ReadsTimings) {
    for (const auto& [text, mode, time] : std::vector<std::tuple<std::string, DramaWaitMode, float>>{
             {"", WAIT_NONE, -1},
             {"holdOn:2", WAIT_HOLD_ON, 2},
             {"waitInput", WAIT_INPUT, -1},
             {"holdOn:0.5 or waitInput", WAIT_HOLD_ON_OR_INPUT, 0.5f},
             {"waitInput or holdOn:3", WAIT_HOLD_ON_OR_INPUT, 3}}) {
        const Parsed drama("world.first(1) " + text + "; world.second()");
        ASSERT_EQ(drama.statements.size(), 2u) << text;
        EXPECT_EQ(drama.statements[0].waitFor, mode) << text;
        EXPECT_EQ(drama.statements[0].holdOnTime, time) << text;
        EXPECT_EQ(drama.statements[1].waitFor, WAIT_NONE);
        EXPECT_TRUE(drama.statements[1].params.empty());
    }
}

TEST(DramaParser, KeepsWhatStandsBeforeASyntaxError) {
    for (const char* broken :
         {"a.b(.5)", "holdOn.b()", "a.b(1,)", "a.b() holdOn:1 or", "a.b(\"x\\\ny\")", "a.b", ")"}) {
        const Parsed drama(std::string("world.good() holdOn:0 ") + broken + " world.lost()");
        EXPECT_EQ(drama.result, DramaParseResult::SyntaxError) << broken;
        EXPECT_EQ(drama.statements.size(), 1u) << broken;
        EXPECT_EQ(drama.errors.str(), "syntax error\n");
    }
    EXPECT_EQ(Parsed(" \n").result, DramaParseResult::SyntaxError);
}

TEST(DramaParser, HoldsAbout190Statements) {
    std::string text;
    for (int i = 0; i < 250; ++i) text += "world.delayTime(1, 2) holdOn:0\n";
    const Parsed drama(text);
    EXPECT_EQ(drama.result, DramaParseResult::MemoryExhausted);
    EXPECT_NEAR(drama.statements.size(), 190, 3);
    EXPECT_EQ(drama.errors.str(), "memory exhausted\n");
}

TEST(DramaParser, TellsWhatItHasFound) {
    EXPECT_EQ(
        Parsed("world.say(\"hi\", 2) holdOn:1").trace.str(),
        "paramlist (\"hi\",2)\nbehavior say(\"hi\",2)\nholdon 1\nobj world\n"
        "********************************\nfound a statement=world.say(\"hi\",2) holdOn:1\n"
        "object world\nbehavior say\nparam 0 str:hi\nparam 1 valu:2\n********************************\n");
}

}  // namespace
