#include "server/pending/WaitingBattles.h"

#include "record/GameRecord.h"
#include "record/json/parsers/Reply.h"
#include "record/types/PveDuelStageData.h"
#include "server/pending/CacheWebserversData.h"
#include "server/pending/OpenOrders.h"
#include "server/pending/WaitingProgress.h"
#include "server/pending/WaitingUploads.h"
#include "support/ServerTest.h"

namespace Orvanta {
namespace {

class WaitingBattlesTest : public ServerTest {
protected:
    void SetUp() override {
        ServerTest::SetUp();
        WaitingProgress::change().m_marks.m_phone = "guide_reportOf_this";
        setRecord();
    }
    void TearDown() override {
        CacheWebserversData::deleteInstance();
        ServerTest::TearDown();
    }
    static CacheWebserversData& waiting() { return *CacheWebserversData::getInstance(); }
    static std::string waits() {
        std::string functions;
        for (const BattleReport& battle : WaitingBattles::getInstance()->list())
            functions += battle.function + " ";
        return functions;
    }

    // The other phone has reported something, and this one what is in doubt or goes next.
    void setRecord(bool hasArrived = false) {
        ReportMarks& marks = WaitingProgress::getInstance()->m_marks;
        const int mark = hasArrived ? marks.next() : marks.m_last;
        const char* own = mark == 0   ? ""
                          : mark == 1 ? R"("guide_reportOf_thisa": true,)"
                                      : R"("guide_reportOf_thisb": true,)";
        replies["getAllRecord"] = std::string(R"(1000{"gold": 7, "guideStatusMap": {)") + own +
                                  R"("guide_reportOf_otherb": true}})";
    }

    void report(const BattleReport& battle = {}, const std::string& function = "stage/success",
                const std::string& body = "{}") {
        ServerRequest(
            function, body, {Failure::retryAlways, battle}, [this](const std::string&) { heard += "read "; },
            std::function([this](bool isOk) { heard += isOk ? "accepted " : "not accepted "; }))
            .send();
        waitForReplies();
    }
    // While nobody answers.
    void leaveOneBehind(const BattleReport& battle = {}, const std::string& function = "stage/success",
                        const std::string& body = "{}") {
        replies[function] = replies["getAllRecord"] = "";
        report(battle, function, body);
        waitForReplies();
        tapButton("Btn1");
        replies.erase(function);
        heard.clear();
        sent.clear();
    }
    void buySkillPoint() {
        WebServers::buySkillPoint(
            [this](bool isOk, auto&&...) { heard += isOk ? "bought " : "not bought "; });
        run(2);
    }
    std::string functions() const {
        std::string names;
        for (const Sent& request : sent) names += request.function + " ";
        return names;
    }
    const std::string& bodyOf(const std::string& function) const {
        return std::ranges::find(sent, function, &Sent::function)->body;
    }

    std::string heard;
};

}  // namespace

TEST_F(WaitingBattlesTest, CountOnceWhateverAnswerComes) {
    struct Case {
        const char* answer;
        bool hasArrived;
        const char* heard;
        const char* heardAfterGivingUp;
        const char* waits;
    };
    for (const Case& one : std::vector<Case>{{"1000{}", true, "read accepted ", nullptr, ""},
                                             {"", true, "accepted ", nullptr, ""},
                                             {"", false, "", "not accepted ", "stage/success "},
                                             {"0001", false, "", "not accepted ", "stage/success "},
                                             {"0002", false, "", "not accepted ", "stage/success "},
                                             {"1001", false, "", "not accepted ", ""}}) {
        SCOPED_TRACE(std::string(one.answer) + (one.hasArrived ? " arrived" : ""));
        WaitingBattles::deleteInstance();
        heard.clear();
        sent.clear();
        replies["stage/success"] = one.answer;
        setRecord(one.hasArrived);
        report();
        EXPECT_EQ(heard, one.heard);
        EXPECT_EQ(std::ranges::count(sent, "stage/success", &Sent::function), 1);
        if (one.heardAfterGivingUp) {
            tapButton("Btn1");
            waitForReplies();
            EXPECT_EQ(heard, one.heardAfterGivingUp);
        }
        EXPECT_EQ(openAlert(), nullptr);
        EXPECT_EQ(waits(), one.waits);
    }
}

TEST_F(WaitingBattlesTest, GoAgainOnlyAfterALookAtTheRecord) {
    replies["stage/success"] = replies["getAllRecord"] = "";
    report();
    waitForReplies();
    // A server in trouble says nothing about the report.
    replies["getAllRecord"] = "0002";
    tapConfirm();
    waitForReplies();
    setRecord(true);
    tapConfirm();
    waitForReplies();
    EXPECT_EQ(heard, "accepted ");
    EXPECT_EQ(std::ranges::count(sent, "stage/success", &Sent::function), 1);
}

// Else nobody could tell afterwards which of the kills the server has.
TEST_F(WaitingBattlesTest, TellNoCounterWhoseUploadIsInDoubt) {
    const auto kills = [](int count) {
        WaitingProgress::change().m_tmpCacheStatisticsMap["statistics_killEnemyNum"] = count;
    };
    kills(6);
    replies["uploadStatisticsData"] = "";
    WaitingUploads::getInstance()->send(WaitingUploads::Part::counters, nullptr);
    waitForReplies();
    kills(15);
    sent.clear();
    replies["getAllRecord"] = R"(1000{"statistics_killEnemyNum": 6})";
    replies["stage/success"] = "1001";
    report();
    EXPECT_EQ(functions(), "getAllRecord stage/success ");
    EXPECT_EQ(WaitingProgress::getInstance()->m_tmpCacheStatisticsMap.at("statistics_killEnemyNum"), 15);
    EXPECT_EQ(WaitingProgress::getInstance()->m_counters.heard.at("statistics_killEnemyNum"), 6);
}

// Equal stars, with the other phone, are no trace of this win.
TEST_F(WaitingBattlesTest, AreKnownByTheirMarkAndElseByWhatTheyChange) {
    const BattleReport won{.stage = "stage3", .stars = 2};
    const BattleReport again{.numbers = {{"teamLevel", 4}, {"teamExp", 20}}};
    for (
        const auto& [battle, record, isIn] : std::vector<std::tuple<BattleReport, const char*, bool>>{
            {won,
             R"({"recordInfos": {"stage3": {"passLevel": 2}}, "guideStatusMap": {"guide_reportOf_otherb": true}})",
             false},
            {won, R"({"recordInfos": {"stage3": {"passLevel": 2}}})", true},
            {won, R"({"recordInfos": {"stage3": {"passLevel": 1}}})", false},
            {again, R"({"teamLevel": 4, "teamExp": 20})", true},
            {again, R"({"teamLevel": 4, "teamExp": 20, "guideStatusMap": {"guide_reportOf_otherb": true}})",
             false},
            {again, R"({"teamLevel": 4, "teamExp": 50})", false}}) {
        WaitingBattles::deleteInstance();
        WaitingProgress::change().m_marks = {};
        leaveOneBehind(battle);
        replies["getAllRecord"] = std::string("1000") + record;
        buySkillPoint();
        EXPECT_EQ(functions(),
                  std::string(isIn ? "getAllRecord " : "getAllRecord stage/success getAllRecord ") +
                      "buySkillPoint ")
            << record;
        EXPECT_EQ(waits(), "");
    }
}

// The other phone robs the same player's other mine in the same minute.
TEST_F(WaitingBattlesTest, ARobberyIsKnownByTheMineThatNamesItsThief) {
    WebServers::getInstance()->setAccountName("ayla");
    for (const auto& [mine, times] : {std::pair("1", 0), {"2", 1}}) {
        WaitingBattles::deleteInstance();
        leaveOneBehind({}, "oreGetStealReward", R"({"user_id": "mira", "ore_id": 1, "is_win": 1})");
        setRecord();
        replies["oreInfo"] = std::string(R"(1000{"info": {")") + mine + R"(": {"thieves": {"ayla": 200}}}})";
        buySkillPoint();
        EXPECT_EQ(std::ranges::count(sent, "oreGetStealReward", &Sent::function), times);
        EXPECT_EQ(waits(), "");
    }
}

// By then the mine has been worked anew, and names nobody.
TEST_F(WaitingBattlesTest, ARobberyOfYesterdayIsKnownByTheLog) {
    for (const auto& [event, times] : {std::pair(3, 0), {4, 1}}) {
        WaitingBattles::deleteInstance();
        leaveOneBehind({.opponent = "Mira"}, "oreGetStealReward",
                       R"({"user_id": "mira", "ore_id": 1, "is_win": 1})");
        setRecord();
        replies["oreInfo"] = R"(1000{"info": {"1": {}}})";
        replies["oreStealLog"] = R"(1000{"steal_log": [{"name": "Mira", "event": )" + std::to_string(event) +
                                 R"(, "time": )" +
                                 std::to_string(WaitingBattles::getInstance()->list().back().sentAt) + "}]}";
        clock_control::advance(24 * 3600);
        buySkillPoint();
        EXPECT_EQ(std::ranges::count(sent, "oreGetStealReward", &Sent::function), times);
        EXPECT_EQ(waits(), "");
    }
}

// The log shows a fight like this one, with the other phone.
TEST_F(WaitingBattlesTest, ThatAServerInTroubleHasntTakenGoAgainWhateverItShows) {
    // The last record may have been slow, and the game's clock is late by as much.
    for (const auto& [answer, age, times] : {std::tuple("0002", 1, 1), {"", 1, 0}, {"", 10, 0}}) {
        replies["commitPvpResult"] = answer;
        replies["getFightLogMap"] = "";
        report({.opponent = "Mira"}, "commitPvpResult", R"({"selfScore": 3})");
        tapButton("Btn1");
        sent.clear();
        replies = {{"getFightLogMap", R"(1000{"logMap": {"7": {"existTime": )" + std::to_string(age) +
                                          R"(, "oppData": {"name": "Mira"}, "score1": 3}}})"}};
        setRecord();
        buySkillPoint();
        EXPECT_EQ(std::ranges::count(sent, "commitPvpResult", &Sent::function), times) << answer;
        EXPECT_EQ(waits(), "");
    }
}

TEST_F(WaitingBattlesTest, GoInTheirOrderBeforeTheNextDeed) {
    leaveOneBehind({}, "stage/success", R"({"stageName": "stage11"})");
    leaveOneBehind({}, "stage/success", R"({"stageName": "stage12"})");
    setRecord();
    GameRecord::getInstance()->m_saveGold = 5;
    buySkillPoint();
    EXPECT_EQ(functions(),
              "getAllRecord stage/success getAllRecord stage/success getAllRecord buySkillPoint ");
    EXPECT_NE(sent[1].body.find("stage11"), std::string::npos);
    EXPECT_NE(sent[3].body.find("stage12"), std::string::npos);
    EXPECT_EQ(heard, "bought ");
    EXPECT_EQ(GameRecord::getInstance()->m_saveGold, 7);
    EXPECT_EQ(waits(), "");
}

TEST_F(WaitingBattlesTest, ThatNobodyAnswersWaitOnAlsoForTheNextLogin) {
    leaveOneBehind();
    buySkillPoint();
    EXPECT_EQ(functions(), "getAllRecord ");
    waiting().load();
    EXPECT_EQ(waits(), "stage/success ");
    EXPECT_TRUE(WaitingBattles::getInstance()->isAnyLate());
}

// The server has it, but its answer is lost once more.
TEST_F(WaitingBattlesTest, GoLateOnlyAfterALookAtTheRecord) {
    for (const char* function : {"successDuel", "towerFightSuccess"}) {
        SCOPED_TRACE(function);
        WaitingBattles::deleteInstance();
        leaveOneBehind({}, function);
        setRecord();
        replies[function] = "";
        buySkillPoint();
        ModuleUI::clearAllWindow();
        sent.clear();
        buySkillPoint();
        ModuleUI::clearAllWindow();
        EXPECT_TRUE(functions().starts_with("getAllRecord ")) << functions();
    }
}

// As when the player wants to leave the game during the login that reports them.
TEST_F(WaitingBattlesTest, GoOnceThoughTwoSendThem) {
    leaveOneBehind({}, "successDuel");
    for (int times = 0; times < 2; ++times)
        WaitingBattles::getInstance()->sendNext([](WaitingBattles::Outcome, const ServerReply&) {});
    waitForReplies();
    EXPECT_EQ(functions(), "successDuel ");
    EXPECT_EQ(waits(), "");
}

TEST_F(WaitingBattlesTest, ThatTheServerNeverTakesCanBeDropped) {
    leaveOneBehind();
    setRecord();
    replies["stage/success"] = "0002";
    buySkillPoint();
    EXPECT_EQ(functions(), "getAllRecord stage/success ");
    EXPECT_EQ(waits(), "stage/success ");
    tapButton("Btn1");
    waitForReplies();
    EXPECT_EQ(waits(), "");
    sent.clear();
    buySkillPoint();
    EXPECT_EQ(functions(), "getAllRecord buySkillPoint ") << "the stars of the battle go";
}

TEST_F(WaitingBattlesTest, ThatTheServerRefusesEndWithWords) {
    leaveOneBehind();
    setRecord();
    replies["stage/success"] = "1001";
    buySkillPoint();
    EXPECT_TRUE(WaitingBattles::getInstance()->isVictoryLost());
    EXPECT_EQ(waits(), "");
    EXPECT_EQ(heard, "bought ");
}

// It may have credited one that the game hasn't heard of.
TEST_F(WaitingBattlesTest, LeaveTheNumberOfPaymentsToTheServerWhileOneIsOpen) {
    OpenOrders::getInstance()->awaitAnswer({0, {{"ItemId", "gold60"}, {"orderId", "A2"}}});
    WaitingProgress::change().m_tmpCacheStatisticsMap = {{"statistics_chargeTimes", 1},
                                                         {"statistics_deadTimes", 2}};
    report();
    const auto told = Reply(bodyOf("stage/success")).get<std::map<std::string, int>>("statisMap");
    EXPECT_TRUE(told.contains("statistics_deadTimes"));
    EXPECT_FALSE(told.contains("statistics_chargeTimes"));
}

// Ids and totals are those of the record that has just come, and progress goes by itself.
TEST_F(WaitingBattlesTest, FitIntoARecordThatHasChanged) {
    WaitingProgress::change().m_tmpCacheStatisticsMap["statistics_killEnemyNum"] = 1;
    leaveOneBehind({.treasures = 1}, "stage/success", R"({"curUnlockSkillIdx": 2, "itemMap": {"potion": -2},
        "equipMap": {"50": {"infoId": "helmet", "id": 50, "chId": 9}, "51": {"infoId": "coat", "id": 51}},
        "equipSn": 52, "characterEntMap": {"9": {"infoId": "Bram", "id": 9, "equipMap": {"0": 50}}},
        "characterEntSn": 10, "achMap": {"4500": {"processCount": 3}}, "dayMissionMap": {"stages": {"isClaimed": true}},
        "guideStatusMap": {"guide_completed": true}})");
    replies["getAllRecord"] = R"(1000{"statistics_findTreasureTimes": 8, "statistics_killEnemyNum": 5000,
        "curUnlockSkillIdx": 3, "itemMap": {"potion": 1}, "equipMap": {"50": {"infoId": "ring", "id": 50}},
        "equipSn": 51, "characterEntMap": {"9": {"infoId": "Wen", "id": 9}}, "characterEntSn": 10,
        "guideStatusMap": {"guide_win_7": true}})";
    buySkillPoint();
    const Reply told(bodyOf("stage/success"));
    const auto pieces = told.get<std::map<int, EquipData>>("equipMap");
    ASSERT_EQ(pieces.size(), 2u);
    EXPECT_EQ(pieces.at(51).m_infoId, "coat");
    EXPECT_EQ(pieces.at(52).m_infoId, "helmet");
    EXPECT_EQ(pieces.at(52).m_equipCharInstanceId, 10);
    EXPECT_EQ(told.get("equipSn", 0), 53);
    const auto heroes = told.get<std::map<int, CharacterData>>("characterEntMap");
    EXPECT_EQ(heroes.at(10).m_saveEquipInstanceIdMap.at(CharacterEquipType(0)), 52);
    EXPECT_EQ(told.object("itemMap").get("potion", 0), -1);
    for (const char* progress : {"achMap", "dayMissionMap"}) EXPECT_FALSE(told.object(progress)) << progress;
    EXPECT_EQ(told.get("curUnlockSkillIdx", -1), -1);
    auto counters = told.get<std::map<std::string, int>>("statisMap");
    EXPECT_EQ(counters["statistics_findTreasureTimes"], 9);
    EXPECT_EQ(counters.size(), 1u);
    // A server may take this for the whole tutorial.
    EXPECT_TRUE(told.object("guideStatusMap").get("guide_win_7", false));
}

TEST_F(WaitingBattlesTest, LeaveNoSecondHeroWhereTheOtherPhoneHasWonOne) {
    leaveOneBehind({}, "stage/success", R"({"equipMap": {"50": {"infoId": "coat", "id": 50, "chId": 9}},
        "equipSn": 51, "characterEntMap": {"9": {"infoId": "Bram", "id": 9}}, "characterEntSn": 10})");
    replies["getAllRecord"] = R"(1000{"characterEntMap": {"7": {"infoId": "Bram", "id": 7}}})";
    buySkillPoint();
    EXPECT_EQ(bodyOf("stage/success").find("Bram"), std::string::npos);
    EXPECT_EQ(bodyOf("stage/success").find("coat"), std::string::npos);
}

// The game's own record has this very win.
TEST_F(WaitingBattlesTest, OfADuelAreJudgedByTheServersLadder) {
    GameRecord& player = *GameRecord::getInstance();
    player.setCurDuelLevel(3);
    player.m_pveDuelStageDataMap[3].bossDataList = {{.bossLeftHp = 0}};
    replies["successDuel"] = "0002";
    report({}, "successDuel");
    tapButton("Btn1");
    replies = {{"getAllRecord", R"(1000{"duelData": {"curDuelLevel": 3,
        "pveDuelStageDataMap": {"3": {"bossDataList": [{"bossLeftHp": 9}]}}}})"}};
    sent.clear();
    buySkillPoint();
    EXPECT_EQ(std::ranges::count(sent, "successDuel", &Sent::function), 1);
    EXPECT_FALSE(WaitingBattles::getInstance()->isVictoryLost());
}

// It would wound the new day's, too.
TEST_F(WaitingBattlesTest, OfTheDayThatMayHaveArrivedEndWithIt) {
    for (const auto& [answer, times] : {std::pair("", 0), {"0002", 1}}) {
        replies["reportFortStageResult"] = answer;
        report({}, "reportFortStageResult");
        tapButton("Btn1");
        clock_control::advance(24 * 3600);
        replies.clear();
        sent.clear();
        setRecord();
        buySkillPoint();
        EXPECT_EQ(std::ranges::count(sent, "reportFortStageResult", &Sent::function), times);
        EXPECT_FALSE(WaitingBattles::getInstance()->isVictoryLost());
        EXPECT_EQ(waits(), "");
    }
}

// By the level that the player stands on, and how often the ladder was set back today.
TEST_F(WaitingBattlesTest, EndWithTheLadderTheyBelongTo) {
    constexpr char kWon[] = "successDuel", kLost[] = "failDuel";
    for (const auto& [function, ladder, calls, hasWords] :
         std::vector<std::tuple<const char*, const char*, int, bool>>{
             {kWon, R"("curDuelLevel": 3, "curPveDuelResetTimes": 2)", 1, false},
             {kWon, R"("curDuelLevel": 4, "curPveDuelResetTimes": 2)", 0, false},
             {kWon, R"("curDuelLevel": 3, "curPveDuelResetTimes": 1)", 0, true},
             {kWon, R"("curDuelLevel": 1, "curPveDuelResetTimes": 2)", 0, true},
             {kLost, R"("curDuelLevel": 3, "curPveDuelResetTimes": 2)", 1, false},
             {kLost, R"("curDuelLevel": 3, "curPveDuelResetTimes": 1)", 0, false}}) {
        SCOPED_TRACE(std::string(function) + ladder);
        WaitingBattles::deleteInstance();
        GameRecord::getInstance()->setCurDuelLevel(3);
        GameRecord::getInstance()->setCurPveDuelResetTimes(2);
        leaveOneBehind({}, function, R"({"pveDuelCharDataMap": {"1": {"id": 1, "leftHp": 0}}})");
        replies["getAllRecord"] = std::string(R"(1000{"duelData": {)") + ladder + "}}";
        buySkillPoint();
        EXPECT_EQ(std::ranges::count(sent, function, &Sent::function), calls);
        EXPECT_EQ(WaitingBattles::getInstance()->isVictoryLost(), hasWords);
        EXPECT_EQ(waits(), "");
    }
}

}  // namespace Orvanta
