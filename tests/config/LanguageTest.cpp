#include "config/LocaleManager.h"

#include "engine/io/FileUtils.h"
#include "support/FilesTest.h"

namespace Orvanta {
namespace {

using LanguageTest = FilesTest;

TEST_F(LanguageTest, IsChineseUnlessEnglishIsSet) {
    put("data/LocalTextInfo/LocalTextInfo.json", R"([{"ID": "id_day", "ch": "天", "en": "day"}])");
    LocaleManager chinese;
    chinese.load();
    EXPECT_STREQ(chinese.getLocalizedString("id_day"), "天");
    EXPECT_EQ(chinese.getLocaleResPathFile("a.png"), "localeRes/cn/a.png");

    LocaleManager english;
    english.setLanguage(LocaleManager::Language::english);
    english.load();
    EXPECT_STREQ(english.getLocalizedString("id_day"), "day");
    EXPECT_EQ(english.getLocaleResPathFile("a.png"), "localeRes/en/a.png");
}

TEST_F(LanguageTest, TextsThatNoPackageNeedsHaveWordsInBothLanguages) {
    put("data/LocalTextInfo/LocalTextInfo.json", R"([{"ID": "id_report_void", "ch": "作废", "en": "Void"}])");
    using Language = LocaleManager::Language;
    for (const auto& [language, tryAgain, isVoid] : {std::tuple(Language::chinese, "要重试吗？", "作废"),
                                                     std::tuple(Language::english, "Try again?", "Void")}) {
        LocaleManager locale;
        locale.setLanguage(language);
        locale.load();
        EXPECT_STREQ(locale.getLocalizedString("id_tryAgain"), tryAgain);
        EXPECT_STREQ(locale.getLocalizedString("id_report_void"), isVoid);
    }
}

TEST_F(LanguageTest, ChineseHasItsOwnPicturesWhereTheyDiffer) {
    for (const std::string file : {"both.txt", "localeRes/cn/both.txt", "common.txt"})
        put("package/" + file, file);
    FileUtils::instance().setPackagePath(writablePath() + "package");
    LocaleManager locale;
    locale.load();
    EXPECT_EQ(FileUtils::instance().readFile("both.txt"), "localeRes/cn/both.txt");
    EXPECT_EQ(FileUtils::instance().readFile("common.txt"), "common.txt");
    locale.setLanguage(LocaleManager::Language::english);
    locale.load();
    EXPECT_EQ(FileUtils::instance().readFile("both.txt"), "both.txt");
}

}  // namespace
}  // namespace Orvanta
