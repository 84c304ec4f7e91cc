#include "battle/ui/sweep/FightSweepConfirmUI.h"
#include "battle/ui/sweep/FightSweepUI.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/characters/popups/UnlockRoleEffectUI.h"
#include "journeys/modes/HubJourney.h"
#include "journeys/support/NewRecords.h"
#include "modes/pve/story/RoleHistoryMainScene.h"
#include "modes/pve/story/RoleHistoryPreFightUI.h"
#include "modes/pve/story/RoleHistoryWinLayer.h"
#include "record/types/RoleHistoryStageData.h"
#include "stages/prefight/ForceFightUI.h"

namespace Orvanta {

namespace {

class Stories : public HubJourney {
protected:
    void openStage(const char* title) { tap(beside(title, "infoBtn")); }

    void sweep(bool isTen) {
        tap("RoleHistoryPreFightUI/sweep-bwl");
        if (isTen) tap("sweep-ten-checkbox");
        tap(beside("sweep-ten-checkbox", "sweep-bwl"));
    }

    void watchSweep() {
        waitForWindow<FightSweepUI>();
        waitUntil([] { return topWindow<RoleHistoryPreFightUI>(); }, 40);
        wait(1);
    }
};

TEST_F(Stories, AStageIsWonDespiteTheAdviceAndGivesThreeRewards) {
    enterStrong();
    const int fragments = countOf("Fragment_ASSA_1");
    const int energy = record().getEnergyNum();
    openHub(PVE_LIEZHUAN_TAB);
    look("stories");
    EXPECT_TRUE(sees("Opens at team level 70"));
    openStage("The last job");
    EXPECT_EQ(topWindow(), nullptr);

    openStage("An old debt");
    look("story stage");
    failOnServer("stage/enter", "slow:1");
    tap("fightBtn");
    ASSERT_TRUE(topWindow<ForceFightUI>());
    wait(1);
    tapHastily("goFightBtn");
    tapAt(Screen::middleOf(find("fightBtn")));
    waitForTheStart();
    strikeAllDownUntil<RoleHistoryWinLayer>();
    waitFor("Touch anywhere to go on");
    for (const char* box : {"rwBox1", "rwBox2", "rwBox3"}) EXPECT_TRUE(isShown(box));
    leaveResult();
    waitFor("Played today  1/10");
    EXPECT_EQ(countOf("Fragment_ASSA_1"), fragments + 1);
    EXPECT_EQ(record().getEnergyNum(), energy - 6);
    expectAgreementWithServer();
    EXPECT_EQ(record().getRoleHistoryStageDataList("ASSA_1").at(1).curEnterTimes, 1);
}

TEST_F(Stories, SweepsTakeTicketsEnergyAndEntries) {
    enterStrong();
    const int tickets = record().getSweepCount();
    openHub(PVE_LIEZHUAN_TAB);
    tap("MASTER_1");
    openStage("The pupil");
    sweep(false);
    waitFor("Team exp");
    // It brings no copper beside its drops.
    EXPECT_TRUE(isShown("4-ib") && !isShown("5-ib"));
    watchSweep();
    EXPECT_TRUE(sees("Played today  1/10"));
    sweep(true);
    watchSweep();
    EXPECT_TRUE(sees("Played today  10/10"));
    EXPECT_EQ(numberOf("sweepCountNode"), tickets - 10);
    tapAt(Screen::middleOf(find("fightBtn")));
    EXPECT_EQ(countCalls("stage/enter"), 0);

    tap("RoleHistoryPreFightUI/closeBtn");
    openStage("The broken staff");
    sweep(true);
    watchSweep();
    EXPECT_EQ(numberOf("sweepCountNode"), tickets - 20);
    const int counted = ActivityRecord::getInstance()->findActivity("stagesWon")->basic.progress;
    EXPECT_EQ(onServer()["activityMap"]["stagesWon"]["base"]["progress"].asInt(), counted);
    expectAgreementWithServer();
    EXPECT_EQ(record().getRoleHistoryStageDataList("MASTER_1").at(0).curEnterTimes, 10);
}

TEST_F(Stories, ASweepWithoutEnergyOrTicketsOffersThem) {
    enterStrong([](Value& player) { player["energy"] = 5; });
    openHub(PVE_LIEZHUAN_TAB);
    openStage("The roofs");
    sweep(false);
    wait(1);
    look("no energy");
    EXPECT_FALSE(topWindow<FightSweepConfirmUI>());
    logInWith([](Value& player) {
        player["energy"] = 100;
        player["itemMap"]["Consumables_sweep"] = 0;
    });
    openHub(PVE_LIEZHUAN_TAB);
    openStage("The roofs");
    sweep(false);
    wait(1);
    look("no tickets");
    EXPECT_FALSE(topWindow<FightSweepConfirmUI>());
    EXPECT_EQ(countCalls("stage/sweep"), 0);
}

TEST_F(Stories, AChosenTeamStandsTheNextMorning) {
    enterStrong();
    openHub(PVE_LIEZHUAN_TAB);
    tap("SWORD_1");
    openStage("The ferry");
    choose(2, "Bram");
    const std::vector<int> team = getTeam();
    sweep(true);
    watchSweep();
    sleepBeforeTheFight<RoleHistoryPreFightUI>();
    EXPECT_EQ(getTeam(), team);
    sweep(false);
    watchSweep();
    expectAgreementWithServer();
}

TEST_F(Stories, ThePageShowsALevelOnceItIsThere) {
    enterStrong([](Value& player) {
        player["teamLevel"] = 20;
        player["teamExp"] = 23990;
    });
    openHub(PVE_LIEZHUAN_TAB);
    tap("SWORD_1");
    EXPECT_EQ(textOf("charInfoLabel"), "Lv 20  Bram");
    openStage("The ferry");
    sweep(false);
    watchSweep();
    EXPECT_EQ(textOf("charInfoLabel"), "Lv 21  Bram");
    changeOnServer([](Value& player) { player["teamLevel"] = 30; });
    sleepBeforeTheFight<RoleHistoryPreFightUI>();
    EXPECT_EQ(textOf("charInfoLabel"), "Lv 30  Bram");
}

TEST_F(Stories, ARecruitIsChosenAtOnce) {
    enterStrong();
    openHub(PVE_LIEZHUAN_TAB);
    scrollTo("Girl_by");
    tap("Girl_by");
    tap("info-up-bwl");
    waitForWindow<UnlockRoleEffectUI>();
    tap("ReturnBtn");
    waitUntil([this] {
        if (topWindow()) tapAt({20, 20});
        return !topWindow();
    });
    look("recruited");
    EXPECT_TRUE(sees("Far from home"));
    EXPECT_EQ(record().getCurRoleHistoryInfoId(), "Girl_by");
}

TEST_F(Stories, ALinkToAnUnknownStageOpensTheSceneAlone) {
    enterStrong();
    for (const auto& [character, stage, story] : {std::tuple(99, 0, "The roofs"), {2, 7, "The pupil"}}) {
        RoleHistoryMainScene::jumpToThisSceneAndShowStagePrefight(character, stage);
        wait(2);
        EXPECT_TRUE(sees(story));
        EXPECT_EQ(topWindow(), nullptr);
    }
    look("scene");
    openStage("The pupil");
    const Vec2 place = Screen::middleOf(find("fightBtn"));
    failOnServer("stage/enter", "slow:1");
    tapHastily("fightBtn");
    wait(0.84f);
    tapAt(place);
    waitForBattle();
    EXPECT_EQ(countCalls("stage/enter"), 1);
    loseAndLeave();
    waitFor(PVE_LIEZHUAN_TAB);
    wait(1);
    tap("closeBtn");
    waitFor("stageChooseNode/fightBtn");
}

TEST_F(Stories, TheSameHeroesStandReadyWhateverNumbersTheServerGives) {
    constexpr int kWen = 2, kBram = 3;
    enterStrong();
    openHub(PVE_LIEZHUAN_TAB);
    tap("SWORD_1");
    openStage("The ferry");
    choose(2, "Bram");
    ASSERT_EQ(getTeam().at(1), kBram);
    changeOnServer([](Value& player) { swapHeroes(player, kWen, kBram); });
    bringNewRecord();
    EXPECT_EQ(getTeam().at(1), kWen);
    tap("RoleHistoryPreFightUI/closeBtn");
    wait(1);
    EXPECT_TRUE(sees("The ferry"));
}

TEST_F(Stories, TheQuestionBeforeASweepFollowsANewRecord) {
    enterStrong();
    openHub(PVE_LIEZHUAN_TAB);
    openStage("The roofs");
    tap("RoleHistoryPreFightUI/sweep-bwl");
    changeOnServer([](Value& player) { player["itemMap"]["Consumables_sweep"] = 3; });
    skipTime(400);
    wait(2);
    look("followed");
    ASSERT_TRUE(topWindow<FightSweepConfirmUI>());
    EXPECT_TRUE(sees("3 times"));
    tap(beside("sweep-ten-checkbox", "sweep-bwl"));
    watchSweep();
    EXPECT_EQ(numberOf("sweepCountNode"), 2);
}

}  // namespace

}  // namespace Orvanta
