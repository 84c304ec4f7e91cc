#include "battle/ui/sweep/FightSweepUI.h"
#include "config/ConfigDataManager.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/shop/offers/BuyEnergyNoticeLayer.h"
#include "journeys/support/Road.h"
#include "journeys/support/WaysOut.h"
#include "journeys/support/Windows.h"

#include "stages/prefight/ChooseAidExUI.h"
#include "stages/prefight/ForceFightUI.h"
#include "stages/prefight/PrefightUI.h"
#include "stages/prefight/StageEntries.h"
#include "stages/prefight/StageInfoUI.h"
#include "stages/prefight/StageItemChooseListView.h"
#include "stages/prefight/StageRoleChooseListView.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

namespace {

class StageWindow : public Journey {
protected:
    void chooseHard() {
        tap("HardDifBtn");
        waitForMap();
    }
    static int entriesLeft() { return topWindow<PrefightUI>()->getStageWindow()->getEntries().getLeft(); }
    // To the advice that it is too weak for the stage.
    void comeWithAWeakTeam() {
        enterAfterStage(9, [](Value& player) {
            player["teamLevel"] = player["characterEntMap"][player["firstRoleId"].asString()]["level"] = 1;
        });
        openMap();
        tapStage("stage10");
        tap("fightBtn");
    }
    // From the stage window back to it.
    void sweep(bool isMany) {
        tap("sweep-bwl");
        if (isMany) tap("sweep-ten-checkbox");
        tap(beside("sweep-ten-checkbox", "sweep-bwl"));
        waitForWindow<FightSweepUI>();
        waitUntil([] { return !topWindow<FightSweepUI>(); }, 60);
        tap("frame/closeBtn");
    }
};

TEST_F(StageWindow, HardChaptersOpenWithStage11) {
    enterAfterStage(10);
    openMap();
    touch("HardDifBtn");
    EXPECT_TRUE(sees("Clear stage 11"));
    look("hint");
    lift();
    wait(1);
    EXPECT_FALSE(sees("Clear stage 11"));
    EXPECT_EQ(map().getSectionIdx(), 1);

    play("stage11");
    chooseHard();
    EXPECT_EQ(textOf("star-richlabel"), "0/30");
    EXPECT_TRUE(isLocked("stage2"));
    tapStage("stage1");
    EXPECT_EQ(numberOf("energy-cost-richlabel"), 12);
    fightAndWin();
    tap("toMapBtn");
    waitForMap();
    EXPECT_EQ(textOf("star-richlabel"), "3/30");
    EXPECT_FALSE(isLocked("stage2"));

    expectAgreementWithServer();
    openMap();
    chooseHard();
    EXPECT_FALSE(isLocked("stage2"));
    EXPECT_TRUE(isLocked("stage3"));
}

TEST_F(StageWindow, HardEntriesRunOutAndGoldResetsThemOnce) {
    enterAfterStage(11, [](Value& player) {
        player["recordInfos"]["stage1_Hard"] =
            ValueMap{{"stageName", "stage1_Hard"}, {"enterCount", 1}, {"passLevel", 3}, {"eventId", -1}};
    });
    const int gold = record().m_saveGold;
    const int tickets = record().getSweepCount();
    openMap();
    chooseHard();
    tapStage("stage1");
    EXPECT_EQ(entriesLeft(), 3);
    sweep(true);
    EXPECT_EQ(entriesLeft(), 0);
    EXPECT_EQ(record().getSweepCount(), tickets - 3);

    failOnServer("resetCurStageEnterTimes", "1099:1");
    tap("fightBtn");
    tap("confirmBtn");
    EXPECT_EQ(record().m_saveGold, gold) << "a refusal costs nothing";
    tap("Btn2");
    wait(3);
    tap("fightBtn");
    tap("confirmBtn");
    EXPECT_EQ(record().m_saveGold, gold - 50);
    EXPECT_EQ(entriesLeft(), 3);

    wait(3);
    sweep(true);
    tap("fightBtn");
    EXPECT_TRUE(sees("No resets are left today."));
    EXPECT_EQ(countCalls("stage/enter"), 0);
    expectAgreementWithServer();
}

TEST_F(StageWindow, AHastyFightWaitsForTheCountOfEntriesAndBuysNone) {
    enterAfterStage(11);
    openMap();
    chooseHard();
    failOnServer("getCurStageEnterTimes", "slow:2");
    PrefightUI::open("stage1", nullptr);
    wait(0.5f);
    tapHastily("fightBtn");
    tapHastily("fightBtn");
    waitForBattle();
    EXPECT_EQ(countCalls("stage/enter"), 1);
}

// The window that has asked is gone, and its answer is asked for again.
TEST_F(StageWindow, ALateCountOfEntriesTakesNoTapInTheFight) {
    enterAfterStage(11);
    openMap();
    failOnServer("getCurStageEnterTimes", "slow");
    PrefightUI::open("stage1", nullptr);
    wait(0.5f);
    tapHastily("fightBtn");
    waitForBattle();
    waitUntil([this] { return countCalls("getCurStageEnterTimes") == 2; });
    for (int moment = 0; moment < 30; ++moment) {
        wait(0.1f);
        EXPECT_FALSE(isWaiting());
    }
}

TEST_F(StageWindow, WhoBuysEnergyMeanwhileIsNotOfferedItTwice) {
    enterAfterStage(11, [](Value& player) { player["energy"] = 0; });
    openMap();
    chooseHard();
    setLatency([] { return 0.9; });
    PrefightUI::open("stage1", nullptr);
    wait(0.5f);
    tapHastily("fightBtn");
    tapHastily("add-energgy-btn");
    wait(2);
    ASSERT_TRUE(topWindow<BuyEnergyNoticeLayer>());
    topWindow()->closeWindow();
    EXPECT_TRUE(topWindow<PrefightUI>());
}

TEST_F(StageWindow, ALateReplyIsNotTheNextStages) {
    enterAfterStage(19, [](Value& player) {
        player["recordInfos"]["stage20"]["enterCount"] = 0;
        player["maxSectionIdx"] = 1;
    });
    openMap();
    failOnServer("getCurStageEnterTimes", "slow:1");
    PrefightUI::open("stage20", nullptr);
    PrefightUI::open("stage19", nullptr);
    wait(5);
    EXPECT_FALSE(isShown("vip-left-time-node"));
    EXPECT_EQ(entriesLeft(), StageEntries::kUnknown);
}

// The tavern's answer comes just as the town is about to show.
TEST_F(StageWindow, AHastySecondShortcutLeavesTheTavernBehind) {
    comeWithAWeakTeam();
    wait(1);
    setLatency([] { return 0.6; });
    tapHastily("btn6/btn1");
    wait(0.53f);
    tapHastily("btn1/btn1");
    wait(3);
    goHome();
}

TEST_F(StageWindow, AWeakTeamIsAdvisedAndMayFightAnyway) {
    comeWithAWeakTeam();
    EXPECT_EQ(textOf("tishiTitleNode"), "The team is too weak for this stage.");
    EXPECT_EQ(textOf("fightNumberNode"), std::to_string(teamPower()) + "/960");
    for (const char* shortcut : {"btn2/btn1", "btn3/btn1", "btn4/btn1"}) {
        tap(shortcut);
        waitUntil([] { return !topWindow<ForceFightUI>(); });
        ModuleUI::popWindowAtOnce();
    }
    tap("Button_1");
    EXPECT_EQ(countCalls("stage/enter"), 0);

    failOnServer("stage/enter", "slow:1");
    tap("fightBtn");
    wait(1);
    tapHastily("goFightBtn");
    tapAt(Screen::middleOf(find("fightBtn")));
    waitForBattle();
    EXPECT_EQ(countCalls("stage/enter"), 1);
}

TEST_F(StageWindow, NoFightWithoutEnergyOrTheServersConsent) {
    enterAfterStage(1, [](Value& player) { player["energy"] = 5; });
    openMap();
    tapStage("stage2");
    tap("fightBtn");
    EXPECT_FALSE(topWindow<PrefightUI>()) << "energy is offered";
    EXPECT_EQ(countCalls("stage/enter"), 0);

    logInWith([](Value& player) { player["energy"] = 6; });
    openMap();
    tapStage("stage2");
    failOnServer("stage/enter", "1001:1");
    for (const char* button : {"fightBtn", "Btn2", "fightBtn"}) tapHastily(button);
    waitForBattle();
    EXPECT_EQ(record().getEnergyNum(), 0);
}

TEST_F(StageWindow, AnActivityHalvesTheEnergyWhileItRuns) {
    enterAfterStage(2, [](Value& player) {
        player["energy"] = 3;
        player["activityMap"]["half"]["base"] =
            ValueMap{{"id", "half"}, {"type", 47}, {"startTime", "2000-01-01"}, {"endTime", "2037-01-01"}};
    });
    tap("closeButton");
    const auto costIs = [&](const std::string& end) {
        return withoutWordGaps(textOf("energy-cost-richlabel")).ends_with(withoutWordGaps(end));
    };
    openMap();
    tapStage("stage2");
    EXPECT_TRUE(costIs(": 6  3"));
    EXPECT_EQ(Screen::findAll("xznode").size(), 1u);

    std::string& endTime = ActivityRecord::getInstance()->m_activityContainer.at("half").basic.endTime;
    const std::string farOff = std::exchange(endTime, "2000-01-02");
    wait(0.1f);
    EXPECT_TRUE(costIs(": 6"));
    EXPECT_TRUE(Screen::findAll("xznode").empty());

    endTime = farOff;
    wait(0.1f);
    tap("fightBtn");
    waitForBattle();
    EXPECT_EQ(onServer()["energy"].asInt(), 0);
}

TEST_F(StageWindow, ACoinStageOnTheSideRoadCountsCoins) {
    enterAfterStage(17);
    openMap();
    play("stage18");
    EXPECT_FALSE(isLocked("stage19"));
    tapStage("stage20");
    EXPECT_TRUE(isShown("coin-title-node"));
    EXPECT_FALSE(isShown("tasks-node"));
    EXPECT_EQ(entriesLeft(), 5);

    const int copper = record().m_saveCopper;
    tap("fightBtn");
    waitForBattle();
    const StageGlobalInfoManager& session = *findStageSession();
    EXPECT_EQ(session.getStageType(), StageType::CoinStage);
    fightUntil([&] { return !session.getDropItemIdMap().empty(); });
    look("coins");
    winTheBattle();
    tap("toMapBtn");
    tapStage("stage20");
    EXPECT_EQ(entriesLeft(), 4);
    EXPECT_GT(record().m_saveCopper, copper);
    expectAgreementWithServer();
    EXPECT_EQ(onServer()["maxStageIdx"].asInt(), 18) << "a side road leads no further";
}

TEST_F(StageWindow, AStoryStageLendsItsCharacterAndAsksNoServer) {
    enterAfterStage(11);
    openMap();
    tapStage("stage12");
    EXPECT_EQ(textOf("name-label"), "---Old Wen");
    tap("close-btn");
    tapStage("stage11");
    EXPECT_FALSE(isShown("name-label"));
    tap(beside("titleName", "closeBtn"));

    tapStage("stage12");
    tap("fight-btn");
    waitForBattle();
    EXPECT_EQ(countCalls("stage/enter"), 0);
    const int copper = onServer()["copper"].asInt();
    fightToTheEnd();
    waitFor(textWith("His letters"), 30);
    waitFor(textWith("Touch anywhere"));
    tapAt({20, 320});
    waitForMap();
    EXPECT_FALSE(isLocked("stage13"));
    EXPECT_EQ(onServer()["copper"].asInt(), copper) << "what costs no energy pays nothing";
    const int counted = ActivityRecord::getInstance()->findActivity("stagesWon")->basic.progress;
    EXPECT_EQ(onServer()["activityMap"]["stagesWon"]["base"]["progress"].asInt(), counted);
    EXPECT_TRUE(ActivityRecord::getInstance()->findActivity("godEquip")->canClaim()) << "Win stage 12";
}

TEST_F(StageWindow, ThePickersOpenAndCloseByTheirButtons) {
    enterAfterStage(2, [](Value& player) {
        player["aidEntMap"]["50"] =
            ValueMap{{"infoId", "Aid_Archer"}, {"id", 50}, {"skillId", "Archer_Shot"}};
        player["itemMap"]["Consumables_tea"] = 2;
    });
    openMap();
    tapStage("stage2");
    tap("aidBox");
    tap("a3-node/btn");
    EXPECT_TRUE(sees("needs 5 formation slots"));
    tap(beside("skipFeedBtn", "closeBtn"));
    tap("close-bwl");

    tap("itemBox");
    waitFor(textWith("Strong tea"));
    tap("unequip");
    tap("okBtn");
    showWindow(
        StageRoleChooseListView::create(StageType::Normal, 1, RoleType::Aid, nullptr, UITypeName::None));
    waitFor("Choose aids");
    wait(0.5f);
    look("aids");
    tap("returnBtn");
    EXPECT_FALSE(topWindow<StageRoleChooseListView>());
}

TEST_F(StageWindow, ABattleThatFollowsAtOnceKeepsItsTeammates) {
    enterAfterStage(5, [](Value& player) {
        player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{1, 3, -1};
    });
    for (const char* stage : {"stage2", "stage3"}) {
        enterStage(stage);
        EXPECT_EQ(findStageSession()->getRaidTmDataMap().size(), 1u);
    }
}

TEST_F(StageWindow, OnlyThreeStarsCanBeSwept) {
    enterAfterStage(5, [](Value& player) { player["recordInfos"]["stage4"]["passLevel"] = 2; });
    const int energy = record().getEnergyNum();
    const int tickets = record().getSweepCount();
    const int experience = record().m_teamExp;
    openMap();
    tapStage("stage4");
    tap("sweep-bwl");
    EXPECT_TRUE(sees("Win three stars"));
    wait(3);
    tap(beside("titleName", "closeBtn"));

    tapStage("stage5");
    sweep(false);
    sweep(true);
    EXPECT_EQ(numberOf("sweep-count-node"), tickets - 11);
    EXPECT_EQ(numberOf("energy-node"), energy - 11 * 6);
    EXPECT_EQ(record().m_teamExp, experience + 11 * 50);
    expectAgreementWithServer();
}

}  // namespace

}  // namespace Orvanta
