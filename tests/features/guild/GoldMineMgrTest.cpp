/*
 * Checks the gold mine manager against canned server replies. A test stores a reply under the
 * request's name, sends the request, waits, and then reads the manager's mines, guard slots or
 * log. Replies are merged into what is already there, and requests can be refused while another
 * runs or while the data is fresh, so the order of calls within a test matters.
 */
#include "features/guild/goldmine/GoldMineMgr.h"
#include "record/GameRecord.h"
#include "record/json/parsers/Reply.h"
#include "support/ServerTest.h"

namespace Orvanta {

namespace {

class GoldMineMgrTest : public ServerTest {
protected:
    void TearDown() override {
        GameRecord::clearAll();
        ServerTest::TearDown();
    }

    // The true makes the fetch go out even while the data is fresh, so a test can load several
    // replies in a row.
    void fetchOwn(const std::string& body) {
        replies["oreInfo"] = "1000" + body;
        mines.reqSelfMineData(true, nullptr);
        waitForReplies();
    }

    std::vector<int> guard() {
        std::vector<int> ids;
        for (const GoldMineDefendData& slot : mines.getDefendDatas()) ids.push_back(slot.ch_id);
        return ids;
    }

    GoldMineMgr mines;
};

}  // namespace

TEST_F(GoldMineMgrTest, ReadsItsTablesFromTheOnlineConfiguration) {
    mines.loadOnlineConfig(
        Reply(R"({"goldMineVariableList": [{"id": "stealNumber", "value": 3.9}], "goldMineList": [
        {"id": 1, "level": "1", "goldMiningTime": 30, "hirePrice": 50, "upgradeItem1": "a", "number1": 2, "upgradeItem2": "b", "number2": 1},
        {"id": 1, "level": 2, "upgradeItem1": "", "number1": 5, "upgradeItem2": "b", "number2": 0}]})")
            .json());
    // An object in place of the list is ignored, so the rows loaded before stay and level 3 is not
    // found.
    mines.loadOnlineConfig(Reply(R"({"goldMineList": {"id": 1, "level": 3}})").json());
    EXPECT_EQ(mines.getMineLevelCfg(1, 1).goldMiningTime, 1800);
    EXPECT_EQ(mines.getMineLevelCfg(1, 1).upgradeItems, (std::vector<Ingredient>{{"a", 2}, {"b", 1}}));
    // An empty name or a number of 0 leaves an ingredient out.
    EXPECT_TRUE(mines.getMineLevelCfg(1, 2).upgradeItems.empty());
    EXPECT_EQ(mines.getMineLevelCfg(1, 3).level, 0);

    // The allowance 3.9 is read as 3, so one steal leaves 2, and more steals than allowed leave 0
    // instead of a negative count.
    for (const auto& [made, left] : {std::pair{1, 2}, {7, 0}}) {
        fetchOwn(R"({"info": {"1": {"level": 1}}, "steal_times": )" + std::to_string(made) + "}");
        EXPECT_EQ(mines.getLeftStealCount(), left);
    }
    for (const int copper : {50, 51}) {
        GameRecord::getInstance()->m_saveCopper = copper;
        EXPECT_EQ(mines.enoughMoneyForHireMining(1), copper > 50);
    }
}

TEST_F(GoldMineMgrTest, AReplyReplacesTheMinesAndSlotsThatItNames) {
    EXPECT_FALSE(mines.canClaim(1) || mines.isGetMineData(""));
    fetchOwn(
        R"({"guard": [7, 9, 4, 5, 6], "info": {"1": {"level": 2, "end_time": 5, "impress": ["odo"]}, "2": {"level": 3}}})");
    EXPECT_TRUE(mines.isBadFriend(1, "odo") && mines.canClaim(1));
    // Just three guard slots are kept, and a shorter list overwrites from the front: 7, 9, 4
    // becomes 8, 9, 4. Mine 1 is replaced as a whole and loses its end time; mine 2 is not named
    // and stays.
    fetchOwn(R"({"guard": [8], "info": {"1": {"impress": "odo"}}})");
    EXPECT_EQ(guard(), (std::vector{8, 9, 4}));
    EXPECT_FALSE(mines.isBadFriend(1, "odo") || mines.canClaim(1));
    EXPECT_EQ(mines.getMineData(2).level, 3);
}

TEST_F(GoldMineMgrTest, OneRequestAtATimeAndFreshMinesAreNotFetchedAgain) {
    int refusals = 0;
    const auto count = [&](bool isOk) { refusals += !isOk; };
    EXPECT_TRUE(mines.reqSelfMineData(false, count));
    EXPECT_FALSE(mines.reqMiningBySelf(1, count));
    EXPECT_TRUE(mines.reqLog());
    waitForReplies();
    EXPECT_FALSE(mines.reqSelfMineData(false, count));
    EXPECT_TRUE(mines.reqOnlineMineData("odo", count));
    waitForReplies();
    EXPECT_FALSE(mines.reqOnlineMineData("odo", count));
    // Each of the three refused calls reports false through the callback, and the accepted ones
    // must not.
    EXPECT_EQ(refusals, 3);
    EXPECT_EQ(sent.size(), 3u);
}

TEST_F(GoldMineMgrTest, AStealFromAStrangerWritesIntoNoSharedRecord) {
    replies["oreSteal"] = R"(1000{"info": {"level": 4}})";
    mines.reqSteal("odo", 1);
    waitForReplies();
    // Neither player's mines were fetched, so a shared fallback record would show the level 4 of
    // odo's mine here.
    EXPECT_EQ(mines.getMineData("lark", 1).level, 0);
    EXPECT_EQ(mines.getStealCopper(), 0);
}

TEST_F(GoldMineMgrTest, ALostImpressmentIsRememberedUnlessTheReplyHasTheMine) {
    for (const auto& [reply, isBad] : {std::pair{R"(1000{"ore_info": {}})", false}, {"1000{}", true}}) {
        replies["oreImpressMiningReport"] = reply;
        mines.reqMiningPillageReport(1, "odo", false, nullptr);
        waitForReplies();
        EXPECT_EQ(mines.isBadFriend(1, "odo"), isBad);
    }
    EXPECT_FALSE(mines.handleInbreakPvpShowResuilt(true) || mines.comeBackFromPvpResult());
}

TEST_F(GoldMineMgrTest, TheLogRunsBackwardsWithALineForExtraRewards) {
    replies["oreStealLog"] = R"(1000{"steal_log": [{"rewards": "Ore_2:1"}, {"event": 3}, {"event": 1}]})";
    mines.reqLog();
    waitForReplies();
    std::vector<int> kinds;
    for (const GoldMineLogData& line : mines.getLogDatas()) kinds.push_back(static_cast<int>(line.event));
    EXPECT_EQ(kinds, (std::vector{1, 3, 6, 1}));
}

}  // namespace Orvanta
