/*
 * Checks the two ways of telling the player something: an alert that waits for OK, and a short
 * notice that disappears by itself. The tests tap OK through tapOk(), count callbacks in calls and
 * read the standing notices from the running scene. Network alerts add rules of their own: one
 * retry at a time, no retry without a network, and special replies that lead out of the game. The
 * network state comes from a Java function that setNetwork() replaces.
 */
#include "core/windows/CommonAlerts.h"
#include "server/transport/NetworkAlerts.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/AlertViewUI.h"
#include "engine/platform/JavaBridge.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "server/WebServers.h"
#include "support/WindowTest.h"

namespace Orvanta {
namespace {

class CommonAlertsTest : public WindowTest {
protected:
    void TearDown() override {
        // The bridge is shared by the whole process, so a replaced function would otherwise reach
        // into later tests.
        JavaBridge::instance().clearFunctions();
        WindowTest::TearDown();
    }

    void tapOk(AlertViewUI* alert) {
        // The alert may have been opened just now, and it has to finish coming in before it is
        // tapped.
        run(kAnimation);
        tapOn(ChildBinder(alert->getChildren().front()).g<ButtonWithLabel*>("Btn2")->getButton());
    }
    static void setNetwork(int type) {
        // The code under test asks Java for the network type; here 0 stands for no network and 1
        // for an existing one.
        JavaBridge::instance().setFunction("org/quarrytop/cpp/GameLogicJNI", "getNetworkType", "()I",
                                           [type](const JavaArguments&) { return JavaResult(type); });
    }
    // The texts of the short notices that stand now.
    std::vector<std::string> notices() const {
        std::vector<std::string> texts;
        // A notice is a direct child of the scene and holds its label one level below, so two
        // levels are enough.
        for (const auto& node : director().runningScene()->getChildren())
            for (const auto& part : node->getChildren())
                if (const auto* label = dynamic_cast<OrvantaRichLabel*>(part.get()))
                    texts.push_back(label->getString());
        return texts;
    }
    std::function<void()> count() {
        return [this] { ++calls; };
    }

    int calls = 0;
};

TEST_F(CommonAlertsTest, AnAlertWaitsForOkAndANoticeForNobody) {
    AlertViewUI* alert = showCommonAlert("", "An alert", count(), true);
    tapOk(alert);
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(ModuleUI::s_waitingStack.empty());

    // A notice gives no window back and drops the callback: calls stays at 1 even after it has
    // gone.
    EXPECT_EQ(showCommonAlert("", "A notice", count(), false), nullptr);
    EXPECT_EQ(notices(), std::vector<std::string>{"A notice"});
    run(2.1f);
    EXPECT_TRUE(notices().empty());
    EXPECT_EQ(calls, 1);
}

TEST_F(CommonAlertsTest, TheSameNoticeIsNotRepeatedWhileItStands) {
    showNoBlockNotice("once");
    showNoBlockNotice("once");
    showNoBlockNotice("another");
    EXPECT_EQ(notices(), (std::vector<std::string>{"once", "another"}));
    // Once the notices have left after about two seconds, the same text may be shown again.
    run(2.1f);
    showNoBlockNotice("another");
    EXPECT_EQ(notices(), std::vector<std::string>{"another"});
}

TEST_F(CommonAlertsTest, ALongNoticeIsCutBetweenLetters) {
    std::string text;
    while (text.size() < 2049) text += "字";
    showNoBlockNotice(text);
    // The letter takes three bytes in UTF-8, so 2049 bytes are 683 letters. The notice keeps 510
    // bytes, which are exactly 170 letters; a cut at 511 would split one.
    EXPECT_EQ(notices(), std::vector<std::string>{text.substr(0, 510)});
}

TEST_F(CommonAlertsTest, OneRetryAtATimeAndOnlyWithANetwork) {
    AlertViewUI* alert = showNetworkAlert("", "failed", count(), true);
    // While a retry is open, further errors are dropped, whether they ask for an alert or a
    // notice.
    EXPECT_EQ(showNetworkAlert("", "failed again", nullptr, true), nullptr);
    EXPECT_EQ(showNetworkAlert("", "a notice", nullptr, false), nullptr);
    EXPECT_TRUE(notices().empty());

    // Without a network OK leaves the alert open, explains why in a notice and doesn't call back.
    setNetwork(0);
    tapOk(alert);
    EXPECT_TRUE(alert->isOnTop());
    EXPECT_EQ(notices(), std::vector<std::string>{localized("id_no_network")});
    EXPECT_EQ(calls, 0);

    setNetwork(1);
    tapOk(alert);
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(ModuleUI::s_waitingStack.empty());
}

TEST_F(CommonAlertsTest, ARetryThatFailsAtOnceAsksAgain) {
    AlertViewUI* again = nullptr;
    // The callback runs while the first alert is ending. The place for a retry has to be free
    // before the call, or the new alert would be refused and again would stay null.
    AlertViewUI* alert = showNetworkAlert(
        "", "failed", [&] { again = showNetworkAlert("", "failed", nullptr, true); }, true);
    tapOk(alert);
    ASSERT_TRUE(again);
    run(kAnimation);
    EXPECT_EQ(showNetworkAlert("", "failed", nullptr, true), nullptr)
        << "the first one's end changes nothing";
}

TEST_F(CommonAlertsTest, ASceneChangeEndsTheRetryAndLaterErrorsShow) {
    showNetworkAlert("", "failed", nullptr, true);
    // The new scene takes the open alert with it. The rule of one retry must end there too, or no
    // later error could be shown.
    enterHost();
    EXPECT_NE(showNetworkAlert("", "failed", nullptr, true), nullptr);
}

TEST_F(CommonAlertsTest, WhoMayNotGoOnCanOnlyLeave) {
    showNetworkAlert("", "failed", nullptr, true);
    // These replies are exempt from the one-retry rule, and a code counts as well in the form of
    // its description. With the first alert that makes 1 + 3 = 4 windows.
    for (const std::string& reply :
         {std::string("0004"), WebServers::getErrorCodeDesc("0004"), std::string("1053")})
        EXPECT_NE(showNetworkAlert("", reply, nullptr, true), nullptr) << reply;
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 4u);

    // False asks for a notice, yet this code still brings an alert, with a text of its own, and
    // its OK ends the application.
    AlertViewUI* alert = showCommonAlert("", "1053", count(), false);
    EXPECT_EQ(alert->getTipsNode()->getString(), localized("repeat login"));
    tapOk(alert);
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(director().isEnding());
}

}  // namespace
}  // namespace Orvanta
