/*
 * Checks the data about a player's role that the publisher gets, by putting a plugin in the
 * publisher's place that keeps each submitted text. The game's functions build the data from the
 * record, and the tests parse the last text to read single values. The last test needs no plugin:
 * it turns account names into the ones that are shown.
 */
#include "app/platform/channels/PublisherRoleData.h"

#include <rapidjson/document.h>

#include "app/platform/PhoneTest.h"
#include "app/platform/channels/PlayerNames.h"
#include "app/platform/channels/ThirdPlugin.h"
#include "config/LocaleManager.h"
#include "record/GameRecord.h"
#include "record/json/Json.h"

using namespace Orvanta;

namespace {

class RememberingPlugin : public ThirdPlugin {
public:
    // Holds a reference to the caller's list, which therefore has to outlive the plugin.
    explicit RememberingPlugin(std::vector<std::string>& submitted) : m_submitted(submitted) {}
    bool submitExtraData(const std::string& json) override {
        m_submitted.push_back(json);
        return true;
    }

private:
    std::vector<std::string>& m_submitted;
};

class PublisherRoleDataTest : public PhoneTest {
protected:
    void SetUp() override {
        PhoneTest::SetUp();
        GameRecord::deleteInstance();
        // A new plugin and a new record for each test; a level already told to the publisher must
        // not count here.
        ThirdPlugin::setInstance(std::make_unique<RememberingPlugin>(submitted));
    }
    void TearDown() override {
        // The plugin goes while the list that it refers to still exists.
        ThirdPlugin::setInstance(nullptr);
        GameRecord::deleteInstance();
        PhoneTest::TearDown();
    }

    std::string lastValue(const char* key) const {
        JsonDocument document;
        // "none" stands for nothing submitted, a text that can't be parsed or a missing key, so a
        // failed check shows a readable value. A key that is there must hold a text.
        if (submitted.empty() || !parseJson(submitted.back(), document) || !document.HasMember(key))
            return "none";
        return document[key].GetString();
    }

    std::vector<std::string> submitted;
};

TEST_F(PublisherRoleDataTest, DataAreTextsInTheOrderOfTheirNames) {
    tovixSubmitExtraData({{"b", "2"}, {"a", "1"}});
    EXPECT_EQ(submitted, std::vector<std::string>{R"({"a":"1","b":"2"})"});
}

TEST_F(PublisherRoleDataTest, ATeamLevelIsToldOnce) {
    GameRecord::getInstance()->m_teamLevel = 5;
    logTovixRoleLevel();
    // The level is still 5, so the second call submits nothing.
    logTovixRoleLevel();
    EXPECT_EQ(submitted.size(), 1u);
    EXPECT_EQ(lastValue("dataType"), "3");
    EXPECT_EQ(lastValue("role_level_time"), "1704110400");
    // Nobody has logged in to a server, and this word takes the place of its name.
    EXPECT_EQ(lastValue("server_name"), "unlogin");
}

TEST_F(PublisherRoleDataTest, ANewCharacterHasItsOwnNameAndNumber) {
    GameRecord::getInstance()->setPlayerName("Ann");
    logTovixRoleCreate();
    // Without arguments the name comes from the record.
    EXPECT_EQ(lastValue("role_name"), "Ann");
    // The given name replaces that of the record, and the number 7 ends up in the role's id as
    // 10007.
    logTovixRoleCreate("Bea", 7);
    EXPECT_EQ(lastValue("role_name"), "Bea");
    EXPECT_EQ(lastValue("role_id"), "10007");
}

TEST_F(PublisherRoleDataTest, NamesAreShownWithoutThePublishersMark) {
    // Taken from the translations, so that the test doesn't depend on the wording.
    const std::string nameless = localized("id_noname");
    for (const auto& [name, shown, account] :
         std::vector<std::array<std::string, 3>>{{"@tovix123", nameless + "123", "123"},
                                                 {"me@tovix", "me@tovix", "me@tovix"},
                                                 {"@tovi", "@tovi", "@tovi"}}) {
        EXPECT_EQ(getNoname(name), shown);
        EXPECT_EQ(getNoTovixId(name), account);
    }
}

}  // namespace
