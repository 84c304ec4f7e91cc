/*
 * Checks the chapter screens: the reward track, the opening of stages and chapters on the map, the
 * chests and the scrolls. The map tests first write progress, then renew the session with the name
 * of the stage the player comes from, and only then show the map, since showing it starts whatever
 * waits to be unlocked. They look once right after the first step and again after enough time for
 * the animation, so the order of these calls is part of what they test.
 */
#include "core/layout/ChildBinder.h"
#include "engine/armature/Armature.h"
#include "stages/StagesTest.h"
#include "stages/chapters/ChapterRewards.h"
#include "stages/chapters/ChapterScroll.h"
#include "stages/chapters/SectionUI.h"
#include "stages/chapters/StageChestNode.h"
#include "stages/chapters/StageChoose.h"
#include "stages/dev/TestScene.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

namespace {

class ChaptersTest : public StagesTest {
protected:
    static void win(const std::string& stage, int stars) {
        // The unlock comes first because the next lines write through the record pointer without a
        // null check.
        progress().unlockStage(stage);
        progress().getStageRecodeInfoByStageId(stage)->enterCount = 1;
        progress().getStageRecodeInfoByStageId(stage)->passLevel = stars;
    }
    SectionUI& showMap(int chapter = -1) {
        StageChoose::jumpToThisScene(chapter);
        // One step carries out the scene change, so the map exists when it is fetched, while an
        // unlock animation has barely begun.
        step();
        return *StageChoose::getInstance()->getMap();
    }
    static bool isLocked(SectionUI& map, const char* stage) {
        // The stage must have a spot on the chapter shown, as the result of findSpot is used
        // unchecked.
        return map.findSpot(stage)->getNode().getChildByName("mapLock");
    }
};

TEST_F(ChaptersTest, EachRewardedChapterHasAQuarterOfTheTrack) {
    // Ten stages fill a chapter, and a chapter without a reward joins the next one that has one.
    // With 15 stages and rewards in 0 and 2, the first ten give 25 percent; the other five are a
    // quarter of the twenty up to chapter 2, so they add 6.25. With rewards in 0 and 1 alone, 25
    // stages stop at 50.
    for (const auto& [stages, chapters, percent] :
         std::vector<std::tuple<int, std::vector<int>, float>>{{0, {0, 1}, 0},
                                                               {4, {0, 1}, 10},
                                                               {15, {0, 2}, 31.25f},
                                                               {25, {0, 1}, 50},
                                                               {40, {0, 1, 2, 3}, 100},
                                                               {9, {}, 0}})
        EXPECT_FLOAT_EQ(ChapterRewards::percentOf(stages, chapters), percent) << stages;
}

TEST_F(ChaptersTest, AStageThatWasLockedOnTheMapOpensAfterItsUnlock) {
    win("stage1", 2);
    StageGlobalInfoManager::renew()->setStageName("stage1");
    SectionUI& map = showMap();
    // The spot is still locked here because its unlock is played on the map, after the opening.
    EXPECT_EQ(map.findSpot("stage2")->getAccess(), StageSpot::Access::locked);
    run(3);
    EXPECT_EQ(map.findSpot("stage2")->getAccess(), StageSpot::Access::open);
    EXPECT_FALSE(isLocked(map, "stage2"));
    // The map uses up the session, so showing it once more would not play the same unlock again.
    EXPECT_EQ(findStageSession(), nullptr);
}

TEST_F(ChaptersTest, PendingHardUnlocksMakeNoSecondRecord) {
    progress().setCurSectionDif(SectionDifficulty::Hard);
    win("stage1", 3);
    // The record exists before the map opens, yet the spot is drawn locked as long as its name is
    // on the pending list.
    progress().unlockStage("stage2");
    progress().setUnlockStageName({"stage2_Hard"});
    StageGlobalInfoManager::renew()->setStageName("stage1");
    SectionUI& map = showMap();
    EXPECT_TRUE(isLocked(map, "stage2"));
    run(3);
    EXPECT_FALSE(isLocked(map, "stage2"));
    // The pending name already ends in "_Hard"; this key would appear if the suffix were added a
    // second time.
    EXPECT_FALSE(progress().m_stageRecordInfos.contains("stage2_Hard_Hard"));
}

TEST_F(ChaptersTest, WhatOneDifficultyOpenedStaysClosedOnTheOther) {
    // These three calls come before the switch to Hard, so the chapter and the pending stage
    // belong to the other difficulty.
    progress().setMaxUnlockSectionIdx(1);
    progress().setUnlockSectionIdx(1);
    progress().setUnlockStageName({"stage11"});
    progress().setCurSectionDif(SectionDifficulty::Hard);
    StageGlobalInfoManager::renew()->setStageName("zhucheng");
    showMap();
    run(4);
    EXPECT_EQ(progress().getMaxHardUnlockSectionIdx(), 0);
    EXPECT_FALSE(progress().checkStageIsUnlock("stage11"));
}

TEST_F(ChaptersTest, WhoLeavesWhileAChapterOpensFindsItOpen) {
    progress().setUnlockSectionIdx(1);
    StageGlobalInfoManager::renew()->setStageName("zhucheng");
    showMap(0);
    // Half a second is too short for the animation to end, so the record has to be written before
    // it, not by its last step.
    run(0.5f);
    EXPECT_TRUE(progress().checkStageIsUnlock("stage11"));
    EXPECT_FALSE(isLocked(showMap(1), "stage11"));
}

TEST_F(ChaptersTest, WithoutAPendingUnlockTheNextChapterNeedsTheServersWord) {
    win("stage10", 3);
    // The refusal goes first, since a chapter once opened would still be open in the second pass.
    // Each pass needs a new session because the map ends the old one.
    for (const int isAllowed : {0, 1}) {
        progress().setTmpIsUnlockNextSection(isAllowed);
        StageGlobalInfoManager::renew()->setStageName("stage10");
        showMap();
        run(4);
        // The map is asked for again after the run, as the chapter on show may have changed by
        // then.
        EXPECT_EQ(StageChoose::getInstance()->getMap()->getSectionIdx(), isAllowed);
        EXPECT_FALSE(StageChoose::getInstance()->isBusy());
        EXPECT_EQ(progress().getTmpIsUnlockNextSection(), 0);
    }
}

TEST_F(ChaptersTest, AStageThatWaitedForTheLevelOpensWithIt) {
    progress().setMaxUnlockSectionIdx(1);
    progress().unlockStage("stage13");
    // The stage is unlocked, but with this count it keeps its lock at team level 4 and loses it at
    // 5.
    progress().getStageRecodeInfoByStageId("stage13")->enterCount = -2;
    for (const int level : {4, 5}) {
        record().m_teamLevel = level;
        EXPECT_EQ(isLocked(showMap(), "stage13"), level < 5);
    }
}

TEST_F(ChaptersTest, AStageComesOutOfTheClouds) {
    progress().unlockStage("stage2");
    SectionUI& map = showMap();
    int calls = 0;
    map.unlockStageWithAnimation("stage2", [&] { ++calls; });
    // The button disappears as soon as the call is made; the callback must then come exactly once.
    EXPECT_FALSE(map.findSpot("stage2")->getButton()->isVisible());
    run(3);
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(map.findSpot("stage2")->findPart("_bg")->isVisible());
}

TEST_F(ChaptersTest, AChestAtTheRightEdgeOpensToTheLeft) {
    // The turn lies between 1000 and 1010: a scale of -1 mirrors the chest, so that it opens
    // towards the left.
    for (const auto& [x, direction] : {std::pair(1000, 1), std::pair(1010, -1)}) {
        StageChestNode* chest = StageChestNode::create({"UI/item/steel.png", "Steel", 20});
        chest->setPositionX(x);
        host->addChild(chest);
        EXPECT_EQ(chest->getScaleX(), direction);
    }
}

TEST_F(ChaptersTest, AScrollOfTheTestSceneMakesRoomAndIgnoresTapsMeanwhile) {
    TestScene* scene = TestScene::create();
    host->addChild(scene);
    const ChildBinder scrolls(scene->getChildren().front()->getChildByName("ChapterTitleNode"));
    Armature& first = *scrolls.g<Armature*>("c1");
    const float home = scrolls.g<Node*>("c2")->getPositionX();
    // Taken once, before anything moves; the first scroll stays in place, so the same point later
    // closes it.
    const Vec2 place = first.convertToWorldSpace({0, 0});
    for (const auto& [status, room] :
         {std::pair(ChapterScrollStatus::Open, 160), std::pair(ChapterScrollStatus::Closed, 0)}) {
        tap(place.x, place.y);
        // If the second tap counted, it would turn the scroll back and the status below would be
        // the opposite one.
        tap(place.x, place.y);
        run(1);
        EXPECT_EQ(getChapArmStatus(first), status);
        // The second scroll moves 160 aside for the open first one and returns to its starting
        // place when that closes.
        EXPECT_NEAR(scrolls.g<Node*>("c2")->getPositionX(), home + room, 0.01);
    }
}

}  // namespace

}  // namespace Orvanta
