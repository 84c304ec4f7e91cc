#include "engine/io/FileUtils.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "support/EngineTest.h"

using namespace engine;

namespace {

class FileUtilsTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        files.setPackagePath(writablePath() + "package");
    }

    static void put(const std::string& path, const std::string& text) {
        std::filesystem::create_directories(std::filesystem::path(path).parent_path());
        std::ofstream(path) << text;
    }

    FileUtils& files = FileUtils::instance();
};

TEST_F(FileUtilsTest, WritableFilesWinOverVariantsAndThoseOverThePackage) {
    put(files.packagePath() + "data/a.txt", "package");
    EXPECT_EQ(files.readFile("data/a.txt"), "package");
    put(files.packagePath() + "data_x/data/a.txt", "variant");
    files.addSearchPath("data_x");
    EXPECT_EQ(files.readFile("data/a.txt"), "variant");
    put(writablePath() + "data/a.txt", "own");
    EXPECT_EQ(files.readFile("data/a.txt"), "own");
    files.removeSearchPath("data_x");
}

TEST_F(FileUtilsTest, AFileMadeAfterAFailedReadIsFound) {
    EXPECT_EQ(files.readFile("late.bin"), "");
    EXPECT_EQ(files.fullPath("late.bin"), "");
    const std::string bytes("a\0b\n", 4);
    ASSERT_TRUE(files.writeFile("late.bin", bytes));
    EXPECT_EQ(files.readFile("late.bin"), bytes);
    EXPECT_EQ(files.fullPath("late.bin"), writablePath() + "late.bin");
    EXPECT_TRUE(files.removeFile("late.bin"));
    EXPECT_FALSE(files.fileExists("late.bin"));
}

TEST_F(FileUtilsTest, AWriteThatFailsSaysSoAndKeepsTheOldFile) {
    ASSERT_TRUE(files.writeFile("store", "old"));
    EXPECT_FALSE(files.writeFile("store/inside", "new"));
    EXPECT_FALSE(files.writeFile("no folder/store", "new"));
    EXPECT_EQ(files.readFile("store"), "old");
    EXPECT_TRUE(files.createDirectory("no folder/deeper"));
    EXPECT_TRUE(files.directoryExists("no folder"));
    EXPECT_TRUE(files.writeFile("no folder/store", "new"));
}

TEST_F(FileUtilsTest, OfSeveralFilesAllAreWrittenOrNone) {
    EXPECT_TRUE(files.writeFiles({{"price", "10"}, {"purse", "90"}}));
    EXPECT_FALSE(files.writeFiles({{"price", "20"}, {"purse", "80"}, {"street/bill", "20"}}));
    EXPECT_EQ(files.readFile("price") + files.readFile("purse"), "1090");
}

TEST_F(FileUtilsTest, WhatIsWrittenBelongsToItsOwnerAlone) {
    using std::filesystem::perms;
    ASSERT_TRUE(files.writeFile("account.cache", "secret") && files.createDirectory("players"));
    put(writablePath() + "log", "by other means");
    for (const char* name : {"", "account.cache", "players", "log"})
        EXPECT_EQ(std::filesystem::status(writablePath() + name).permissions() &
                      (perms::group_all | perms::others_all),
                  perms::none)
            << name;
}

TEST_F(FileUtilsTest, SettingsAreKeptInAFile) {
    const ValueMap settings{{"count", 12}, {"text", "12"}};
    EXPECT_TRUE(files.readValueMap("settings.xml").empty());
    ASSERT_TRUE(files.writeValueMap("settings.xml", settings));
    EXPECT_EQ(files.readValueMap("settings.xml"), settings);
}

TEST_F(FileUtilsTest, AListOfAnyDepthIsReadOrIsEmpty) {
    const auto listOf = [](int levels) {
        std::string text = "<?xml version='1.0'?><!-- </a> --><plist><dict><key a=\"</>\">a</key>";
        for (int level = 0; level < levels; ++level) text += "<array><![CDATA[</array>]]>";
        for (int level = 0; level < levels; ++level) text += "</array>";
        return text + "</dict></plist>";
    };
    for (const auto& [levels, keys] : std::vector<std::pair<int, std::size_t>>{{50, 1}, {300000, 0}}) {
        ASSERT_TRUE(files.writeFile("deep.xml", listOf(levels)));
        EXPECT_EQ(files.readValueMap("deep.xml").size(), keys) << levels;
    }
    // Each hides from a careless eye that the elements lie inside each other.
    for (const auto& [start, element] :
         std::vector<std::pair<std::string, std::string>>{{"<!x '>", "<b>"},
                                                          {"<?x '>", "<b>"},
                                                          {"<!--><x '-->", "<b>"},
                                                          {"<?xml version='><b x=\"'>", "<b>"},
                                                          {"<?xml version='><!--'?>", "<b>"},
                                                          {"<?xml version='1.0'?>", "<b>\xF0</b>"},
                                                          {"<?xml version='1.0'?>", "<b x='\xE0' y='/>'>"},
                                                          {"", "<b>&#</b>&#60;"}}) {
        std::string text = start;
        for (int level = 0; level < 300000; ++level) text += element;
        ASSERT_TRUE(files.writeFile("deep.xml", text));
        EXPECT_TRUE(files.readValueMap("deep.xml").empty()) << start << element;
    }
}

}  // namespace
