/*
 * Opens alert windows with different contents, taps their buttons and looks at the answer and at
 * the window stack. open() shows an alert at order 1500 and lets it finish coming in; find() and
 * tapButton() then reach parts of its layout by name. A tap takes the alert off the stack at once,
 * while its leaving animation still needs time. Tests that look at the host or at other windows
 * afterwards therefore run the animation again.
 */
#include "core/windows/AlertViewUI.h"

#include "core/labels/OrvantaRichLabel.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/DarkMaskLayer.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "support/WindowTest.h"

namespace Orvanta {
namespace {

class AlertViewUITest : public WindowTest {
protected:
    AlertViewUI* open(const AlertContent& content) {
        AlertViewUI* alert = showWindow(AlertViewUI::create(content), 1500);
        run(kAnimation);
        return alert;
    }
    static Node* find(AlertViewUI* alert, const std::string& name) {
        // The alert's first child is the root of the loaded layout, and names are looked up from
        // there.
        return ChildBinder(alert->getChildren().front()).g<Node*>(name);
    }
    void tapButton(AlertViewUI* alert, const std::string& name) {
        tapOn(ChildBinder(alert->getChildren().front()).g<ButtonWithLabel*>(name)->getButton());
    }

    // Written by the callbacks. The test that appends instead of assigning would also notice a
    // second callback.
    std::string answer;
};

TEST_F(AlertViewUITest, OneButtonServesForBothAnswers) {
    AlertViewUI* alert = open({.text = "Hello"});
    EXPECT_FALSE(find(alert, "Btn1")->isVisible());
    EXPECT_TRUE(find(alert, "Btn2")->isVisible());
    EXPECT_FALSE(find(alert, "Btn3")->isVisible());
    // The single button has one slot for both answers, so the later onCancel replaces onOk;
    // "okcancel" would mean that both had run.
    alert->onOk([this] { answer += "ok"; });
    alert->onCancel([this] { answer += "cancel"; });
    tapButton(alert, "Btn2");
    EXPECT_EQ(answer, "cancel") << "the last one holds";
    EXPECT_TRUE(ModuleUI::s_waitingStack.empty());
}

TEST_F(AlertViewUITest, TwoButtonsAnswerAndClose) {
    for (auto [button, expected] : {std::pair("Btn1", "cancel"), std::pair("Btn3", "ok")}) {
        AlertViewUI* alert = open({.text = "Sure?", .ok = "Yes", .hasCancel = true});
        EXPECT_EQ(
            ChildBinder(alert->getChildren().front()).g<ButtonWithLabel*>("Btn3")->getLabel()->getString(),
            "Yes");
        alert->onOk([this] { answer = "ok"; });
        alert->onCancel([this] { answer = "cancel"; });
        tapButton(alert, button);
        // The second tap meets an alert that is already closing. It must neither change the answer
        // nor upset the stack.
        tapButton(alert, button);
        EXPECT_EQ(answer, expected);
        run(kAnimation);
        EXPECT_TRUE(ModuleUI::s_waitingStack.empty());
    }
}

TEST_F(AlertViewUITest, AButtonBelowAnotherWindowClosesNothing) {
    AlertViewUI* alert = open({.text = "Hello"});
    // At the same order the newer window lies above, so the alert's button may not close anything
    // and both stay on the stack.
    showWindow(ModuleUI::createDummy(), 1500);
    run(kAnimation);
    tapButton(alert, "Btn2");
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 2u);
}

TEST_F(AlertViewUITest, AnAlertInFrontAnswersWhenAWindowOpensBehindIt) {
    AlertViewUI* alert = open({.text = "Hello"});
    alert->onOk([this] { answer = "ok"; });
    // Without an order of its own the window goes behind the alert, which stays on top and can
    // still be answered.
    ModuleUI* window = showWindow(ModuleUI::createDummy());
    run(kAnimation);
    tapButton(alert, "Btn2");
    EXPECT_EQ(answer, "ok");
    EXPECT_TRUE(window->isOnTop());
    run(kAnimation);
    ASSERT_EQ(ModuleUI::s_waitingStack.size(), 1u);
    // Opened second, the window still ends in the first place, 102 with the mask at 101, once the
    // alert has gone.
    EXPECT_EQ(window->m_container->getLocalZOrder(), 102) << "as if it had opened alone";
    EXPECT_EQ(ModuleUI::s_darkFrame->getLocalZOrder(), 101);
    ModuleUI::popWindow();
    run(kAnimation);
    EXPECT_TRUE(host->isTouchable);
}

TEST_F(AlertViewUITest, TheTitleIsATextOrTheNoticeOfTheLayout) {
    // The two title nodes exclude each other, and an empty title shows neither. The string "tishi"
    // isn't displayed as text but selects the title that the layout already contains.
    struct Case {
        const char* title;
        bool hasText, isNotice;
    };
    for (const auto& [title, hasText, isNotice] :
         std::vector<Case>{{"", false, false}, {"tishi", false, true}, {"Shop", true, false}}) {
        AlertViewUI* alert = AlertViewUI::create({.title = title});
        EXPECT_EQ(find(alert, "titleNode")->isVisible(), hasText) << title;
        EXPECT_EQ(find(alert, "tishiTitleNode")->isVisible(), isNotice) << title;
        // Without a text no label is made and the list stays empty, so callers can get null here.
        EXPECT_EQ(alert->getTipsNode(), nullptr);
        EXPECT_EQ(alert->getListView()->getItemCount(), 0);
    }
}

TEST_F(AlertViewUITest, OnlyATextThatIsTooLongScrolls) {
    // A text that fits leaves the list deaf to touches.
    EXPECT_FALSE(open({.text = "Short"})->getListView()->isTouchEnabled());
    std::string text;
    // 60 times 11 letters are 660, more than the list can show at once.
    for (int i = 0; i < 60; ++i) text += "many words ";
    AlertViewUI* alert = open({.text = text});
    EXPECT_TRUE(alert->getListView()->isTouchEnabled());
    EXPECT_GT(alert->getListView()->getInnerContainerSize().height,
              alert->getListView()->getContentSize().height);
    EXPECT_FLOAT_EQ(alert->getListView()->getPercentVertical(), 0) << "it begins with its first line";
}

TEST_F(AlertViewUITest, TheCloseButtonCloses) {
    AlertViewUI* alert = open({.text = "Hello", .hasClose = true});
    tapOn(find(alert, "closeBtn"));
    EXPECT_TRUE(ModuleUI::s_waitingStack.empty());
    // The layout contains the button in any case; it is hidden unless hasClose is set.
    EXPECT_FALSE(find(open({.text = "Hello"}), "closeBtn")->isVisible());
}

}  // namespace
}  // namespace Orvanta
