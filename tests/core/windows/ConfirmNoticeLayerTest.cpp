/*
 * Opens a window that asks for confirmation and records which answer arrives and when. open() sets
 * both callbacks and waits until the window has come in. The answers are collected over several
 * windows, so their order can be checked too.
 */
#include "core/windows/ConfirmNoticeLayer.h"

#include "core/labels/OrvantaRichLabel.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/ui/Button.h"
#include "support/WindowTest.h"

namespace Orvanta {
namespace {

class ConfirmNoticeLayerTest : public WindowTest {
protected:
    ConfirmNoticeLayer* open() {
        ConfirmNoticeLayer* window = showWindow(ConfirmNoticeLayer::create("Buy it?"));
        const auto answer = [this](const char* text) {
            // An answer counts only when the window has already left the stack; otherwise "too
            // early" is recorded in its place.
            return [this, text] { answers += ModuleUI::s_waitingStack.empty() ? text : "too early"; };
        };
        window->m_confirmCallback = answer("yes ");
        window->m_cancelCallback = answer("no ");
        run(kAnimation);
        return window;
    }

    std::string answers;
};

TEST_F(ConfirmNoticeLayerTest, AnswersWhenItHasClosed) {
    EXPECT_EQ(open()->m_tipLabel->getString(), "Buy it?");
    tapOn(static_cast<ConfirmNoticeLayer*>(ModuleUI::s_waitingStack.back().get())->m_confirmBtn->getButton());
    run(kAnimation);
    tapOn(open()->m_closeBtn);
    EXPECT_EQ(answers, "yes no ");
}

TEST_F(ConfirmNoticeLayerTest, ClosesAtOnceWhenAsked) {
    ConfirmNoticeLayer* window = open();
    // With this flag the host is free and the answer given within the tap itself, with no
    // animation to run.
    window->m_closeWithoutAction = true;
    tapOn(window->m_closeBtn);
    EXPECT_TRUE(host->isTouchable);
    EXPECT_EQ(answers, "no ");
}

TEST_F(ConfirmNoticeLayerTest, NeedsAnAnswer) {
    open();
    // A tap in the corner, outside the content, doesn't dismiss the question.
    tap(5, 5);
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
}

}  // namespace
}  // namespace Orvanta
