#include "config/LocaleManager.h"

#include "support/FilesTest.h"

using namespace Orvanta;

class LocaleManagerTest : public FilesTest {
protected:
    LocaleManager locale;

    void load(const char* json) {
        put("data/LocalTextInfo/LocalTextInfo.json", json);
        locale.load();
    }
};

TEST_F(LocaleManagerTest, TextsByKey) {
    load(R"([{"ID": "id_a", "ch": "甲\\n乙", "en": "A"}, {"ID": "id_a", "ch": "second"},
             {"ID": "id_empty", "ch": ""}, {"ID": "id_number", "ch": 3}, {"ch": "no id"}, 7])");
    EXPECT_STREQ(locale.getLocalizedString("id_a"), "甲\n乙");
    EXPECT_STREQ(locale.getLocalizedString("id_empty"), "");
    const char* missing = "id_number";
    EXPECT_EQ(locale.getLocalizedString(missing), missing);

    locale.setNwStringMap("id_a", "\\\\n");
    EXPECT_STREQ(locale.getLocalizedString("id_a"), "\\\n");
}

TEST_F(LocaleManagerTest, BrokenFileLeavesTheKeys) {
    for (const char* json : {"", "{}", "[{\"ID\": \"id_a\", \"ch\": \"x\"}"}) {
        load(json);
        EXPECT_STREQ(locale.getLocalizedString("id_a"), "id_a") << json;
    }
}

TEST_F(LocaleManagerTest, PicturesOfTheLanguage) {
    EXPECT_EQ(locale.getLocaleResPathFile("UI_Stamp1.png"), "localeRes/cn/UI_Stamp1.png");
}
