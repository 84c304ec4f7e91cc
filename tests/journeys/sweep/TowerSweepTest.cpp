#include "battle/ui/sweep/TowerSweepModel.h"
#include "battle/ui/sweep/TowerSweepUI.h"
#include "journeys/support/Journey.h"
#include "journeys/support/NewRecords.h"
#include "journeys/support/Town.h"
#include "modes/pve/PveMainScene.h"

namespace Orvanta {
namespace {

// A run on the first floor, of a player who has passed four.
class TowerSweep : public Journey {
protected:
    static constexpr int kCopper = 250 + 500 + 750 + 1000;
    static constexpr int kGold = 1 + 2 + 3 + 4;

    void SetUp() override {
        Journey::SetUp();
        enterAs("veteran", [](Value& player) { player["rcTowerMaxPassedFloorIdx"] = 3; });
        m_copper = copper();
        m_gold = gold();
        TowerSweepModel::getInstance()->startSweep([](bool isOk) {
            if (isOk) showWindow(TowerSweepUI::create());
        });
        waitFor("Floor 1");
    }

    void takeRewardsAndExpect(int reward) {
        waitFor("get-bwl", 60);
        wait(0.5f);
        look("done");
        tap("get-bwl");
        EXPECT_FALSE(topWindow<TowerSweepUI>());
        for (int login = 0; login < 2; ++login) {
            if (login > 0) logInAgain();
            EXPECT_EQ(copper(), m_copper + kCopper);
            EXPECT_EQ(gold(), m_gold + reward);
            EXPECT_FALSE(TowerSweepModel::getInstance()->hasSweep());
        }
    }

    int m_copper = 0;
    int m_gold = 0;
};

TEST_F(TowerSweep, RunsOutAndAsksAgainWhenItsEndFails) {
    failOnServer("towerSweepEnd", "1001:1");
    waitFor("Floor 3", 25);
    EXPECT_EQ(numberOf(beside("Copper", "TextIn")), 250 + 500);
    look("running");
    takeRewardsAndExpect(kGold);
    EXPECT_EQ(countCalls("towerSweepEnd"), 2);
}

TEST_F(TowerSweep, EndsAtOnceForGold) {
    const int price = numberOf("immed-hc-label-node");
    tap("immed-btn");
    takeRewardsAndExpect(kGold - price);
    EXPECT_EQ(countCalls("towerSweepEnd"), 0);
}

TEST_F(TowerSweep, GoesOnWhileThePlayerIsAway) {
    tap("hangup-bwl");
    skipTime(20);
    logInAgain();
    showWindow(TowerSweepUI::create());
    wait(0.5f);
    EXPECT_GE(numberOf("sweep-title-label-node"), 3);
    takeRewardsAndExpect(kGold);
}

TEST_F(TowerSweep, ItsRewardsStayUntilTheyAreTaken) {
    waitFor("get-bwl", 60);
    wait(1);
    changeOnServer([](Value& player) { player["copper"] = player["copper"].asInt() + 7; });
    m_copper += 7;
    bringNewRecord();
    EXPECT_EQ(numberOf(beside("Copper", "TextIn")), kCopper);
    takeRewardsAndExpect(kGold);
}

TEST_F(TowerSweep, ANapThatSeesItsEndLeavesTheWindow) {
    skipTime(3600);
    takeRewardsAndExpect(kGold);
}

TEST_F(TowerSweep, OverTheHubShowsItsWindowOnceAfterANap) {
    tap("hangup-bwl");
    openHub(PVE_TOWER_TAG);
    skipTime(3600);
    waitFor("get-bwl", 60);
    wait(1);
    tap("get-bwl");
    EXPECT_FALSE(topWindow());
}

// However its end is asked for.
class LostEndOfSweep : public TowerSweep, public testing::WithParamInterface<const char*> {};

TEST_P(LostEndOfSweep, ShowsWhatItHasBrought) {
    const bool isPaid = GetParam() == std::string("towerSweepImmed");
    const int price = isPaid ? numberOf("immed-hc-label-node") : 0;
    failOnServer(GetParam(), "cutOff:1");
    if (isPaid) tap("immed-btn");
    waitFor("get-bwl", 60);
    EXPECT_EQ(numberOf(beside("Copper", "TextIn")), kCopper);
    takeRewardsAndExpect(kGold - price);
}

INSTANTIATE_TEST_SUITE_P(Ends, LostEndOfSweep, testing::Values("towerSweepEnd", "towerSweepImmed"));

TEST_F(TowerSweep, IsNotTheNextPlayers) {
    changeAccount("newcomer");
    EXPECT_FALSE(TowerSweepModel::getInstance()->hasSweep());
}

}  // namespace
}  // namespace Orvanta
