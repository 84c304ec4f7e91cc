#include "battle/ui/sweep/FightSweepConfirmUI.h"
#include "config/StageInfoConfigManager.h"
#include "core/windows/AlertViewUI.h"
#include "engine/ui/ListView.h"
#include "features/characters/popups/TeamLevelUpLayer.h"
#include "journeys/support/Journey.h"
#include "player/notices/GlobalObservableCenter.h"
#include "testing/server/rules/StageRules.h"

namespace Orvanta {
namespace {

constexpr char kStage[] = "stage2";
constexpr char kTicket[] = "Consumables_sweep";

class StageSweep : public Journey {
protected:
    static const SimpleInfo& stage(const std::string& name = kStage) {
        return StageInfoConfigManager::getInstance()->getStageInfoByStageName(name)->simpleInfo;
    }
    // Tickets, energy, copper and materials.
    static auto goods() {
        return std::tuple(record().getSweepCount(), record().getEnergyNum(), copper(),
                          record().firstAttr_ownMaterialMap, record().m_teamExp);
    }

    void open(const Preparation& prepare = nullptr, const std::string& stageName = kStage) {
        enterAs("veteran", prepare);
        showFightSweepUI(stageName, "", 0);
        wait(1);
        look("confirm");
    }

    // Which has three entries a day.
    void openHard(const Preparation& prepare = nullptr) {
        const auto passIt = [&](Value& player) {
            player["recordInfos"]["stage2_Hard"] = player["recordInfos"][kStage];
            player["recordInfos"]["stage2_Hard"]["stageName"] = "stage2_Hard";
            if (prepare) prepare(player);
        };
        open(passIt, "stage2_Hard");
    }

    int shownRounds() { return find<ListView>("rewards-list").getItemCount(); }

    void waitForTheResultToClose() {
        waitFor("get-bwl");
        look("result");
        waitUntil([] { return !topWindow<FightSweepUI>(); });
    }
};

TEST_F(StageSweep, OnceAndTenTimesAndAllIsStillThereAfterALogin) {
    open();
    const auto [tickets, energy, copper, materials, experience] = goods();
    tap("sweep-bwl");
    EXPECT_EQ(shownRounds(), 1);
    waitForTheResultToClose();
    wait(0.5f);
    look("toasts");

    tap("sweep-ten-checkbox");
    tap("sweep-bwl");
    EXPECT_LT(shownRounds(), 4);
    look("rounds");
    touchAt({568, 300});
    lift();
    wait(0.4f);
    EXPECT_EQ(shownRounds(), 10);
    waitForTheResultToClose();

    EXPECT_EQ(numberOf("sweep-richlabel"), tickets - 11);
    EXPECT_EQ(numberOf("energy-node/num-richlabel"), energy - 11 * stage().spExpend);
    EXPECT_GE(record().m_saveCopper, copper + 11 * stage().coinGetMin);
    const auto before = goods();
    logInAgain();
    EXPECT_EQ(goods(), before);
}

TEST_F(StageSweep, APossibleRewardTellsWhatItIsWithoutClosingTheWindow) {
    open();
    const Target name = textOf("2-ib");
    const std::size_t plain = Screen::findAll(name).size();
    tap("2-ib");
    EXPECT_GT(Screen::findAll(name).size(), plain);
    look("tooltip");
    tapAt({300, 120});
    EXPECT_EQ(Screen::findAll(name).size(), plain);
    EXPECT_TRUE(topWindow<FightSweepConfirmUI>());
}

TEST_F(StageSweep, ALevelThatItBringsIsCelebrated) {
    open([](Value& player) {
        player["teamLevel"] = 2;
        player["teamExp"] = 239;
    });
    tap("sweep-bwl");
    waitUntil(topWindow<TeamLevelUpLayer>);
    tapAt({568, 100});
    EXPECT_TRUE(topWindow<TeamLevelUpLayer>());
    waitFor("infoLabel");
    wait(0.5f);
    EXPECT_EQ(numberOf("levelNode/afterLabel"), 3);
    const int power = numberOf("infoNode/afterLabel");
    EXPECT_GT(power, numberOf("infoNode/beforeLabel"));
    look("level");
    tapAt({568, 100});

    tap("sweep-bwl");
    EXPECT_EQ(countCalls("stage/sweep"), 2);
    logInAgain();
    EXPECT_EQ(record().getCurRoleData(StageType::Normal, 0)->getVisualBattlePoint(), power);
}

TEST_F(StageSweep, TheResultWaitsWhileAnotherWindowLiesOnIt) {
    open();
    int closings = 0;
    topWindow<FightSweepConfirmUI>()->closeHandler = [&closings] { ++closings; };
    tap("sweep-bwl");
    showWindow(ModuleUI::createDummy());
    wait(3);
    EXPECT_EQ(closings, 0);
    ModuleUI::popWindow();
    wait(3);
    EXPECT_EQ(closings, 1);
}

TEST_F(StageSweep, AFailureCostsNothingAndTheWindowStaysReady) {
    open();
    const auto before = goods();
    failOnServer("stage/sweep", "1001:1");
    tap("sweep-bwl");
    wait(3);
    if (!topWindow<FightSweepConfirmUI>()) tap("Btn2");
    EXPECT_EQ(goods(), before);
    tap("sweep-bwl");
    EXPECT_EQ(shownRounds(), 1);
}

TEST_F(StageSweep, TheChoiceOfManyNamesWhatWillHappen) {
    openHard([](Value& player) { player["itemMap"][kTicket] = 2; });
    EXPECT_EQ(numberOf("sweep-ten-label-node"), 2);
    tap("sweep-ten-checkbox");
    tap("sweep-bwl");
    waitFor("get-bwl");
    EXPECT_EQ(shownRounds(), 2);
}

TEST_F(StageSweep, AHiddenChoiceOfManyDoesNotCount) {
    enterAs("veteran");
    showFightSweepUI(kStage, "Pearl_1", countOf("Pearl_1") + 2);
    wait(1);
    tap("sweep-ten-checkbox");
    // One is missing now, and it takes one sweep.
    changeOnServer([](Value& player) {
        player["materialMap"]["Pearl_1"] = player["materialMap"]["Pearl_1"].asInt() + 1;
    });
    record().addMaterials("Pearl_1", 1);
    GlobalObservableCenter::getInstance()->notifySweepChanged();
    EXPECT_FALSE(isShown("sweep-ten-checkbox"));
    tap("sweep-bwl");
    waitFor("get-bwl");
    EXPECT_EQ(shownRounds(), 1);
}

TEST_F(StageSweep, WithoutTicketsOrEnergyNothingIsSent) {
    open([](Value& player) { player["itemMap"][kTicket] = 0; });
    for (const bool lacksEnergy : {false, true}) {
        if (lacksEnergy) {
            logInWith([](Value& player) {
                player["itemMap"][kTicket] = 5;
                player["energy"] = 1;
            });
            showFightSweepUI(kStage, "", 0);
            wait(1);
        }
        EXPECT_FALSE(isShown("sweep-ten-checkbox"));
        tap("sweep-bwl");
        waitUntil([] { return !topWindow<FightSweepConfirmUI>(); });
        ModuleUI::popWindow();
        wait(1);
    }
    EXPECT_EQ(countCalls("stage/sweep"), 0);
}

TEST_F(StageSweep, AHardStageIsSweptUntilItsEntriesAreUsedUp) {
    openHard();
    const int entries = numberOf("sweep-ten-label-node");
    tap("sweep-ten-checkbox");
    tap("sweep-bwl");
    waitFor("get-bwl");
    EXPECT_EQ(shownRounds(), entries);
    waitForTheResultToClose();

    tap("sweep-bwl");
    EXPECT_TRUE(sees("left today"));
    EXPECT_EQ(countCalls("stage/sweep"), 1);
}

TEST_F(StageSweep, ForAWantedItemItStopsWhenThatIsThere) {
    constexpr char kWanted[] = "Wood_1";
    enterAs("veteran", [&](Value& player) { player["materialMap"][kWanted] = 1; });
    bool wantsToFight = false;
    showFightSweepUI(kStage, kWanted, 3)->fightHandler = [&wantsToFight] { wantsToFight = true; };
    wait(1);
    EXPECT_TRUE(sees("Still missing: 2"));
    look("wanted");

    tap("sweep-ten-checkbox");
    tap("sweep-bwl");
    waitFor("get-bwl");
    EXPECT_LT(shownRounds(), 10);
    waitForTheResultToClose();
    waitFor(textWith("You have enough"));

    tap("fight-bwl");
    EXPECT_TRUE(wantsToFight);
    EXPECT_FALSE(topWindow<FightSweepConfirmUI>());
}

TEST_F(StageSweep, AsksAgainForTheEntriesWhenTheQuestionHasFailed) {
    failOnServer("getCurStageEnterTimes", "1001:1");
    openHard();
    if (topWindow<AlertViewUI>()) tap("Confirm");
    tap("sweep-bwl");
    waitFor("get-bwl");
    EXPECT_EQ(shownRounds(), 1);
}

// Another phone has swept the stage twice meanwhile.
TEST_F(StageSweep, TheQuestionFollowsANewRecord) {
    openHard();
    tap("sweep-ten-checkbox");
    changeOnServer([](Value& player) {
        player["energy"] = player["energy"].asInt() - 12;
        player["itemMap"][kTicket] = 7;
        entersToday(player, "hard", "stage2_Hard") = 2;
    });
    skipTime(400);
    wait(2);
    look("followed");
    ASSERT_TRUE(topWindow<FightSweepConfirmUI>());
    EXPECT_EQ(numberOf("sweep-richlabel"), 7);
    EXPECT_EQ(numberOf("energy-node/num-richlabel"), record().getEnergyNum());
    tap("sweep-bwl");
    EXPECT_EQ(shownRounds(), 1);
}

}  // namespace
}  // namespace Orvanta
