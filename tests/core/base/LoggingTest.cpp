/*
 * Tests that log text reaches the listener unchanged and that the behavior diary is written in its
 * mode only.
 */
#include "core/base/Logging.h"

#include "engine/io/FileUtils.h"
#include "support/EngineTest.h"

using namespace Orvanta;

class LoggingTest : public EngineTest {
protected:
    // The mode is global and must not leak into other tests.
    ~LoggingTest() override { isMailBehaviorMode = false; }

    static std::string diary() { return FileUtils::instance().readFile("behaviorLog.txt"); }
};

TEST_F(LoggingTest, TextIsNoFormatAndHasNoLimit) {
    std::string line;
    setLogListener([&](const std::string& text) { line = text; });
    // The percent signs must not be read as a format.
    LogDebug("Tag", "50% done %s");
    EXPECT_EQ(line, "Debug: Tag -- 50% done %s");
    const std::string longText(300000, 'x');
    LogError("Tag", longText.c_str());
    EXPECT_EQ(line, "Error: Tag -- " + longText);
}

TEST_F(LoggingTest, TheDiaryIsKeptInItsModeOnly) {
    LogBehavior("ignored");
    EXPECT_FALSE(FileUtils::instance().fileExists("behaviorLog.txt"));
    isMailBehaviorMode = true;
    clock_control::setNow(1457341502);  // 7 March 2016, 09:05:02 UTC
    LogBehavior("Game Pause");
    LogBehavior("");
    // Date and time parts have no leading zeros, and an empty text still gets its stamped line.
    EXPECT_EQ(diary(), "2016-3-7_9-5-2 Game Pause\n2016-3-7_9-5-2 \n");
}
