/*
 * Checks how a player's record gets from the server into GameRecord: by entering a server, by
 * repair when it is broken, and by loading it again in play. SetUp() provides an account, server 2
 * and a good record; a test then changes the replies and compares the requests, the record and the
 * outcome in heard. RecordWatch tells whether a record is still owed. The last tests cover smaller
 * exchanges, namely the server's time and the tower's resets, and the building of record ids.
 */
#include "config/ConfigDataManager.h"
#include "features/activities/missions/MissionManager.h"
#include "record/GameRecord.h"
#include "record/lendCharacter.h"
#include "server/pending/CacheWebserversData.h"
#include "server/pending/WaitingChanges.h"
#include "server/pending/WaitingProgress.h"
#include "server/record/RecordWatch.h"
#include "support/ServerTest.h"

namespace Orvanta {
namespace {

class ServerSessionRecordTest : public ServerTest {
protected:
    void SetUp() override {
        ServerTest::SetUp();
        servers().saveACCache("an", "secret", false);
        servers().m_loginInfo.servers[2] = {.id = 2, .location = "host:81"};
        replies["loginServer"] = kRecord;
    }
    static WebServers& servers() { return *WebServers::getInstance(); }
    std::string functions() const {
        std::string names;
        for (const Sent& request : sent) names += request.function + " ";
        return names;
    }
    // Adds to heard and doesn't replace it, so a test compares the outcomes of all its attempts at
    // once, such as "out in ".
    void enter(int serverId) {
        servers().enterGame(serverId, [this](bool isOk) { heard += isOk ? "in " : "out "; });
        waitForReplies();
    }

    static constexpr char kRecord[] = R"(1000{"gold": 5})";
    std::string heard;
};

// A character wears something that the record doesn't have.
constexpr const char* kBrokenRecord =
    R"(1000{"characterEntMap": {"1": {"instanceId": 1, "equipMap": {"1": 99}}}})";

}  // namespace

TEST_F(ServerSessionRecordTest, EnteringSendsWhatWaited) {
    // Server 7 isn't in the list, so entering fails at once and no request is made.
    enter(7);
    EXPECT_EQ(heard, "out ");
    EXPECT_TRUE(sent.empty());

    enter(2);
    EXPECT_EQ(sent.back().url, "http://host:81/loginServer/");
    EXPECT_EQ(sent.back().body.find("cacheOperList"), std::string::npos);
    CacheWebserversData::getInstance()->insertOper(OPTYPE_UNLOCK_MAP, "{}", true);
    // The change travels with the login, but a refused login hasn't delivered it. It must be in
    // the next attempt again, and leave the list only when that one succeeds.
    replies["loginServer"] = "1001";
    enter(2);
    EXPECT_NE(sent.back().body.find("cacheOperList"), std::string::npos);
    EXPECT_TRUE(openAlert());
    tapConfirm();
    replies["loginServer"] = kRecord;
    enter(2);
    EXPECT_NE(sent.back().body.find("cacheOperList"), std::string::npos);
    EXPECT_TRUE(WaitingChanges::getInstance()->list().empty());
    EXPECT_EQ(heard, "out in out in ");
}

// A server may take it for the whole, and drop the marks that another phone's reports have left there.
TEST_F(ServerSessionRecordTest, TheTutorialWaitsForTheRecord) {
    replies["loginServer"] = kRecord;
    enter(2);
    // A lesson learnt on the device waits as a change, while the server's record will bring a mark
    // of its own.
    CacheWebserversData::getInstance()->insertOper(OPTYPE_GUIDE_MAP, R"({"guideStatusMap":{"bag":true}})",
                                                   true);
    replies["loginServer"] = R"(1000{"gold": 70, "guideStatusMap": {"guide_reportOf_7a": true}})";
    enter(2);
    EXPECT_EQ(sent.back().body.find("cacheOperList"), std::string::npos);
    // The reply doesn't mention "bag", so it comes from the waiting change, which was added to the
    // server's map and hasn't replaced it.
    EXPECT_TRUE(GameRecord::getInstance()->m_guideStatusMap.at("bag"));
    replies["uploadCacheWebserversOper"] = "1000";
    // Now that the record is there, the upload holds both sides, the mark from the server
    // included.
    serverSession().uploadCacheWebserversOper([](bool) {});
    waitForReplies();
    EXPECT_NE(sent.back().body.find("guide_reportOf_7a"), std::string::npos);
}

TEST_F(ServerSessionRecordTest, NobodyEntersWithoutARecord) {
    // In turn: no record at all, one that breaks off, a list in place of an object, and an object
    // with nothing in it. All have the code 1000, so the code alone must not let a player in.
    for (const char* reply : {"1000", "1000{\"gold\":", "1000[]", "1000{}"}) {
        replies["loginServer"] = reply;
        heard.clear();
        enter(2);
        EXPECT_EQ(heard, "out ") << reply;
    }
}

// Whoever waits for the login hears of its end in any case.
TEST_F(ServerSessionRecordTest, TheServerMendsABrokenRecord) {
    // Character 1 wears piece 99, which this record has no entry for. That leads to a repair,
    // after which the record is fetched anew.
    replies["loginServer"] = kBrokenRecord;
    replies["getAllRecord"] = R"(1000{"gold": 70, "characterEntMap": {"1": {"instanceId": 1}}})";
    enter(2);
    EXPECT_EQ(functions(), "loginServer repair getAllRecord ");
    EXPECT_EQ(GameRecord::getInstance()->m_saveGold, 70);
    // Whatever the player does first asks for the record that didn't come.
    replies["getAllRecord"] = "";
    // The repair works but the new record doesn't arrive. The player gets in all the same, and the
    // record is noted as still owed.
    enter(2);
    EXPECT_EQ(functions(), "loginServer repair getAllRecord loginServer repair getAllRecord ");
    EXPECT_TRUE(RecordWatch::getInstance()->isUnheard());
    // A refused repair is the one case here that keeps the player out, with an alert.
    replies["repair"] = "1001";
    enter(2);
    EXPECT_TRUE(openAlert());
    EXPECT_EQ(heard, "in in out ");
}

TEST_F(ServerSessionRecordTest, ARecordTakenInPlayIsAllThatThePlayerHas) {
    GameRecord& record = *GameRecord::getInstance();
    record.firstAttr_ownItemMap = {{"potion", 2}, {"key", 1}};
    record.m_equipDataMap[5].m_saveInstanceId = 5;
    // The device is ahead with 8, while the record below says 2 for the same achievement.
    WaitingProgress::change().m_tmpCacheAchMap[3].processCount = 8;
    CacheWebserversData::getInstance()->insertOper(OPTYPE_EQUIP_CHANGE, "{}", false);
    // Two windows are open, a module and an alert. A record that is taken closes the module and
    // leaves the alert, so the stack goes from 2 to 1.
    showWindow(ModuleUI::createDummy());
    showWindow(AlertViewUI::create({.text = "Sure?"}));

    // The first reply is refused though its JSON is good, the second is cut off; neither may
    // change anything. Only the third is taken.
    for (const auto& [reply, isTaken] :
         {std::pair(R"(1001{"gold": 1})", false),
          {"1000{\"gold\":", false},
          {R"(1000{"gold": 70, "itemMap": {"key": 4}, "equipMap": {}, "achMap": {"3": {"processCount": 2}}})",
           true}}) {
        replies["getAllRecord"] = reply;
        heard.clear();
        WebServers::loadRecord([this](bool isOk) { heard += isOk ? "taken" : "not taken"; });
        waitForReplies();
        EXPECT_EQ(heard, isTaken ? "taken" : "not taken") << reply;
        EXPECT_EQ(ModuleUI::s_waitingStack.size(), isTaken ? 1u : 2u) << reply;
    }
    // Loading a record sends nothing else, even though a change is waiting.
    EXPECT_EQ(functions(), "getAllRecord getAllRecord getAllRecord ");
    EXPECT_EQ(record.m_saveGold, 70);
    // The server's map replaces the old one: the potion is gone, and the key counts 4 and not 1 +
    // 4.
    EXPECT_EQ(record.firstAttr_ownItemMap, (std::map<std::string, int>{{"key", 4}}));
    EXPECT_TRUE(record.m_equipDataMap.empty());
    // Progress that hasn't been uploaded outlasts the record: 8 stays, not the server's 2.
    EXPECT_EQ(MissionManager::getInstance()->m_allAchievementMap[3].processCount, 8);
    EXPECT_TRUE(openAlert());
}

TEST_F(ServerSessionRecordTest, WhoIsTriedOutStaysBesideWhomTheServerSends) {
    GameRecord& record = *GameRecord::getInstance();
    // The lent character needs an entry in the configuration before it can be made.
    ConfigDataManager::getInstance()->addCharacterEntInfo("guest", {});
    record.m_demoCharId = lendCharacter("guest");
    replies["getAllRecord"] = R"(1000{"characterEntMap": {"4": {"id": 4, "infoId": "recruit"}}})";
    const auto takeRecord = [&] {
        WebServers::loadRecord(nullptr);
        waitForReplies();
        return record.m_characterDataMap.size();
    };
    // The guest and the server's recruit. The record doesn't know the guest, so it has to be
    // carried over when the map is replaced.
    EXPECT_EQ(takeRecord(), 2u);
    EXPECT_EQ(record.m_characterDataMap.at(record.m_demoCharId).m_infoId, "guest");
    EXPECT_TRUE(RecordWatch::getInstance()->isSure());
    // Without its id in m_demoCharId the guest is an ordinary character, and the next record
    // removes it.
    record.m_demoCharId = -1;
    EXPECT_EQ(takeRecord(), 1u);
}

TEST_F(ServerSessionRecordTest, TheServersTimeIsExact) {
    std::string heardTime;
    const auto done = [&](bool isOk, std::int64_t time) {
        heardTime = std::to_string(isOk) + std::to_string(time);
    };
    // Before a server is entered there is nobody to ask, so the answer is a failure with time 0,
    // given at once.
    WebServers::getTime(done);
    EXPECT_EQ(heardTime, "00");
    enter(2);
    replies["mopelCheckTime"] = R"(1000{"time": 1704110401.7})";
    WebServers::getTime(done);
    waitForReplies();
    // The leading 1 is isOk. The time follows with its fraction cut off: 1704110401.7 becomes
    // 1704110401, not ...402.
    EXPECT_EQ(heardTime, "11704110401");

    for (const auto& [time, isWrong] : {std::pair("1704110400", false), {"1704114200", true}}) {
        replies["mopelCheckTime"] = std::string("1000{\"time\": ") + time + "}";
        // Starts with the opposite of what is expected, so a callback that never comes fails the
        // test.
        bool result = !isWrong;
        WebServers::checkTimeIsOk([&](bool isClockWrong) { result = isClockWrong; });
        waitForReplies();
        EXPECT_EQ(result, isWrong) << time;
    }
}

TEST_F(ServerSessionRecordTest, TodaysUsesComeFromTheServer) {
    GameRecord& record = *GameRecord::getInstance();
    // The reply carries only the current number; the maximum of 4 must survive it.
    record.setSC_MaxTTStageResetTimes(4);
    replies["towerGetResetTimes"] = R"(1000{"curTTStageResetTimes": 3})";
    WebServers::refreshTowerResetTimes();
    waitForReplies();
    EXPECT_EQ(record.getSC_CurTTStageResetTimes(), 3);
    EXPECT_EQ(record.getSC_MaxTTStageResetTimes(), 4);
    // The 9 comes with a refusal and must be ignored.
    replies["towerGetResetTimes"] = R"(1001{"curTTStageResetTimes": 9})";
    WebServers::refreshTowerResetTimes();
    waitForReplies();
    EXPECT_EQ(record.getSC_CurTTStageResetTimes(), 3);
}

TEST_F(ServerSessionRecordTest, RecordsKeepTheirIdWhenTheirAccountIsRenamed) {
    // The number in the middle is -1 as long as no server has been entered.
    EXPECT_EQ(servers().getCurrentRecordId(), "zipRecord_-1_an");
    // Prefix and server number are kept and only the account is exchanged: record_2_old becomes
    // record_2_an. A text without these parts stays as it is.
    for (const auto& [id, expected] : {std::pair("record_2_old", "record_2_an"),
                                       {"zipRecord_2_an", "zipRecord_2_an"},
                                       {"plain", "plain"}}) {
        servers().loadRecordIdFromRecordId(id);
        EXPECT_EQ(servers().getCurrentRecordId(), expected);
    }
    EXPECT_EQ(WebServers::parseAccountIdFromRecordId("record_2_old"), "old");
    EXPECT_EQ(WebServers::parseAccountIdFromRecordId("plain"), "plain");
    // What is a record id already comes back unchanged; a bare account gets the prefix and the -1
    // for no server.
    EXPECT_EQ(getOriRecordIdByOriAccount("record_2_old"), "record_2_old");
    EXPECT_EQ(getOriRecordIdByOriAccount("an"), "record_-1_an");
}

}  // namespace Orvanta
