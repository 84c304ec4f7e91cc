#include "server/transport/ReplyPageAlert.h"

#include "core/widgets/ButtonWithLabel.h"
#include "engine/ui/Button.h"
#include "support/WindowTest.h"

namespace Orvanta {
namespace {

using ReplyPageAlertTest = WindowTest;

TEST_F(ReplyPageAlertTest, ATapClosesThePageAlsoWhenAWindowOpenedBehindIt) {
    offerReplyPage("<p>Not found</p>");
    run(kAnimation);
    const ChildBinder alert(ModuleUI::s_waitingStack.back()->getChildren().front());
    tapOn(alert.g<ButtonWithLabel*>("Btn3")->getButton());
    run(kAnimation);
    ASSERT_EQ(ModuleUI::s_waitingStack.size(), 1u) << "the page in the alert's place";
    const ModuleUI* behind = showWindow(ModuleUI::createDummy());
    run(kAnimation);
    tap(300, 300);
    ASSERT_EQ(ModuleUI::s_waitingStack.size(), 1u);
    EXPECT_TRUE(behind->isOnTop());
}

TEST_F(ReplyPageAlertTest, OneTellsOfAllThatFailedTogether) {
    for (int request = 0; request < 3; ++request) offerReplyPage("<p>Not found</p>");
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
    ModuleUI::popWindowAtOnce();
    offerReplyPage("<p>Not found</p>");
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
}

}  // namespace
}  // namespace Orvanta
