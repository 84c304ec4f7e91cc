// Holds the files, sounds, texts and parameters that the game's code names against the package.
#include <fnmatch.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <regex>
#include <set>

#include "config/OwnTexts.h"
#include "engine/io/FileUtils.h"
#include "support/EngineTest.h"
#include "support/SourceFolder.h"
#include "testing/GameSources.h"
#include "testing/package/LessonWidgets.h"
#include "testing/package/StoryReferences.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {
namespace {

using Names = std::set<std::string>;

const Names kOptionalFiles{// They lie on the device: the game writes them, or a developer puts them there.
                           "cookieFile.txt", "checkConfigLog.txt", "behaviorLog.txt",
                           "networkLog/online_cfg.txt", "screenShot_temp.jpg", "share.png", "platform.txt",
                           "xw_mode.txt", "showDebugInfo.txt", "debugMode.txt", "mailBehaviorMode.txt",
                           "offlineMode.txt", "faking_mode.txt", "data/drama/drama_Test.txt",
                           // Names that are never opened.
                           "UI/LoadingUI/loading.csb", "UI/itemicon/achievement/UI_ach17a.png",
                           // A tutorial that is missing is skipped.
                           "data/drama/guide_out_skill.txt"};

// A link of the bulletin, and a stage's file.
const Names kNoTexts{"id_close", "stage%d"};

// Without them the game goes another way than with any value.
const Names kOptionalParameters{"waitLoadTips", "all_rankSize"};

// Not the end of a longer name, nor what a condition compares with.
bool isWhole(const Literal& literal) {
    return !literal.lead.ends_with('+') && !literal.lead.ends_with("==");
}

// What is put together at run time is there when one of its forms is.
bool isAmong(const Names& names, const Literal& literal, const std::string& before = "") {
    if (names.contains(literal.text)) return true;
    static const std::regex kConversion("%[0-9]*[ds]");
    const std::string pattern =
        before + std::regex_replace(literal.text, kConversion, "*") + (literal.isContinued ? "*" : "");
    return std::ranges::any_of(
        names, [&](const std::string& name) { return fnmatch(pattern.c_str(), name.c_str(), 0) == 0; });
}

class NamedInCode : public EngineTest {
protected:
    static Names listFiles() {
        const std::string folder = sourceFolder() + "/package";
        Names files;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
            files.insert(entry.path().lexically_relative(folder).string());
        return files;
    }

    static Names listColumn(const std::string& file, const char* column) {
        Names values;
        // Of two rows with one name only one would count.
        for (Value row : readRows(file))
            EXPECT_TRUE(values.insert(row[column].asString()).second)
                << row[column].asString() << " stands twice";
        return values;
    }

    using Test = std::function<bool(const Literal&)>;
    static void expectEach(const Test& isOfKind, const Test& isThere, int least = 50) {
        int count = 0;
        for (const GameSource& source : readGameSources()) {
            for (const Literal& literal : source.literals) {
                if (!isOfKind(literal)) continue;
                ++count;
                if (!isThere(literal)) ADD_FAILURE() << source.path << " names \"" << literal.text << '"';
            }
        }
        EXPECT_GE(count, least) << "The code has other ways to name them now";
    }
};

TEST_F(NamedInCode, EveryFileIsInThePackage) {
    const Names files = listFiles();
    std::string sheets;
    for (const std::string& file : files)
        if (file.ends_with(".plist")) sheets += FileUtils::instance().readFile(file);
    const Names endings{".png", ".jpg", ".csb",  ".plist", ".ExportJson", ".fnt", ".ttf",
                        ".ogg", ".mp3", ".json", ".xml",   ".txt",        ".lua"};
    expectEach(
        [&](const Literal& name) {
            return endings.contains(std::filesystem::path(name.text).extension()) &&
                   name.text.find(' ') == std::string::npos;
        },
        // Its folder may stand elsewhere in the code.
        [&](const Literal& name) {
            return kOptionalFiles.contains(name.text) || isAmong(files, name, "*") ||
                   sheets.find("<key>" + name.text) != std::string::npos;
        });
}

TEST_F(NamedInCode, EverySoundIsInThePackage) {
    Names sounds;
    for (const std::filesystem::path file : listFiles())
        if (file.extension() == ".ogg" || file.extension() == ".mp3") sounds.insert(file.stem());
    const std::regex player("(play|preload|add).*(Sound|Music).*|fullFileOfSound.*");
    expectEach(
        [&](const Literal& name) {
            const bool isPlayed = name.argument == 0 && std::regex_match(name.callee, player);
            const bool isKept = name.lead.ends_with("Sound=") || name.lead.ends_with("Sound[]=") ||
                                name.lead.ends_with("sound=");
            return (isPlayed || isKept) && !name.text.empty() && name.text.find('.') == std::string::npos;
        },
        [&](const Literal& name) { return isAmong(sounds, name); });
}

TEST_F(NamedInCode, EveryKeyHasItsText) {
    Names keys = listColumn("data/LocalTextInfo/LocalTextInfo.json", "ID");
    for (const OwnText& own : getOwnTexts())
        EXPECT_TRUE(keys.insert(own.key).second) << own.key << " has words in the code";
    const std::regex bareFormat(R"((%[0-9]*[ds]|\[[^\]]*\]|[^a-zA-Z\[])*)");
    expectEach(
        [&](const Literal& key) {
            const bool isAlert = (key.callee == "alertOn" || key.callee == "noticeOn") && key.argument == 1;
            const bool isKey = key.isFirstArgumentOf("localized") || isAlert || key.text.starts_with("id_") ||
                               key.text.starts_with("LC_");
            return isKey && isWhole(key) && !std::regex_match(key.text, bareFormat) &&
                   !kNoTexts.contains(key.text);
        },
        [&](const Literal& key) {
            return key.callee == "localized" && !key.isContinued ? keys.contains(key.text)
                                                                 : isAmong(keys, key);
        });
}

// By these names the package's check judges what lessons point at.
TEST_F(NamedInCode, TheWidgetsOfLessonsAreThoseThatWindowsRegister) {
    // Some are put together from a number.
    const std::regex numbered(R"(skill\d|policyUISlot\d|stage\d+Enter)"), guide("(?:guide_)?(.+)"),
        registrar("register(GuideTarget|Node(Pos)?ToGuideMap)");
    Names known;
    for (const GameSource& source : readGameSources()) {
        for (const Literal& literal : source.literals) {
            std::smatch name;
            if (!std::regex_match(literal.text, name, guide)) continue;
            known.insert(name.str(1));
            const bool isRegistered = std::regex_match(literal.callee, registrar) &&
                                      (literal.callee == "registerGuideTarget" || literal.argument == 1);
            if (isRegistered && isWhole(literal) && !literal.isContinued)
                EXPECT_TRUE(getLessonWidgets().contains(name.str(1))) << source.path << ' ' << literal.text;
        }
    }
    for (const std::string& widget : getLessonWidgets())
        EXPECT_TRUE(known.contains(widget) || std::regex_match(widget, numbered)) << widget;
}

TEST_F(NamedInCode, EachEventOfStoriesIsKnownToThePackagesCheck) {
    const std::regex teller("onUserEvent|sendDramaEvent|announcePage");
    expectEach([&](const Literal& name) { return isWhole(name) && std::regex_match(name.callee, teller); },
               [](const Literal& name) { return isStoryEvent(name.text); }, 20);
}

// A reader's default would hide a misspelt name, and the number from the designers.
TEST_F(NamedInCode, EveryParameterHasItsRow) {
    Names parameters = listColumn("data/common/commonFloatFactor.json", "id");
    parameters.merge(listColumn("data/common/commonStringFactor.json", "id"));
    const std::regex reader("get.*Param(ByKey)?");
    expectEach(
        [&](const Literal& name) {
            return name.argument == 0 && isWhole(name) && std::regex_match(name.callee, reader);
        },
        [&](const Literal& name) {
            return kOptionalParameters.contains(name.text) || isAmong(parameters, name);
        });
}

// Without one it never opens for a player who begins as everybody does.
TEST_F(NamedInCode, EveryFunctionThatMustBeOpenHasItsRow) {
    const std::regex asked(R"((?:getFuncIsUnlock|admits|admitsOnce)\(FuncUIType::(\w+))"),
        listed(R"((\w+) = (\d+),)");
    const Names rows = listColumn("data/unlock/unlockFunction.json", "functionType");
    std::map<std::string, std::string> numbers;
    int count = 0;
    std::vector<GameSource> sources = readGameSources();
    std::erase_if(sources, [](const GameSource& source) {
        return source.code.find("FuncUIType") == std::string::npos;
    });
    const auto visit = [](const std::string& code, const std::regex& pattern, const auto& take) {
        for (std::sregex_iterator found(code.begin(), code.end(), pattern), end; found != end; ++found)
            take(*found);
    };
    for (const GameSource& source : sources)
        if (source.path.ends_with("FuncUIType.h"))
            visit(source.code, listed, [&](const std::smatch& one) { numbers[one.str(1)] = one.str(2); });
    for (const GameSource& source : sources)
        visit(source.code, asked, [&](const std::smatch& one) {
            ++count;
            EXPECT_TRUE(rows.contains(numbers[one.str(1)])) << source.path << " asks for " << one.str(1);
        });
    EXPECT_GT(count, 20);
}

}  // namespace
}  // namespace Orvanta
