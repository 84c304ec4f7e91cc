#include "config/LocaleManager.h"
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

}  // namespace
}  // namespace Orvanta
