/*
 * Plays the way from the login into the game against a local server that is told to fail in one
 * function. The fixture starts the server, writes settings that lead to it and lets a simulated
 * player tap whatever button is shown. The test first goes in undisturbed, then repeats the login
 * once per kind of failure. Frames and real time advance together, because the replies come from
 * outside the frame loop.
 */
#include <thread>

#include "app/loading/LoadingUI.h"
#include "app/platform/channels/ThirdPlugin.h"
#include "app/start/GameIniter.h"
#include "app/start/PreloadBackgroundThread.h"
#include "app/start/ServerSettings.h"
#include "app/title/CoverTest.h"
#include "engine/io/FileUtils.h"
#include "engine/platform/JavaBridge.h"
#include "server/transport/callCloudCode.h"
#include "testing/phone/PublisherSdk.h"
#include "testing/server/GameServer.h"

namespace Orvanta {
namespace {

// From the login to the first scene, with a player who taps what can be seen, against a server that fails in
// the function that the test names.
class WayIntoTheGameTest : public CoverTest, public testing::WithParamInterface<const char*> {
protected:
    void SetUp() override {
        CoverTest::SetUp();
        // Takes away any substitute transport, so that requests travel to the server started
        // below.
        HttpClient::instance().setTransport(nullptr);
        server.emplace(writablePath() + "server");
        server->setSilence(0.2);
        server->writeSettings(writablePath());
        // No new device, which would begin with the prologue.
        FileUtils::instance().writeFile("has_show_login.cache", "");
        // The settings have just been rewritten; without reading them again the old addresses
        // would stay in use.
        SERVER::readSettingsAgain();
        ThirdPlugin::setInstance(nullptr);
        PublisherSdk::instance().install();
        WebServers::s_isUseCachePW = false;
        step();
    }
    void TearDown() override {
        // The client stops before the server that it talks to is destroyed.
        HttpClient::instance().shutdown();
        server.reset();
        JavaBridge::instance().clearFunctions();
        ThirdPlugin::setInstance(nullptr);
        LoadingUI::getInstance()->removeFromParent();
        CoverTest::TearDown();
        LoadingUI::deleteInstance();
        // Read once more after the test, so that later tests don't keep this server's settings.
        SERVER::readSettingsAgain();
    }

    void returnToLogin() {
        // The publisher turns down one login, so the way in also includes a login that has to be
        // repeated.
        PublisherSdk::instance().refusedLogins = 1;
        GameIniter::getInstance()->jumpToLoginSceneImp();
        step(3);
    }

    // The character wears what the player doesn't own: the next login has to ask for a repair.
    void breakRecord() {
        bool isDone = false;
        const char* character = R"({"id":"0","charData":{"infoId":"ASSA_1","id":0,"equipMap":{"2":77}}})";
        callCloudCode([&isDone](const ServerReply& reply) { isDone = reply.isOk(); },
                      WebServers::getInstance()->getHttpsURL("total_uploadRoleData"), character, "");
        // Waits for the upload for at most 1000 frames; the assertion below then tells a lost
        // reply from a slow one.
        for (int frame = 0; frame < 1000 && !isDone; ++frame) stepAndWait();
        ASSERT_TRUE(isDone);
    }

    // The server answers in its own time.
    void stepAndWait() {
        // One frame of 1/30 s and a pause of a millisecond, in which the reply can arrive.
        step(1, 1.0f / 30);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }

    // Whether the player is in the game before the patience of three minutes ends.
    bool reachesTheGame() {
        // 180 s at 30 frames a second make 5400 frames. This is game time: the real wait can be
        // much shorter, since a frame sleeps for about a millisecond.
        constexpr int kFrames = 180 * 30;
        for (int frame = 0; frame < kFrames; ++frame) {
            stepAndWait();
            // Fetched anew in each frame, because the scene may have been replaced; null means
            // that the player has left the cover.
            cover = LoadingCoverScene::getCurrent();
            if (!cover) return true;
            // One tap in 20 frames, about every 0.7 s, leaves the game time to react.
            if (frame % 20 == 0) tapSomething();
        }
        return false;
    }

    void tapSomething() {
        if (openAlert()) {
            const ChildBinder children(openAlert()->getChildren().front());
            // An alert comes before the buttons under it, and "Btn2" before "Btn1" where both are
            // shown.
            for (const char* name : {"Btn2", "Btn1"}) {
                auto* button = children.g<ButtonWithLabel*>(name);
                if (button && button->isShown()) return tapOn(button->getButton());
            }
        }
        for (const char* path : {"sdk-login-btn", "ServerSelectNode/StartBtn"}) {
            if (part(path)->isShown()) return tapOn(part(path));
        }
    }

    std::optional<GameServer> server;
};

}  // namespace

TEST_P(WayIntoTheGameTest, NoFailureKeepsThePlayerOut) {
    returnToLogin();
    // A first pass without a failure, so that a broken setup isn't taken for a failure badly
    // handled.
    ASSERT_TRUE(reachesTheGame()) << "without a failure";
    for (const char* text : {"1001", "errorPage", "badRange", "slow", "silent", "cutOff", "wrongCipher",
                             "emptyBody", "emptyReply"}) {
        SCOPED_TRACE(text);
        // Counted before the failure is set, to prove at the end that the function was really
        // called.
        const int calls = server->countCalls(GetParam());
        ServerFault fault;
        ASSERT_TRUE(ServerFault::parse(std::string(text) + ":2", fault));
        // The record is broken while the server still works, because that upload must succeed. The
        // failure follows, and only then the new login.
        breakRecord();
        server->fail(GetParam(), fault);
        returnToLogin();
        ASSERT_TRUE(reachesTheGame());
        // Without this check a login that skips the function would pass unnoticed.
        EXPECT_GT(server->countCalls(GetParam()), calls);
    }
}

// Six functions with nine failures each give 54 disturbed logins, and each function is a test of
// its own.
INSTANTIATE_TEST_SUITE_P(EachRequest, WayIntoTheGameTest,
                         testing::Values("account/quenmarks/loginTovix", "account/quenmarks/login",
                                         "loginServer", "repair", "getMailData", "initConfig"));

}  // namespace Orvanta
