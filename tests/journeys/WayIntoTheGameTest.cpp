#include "app/start/GameIniter.h"
#include "app/title/LoadingCoverScene.h"
#include "core/windows/AlertViewUI.h"
#include "journeys/support/Town.h"
#include "modes/pve/PveMainScene.h"
#include "server/ServerSession.h"
#include "testing/phone/PublisherSdk.h"

namespace Orvanta {
namespace {

// From the login to the first scene, with a player who taps what can be seen, against a server that fails in
// the function that the test names.
class WayIntoTheGame : public Veteran, public testing::WithParamInterface<const char*> {
protected:
    // The character wears what the player doesn't own: the next login has to ask for a repair.
    void breakRecord() {
        changeOnServer([](Value& player) {
            player["characterEntMap"][player["firstRoleId"].asString()]["equipMap"]["2"] = 77777;
        });
    }

    // Whether the player is in the game before the patience of five minutes ends.
    bool reachesTheGame() {
        for (const double limit = uptime() + 300; uptime() < limit; wait(0.5f)) {
            if (!LoadingCoverScene::getCurrent()) return true;
            tapSomething();
        }
        return false;
    }

    // The function has failed, and the player can choose account and server once more, or is in the game.
    bool canChooseAgain(int calls) {
        for (const double limit = uptime() + 300; uptime() < limit; wait(0.5f)) {
            if (!LoadingCoverScene::getCurrent()) return true;
            const bool isAtLogin = isShown("sdk-login-btn") || isShown("ServerSelectNode/StartBtn");
            if (countCalls(GetParam()) > calls && isAtLogin && !topWindow() && !isWaiting()) return true;
            tapSomething();
        }
        return false;
    }

    void tapSomething() {
        // The server's error page closes by a tap anywhere.
        if (topWindow() && !topWindow<AlertViewUI>()) return tapAt({20, 20});
        // Alerts lie above each other, with buttons of the same names.
        if (AlertViewUI* alert = topWindow<AlertViewUI>()) {
            const Node& box = *alert->getChildren().front();
            Node* middle = box.getChildByName("Btn2");
            return tapAt(Screen::middleOf(middle->isVisible() ? *middle : *box.getChildByName("Btn1")));
        }
        for (const char* button : {"sdk-login-btn", "ServerSelectNode/StartBtn"})
            if (isShown(button)) return tapAt(Screen::middleOf(find(button)));
    }
};

TEST_P(WayIntoTheGame, NoFailureKeepsThePlayerOut) {
    for (const std::string fault : {"1001", "errorPage", "badRange", "slow", "silent", "cutOff",
                                    "wrongCipher", "emptyBody", "emptyReply"}) {
        SCOPED_TRACE(fault);
        logOut();
        const int calls = countCalls(GetParam());
        breakRecord();
        failOnServer(GetParam(), fault + ":2");
        ASSERT_TRUE(reachesTheGame()) << sees("").message();
        EXPECT_GT(countCalls(GetParam()), calls);
    }
}

// The account server is one for all, others can be chosen.
using OneServer = WayIntoTheGame;

TEST_P(OneServer, CanBeLeftWhenItFailsForGood) {
    for (const std::string fault : {"1001", "0001", "errorPage", "silent", "emptyReply"}) {
        SCOPED_TRACE(fault);
        logOut();
        breakRecord();
        failOnServer(GetParam(), fault);
        ASSERT_TRUE(canChooseAgain(countCalls(GetParam()))) << sees("").message();
        failOnServer(GetParam(), "");
        ASSERT_TRUE(reachesTheGame()) << sees("").message();
    }
}

INSTANTIATE_TEST_SUITE_P(EachRequest, WayIntoTheGame,
                         testing::Values("account/quenmarks/loginTovix", "account/quenmarks/login",
                                         "loginServer", "repair", "getMailData", "initConfig"));
INSTANTIATE_TEST_SUITE_P(EachRequest, OneServer,
                         testing::Values("loginServer", "repair", "getMailData", "initConfig"));

TEST_F(Veteran, AnotherAccountHasItsOwnRecord) {
    EXPECT_EQ(GameRecord::getInstance()->getPlayerName(), "Rowan");
    changeOnServer([](Value& player) { player["gold"] = 7; }, "other");
    changeAccount("other");
    EXPECT_EQ(gold(), 7);
    EXPECT_EQ(GameRecord::getUserLevel(), 1);
}

TEST_F(Journey, TheNextPlayerHasNoneOfTheFormerOnesSettings) {
    enterAs("veteran", [](Value& player) {
        player["data_ab"] = "b";
        player["configData"]["textBulletin"] = "The ferry runs again.";
    });
    waitFor(textWith("The ferry runs again."));
    bringHazel();
    changeOnServer([](Value& player) { player["data_ab"] = player["configData"] = Value(); }, "other");
    changeAccount("other");
    waitForTown();
    EXPECT_FALSE(sees("The ferry runs again."));
    EXPECT_EQ(serverSession().getDataAb(), "");
}

TEST_F(Veteran, NobodyEntersAsAHeroWhomThePackageLacks) {
    const auto setLeader = [this](const std::string& infoId) {
        changeOnServer([&](Value& player) {
            player["characterEntMap"][player["firstRoleId"].asString()]["infoId"] = infoId;
        });
    };
    logOut();
    setLeader("NOBODY_1");
    tap("sdk-login-btn");
    tap("ServerSelectNode/StartBtn");
    tap("OK");

    setLeader("ASSA_1");
    waitUntil([this] { return isShown("ServerSelectNode/StartBtn"); }, 60);
    tap("ServerSelectNode/StartBtn");
    waitForTown();
}

TEST_F(Journey, ALogoutOnTheWayIntoTheFirstStageHolds) {
    chooseAccount("player1");
    skipPrologue();
    launch();
    tap("sdk-login-btn");
    tapHastily("ServerSelectNode/StartBtn");
    const auto isInState = [](CoverState state) {
        return LoadingCoverScene::getCurrent() && LoadingCoverScene::getCurrent()->getState() == state;
    };
    waitUntil([&] { return isInState(CoverState::BattleLoading); }, 60);
    PublisherSdk::instance().refusedLogins = 1;
    GameIniter::getInstance()->relogin("");
    waitUntil([this] { return isShown("sdk-login-btn"); }, 60);
}

TEST_F(Journey, TheNextStartFindsThePlayerAsTheLastOneLeftThem) {
    inEarlierRun([this] { enterAs("veteran", [](Value& player) { player["gold"] = 7; }); });
    enterAs("veteran");
    EXPECT_EQ(gold(), 7);
}

class BarredFromTheGame : public Veteran,
                          public testing::WithParamInterface<std::tuple<const char*, const char*>> {};

TEST_P(BarredFromTheGame, OnlyTheExitIsLeft) {
    const auto [function, code] = GetParam();
    logOut();
    failOnServer(function, code);
    tap("sdk-login-btn");
    tap("ServerSelectNode/StartBtn");
    waitFor("Exit");
    wait(10);
    ASSERT_TRUE(LoadingCoverScene::getCurrent());
    EXPECT_LT(LoadingCoverScene::getCurrent()->getState(), CoverState::BattleLoading);
    EXPECT_TRUE(isShown("Exit"));
}

INSTANTIATE_TEST_SUITE_P(AtEachRequest, BarredFromTheGame,
                         testing::Combine(testing::Values("getMailData", "initConfig"),
                                          testing::Values("0004", "1053")));

// Another device has taken over, and the window tells the server once more as it closes.
TEST_F(Veteran, TheWayOutOfOneLoginBarsNobodyFromTheNext) {
    tap("mailBtn");
    failOnServer("updateMailDataMap", "1053");
    logInAgain();
    EXPECT_EQ(countCalls("updateMailDataMap"), 1);
    tap("mailBtn");
}

// The town was about to open it as the publisher logs the player out.
TEST_F(Veteran, NoWindowOfTheTownOpensOverTheLogin) {
    tapHastily("petBtn");
    logInAgain();
}

void logOutBeforeTheAnswer(const char* function, const char* button) {
    journey().failOnServer(function, "slow");
    journey().tapHastily(button);
    journey().logOut();
    journey().wait(5);
    EXPECT_TRUE(LoadingCoverScene::getCurrent());
}

TEST_F(Veteran, NoTavernOpensOverTheLogin) {
    logOutBeforeTheAnswer("getGachaFreeTimeInfo", "gachaDoor");
}

TEST_F(Veteran, NoBattleBeginsOverTheLogin) {
    openHub(PVE_TOWER_TAG);
    logOutBeforeTheAnswer("enterTowerFight", "ProjectNode_1");
}

// The alert of what the town asks by itself leads there, too.
TEST_F(Veteran, AServerThatForgetsTheLoginIsEnteredAnew) {
    failOnServer("enterTravel", "1008");
    logInAgain();
    tap("Confirm");
    failOnServer("enterTravel", "");
    logIn();
    waitForTown();
}

TEST_F(Veteran, TheTitleScreenWaitsForTheServersConfiguration) {
    logOut();
    const int calls = countCalls("initConfig");
    failOnServer("initConfig", "0002:1");
    tap("sdk-login-btn");
    tap("ServerSelectNode/StartBtn");
    wait(20);
    ASSERT_TRUE(LoadingCoverScene::getCurrent());
    tap("Confirm");
    waitUntil([] { return !LoadingCoverScene::getCurrent(); }, 30);
    EXPECT_EQ(countCalls("initConfig"), calls + 2);
}

}  // namespace
}  // namespace Orvanta
