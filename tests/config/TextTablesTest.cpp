/*
 * Loads small text files and checks how they are cut into lines and how the lines are dealt out or
 * paired.
 */
#include "config/TextTables.h"

#include "config/ConfigTest.h"
#include "core/KeywordStringVerifier.h"
#include "record/GameRecord.h"

using namespace Orvanta;

class TextTablesTest : public ConfigTest {
protected:
};

TEST_F(TextTablesTest, EachTipComesOnceBeforeAnyComesAgain) {
    put("CoverUI/opTips_ch", " a \nb\r\nc");
    config.loadOpTips();
    // The order within a round is random, so each round of three draws is compared as a set.
    // Spaces and the carriage return are trimmed off tips.
    for (int round = 0; round < 5; ++round) {
        std::set<std::string> dealt;
        for (int i = 0; i < 3; ++i) dealt.insert(config.getOpTip());
        EXPECT_EQ(dealt, (std::set<std::string>{"a", "b", "c"}));
    }
    EXPECT_EQ(config.getLoadingCommonTip(), "");
}

TEST_F(TextTablesTest, MainSceneTalksKeepTheirLineEnds) {
    // Only the line feed is cut off here.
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
    // Each of these lines ends the reading, so "Wang" is not reached. The second "Li" and the line
    // with one quoted text are skipped.
    for (const char* end : {"End", "", "no quotes", "\"End\" = \"x\""}) {
        put("names", std::string("x \"Li\" = \"Bai\",\n\"Li\" \"Other\"\n\"half\"\n\"Du\" \"Fu\"\n") + end +
                         "\n\"Wang\" \"Wei\"");
        loadNames("names", names);
        EXPECT_EQ(names, (std::map<std::string, std::string>{{"Li", "Bai"}, {"Du", "Fu"}})) << end;
    }
    loadNames("missing", names);
    EXPECT_TRUE(names.empty());
}
