/*
 * Checks when the back key may ask the player whether to leave, and what the answers do. The first
 * two tests hand keys to the game's own question and read the returned flag together with the open
 * alert. The last one goes through the publisher's SDK, whose question lands in the window stack
 * instead.
 */
#include "app/BackKey.h"

#include "app/platform/channels/TovixSDKApi.h"
#include "server/pending/CacheWebserversData.h"
#include "support/ServerTest.h"
#include "testing/phone/PublisherSdk.h"

namespace Orvanta {
namespace {

using BackKeyTest = ServerTest;

TEST_F(BackKeyTest, OnlyTheBackKeyAsksAndOnlyWhenNothingElseIsGoingOn) {
    EXPECT_TRUE(processBackKeyToExit(KeyCode::escape, false)) << "a scene leaves it to the game's listener";
    EXPECT_FALSE(processBackKeyToExit(KeyCode::f, true));
    WebServerWaitUI::getUI()->showForUI();
    // The same key that asks below is refused while the waiting screen is up.
    EXPECT_FALSE(processBackKeyToExit(KeyCode::escape, true));
    WebServerWaitUI::getUI()->hideForUI();
    EXPECT_FALSE(openAlert());

    EXPECT_TRUE(processBackKeyToExit(KeyCode::escape, true));
    EXPECT_TRUE(openAlert());
    EXPECT_FALSE(processBackKeyToExit(KeyCode::escape, true)) << "a window is open";
    tapButton("Btn1");
    // The alert counts as open until its closing animation has run.
    run(kAnimation);
    EXPECT_FALSE(openAlert());
    EXPECT_FALSE(director().isEnding());
}

TEST_F(BackKeyTest, TheGameEndsAlsoWithoutAServer) {
    replies["uploadCacheWebserversOper"] = "";
    // Leaves an operation waiting for upload, so that the exit has something to send and gets the
    // empty reply.
    CacheWebserversData::getInstance()->setOper(OPTYPE_GUIDE_MAP, "{}", true);
    processBackKeyToExit(KeyCode::escape, true);
    tapButton("Btn3");
    waitForReplies();
    EXPECT_TRUE(director().isEnding());
    // The list belongs to a singleton and would reach the next test.
    CacheWebserversData::getInstance()->clearOperList();
}

TEST_F(BackKeyTest, ThePublisherAsksItself) {
    PublisherSdk sdk;
    sdk.install();
    // The order matters: after "Btn1" the second round finds the game still running, and "Btn3"
    // then ends it.
    for (const char* answer : {"Btn1", "Btn3"}) {
        EXPECT_FALSE(director().isEnding());
        // A second press must not stack a second question.
        for (int press = 0; press < 2; ++press) {
            TovixSDKApi::getInstance()->exit();
            EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
        }
        tapButton(answer);
        run(kAnimation);
    }
    EXPECT_TRUE(director().isEnding());
    JavaBridge::instance().clearFunctions();
}

}  // namespace
}  // namespace Orvanta
