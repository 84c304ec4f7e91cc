/*
 * Sends the navigation functions the names of places and looks at what they leave behind: the
 * chosen chapter and difficulty, the loading screen, the window stack and the server requests. The
 * records are singletons, so the fixture makes them anew for each test. One test walks a raid's
 * way to a stage in full, and the last one goes through names that must lead nowhere.
 */
#include "app/Navigation.h"

#include "app/loading/LoadingUI.h"
#include "app/start/ModeFlags.h"
#include "config/LocaleManager.h"
#include "config/StageInfoConfigManager.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "stages/session/StageGlobalInfoManager.h"
#include "support/WindowTest.h"

namespace Orvanta {
namespace {

class NavigationTest : public WindowTest {
protected:
    void SetUp() override {
        WindowTest::SetUp();
        GameRecord::deleteInstance();
        StageRecordManager::deleteInstance();
        // Debug mode is off here and is put back on in TearDown, since the flag is global.
        isDebugMode = false;
    }
    void TearDown() override {
        isDebugMode = true;
        // The screen leaves its scene before the base class clears up, and its instance is deleted
        // after that.
        LoadingUI::getInstance()->removeFromParent();
        WindowTest::TearDown();
        LoadingUI::deleteInstance();
    }
    static StageRecordManager& stages() { return *StageRecordManager::getInstance(); }
    // The tutorial counts as finished through this one entry of the guide's status map.
    static void finishTutorial() { GameRecord::getInstance()->m_guideStatusMap["guide_out_hard2"] = true; }
};

TEST_F(NavigationTest, TheDifficultyWaitsForTheTutorial) {
    // Without the finished tutorial the request for hard stages is dropped and the difficulty
    // stays normal.
    navigationFromMainTo("hard_lvl", "test");
    EXPECT_EQ(stages().getCurSectionDif(), SectionDifficulty::Normal);
    finishTutorial();
    navigationFromMainTo("hard_lvl", "test");
    EXPECT_EQ(stages().getCurSectionDif(), SectionDifficulty::Hard);
    navigationFromMainTo("normal_lvl", "test");
    EXPECT_EQ(stages().getCurSectionDif(), SectionDifficulty::Normal);
}

TEST_F(NavigationTest, ARaidLeadsToTheStagesChapterBehindTheLoadingScreen) {
    StageInfoConfigManager::getInstance()->loadSectionInfo();
    // Starts in another chapter, so that the 0 expected below can come only from the navigation.
    stages().m_curSectionIdx = 4;
    finishTutorial();
    const std::string record = stages().getRecordIdWithDif("stage2", SectionDifficulty::Hard);
    // The hard variant has a record of its own, which must be unlocked for the stage to be
    // reached.
    stages().addStageRecordInfo(StageRecordInfo::unlocked(record));
    StageGlobalInfoManager::ensure()->setStageType(StageType::TeamRaid);
    navigationFromTeamRaidTo("stage:stage2:hard", "test");
    EXPECT_EQ(stages().m_curSectionIdx, 0);
    EXPECT_EQ(stages().getCurSectionDif(), SectionDifficulty::Hard);
    EXPECT_TRUE(LoadingUI::getInstance()->isRunning());
    // Gives the loading time to run before the stage type is compared: the raid has to be over by
    // then.
    run(0.5f);
    EXPECT_EQ(StageGlobalInfoManager::ensure()->getStageType(), StageType::Normal);
}

TEST_F(NavigationTest, WhatCannotBeReachedChangesNothing) {
    // Among them are a stage without a name, an unknown stage and places that need more than this
    // bare record offers.
    for (const char* name : {"", "nowhere", "stage", "stage:nowhere", "equip_ui", "forge_weapon_ui", "ach_ui",
                             "activity:17", "random_shop", "random_shop:other"}) {
        navigationFromMainTo(name, "test");
        navigationFromTeamRaidTo(name, "test");
        EXPECT_EQ(stages().m_curSectionIdx, 0) << name;
        EXPECT_EQ(WebServerWaitUI::getUI()->getRequestCount(), 0) << name;
        EXPECT_TRUE(ModuleUI::s_waitingStack.empty()) << name;
        EXPECT_FALSE(LoadingUI::getInstance()->getParent()) << name;
    }
}

}  // namespace
}  // namespace Orvanta
