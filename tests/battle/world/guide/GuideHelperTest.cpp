/*
 * Drives a GuideHelper against a test window holding two buttons: the one a step points at and a
 * bystander. Each test starts a step, then taps, waits or hides things, and checks whether the
 * step is still showing and which taps got through. Tap handlers append words to one shared
 * string, so its final text proves both which buttons were reached and in what order. The window's
 * child count before any step serves as the baseline that a finished step has to return to.
 */
#include "battle/world/guide/GuideHelper.h"

#include "battle/world/drama/DramaManager.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/ui/Button.h"
#include "record/GameRecord.h"
#include "support/WindowTest.h"

using namespace Orvanta;

namespace {

class GuideHelperTest : public WindowTest {
protected:
    void SetUp() override {
        WindowTest::SetUp();
        guide = std::make_unique<GuideHelper>();
        guide->attachGuideLayer(host);
        // This handler ends the step itself through the finish callback, while the other button's
        // handler does not. The callback is empty when no step runs, hence the check.
        wanted = addButton({300, 200}, [this] {
            taps += "wanted ";
            if (guide->m_guideFinishCallback) guide->m_guideFinishCallback();
        });
        other = addButton({800, 200}, [this] { taps += "other "; });
        guide->registerNodeToGuideMap(wanted, "guide_a", "a");
        // Counted last, so that the buttons are part of the baseline and only nodes of a running
        // step come on top.
        idleChildren = host->getChildrenCount();
    }

    void TearDown() override {
        // The guide goes before the base class tears down the window it was attached to.
        guide.reset();
        GameRecord::clearAll();
        WindowTest::TearDown();
    }

    Button* addButton(const Vec2& position, const std::function<void()>& onTap) {
        Button* button = Button::create("UI/Common/UI_Tiaoguo.png");
        button->setPosition(position);
        button->setAllGlobalZOrder(1000);
        button->addClickEventListener([onTap](auto*) { onTap(); });
        host->addChild(button);
        return button;
    }

    void point() { guide->showGuideById("guide_a", "text", 0, 150, 0, 100, "", 2, 0, ""); }

    std::unique_ptr<GuideHelper> guide;
    Button* wanted = nullptr;
    Button* other = nullptr;
    std::size_t idleChildren = 0;
    std::string taps;
};

TEST_F(GuideHelperTest, OnlyThePointedWidgetCanBeTappedUntilItIs) {
    point();
    tapOn(other);
    EXPECT_EQ(taps, "");
    tapOn(wanted);
    // The same tap that was swallowed before now gets through, because the tap on the wanted
    // button ended the step.
    tapOn(other);
    EXPECT_EQ(taps, "wanted other ");
    EXPECT_EQ(wanted->getGlobalZOrder(), 1000);
    EXPECT_FALSE(wanted->isGlobalZOrderLocked());
    EXPECT_FALSE(guide->m_guideFinishCallback);
    EXPECT_EQ(host->getChildrenCount(), idleChildren);
}

TEST_F(GuideHelperTest, TheTextStaysOnTheScreenBesideATargetAtItsEdge) {
    for (const Vec2 corner : {Vec2(10, 200), Vec2(phoneSize.width - 10, phoneSize.height - 10)}) {
        wanted->setPosition(corner);
        point();
        // The first child past the baseline count is taken to be the text, so this relies on the
        // step adding it ahead of its other nodes.
        const Rect text =
            (*std::next(host->getChildren().begin(), static_cast<long>(idleChildren)))->getBoundingBox();
        EXPECT_GE(text.getMinX(), 0);
        EXPECT_LE(text.getMaxX(), phoneSize.width);
        EXPECT_LE(text.getMaxY(), phoneSize.height);
        // Ends the step, so the next corner starts from the baseline count again and the index
        // above still fits.
        tapOn(wanted);
    }
}

TEST_F(GuideHelperTest, AStepThatNobodyCanFollowEndsWithinTwoSeconds) {
    Node* outer = wanted->getParent();
    // Each row pairs a way to make the target unusable with its undo. The parent is a case of its
    // own, because the button's own visible flag stays true while its parent is hidden.
    for (const auto& [name, prevent, allow] :
         std::vector<std::tuple<const char*, std::function<void()>, std::function<void()>>>{
             {"hidden", [&] { wanted->setVisible(false); }, [&] { wanted->setVisible(true); }},
             {"around it hidden", [&] { outer->setVisible(false); }, [&] { outer->setVisible(true); }},
             {"off", [&] { wanted->setTouchEnabled(false); }, [&] { wanted->setTouchEnabled(true); }},
             {"out of sight", [&] { wanted->setPositionX(3000); }, [&] { wanted->setPositionX(300); }}}) {
        prevent();
        // Pointing at an unusable target starts no step at all. Below, a step that started well
        // survives three seconds, then ends within two once its target becomes unusable.
        point();
        EXPECT_FALSE(guide->isShowingGuide()) << name;
        allow();
        point();
        EXPECT_TRUE(guide->isShowingGuide()) << name;
        run(3);
        EXPECT_TRUE(guide->isShowingGuide()) << name;
        prevent();
        run(2);
        EXPECT_FALSE(guide->isShowingGuide()) << name;
        allow();
    }
}

TEST_F(GuideHelperTest, AWindowBelowTheDarkLayerEndsAStepAndOneAboveItDoesNot) {
    for (const float z : {kWindowZOrder, 3000.0f}) {
        point();
        ModuleUI* window = showWindow(ModuleUI::createDummy(), z);
        run(2);
        // Only the window at 3000 leaves the step running, yet both windows count as covering the
        // target.
        EXPECT_EQ(guide->isShowingGuide(), z > kWindowZOrder);
        EXPECT_TRUE(guide->isCovered("guide_a"));
        window->closeWindow();
        run(1);
        EXPECT_FALSE(guide->isCovered("guide_a"));
        // The higher window leaves its step open, so it is ended here by a tap.
        if (guide->isShowingGuide()) tapOn(wanted);
    }
}

TEST_F(GuideHelperTest, ATapThatChangesNothingEndsAStepAfterSomeSeconds) {
    guide->registerNodeToGuideMap(other, "guide_b", "b");
    guide->showGuideById("guide_b", "text", 0, 150, 0, 100, "", 2, 0, "");
    // Ten idle seconds do not end the step, since the limit runs from the tap: the step still
    // shows 3 seconds after it and is gone at 4.5.
    run(10);
    tapOn(other);
    run(3);
    EXPECT_TRUE(guide->isShowingGuide());
    run(1.5f);
    EXPECT_FALSE(guide->isShowingGuide());
    EXPECT_EQ(taps, "other ");
}

TEST_F(GuideHelperTest, WhatAWindowRegistersWithItselfIsFoundFromTheScreen) {
    struct Window : Layer, GuideHelper {
        void registerNeedToGuideNode() override { registerNodeToGuideMap(target, "guide_c", "c"); }
        Node* target = nullptr;
    };
    const RefPtr<Window> window = adopt(new Window);
    // Set before the window enters the scene, because registration reads this pointer.
    window->target = other;
    host->addChild(window);
    guide->showGuideById("guide_c", "text", 0, 150, 0, 100, "", 2, 0, "");
    EXPECT_TRUE(guide->isShowingGuide());
    // The step was started on the outer guide, yet finishing it through the window ends it there
    // too.
    window->finishGuideStep();
    EXPECT_FALSE(guide->isShowingGuide());
}

TEST_F(GuideHelperTest, ALayerActionTakesTheFirstTapAnywhere) {
    guide->registerNodeLayerCallBack("guide_a", [this] { taps += "action "; });
    point();
    // The action needs no tap on the target: it takes this one, and the button only gets the
    // second.
    tapOn(other);
    tapOn(other);
    EXPECT_EQ(taps, "action other ");
}

TEST_F(GuideHelperTest, TalksCloseByATapAndAPictureOnlyAfterTwoSeconds) {
    guide->showGuideTalk("guide_a", "text", 0, 100, "", 0);
    // This tap closes the talk without reaching the button, as the empty string at the end
    // confirms.
    tapOn(other);
    EXPECT_FALSE(guide->isShowingGuide());

    guide->showGuidePic("UI/GuideUI/combo.png", "");
    // At 1.8 seconds a tap is swallowed but closes nothing; at 2.1 seconds it closes the picture.
    run(1.8f);
    tapOn(other);
    EXPECT_TRUE(guide->isShowingGuide());
    run(0.3f);
    tapOn(other);
    EXPECT_FALSE(guide->isShowingGuide());
    EXPECT_EQ(taps, "");
    EXPECT_EQ(host->getChildrenCount(), idleChildren);
}

TEST_F(GuideHelperTest, AChildsCopyOfAFinishDoesNotEndTheNextStep) {
    point();
    GuideHelper child;
    // Attaching during a step gives the child that step's finish callback. Once the step is over,
    // the stale copy must not end the next one, whereas finishGuideStep ends whichever step is
    // showing now.
    child.attachToGuideParent(guide.get());
    tapOn(wanted);
    point();
    child.m_guideFinishCallback();
    EXPECT_TRUE(guide->isShowingGuide());
    child.finishGuideStep();
    EXPECT_FALSE(guide->isShowingGuide());
}

TEST_F(GuideHelperTest, WhatIsDestroyedIsForgotten) {
    point();
    GuideHelper child;
    child.attachToGuideParent(guide.get());
    DramaManager::getGlobalDramaManager()->m_curGuideHelper = guide.get();
    wanted->removeFromParent();
    step();
    EXPECT_EQ(guide->getGuideWidgetById("a"), nullptr);

    guide.reset();
    EXPECT_EQ(child.m_parentGuideHelper, nullptr);
    EXPECT_EQ(DramaManager::getGlobalDramaManager()->m_curGuideHelper, nullptr);
    // The guide is already destroyed here, so the callback the child still holds must not reach
    // into it. The tap that follows shows that no layer of the dead guide blocks the buttons.
    child.m_guideFinishCallback();
    tapOn(other);
    EXPECT_EQ(taps, "other ");
}

TEST_F(GuideHelperTest, ANewWidgetOfAnIdKeepsTheFirstPositionUntilTheIdIsRemoved) {
    guide->registerNodeToGuideMap(other, "guide_a", "a");
    EXPECT_EQ(guide->getGuideWidgetById("a"), other);
    // Registering again swaps the widget but keeps the recorded position of the first, 300, until
    // the id is removed.
    EXPECT_EQ(guide->getGuideWidgetPosById("a"), Vec2(300, 200));
    guide->removeNodeFromGuideMap("a");
    guide->registerNodeToGuideMap(other, "guide_a", "a");
    EXPECT_EQ(guide->getGuideWidgetPosById("a"), Vec2(800, 200));
}

}  // namespace
