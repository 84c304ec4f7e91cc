#include "server/pending/BattleReport.h"

#include "engine/base/Clock.h"
#include "record/GameRecord.h"
#include "record/json/parsers/Reply.h"
#include "server/pending/BattleReportUpload.h"
#include "server/pending/CacheWebserversData.h"
#include "support/ServerTest.h"

namespace Orvanta {
namespace {

class BattleReportTest : public ServerTest {
protected:
    void SetUp() override {
        ServerTest::SetUp();
        setRecord(0);
    }
    void TearDown() override {
        CacheWebserversData::deleteInstance();
        ServerTest::TearDown();
    }
    static CacheWebserversData& waiting() { return *CacheWebserversData::getInstance(); }
    static std::string waits() { return waiting().getBattleReport().function; }

    void setRecord(int coins) {
        replies["getAllRecord"] =
            R"(1000{"gold": 7, "duelData": {"pveDuelCoin": )" + std::to_string(coins) + "}}";
    }
    void reportWin() {
        const BattleReport won{
            .function = "successDuel", .body = "{}", .numbers = {{"duelData/pveDuelCoin", 30}}};
        BattleReportUpload::send(
            won, [this](const std::string&) { heard += "read "; },
            [this](bool isAccepted) { heard += isAccepted ? "accepted " : "not accepted "; });
        waitForReplies();
    }
    void leaveOneBehind() {
        replies["successDuel"] = "";
        reportWin();
        tapButton("Btn1");
        heard.clear();
        sent.clear();
    }
    void buySkillPoint() {
        WebServers::buySkillPoint(
            [this](bool isOk, auto&&...) { heard += isOk ? "bought " : "not bought "; });
        waitForReplies();
    }
    std::string functions() const {
        std::string names;
        for (const Sent& request : sent) names += request.function + " ";
        return names;
    }

    std::string heard;
};

}  // namespace

TEST_F(BattleReportTest, IsKnownByWhatItChanges) {
    const BattleReport first{.stage = "stage3", .stars = 2};
    const BattleReport again{.numbers = {{"teamLevel", 4}, {"teamExp", 20}}};
    const BattleReport duel{.numbers = {{"duelData/pveDuelCharDataMap/1/leftHp", 0}}};
    for (const auto& [report, record, isIn] : std::vector<std::tuple<BattleReport, const char*, bool>>{
             {first, R"({"teamExp": 9, "recordInfos": {"stage3": {"passLevel": -1}}})", false},
             {first, R"({"recordInfos": {"stage3": {"passLevel": 1}}})", false},
             {first, R"({"recordInfos": {"stage3": {"passLevel": 2}}})", true},
             {first, R"({"recordInfos": {"stage3": {"passLevel": 3}}})", true},
             {first, "{}", false},
             {again, R"({"teamLevel": 4, "teamExp": 20})", true},
             {again, R"({"teamLevel": 4, "teamExp": 50})", false},
             {again, R"({"teamLevel": 3, "teamExp": 20})", false},
             {duel, R"({"duelData": {"pveDuelCharDataMap": {"1": {"leftHp": 0}}}})", true},
             {duel, R"({"duelData": {"pveDuelCharDataMap": {"1": {"leftHp": -1}}}})", false},
             {duel, "{}", false},
             {BattleReport(), "{}", false}})
        EXPECT_EQ(report.isIn(Reply(record)), isIn) << record;
}

TEST_F(BattleReportTest, CountsOnceWhateverAnswerComes) {
    struct Case {
        const char* answer;
        int coinsOnServer;
        const char* heard;
        const char* heardAfterGivingUp;
        const char* waits;
    };
    for (const Case& one : std::vector<Case>{{"1000{}", 0, "read accepted ", nullptr, ""},
                                             {"", 30, "accepted ", nullptr, ""},
                                             {"", 0, "", "not accepted ", "successDuel"},
                                             {"0001", 0, "", "not accepted ", "successDuel"},
                                             {"0002", 0, "", "not accepted ", "successDuel"},
                                             {"1001", 0, "", "not accepted ", ""}}) {
        SCOPED_TRACE(std::string(one.answer) + " " + std::to_string(one.coinsOnServer));
        heard.clear();
        sent.clear();
        replies["successDuel"] = one.answer;
        setRecord(one.coinsOnServer);
        reportWin();
        EXPECT_EQ(heard, one.heard);
        EXPECT_EQ(std::ranges::count(sent, "successDuel", &Sent::function), 1);
        if (one.heardAfterGivingUp) {
            tapButton("Btn1");
            waitForReplies();
            EXPECT_EQ(heard, one.heardAfterGivingUp);
        }
        EXPECT_EQ(openAlert(), nullptr);
        EXPECT_EQ(waits(), one.waits);
    }
}

TEST_F(BattleReportTest, GoesAgainOnlyAfterALookAtTheRecord) {
    replies["successDuel"] = replies["getAllRecord"] = "";
    reportWin();
    waitForReplies();
    setRecord(30);
    tapConfirm();
    waitForReplies();
    EXPECT_EQ(heard, "accepted ");
    EXPECT_EQ(std::ranges::count(sent, "successDuel", &Sent::function), 1);
}

TEST_F(BattleReportTest, ThatWaitsGoesBeforeTheNextDeed) {
    leaveOneBehind();
    replies["successDuel"] = "1000{}";
    buySkillPoint();
    EXPECT_EQ(functions(), "getAllRecord successDuel getAllRecord buySkillPoint ");
    EXPECT_EQ(heard, "bought ");
    EXPECT_EQ(GameRecord::getInstance()->m_saveGold, 7);
    EXPECT_EQ(waits(), "");
}

// What it has changed is no trace of a deed: the player reads of none, and the next tap counts.
TEST_F(BattleReportTest, ThatWaitedThroughAnOutageGoesAsWell) {
    replies["getAllRecord"] = "";
    leaveOneBehind();
    GameRecord::getInstance()->m_saveGold = 5;
    setRecord(0);
    replies["successDuel"] = "1000{}";
    buySkillPoint();
    EXPECT_EQ(heard, "bought ");
    EXPECT_EQ(std::ranges::count(sent, "successDuel", &Sent::function), 1);
    EXPECT_EQ(waits(), "");
}

TEST_F(BattleReportTest, ThatNobodyAnswersWaitsOnAndIsNotOverwritten) {
    leaveOneBehind();
    replies["getAllRecord"] = "";
    buySkillPoint();
    EXPECT_EQ(functions(), "getAllRecord ");
    EXPECT_EQ(waits(), "successDuel");
}

TEST_F(BattleReportTest, ThatTheServerNeverTakesCanBeDropped) {
    leaveOneBehind();
    replies["successDuel"] = "0002";
    buySkillPoint();
    EXPECT_EQ(functions(), "getAllRecord successDuel ");
    EXPECT_EQ(waits(), "successDuel");
    tapButton("Btn1");
    waitForReplies();
    EXPECT_EQ(waits(), "");
    sent.clear();
    buySkillPoint();
    EXPECT_EQ(functions(), "getAllRecord buySkillPoint ") << "the stars of the battle go";
}

}  // namespace Orvanta
