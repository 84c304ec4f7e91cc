#include "engine/scene/Scene.h"
#include "engine/ui/ListView.h"
#include "features/social/profile/OnlinePlayerInfoLayer.h"
#include "features/social/ranks/LeaderBoardDataManager.h"
#include "features/social/ranks/RankUI.h"
#include "features/social/ranks/RankUIListNode.h"
#include "journeys/social/SocialJourney.h"
#include "journeys/support/NewRecords.h"

namespace Orvanta {
namespace {

class Ranks : public SocialJourney {
protected:
    void openLongRanking() {
        for (int i = 0; i < 15; ++i)
            changeOnServer([i](Value& player) { player["recordName"] = "Guest" + std::to_string(i); },
                           "guest" + std::to_string(i));
        enterTown();
        tap("rankBtn");
        waitUntil([this] { return countRows("listView") == 27; });
    }
};

TEST_F(Ranks, ShowEveryPageAndTheOwnPlace) {
    openLongRanking();
    EXPECT_EQ(Screen::findAll("medal").size(), 3u);
    EXPECT_EQ(numberOf("myRankNode"), LeaderBoardDataManager::getInstance()->m_curPlayerData.rank);
    EXPECT_GT(numberOf("myRankNode"), 0);

    tap("rankTypeNode_2");
    EXPECT_TRUE(isShown("guild-node/id_rank_place"));
    tap("rankTypeNode_1");
    waitUntil([this] { return countRows("listView") == 27; });
    EXPECT_EQ(countCalls("quinmark_getGlobalLeaderBoardData"), 3);
}

TEST_F(Ranks, StayWhereTheyWereScrolledToAfterANap) {
    openLongRanking();
    auto& list = find<ListView>("listView");
    list.jumpToPercentVertical(90);
    const int boards = countCalls("quinmark_getGlobalLeaderBoardData");
    skipTime(400);
    wait(3);
    EXPECT_NEAR(find<ListView>("listView").getPercentVertical(), 90, 1);
    EXPECT_EQ(countRows("listView"), 27);
    EXPECT_GT(countCalls("quinmark_getGlobalLeaderBoardData"), boards);
}

TEST_F(Ranks, OneThumbsUpADay) {
    enterTown();
    const int copper = record().m_saveCopper;
    tap("rankBtn");
    wait(1);
    scrollTo(beside("Mira", "favorBtn"));
    tap(beside("Mira", "favorBtn"));
    EXPECT_EQ(record().m_saveCopper, copper + 500);

    logInAgain();
    EXPECT_EQ(record().m_saveCopper, copper + 500);
    tap("rankBtn");
    wait(1);
    EXPECT_EQ(Screen::findAll("yizanSpr").size(), 1u);
    scrollTo(beside("Bram", "favorBtn"));
    tap(beside("Bram", "favorBtn"));
    EXPECT_TRUE(sees("One thumbs-up a day."));
    EXPECT_EQ(countCalls("thumbUp"), 1);
}

TEST_F(Ranks, LeadToAPlayersCard) {
    enterTown();
    tap("rankBtn");
    wait(1);
    scrollTo(beside("Mira", "icon-btn"));
    const int power = numberOf(beside("Mira", "power-label"));
    tap(beside("Mira", "icon-btn"));
    EXPECT_EQ(textOf("idText"), "Mira");
    EXPECT_EQ(numberOf("scoreText2"), power);
    tap("add-friend-btn");
    EXPECT_TRUE(sees("Mira is your friend now."));
    tap("close-btn");
    tap(beside("Mira", "icon-btn"));
    EXPECT_FALSE(isShown("add-friend-btn"));
}

TEST_F(Ranks, ACardAndItsRowShowTheNewerPower) {
    enterTown();
    tap("rankBtn");
    wait(1);
    scrollTo(beside("Hazel", "icon-btn"));
    tap(beside("Hazel", "icon-btn"));
    const int before = numberOf("scoreText2");
    tap("close-btn");
    changeOnServer(
        [](Value& player) {
            player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{1, 2, 3};
        },
        "other");
    tap(beside("Hazel", "icon-btn"));
    EXPECT_GT(numberOf("scoreText2"), before);
    const int now = numberOf("scoreText2");
    tap("close-btn");
    EXPECT_EQ(numberOf(beside("Hazel", "power-label")), now);
}

TEST_F(Ranks, ANameWithATagShowsAsItIsWritten) {
    enterTown();
    changeOnServer([](Value& player) { player["recordName"] = "[b]Hazel"; }, "other");
    tap("rankBtn");
    wait(1);
    scrollTo(beside("[b]Hazel", "icon-btn"));
    tap(beside("[b]Hazel", "icon-btn"));
    tap("add-friend-btn");
    EXPECT_TRUE(sees("[b]Hazel is your friend now."));
}

TEST_F(Ranks, AThumbsUpThatIsNeverAnsweredBlocksNoneInTheNextWindow) {
    enterTown();
    failOnServer("thumbUp", "1001:1");
    tap("rankBtn");
    tap(beside("Mira", "favorBtn"));
    EXPECT_TRUE(sees("That didn't work."));
    EXPECT_FALSE(isShown("yizanSpr"));

    logInAgain();
    tap("rankBtn");
    tap(beside("Mira", "favorBtn"));
    waitFor("yizanSpr");
}

TEST_F(Ranks, TheListComesToRestOnAWholeRow) {
    enterTown();
    tap("rankBtn");
    wait(1);
    auto& list = find<ListView>("listView");
    const float top = Screen::middleOf(*list.getItem(0)).y;
    const float pitch = top - Screen::middleOf(*list.getItem(1)).y;
    drag("listView", {0, 1.8f * pitch}, 2);
    wait(2);
    EXPECT_NEAR(Screen::middleOf(*list.getItem(2)).y, top, 2);
}

TEST_F(Ranks, WithoutABoardTheWindowSaysSoAndGoes) {
    enterTown();
    LeaderBoardDataManager::getInstance()->setCurImp(nullptr);
    tap("rankBtn");
    waitFor("Nobody is ranked yet.");
    bringNews();
    tap("OK");
    EXPECT_FALSE(topWindow());
    tap("mailBtn");
}

TEST_F(Ranks, TheOlderRowShowsMedalOrNumber) {
    enterTown();
    RankUIListNode* row = RankUIListNode::create(4, "UI/avatar/WOLF_1.png", "Odo", "120");
    director().runningScene()->addChild(row, 0, "olderRow");
    EXPECT_EQ(textOf("olderRow"), "4 Odo 120");
    row->setContent(2, "", "Odo", "130");
    EXPECT_EQ(textOf("olderRow"), "Odo 130");
    EXPECT_TRUE(isShown("medal"));
}

}  // namespace

}  // namespace Orvanta
