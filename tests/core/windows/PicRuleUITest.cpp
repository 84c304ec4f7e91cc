/*
 * Checks that a rule page ignores a touch just after it opens, closes on a later one and takes on
 * the size of its picture.
 */
#include "core/windows/PicRuleUI.h"

#include "engine/render/Sprite.h"
#include "support/WindowTest.h"

namespace Orvanta {
namespace {

using PicRuleUITest = WindowTest;

TEST_F(PicRuleUITest, AnyTouchClosesItAfterAMoment) {
    PicRuleUI* page = showWindow(PicRuleUI::create());
    // The touch at 0.4 s must be ignored, the one at about 0.6 s must close the page.
    run(0.4f);
    tap(5, 5);
    EXPECT_TRUE(page->isOnTop());
    run(0.2f);
    tap(5, 5);
    EXPECT_TRUE(ModuleUI::s_waitingStack.empty());
}

TEST_F(PicRuleUITest, ShowsThePictureOfItsRules) {
    PicRuleUI* page = PicRuleUI::create();
    page->changeRulePic("UI/Common/titleBar.png");
    const Node* picture = page->getChildren().front()->getChildByName("rulePic");
    EXPECT_EQ(picture->getContentSize(), Size(300, 52));
}

}  // namespace
}  // namespace Orvanta
