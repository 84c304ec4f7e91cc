/*
 * Drives the loading screen by hand through its whole life: it is put into a scene, told its
 * progress and expected to leave when the loading is complete. Stories and the static picture
 * delay that end, and their timing is checked on both sides of the limit. The screen is a
 * singleton that is shown again and again, so several tests look for remains of an earlier use.
 * The tips are checked apart from this, with a small table of their own.
 */
#include "app/loading/LoadingUI.h"

#include "app/loading/TeamRaidLoadingUI.h"
#include "app/start/GameIniter.h"
#include "app/start/registReaders.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/scene/Scene.h"
#include "record/StageRecordManager.h"
#include "stages/session/StageGlobalInfoManager.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

class LoadingUITest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        registReaders();
        // Ends a stage session that an earlier test may have left.
        StageGlobalInfoManager::end();
        loading = LoadingUI::getInstance();
    }
    void TearDown() override {
        // Taken out of the scene before the base class clears up, and deleted last.
        loading->removeFromParent();
        EngineTest::TearDown();
        LoadingUI::deleteInstance();
    }

    void show() {
        // The screen must be in a running scene before it starts, or no frame would update it.
        runScene()->addChild(loading);
        loading->startAction();
    }
    std::string tip() const {
        // Reads the tip from the tree: the second child is the layout's root, and the label is the
        // first child of "tipsLabelNode". A change in the order of the children breaks this.
        const Node* label =
            *loading->getChildren().begin()[1]->getChildByName("tipsLabelNode")->getChildren().begin();
        return dynamic_cast<const OrvantaRichLabel*>(label)->getString();
    }

    LoadingUI* loading = nullptr;
};

TEST_F(LoadingUITest, TheBarNeverGoesBackAndTheScreenGoesWhenAllIsLoaded) {
    std::string calls;
    loading->setRemoveFromParentCallback([&] { calls += "1"; });
    // A second callback is added to the first and doesn't replace it.
    loading->setRemoveFromParentCallback([&] { calls += "2"; });
    show();
    loading->setIsComplete(false, 0.6f, 0);
    step();
    // A step back from 0.6 to 0.3 is ignored, so the bar stays at 60 percent.
    loading->setIsComplete(false, 0.3f, 0);
    step();
    EXPECT_FLOAT_EQ(loading->getPercent(), 60);
    EXPECT_EQ(calls, "");

    loading->setIsComplete(true, 1, 0);
    step();
    EXPECT_FALSE(loading->getParent());
    EXPECT_EQ(calls, "12");

    // The second showing starts at 0 again, and the callbacks of the first are used up.
    show();
    EXPECT_FLOAT_EQ(loading->getPercent(), 0);
    loading->setIsComplete(true, 1, 0);
    step();
    EXPECT_EQ(calls, "12") << "each callback runs once";
}

TEST_F(LoadingUITest, AStoryStaysUntilItIsToldAndThePlayerTouches) {
    StoryHintContent story;
    // The eight lines start half a second apart, from 0 to 3.5 s; more are given than the screen
    // shows.
    for (int i = 0; i < 8; ++i) story.lines.push_back({"line", 0.5f * static_cast<float>(i)});
    loading->setStoryHint(story, "");
    show();
    loading->setIsComplete(true, 1, 0);
    // The sixth line is the last one: it comes 3 s after the start and needs 1.1 s.
    run(3.9f);
    // Too early: at 3.9 s the last line is still appearing, which takes until 4.1 s.
    tap(500, 300);
    EXPECT_TRUE(loading->getParent());
    // Now at about 4.9 s the story is told, yet the complete loading alone doesn't remove the
    // screen.
    run(1);
    EXPECT_TRUE(loading->getParent());
    tap(500, 300);
    step();
    EXPECT_FALSE(loading->getParent());
}

TEST_F(LoadingUITest, AStoryShowsNothingOfTheOneBefore) {
    const auto isShown = [this](const char* place) {
        const Node* root = loading->getChildren().begin()[1];
        return (*root->getChildByName(place)->getChildren().begin())->isVisible();
    };
    // Two lines, told to the end, leave both hints and the request to touch visible.
    loading->setStoryHint({"", {{"one"}, {"two"}}}, "");
    show();
    loading->setIsComplete(true, 1, 0);
    run(3);
    EXPECT_TRUE(isShown("touchHint"));
    tap(500, 300);
    step();
    ASSERT_FALSE(loading->getParent());

    // The shorter story fills only the first hint, so whatever else is visible would come from the
    // story before.
    loading->setStoryHint({"", {{"three"}}}, "");
    show();
    EXPECT_TRUE(isShown("hint1"));
    EXPECT_FALSE(isShown("hint2"));
    EXPECT_FALSE(isShown("touchHint"));
}

TEST_F(LoadingUITest, AHiddenScreenKeepsTouchesFromWhatLoads) {
    show();
    int taps = 0;
    TouchListener* below = TouchListener::create();
    // Returns a number above zero, which counts as true: the listener would claim the touch if it
    // got it.
    below->onTouchBegan = [&](Touch*, Event*) { return ++taps; };
    director().events().addListener(below, director().runningScene());
    // Invisible, the screen still lies over the scene and takes the touch first.
    loading->setVisible(false);
    tap(500, 300);
    EXPECT_EQ(taps, 0);
}

TEST_F(LoadingUITest, TheStaticPictureCallsBackInItsPlace) {
    int calls = 0;
    // A loading behind another scene never brought the screen on stage.
    loading->startAction();
    loading->setIsComplete(true, 1, 0);
    // Called by hand, since a screen outside a scene gets no frames.
    loading->update(0);

    runScene()->addChild(loading);
    // The earlier loading has already been completed, and this callback must still run exactly
    // once for the new picture.
    loading->setCompleteFunc([&] { ++calls; });
    loading->showStaticUI();
    run(0.2f);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(loading->getParent());
}

TEST_F(LoadingUITest, TheStaticPictureStaysWhenTheLoadingBeforeItIsJustComplete) {
    int calls = 0;
    show();
    // No frame runs between this and the static picture, so the screen is complete but not yet
    // removed.
    loading->setIsComplete(true, 1, 0);
    loading->setCompleteFunc([&] { ++calls; });
    loading->showStaticUI();
    // The old completion must not take the picture away: it is there after 0.05 s and gone after
    // 0.25 s.
    run(0.05f);
    EXPECT_TRUE(loading->getParent());
    run(0.2f);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(loading->getParent());
}

TEST_F(LoadingUITest, TipsFitTheNewStageOrThePlayersLevel) {
    auto& tips = ConfigDataManager::getInstance()->m_loadingTips;
    // One tip is bound to two stages, the other to levels 1 to 99. The former table is kept and
    // put back at the end, because other tests share it.
    const auto former =
        std::exchange(tips, {{"ofStage", "stage1,stage2", -9999, 0, 1}, {"ofLevel", "", 1, 99, 1}});
    auto& records = *StageRecordManager::getInstance();
    // "stage2" is listed and new at 0 visits, so its own tip fits; after one visit it isn't new
    // any more. "stage3" isn't listed and falls back to the level.
    for (auto [stage, enterCount, expected] : std::vector<std::tuple<const char*, int, const char*>>{
             {"stage2", 0, "ofStage"}, {"stage2", 1, "ofLevel"}, {"stage3", 0, "ofLevel"}}) {
        // A new stage also accepts tips for every stage: only one kind at a time is left to choose from.
        tips[1].propotion = std::string(expected) == "ofLevel";
        records.setCurStageName(stage);
        records.m_stageRecordInfos[stage].enterCount = enterCount;
        loading->setCurTips();
        EXPECT_EQ(tip(), expected) << stage << " " << enterCount;
    }
    // An empty table gives an empty tip.
    tips.clear();
    loading->setCurTips();
    EXPECT_EQ(tip(), "");
    tips = former;
    records.m_stageRecordInfos.clear();
}

TEST_F(LoadingUITest, ThereAreTwoScreens) {
    EXPECT_EQ(getLoadingUIByType(LoadingUIType::Normal), loading);
    EXPECT_EQ(getLoadingUIByType(LoadingUIType::TeamRaid), TeamRaidLoadingUI::getInstance());
    // A number outside the enumeration gives null, not one of the two screens.
    EXPECT_EQ(getLoadingUIByType(LoadingUIType(2)), nullptr);
}

}  // namespace
}  // namespace Orvanta
