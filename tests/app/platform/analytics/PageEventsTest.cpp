/*
 * Checks the events that tell which page a player opens, and the parameters that go with them. An
 * event needs a character in the record, which supplies the common parameters; the caller's own
 * are merged in. Each check reads the calls made since the last one, so an event has to be read
 * before the next is sent.
 */
#include "app/platform/analytics/PageEvents.h"
#include "record/types/StudyRoomData.h"

#include "app/platform/PhoneTest.h"
#include "record/GameRecord.h"

using namespace Orvanta;

namespace {

class PageEventsTest : public PhoneTest {
protected:
    void SetUp() override {
        PhoneTest::SetUp();
        GameRecord::deleteInstance();
    }
    void TearDown() override {
        GameRecord::deleteInstance();
        PhoneTest::TearDown();
    }

    // Makes the least record that allows events: character 1 exists and is the one chosen for
    // normal stages.
    static void enterWithHero() {
        GameRecord& record = *GameRecord::getInstance();
        record.m_characterDataMap[1].m_infoId = "hero";
        record.m_curRoleIdMap[StageType::Normal] = {1};
    }
    // As Umeng hears it; empty without an event.
    static std::string lastEvent() {
        // Umeng's line comes first, so the front is enough; reading also clears the list.
        const auto calls = analyticsCalls();
        return calls.empty() ? "" : calls.front();
    }
};

TEST_F(PageEventsTest, NobodyIsTrackedBeforeThereIsACharacter) {
    logEnterBagPage("town");
    EXPECT_EQ(lastEvent(), "");
}

TEST_F(PageEventsTest, EventsTellWhoComesFromWhere) {
    enterWithHero();
    logEnterBagPage("town");
    EXPECT_EQ(lastEvent(),
              "U event(Page_package, {charID=hero fromPage=town guideStatus=0 powerScore=0 teamLevel=1}, 0)");
    // A parameter of the caller wins over the common one of the same name: "other" replaces
    // "hero".
    logEventWithCommonParams("tap", {{"charID", "other"}});
    EXPECT_EQ(lastEvent(), "U event(tap, {charID=other guideStatus=0 powerScore=0 teamLevel=1}, 0)");
}

TEST_F(PageEventsTest, TabsAndRoomsHaveTheirNames) {
    enterWithHero();
    const auto contains = [](const std::string& part) {
        const std::string event = lastEvent();
        EXPECT_NE(event.find(part), std::string::npos) << event;
    };
    // Tab 2 has no page name and is reported as unknown, while tab 7 has one.
    logEnterGuildTabPage(2);
    contains("Page_unknown, {charID=hero fromPage=Page_guild");
    logEnterGuildTabPage(7);
    contains("Page_guildShop");
    logGuildDoDonateClick("gold", 10);
    contains("count=10 donateType=gold");
    GameRecord& record = *GameRecord::getInstance();
    // Rooms 4 and 6 of the record appear as room0 and room1 in the event. The student is told by
    // the character's name and stars, not by the number 1.
    record.m_studyRoomDataMap[4].curLevel = 3;
    record.m_studyRoomDataMap[6].curStudyCharId = 1;
    logEnterStudyRoomPage("town");
    contains("room0Level=3 room1Level=0 room1Role=hero_star1");
}

}  // namespace
