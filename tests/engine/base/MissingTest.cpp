/*
 * Checks where reports go: a missing thing is written to the log only, a broken one to the log
 * each time and to the terminal once.
 */
#include "engine/base/Missing.h"

#include "engine/io/FileUtils.h"
#include "engine/platform/PlatformLog.h"
#include "support/FilesTest.h"

using namespace engine;

using MissingTest = FilesTest;

TEST_F(MissingTest, WhatIsBrokenStandsOnTheTerminalOnceAndInTheLogEachTime) {
    // The log must be redirected first, or the file read below would lack the lines.
    ASSERT_TRUE(sendLogToFile(writablePath() + "game.log"));
    testing::internal::CaptureStderr();
    reportMissing("No sound: bell.ogg");
    for (int i = 0; i < 2; ++i) reportBroken("table.json:3: no comma");
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "table.json:3: no comma\n");
    EXPECT_EQ(FileUtils::instance().readFile("game.log"),
              "game: No sound: bell.ogg\ngame: table.json:3: no comma\ngame: table.json:3: no comma\n");
}
