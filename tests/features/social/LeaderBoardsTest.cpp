#include "config/ConfigDataManager.h"
#include "features/social/ranks/LeaderBoardDataManager.h"
#include "features/social/ranks/OnlineFakePlayerMgr.h"
#include "features/social/ranks/OnlineLeaderBoardMgr.h"
#include "features/social/ranks/RankUIDataManager.h"
#include "support/ServerTest.h"

namespace Orvanta {
namespace {

// A source whose pages the test lets come.
class HeldPages : public ILeaderBoardImp {
public:
    void getGlobalLeaderBoardData(Text boardId, int start, int count, const RowsDone& done) override {
        pages.push_back([=] {
            std::vector<LeaderBoardData> rows;
            for (int rank = start + 1; rank <= start + count; ++rank) rows.push_back({.rank = rank});
            done(boardId, rows, true);
        });
    }
    void getCurPlayerData(const RowDone& done) override { done({}, false); }
    void reportScore(int, Text, Text, const ReportDone&) override { ++reports; }
    bool isLoggedIn() const override { return true; }

    std::deque<std::function<void()>> pages;
    int reports = 0;
};

class LeaderBoardsTest : public ServerTest, public IRankUIDataObserver {
protected:
    LeaderBoardsTest() {
        LeaderBoardDataManager::getInstance()->setCurImp(std::unique_ptr<HeldPages>(source));
        ranks.AddObserver(this);
    }
    void OBS_OnRankRefresh(const std::string&, const std::vector<LeaderBoardData>& rows, int shown) override {
        sizes.push_back(rows.size());
        version = shown;
    }
    void deliverPages() {
        for (; !source->pages.empty(); source->pages.pop_front()) source->pages.front()();
    }
    void answerWithRows(int count) {
        std::string rows;
        for (int i = 0; i < count; ++i)
            rows += (i ? "," : "") +
                    (R"({"recordId": "r)" + std::to_string(sent.size() * 100 + i) + R"(", "name": "n)" +
                     std::to_string(i) + R"(", "score": )" + std::to_string(100 - i) + "}");
        replies["getRankRange"] = R"(1000{"rankInfo": [)" + rows + "]}";
    }

    HeldPages* source = new HeldPages;
    RankUIDataManager ranks;
    std::vector<std::size_t> sizes;
    int version = 0;
};

TEST_F(LeaderBoardsTest, LoadsPagesUpToTheLimitAndKeepsThem) {
    ranks.setMaxSize(50);
    ranks.requestLeaderBoardDataVec("totalFight", 0);
    deliverPages();
    EXPECT_EQ(sizes, (std::vector<std::size_t>{20, 40, 50}));
    ranks.requestLeaderBoardDataVec("totalFight", version);
    step();
    EXPECT_EQ(sizes.size(), 4u);
    EXPECT_TRUE(source->pages.empty());
    ranks.requestLeaderBoardDataVec("totalFight", 0);
    EXPECT_EQ(source->pages.size(), 1u);
}

TEST_F(LeaderBoardsTest, APageOfABoardThatWasDroppedIsIgnored) {
    ranks.setMaxSize(20);
    ranks.loadRank("totalFight", true);
    ranks.clearLearderBoardTmpMap();
    ranks.loadRank("totalFight", true);
    deliverPages();
    EXPECT_EQ(sizes, std::vector<std::size_t>{20});
}

TEST_F(LeaderBoardsTest, ScoresAreNotReportedUnlessTheServerWantsThem) {
    ranks.reportScore(RankTypeEnum::AchPoint, 5);
    EXPECT_EQ(source->reports, 0);
}

TEST_F(LeaderBoardsTest, AnEventsBoardLoadsInPausesUntilAShortPage) {
    OnlineLeaderBoard& board = *OnlineLeaderBoardMgr::getInstance()->getLeaderBoard("event");
    answerWithRows(20);
    EXPECT_TRUE(board.requestRank(-5, 50));
    EXPECT_FALSE(board.requestRank(0, 10));
    answerWithRows(9);
    run(1.4f);
    EXPECT_EQ(sent.size(), 1u);
    run(10);
    EXPECT_EQ(sent.size(), 2u);
    ASSERT_EQ(board.rows.size(), 29u);
    EXPECT_EQ(board.rows.back().rank, 28);

    // As good as the second: it stays below that one.
    EXPECT_TRUE(board.updateScoreByNickname("n5", 99));
    EXPECT_EQ(board.rows[2].name, "n5");
    EXPECT_EQ(board.rows[2].rank, 2);
    EXPECT_FALSE(board.updateScoreByNickname("nobody", 1));
}

TEST_F(LeaderBoardsTest, DetailsAreAskedForOneAtATime) {
    OnlineFakePlayerMgr players;
    EXPECT_FALSE(players.requestDetailInfo("rank", "ann", nullptr));
    const LeaderBoardData row{.recordId = "record_1_ann", .name = "Ann"};
    EXPECT_TRUE(players.insertRankIfHavent(row));
    EXPECT_FALSE(players.insertRankIfHavent(row));
    replies["getShowPlayerInfo"] = R"(1000{"power": 7})";
    EXPECT_TRUE(players.requestDetailInfo("rank", "ann", nullptr));
    EXPECT_FALSE(players.requestDetailInfo("rank", "bob", nullptr));
    waitForReplies();
    ASSERT_TRUE(players.getDetailInfo("ann"));
    EXPECT_EQ(players.getDetailInfo("ann")->name, "Ann");
    EXPECT_EQ(players.getDetailInfo("ann")->power, 7);
    EXPECT_TRUE(players.getPlayers("rank", -1).empty());
}

}  // namespace

}  // namespace Orvanta
