// Whatever the server does, the player can go on, or leave.
#include "features/social/friends/FriendMgr.h"
#include "journeys/deeds/Doer.h"
#include "journeys/support/Agreement.h"
#include "journeys/whole/RestlessPlayer.h"
#include "server/ServerSession.h"
#include "server/pending/WaitingBattles.h"
#include "server/transport/WebServerWaitUI.h"
#include "testing/server/GameServer.h"

namespace Orvanta {
namespace {

constexpr double kTenMinutes = 600;
// A request's time-out, and then the record's.
constexpr float kLongestHold = 101;

class Outage : public Doer {
protected:
    void SetUp() override {
        Doer::SetUp();
        enterAs("veteran", [](Value& player) { player["curSkillPoint"] = 60; });
        waitForTown();
    }

    void nextFrame() override {
        Doer::nextFrame();
        // Adds up the frames in a row with the wait screen on; one frame without it starts again
        // at 0, while the longest stretch is kept. Ten held frames, a free one and four held ones
        // leave ten frames as the result.
        m_hold = WebServerWaitUI::getUI()->isRunning() ? m_hold + kJourneyFrame : 0;
        m_longestHold = std::max(m_longestHold, m_hold);
    }
    // Seconds for which no tap has counted.
    float getLongestHold() const { return m_longestHold; }

    void offerEnergy() {
        tap("addBtn3");
        wait(1);
    }
    void breakServer(const std::string& fault) {
        // Being unreachable is a state of the line and no fault of the server's, so the two are
        // set apart. Each call sets both, which ends what the call before had broken.
        setReachable(fault != "unreachable");
        failOnServer("*", fault == "unreachable" ? "" : fault);
    }

private:
    float m_hold = 0;
    float m_longestHold = 0;
};

class TenMinutes : public Outage, public testing::WithParamInterface<const char*> {};

TEST_P(TenMinutes, LeaveThePlayerFree) {
    RestlessPlayer player;
    // A fixed seed gives the same gestures and leaps on each run, so a failure can be repeated.
    chance.seed(41);
    offerEnergy();
    breakServer(GetParam());
    tapHastily("buy-bwl");
    for (const double end = uptime() + kTenMinutes; uptime() < end;) {
        // About one gesture in fifty follows a leap of 400 seconds, the nap after which the game
        // asks for the whole record.
        if (happens(0.02)) skipTime(400);
        player.makeGesture();
    }
    EXPECT_LT(getLongestHold(), kLongestHold);
    breakServer("");
    player.goHome();
    expectNothingNewInTheRecord();
    offerEnergy();
    tap("buy-bwl");
    wait(2);
    EXPECT_EQ(gold(), onServer()["gold"].asInt());
}

INSTANTIATE_TEST_SUITE_P(Each, TenMinutes, testing::Values("silent", "0002", "errorPage", "unreachable"));

class OtherDevice : public Outage, public testing::WithParamInterface<const char*> {};

// Whichever request hears of it.
TEST_P(OtherDevice, LeavesTheWayOut) {
    offerEnergy();
    failOnServer(GetParam(), "1053");
    // No tap is needed for the record; the leap in time makes the game ask. The std::string makes
    // == compare the text and not two pointers.
    if (GetParam() == std::string("getAllRecord"))
        skipTime(400);
    else
        tap("buy-bwl");
    tap("Exit");
    EXPECT_TRUE(director().isEnding());
}

INSTANTIATE_TEST_SUITE_P(Each, OtherDevice, testing::Values("buyEnergy", "getAllRecord", "*"));

TEST_F(Outage, TakesTheTapsForMomentsAfterANap) {
    failOnServer("getAllRecord", "silent");
    skipTime(400);
    wait(100);
    // Though the answer never comes, the screen is given back after about three seconds. The lower
    // bound shows that it was held at all.
    EXPECT_LT(getLongestHold(), 3.2);
    EXPECT_GT(getLongestHold(), 2.8);
    tap("bagBtn");
    EXPECT_TRUE(topWindow());
}

// It comes with the record.
TEST_F(Outage, TakesNoTapForWhatTheGameAsksByItself) {
    FriendMgr::getInstance()->getFriendList(nullptr);
    wait(1);
    failOnServer("getFriends", "silent");
    skipTime(400);
    wait(30);
    // One call is made above, the other by the game itself after the leap.
    EXPECT_EQ(countCalls("getFriends"), 2);
    EXPECT_LT(getLongestHold(), 1);
}

// Each alert that closes brings the town anew, which sends what waits.
TEST_F(Outage, AlertsForNoBattleThatWaitsToBeReported) {
    WaitingBattles::getInstance()->leave(
        WaitingBattles::getInstance()->keep({.function = "stage/success", .body = "{}"}),
        {ReturnCodes::RET_NETFAILED, ""});
    failOnServer("stage/success", "errorPage");
    serverSession().uploadCacheWebserversOper([](bool) {});
    // Unless a report has really gone out, the missing alert would prove nothing.
    waitUntil([this] { return countCalls("stage/success") > 0; });
    wait(2);
    EXPECT_FALSE(topWindow());
}

}  // namespace
}  // namespace Orvanta
