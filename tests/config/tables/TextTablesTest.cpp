/*
 * Runs the text tables of the config and the making of random names against small files written
 * with put. A test writes a file, calls its loader and reads the result back through a getter.
 * Names in use are kept in GameRecord, which is shared by the whole process, so the fixture clears
 * it.
 */
#include "config/tables/TextTables.h"

#include "config/ConfigTest.h"
#include "core/text/KeywordStringVerifier.h"
#include "record/GameRecord.h"

using namespace Orvanta;

class TextTablesTest : public ConfigTest {
protected:
    // Deleted on both sides of a test, so names marked as used here cannot narrow the draws of
    // another test.
    TextTablesTest() { GameRecord::deleteInstance(); }
    ~TextTablesTest() override { GameRecord::deleteInstance(); }
};

TEST_F(TextTablesTest, EachTipComesOnceBeforeAnyComesAgain) {
    put("CoverUI/opTips_ch", " a \nb\r\nc");
    config.loadOpTips();
    for (int round = 0; round < 5; ++round) {
        std::set<std::string> dealt;
        for (int i = 0; i < 3; ++i) dealt.insert(config.getOpTip());
        // Three draws give three different tips only if none repeats. Spaces and "\r" around a tip
        // are gone.
        EXPECT_EQ(dealt, (std::set<std::string>{"a", "b", "c"}));
    }
    EXPECT_EQ(config.getLoadingCommonTip(), "");
}

TEST_F(TextTablesTest, MainSceneTalksKeepTheirLineEnds) {
    put("data/other/mainSceneTalk2", "talk \r\n");
    config.loadMainSceneTalks2();
    EXPECT_EQ(config.getMainSceneTalk2(), "talk \r");
}

TEST_F(TextTablesTest, TalksOfAGroup) {
    put("data/other/randomTalkIds4", "t1\nt2\n");
    config.loadRandomTalkId("4");
    for (int i = 0; i < 10; ++i) EXPECT_TRUE(config.getRandomTalkId("4").starts_with("t"));
    EXPECT_EQ(config.getRandomTalkId("5"), "");
}

TEST_F(TextTablesTest, NameFileEndsAtItsMark) {
    std::map<std::string, std::string> names{{"old", "old"}};
    for (const char* end : {"End", "", "no quotes", "\"End\" = \"x\""}) {
        // A second "Li" does not replace "Bai", a line with one quoted word is skipped, and
        // whatever follows the end mark, here "Wang", is not read.
        put("names", std::string("x \"Li\" = \"Bai\",\n\"Li\" \"Other\"\n\"half\"\n\"Du\" \"Fu\"\n") + end +
                         "\n\"Wang\" \"Wei\"");
        loadNames("names", names);
        EXPECT_EQ(names, (std::map<std::string, std::string>{{"Li", "Bai"}, {"Du", "Fu"}})) << end;
    }
    loadNames("missing", names);
    EXPECT_TRUE(names.empty());
}

TEST_F(TextTablesTest, RandomNamesAvoidThoseInUse) {
    EXPECT_EQ(config.getRandomName(""), "Nameless0");

    const std::map<std::string, std::string> table{{"A", "1"}, {"B", "2"}};
    GameRecord::getInstance()->m_usedRandomNames = {"A1", "A2"};
    EXPECT_TRUE(isUsed("A1"));
    // Of A1, A2, B1 and B2 two are in use and one is the argument, which leaves B1.
    for (int i = 0; i < 20; ++i) EXPECT_EQ(generateRandomNameFromMap(table, "B2"), "B1");
    GameRecord::getInstance()->m_usedRandomNames = {"A1", "A2", "B1", "B2"};
    EXPECT_EQ(generateRandomNameFromMap(table, ""), "Nameless0");
}

TEST_F(TextTablesTest, RandomNamesHoldNoForbiddenWord) {
    put("data/other/monster_xingming.name", "\"A\" \"1\"\n\"B\" \"2\"\n");
    put("data/other/monster_xingrong.name", "\"A\" \"1\"\n\"B\" \"2\"\n");
    config.loadAllNames();
    KeywordStringVerifier::getInstance()->resetKeywords({"A", "1"});
    // Forbidding "A" and "1" rules out A1, A2 and B1.
    for (int i = 0; i < 20; ++i) EXPECT_EQ(config.getRandomName(""), "B2");
    KeywordStringVerifier::deleteInstance();
}
