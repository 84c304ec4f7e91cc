// Whatever the server does, the player can go on, or leave.
#include "journeys/deeds/Doer.h"
#include "testing/server/GameServer.h"

namespace Orvanta {
namespace {

constexpr double kTenMinutes = 600;
// A request's time-out, and then the record's.
constexpr double kLongestHold = 101;

class Outage : public Doer {
protected:
    void SetUp() override {
        Doer::SetUp();
        enterAs("veteran", [](Value& player) { player["curSkillPoint"] = 60; });
        waitForTown();
    }

    void nextFrame() override {
        Doer::nextFrame();
        const WebServerWaitUI* holder = WebServerWaitUI::getUI();
        if (!holder->getParent() || holder->getParent() != director().runningScene()) m_freeAt = uptime();
        m_longestHold = std::max(m_longestHold, uptime() - m_freeAt);
    }
    // Seconds for which no tap has counted.
    double getLongestHold() const { return m_longestHold; }

    void buyEnergy() {
        tap("addBtn3");
        wait(1);
        tap("buy-bwl");
    }
    void breakServer(const std::string& fault) {
        setReachable(fault != "unreachable");
        failOnServer("*", fault == "unreachable" ? "" : fault);
    }

private:
    double m_freeAt = uptime();
    double m_longestHold = 0;
};

class TenMinutes : public Outage, public testing::WithParamInterface<const char*> {};

TEST_P(TenMinutes, LeaveThePlayerFree) {
    seed(41);
    breakServer(GetParam());
    buyEnergy();
    for (const double end = uptime() + kTenMinutes; uptime() < end;) {
        if (happens(0.02)) skipTime(400);
        makeGesture();
    }
    EXPECT_LT(getLongestHold(), kLongestHold);
    breakServer("");
    goHome();
    expectNothingNewInTheRecord();
    buyEnergy();
    wait(2);
    EXPECT_EQ(record().m_saveGold, onServer()["gold"].asInt());
}

INSTANTIATE_TEST_SUITE_P(Each, TenMinutes, testing::Values("silent", "0002", "errorPage", "unreachable"));

class OtherDevice : public Outage, public testing::WithParamInterface<const char*> {};

// Whichever request hears of it.
TEST_P(OtherDevice, LeavesTheWayOut) {
    failOnServer(GetParam(), "1053");
    if (GetParam() == std::string("getAllRecord")) {
        skipTime(400);
    } else {
        buyEnergy();
    }
    tap("Exit");
    EXPECT_TRUE(director().isEnding());
}

INSTANTIATE_TEST_SUITE_P(Each, OtherDevice, testing::Values("buyEnergy", "getAllRecord", "*"));

TEST_F(Outage, TakesTheTapsForMomentsAfterANap) {
    failOnServer("getAllRecord", "silent");
    skipTime(400);
    wait(100);
    EXPECT_LT(getLongestHold(), 3.2);
    EXPECT_GT(getLongestHold(), 2.8);
    tap("bagBtn");
    EXPECT_TRUE(topWindow());
}

}  // namespace
}  // namespace Orvanta
