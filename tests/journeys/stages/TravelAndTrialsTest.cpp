#include "core/windows/AlertViewUI.h"
#include "engine/ui/ListView.h"
#include "journeys/support/Road.h"
#include "server/WebServers.h"
#include "stages/modes/LilianUIV3.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

namespace {

class Travel : public Journey {
protected:
    void setOut() {
        tap("travelDoor");
        waitFor(textWith("Travel points"));
        wait(1);
    }
};

TEST_F(Travel, TakesPointsUntilTheyAreGoneAndGoldBuysMore) {
    enterAfterStage(11);
    const int gold = record().m_saveGold;
    const int copper = record().m_saveCopper;
    setOut();
    EXPECT_TRUE(sees("Fully rested"));
    tap("travelOneBtn");
    tapHastily("travelOneBtn");
    wait(1);
    EXPECT_EQ(numberOf("leftTimesInfo"), 9);
    EXPECT_EQ(record().m_saveCopper, copper + 300);
    EXPECT_TRUE(sees("Next point in 09:5"));

    tap("travelContinueBtn");
    EXPECT_EQ(textOf("travelContinueBtn"), "Stop");
    waitUntil([] { return topWindow<AlertViewUI>(); }, 40);
    EXPECT_EQ(numberOf("leftTimesInfo"), 0);
    EXPECT_EQ(textOf("travelContinueBtn"), "Keep going");
    tap("OK");
    EXPECT_EQ(numberOf("leftTimesInfo"), 10);
    EXPECT_EQ(record().m_saveGold, gold - 20);

    tap("travelOneBtn");
    expectAgreementWithServer();
    setOut();
    EXPECT_EQ(numberOf("leftTimesInfo"), 9);
    tap("closeBtn");
    waitFor("stageChooseNode/fightBtn");
}

TEST_F(Travel, WithoutVipOneByOneAndAFailureCostsNothing) {
    changeNumber("continous_travel_vip_level", 3);
    enterAfterStage(11, [](Value& player) {
        player["vipLev"] = 0;
        player["travelPoints"] = 1;
        player["teamLevel"] = 1;
        player["teamExp"] = 50;
    });
    setOut();
    EXPECT_EQ(textOf("vipInfoLabel"), "From VIP 3");
    failOnServer("startTravel", "1001:1");
    tap("travelOneBtn");
    wait(3);
    tap("Btn2");
    EXPECT_EQ(numberOf("leftTimesInfo"), 1);

    tap("travelOneBtn");
    waitFor("levelNode/afterLabel");
    waitUntil([] { return !topWindow(); });
    tap("travelOneBtn");
    tap("OK");
    EXPECT_TRUE(sees("You can buy no more today."));
    EXPECT_EQ(countCalls("buyTravelPoints"), 0);
}

TEST_F(Travel, LeavesThePlaceOfAnEmptySlotFree) {
    enterAfterStage(11, [](Value& player) {
        player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{1, -1, 3};
    });
    setOut();
    for (const auto& [place, runners] : {std::pair{"charNode1", 1u}, {"charNode2", 0u}, {"charNode3", 1u}})
        EXPECT_EQ(find(place).getChildrenCount(), runners) << place;
}

TEST_F(Travel, SellsNoPointsBeforeItKnowsThem) {
    enterAfterStage(11);
    const int gold = record().m_saveGold;
    failOnServer("enterTravel", "1001:1");
    tap("travelDoor");
    tap("Confirm");
    tap("travelOneBtn");
    EXPECT_EQ(numberOf("leftTimesInfo"), 9);
    EXPECT_EQ(record().m_saveGold, gold);
}

TEST_F(Travel, PointsMayComeBackAtOnce) {
    changeNumber("travel_point_cd_time", 0);
    enterAfterStage(11);
    setOut();
    tap("travelOneBtn");
    wait(3);
    EXPECT_GE(numberOf("leftTimesInfo"), 9);
}

TEST_F(Travel, AsksAgainWhenAnotherPhoneHasRaisedThePrice) {
    enterAfterStage(11, [](Value& player) {
        player["travelPoints"] = 0;
        player["vipLev"] = 9;
    });
    const int gold = record().m_saveGold;
    setOut();
    tap("travelOneBtn");
    changeOnServer([](Value& player) { player["travelBuyTimes"] = 1; });
    skipTime(400);
    wait(3);
    tap("OK");
    EXPECT_EQ(record().m_saveGold, gold);
    EXPECT_TRUE(sees("40"));
    tap("OK");
    EXPECT_EQ(record().m_saveGold, gold - 40);
}

TEST_F(Travel, OffersPointsOnceThoughAFingerIsOnTheButton) {
    enterAfterStage(11, [](Value& player) { player["travelPoints"] = 1; });
    setOut();
    tap("travelContinueBtn");
    touchAt(Screen::middleOf(find("travelOneBtn")));
    waitUntil([] { return topWindow<AlertViewUI>(); });
    lift();
    wait(1);
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
}

class Trials : public Journey {
protected:
    void open() {
        WebServers::getRaidStageNameMap(nullptr);
        wait(1);
        showWindow(LilianUIV3::create());
        wait(1);
    }
    // Of the open tab.
    Node& slot(int tab, int index) {
        return *find<ListView>("tabs/" + std::to_string(tab) + "/itemList")
                    .getItem(index)
                    ->getChildren()
                    .front();
    }
    void tapIn(int tab, int index, const char* button) { tap(slot(tab, index).getChildByName(button)); }
};

TEST_F(Trials, AreFinishedForGoldOrFoughtAfterTheirRest) {
    enterAfterStage(11);
    const int gold = record().m_saveGold;
    const int copper = record().m_saveCopper;
    open();
    EXPECT_TRUE(sees("Left today: 3/3"));
    EXPECT_EQ(textOf(slot(1, 2).getChildByName("lock-richlabel")), "Team level 30");
    EXPECT_FALSE(slot(1, 2).getChildByName("fight-bwl")->isVisible());

    tapIn(1, 0, "auto-bwl");
    EXPECT_EQ(record().m_saveGold, gold - 20);
    EXPECT_EQ(record().m_saveCopper, copper + 3000);
    EXPECT_TRUE(sees("Left today: 2/3"));
    tapIn(1, 1, "fight-bwl");
    EXPECT_TRUE(sees("needs a rest"));
    wait(3);
    for (int i = 0; i < 3; ++i) {
        tapIn(1, 1, "auto-bwl");
        wait(1);
    }
    EXPECT_EQ(record().m_saveCopper, copper + 3000 + 2 * 4250);
    EXPECT_TRUE(sees("No entries are left today."));
    EXPECT_EQ(countCalls("oneKeyDoneCoinRaid"), 3);

    wait(3);
    tap("tab-2-checkbox");
    tapIn(2, 0, "auto-bwl");
    EXPECT_TRUE(isShown("cdLabel"));
    expectAgreementWithServer();

    skipTime(301);
    open();
    tap("tab-2-checkbox");
    EXPECT_FALSE(isShown("cdLabel"));
    tapIn(2, 1, "fight-bwl");
    waitForBattle();
    EXPECT_EQ(findStageSession()->getStageType(), StageType::ExpRaid);
}

}  // namespace

}  // namespace Orvanta
