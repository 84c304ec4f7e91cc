#include <gmock/gmock.h>

#include "config/StageInfoConfigManager.h"
#include "features/activities/missions/MissionManager.h"
#include "journeys/support/Road.h"
#include "player/rules/AppointConfigId.h"
#include "record/StageRecordManager.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

// A fighter who reads the banners and alert boards as they come.
class Stars : public Journey {
protected:
    void nextFrame() override {
        Journey::nextFrame();
        read("missionBanner", banners);
        read("alertNode", alerts);
    }

    static void read(const char* name, std::vector<std::string>& texts) {
        Node* node = director().runningScene() ? Screen::find(name) : nullptr;
        if (!node) return;
        for (const std::string& text : Screen::readAll(*node))
            if (texts.empty() || texts.back() != text) texts.push_back(text);
    }

    static StageTaskRecord& task(const std::string& stage, int slot) {
        return StageRecordManager::getInstance()->getStageRecodeInfoByStageId(stage)->m_tasks.at(slot);
    }

    std::vector<std::string> banners, alerts;
};

TEST_F(Stars, EachTaskThatIsDoneEarnsOne) {
    enterAfterStage(2, [](Value& player) { player["recordInfos"]["stage2"]["passLevel"] = 1; });
    openMap();
    tapStage("stage2");
    look("tasks");
    const std::string timeTask =
        "Win within " + std::to_string(task("stage2", 3).mission.m_countTarget) + " seconds";
    for (const std::string& text : std::vector<std::string>{"Pass the stage", "Defeat 2 enemies", timeTask})
        EXPECT_TRUE(sees(text));

    tap("fightBtn");
    waitForBattle();
    stageSession().updateStageUseTime(400);
    fightUntil([&] { return !banners.empty(); });
    wait(0.5f);
    look("banner");
    EXPECT_EQ(banners.front(), "2 enemies down");
    winTheBattle();
    tap("toMapBtn");
    waitForMap();
    EXPECT_EQ(starsOn("stage2"), 2);
    EXPECT_EQ(onServer()["recordInfos"]["stage2"]["passLevel"].asInt(), 2);

    tapStage("stage2");
    EXPECT_TRUE(sees(timeTask));
    EXPECT_FALSE(task("stage2", 1).isComplete || task("stage2", 2).isComplete);
    fightAndWin();
    tap("toMapBtn");
    tapStage("stage2");
    EXPECT_EQ(starsOn("stage2"), 3);
    tap("Sweep");
    const int tickets = countOf(AppointConfigId::getSweepItemId());
    tap("sweep-bwl");
    waitFor("get-bwl");
    EXPECT_EQ(countOf(AppointConfigId::getSweepItemId()), tickets - 1);
    expectAgreementWithServer();
}

TEST_F(Stars, AChainAndAScriptChangeTheTasksInTheFight) {
    const std::string stage = "drill_tasks";
    enterAfterStage(2, [&](Value& player) {
        player["recordInfos"][stage] =
            ValueMap{{"stageName", stage}, {"enterCount", 0}, {"passLevel", -1}, {"eventId", -1}};
    });
    // As its window would.
    MissionManager::getInstance()->prepareStageTasks(
        stage, *StageInfoConfigManager::getInstance()->getStageInfoByStageName(stage));
    enterStage(stage);
    fightUntil([&] { return !alerts.empty(); });
    look("new task");
    fightToTheEnd();
    EXPECT_THAT(alerts, testing::ElementsAre("New task: Strike on", "New task: Down with 2",
                                             "Task done: The right hero", "Task Failed:The right hero"));
    EXPECT_TRUE(task(stage, 2).isComplete);
    EXPECT_FALSE(task(stage, 3).isComplete);
}

TEST_F(Stars, AWinThroughAllMapsFulfilsThatTask) {
    enterAfterStage(2);
    openMap();
    tapStage("stage3");
    EXPECT_TRUE(sees("Visit every area and win"));
    tap("fightBtn");
    fightUntil([] { return isInBattle() && battle().getCurMapId() == "3"; });
    EXPECT_FALSE(task("stage3", 3).isComplete);
    winTheBattle();
    EXPECT_TRUE(task("stage3", 3).isComplete);
}

TEST_F(Stars, ATreasureCountsInTheFightThatFindsIt) {
    enterAfterStage(12);
    openMap();
    tapStage("stage13");
    EXPECT_TRUE(sees("Find every treasure"));
    tap("fightBtn");
    waitForBattle();
    sitThroughDramas();
    ASSERT_EQ(world().getTreasureObjs().size(), 1u);
    EXPECT_FALSE(task("stage13", 2).isComplete);
    fightUntil([] { return hero().getPositionX() > 1000; });
    restHands();
    touch("AttackBtn");
    waitUntil([] { return task("stage13", 2).isComplete; });
    lift();
}

TEST_F(Stars, OneWinEarnsSeveralAchievementsWhoseBannersComeOnce) {
    enterAfterStage(2, [](Value& player) {
        player["statistics_killEnemyNum"] = 49;
        player["statistics_perfectPassStageTime"] = 4;
    });
    openMap();
    play("stage2");
    tap("closeBtn");
    waitFor("achBtn");
    wait(1);
    EXPECT_TRUE(isShown("questBtn/_TopRightNoticeSpr"));
    EXPECT_THAT(banners, testing::IsSupersetOf({"Brawler", "Stage cleared"}));

    const int kills = record().statistics_killEnemyNum;
    logInAgain();
    wait(10);
    banners.clear();
    tap("achBtn");
    wait(4);
    EXPECT_THAT(banners, testing::IsEmpty());
    for (const int type : {4200, 4500})
        EXPECT_TRUE(MissionManager::getInstance()->m_allAchievementMap.at(type).isComplete());
    EXPECT_EQ(MissionManager::getInstance()->m_allAchievementMap.at(4501).processCount, kills);
}

}  // namespace
}  // namespace Orvanta
