#include "core/text/TextHelpers.h"
#include "engine/io/FileUtils.h"
#include "engine/ui/ListView.h"
#include "features/shop/shops/ShopLayer.h"
#include "journeys/modes/HubJourney.h"
#include "modes/pve/wanted/WantedMainUI.h"
#include "modes/pve/wanted/WantedResultLayer.h"
#include "record/RecordHelper.h"
#include "testing/server/rules/today.h"

namespace Orvanta {

namespace {

class Wanted : public HubJourney {
protected:
    static Target huntButton(const char* name) { return beside(name, "enterBtn"); }
    Vec2 placeOf(const char* name) { return Screen::middleOf(find(name)); }
};

TEST_F(Wanted, AWonMissionPaysOnceADayAndComesAgainInItsPlace) {
    enterTown();
    openHub(PVE_XUANSHANG_TAG);
    const int copper = record().m_saveCopper;
    tap(huntButton("Greymane"));
    waitForTheStart();
    RecordHelper::getInstance()->changeSilver(7);
    fightUntil([] { return topWindow<WantedResultLayer>(); });
    const int pickedUp = RecordHelper::getInstance()->m_tmpCopper;
    tapAt({600, 40});
    EXPECT_TRUE(topWindow<WantedResultLayer>());
    waitFor("Touch anywhere to go on");
    look("result");
    EXPECT_EQ(numberOf("rewardNode"), 3000);
    tapAt({600, 40});
    waitForHub();
    EXPECT_EQ(record().m_saveCopper, copper + 3000 + pickedUp);
    expectMoneyAsOnServer();

    // Almost over.
    EXPECT_EQ(onServer()["wantedEndTimes"]["w1"].asInt(), startOfNextDay());
    logInWith([](Value& player) { player["wantedEndTimes"]["w1"] = static_cast<int>(now()) + 60; });
    openHub(PVE_XUANSHANG_TAG);
    look("done");
    EXPECT_TRUE(isShown("completeSpr") && sees("to wait"));
    drag("Quick Finn", {-40, 0}, 1);
    wait(2);
    const Vec2 place = placeOf("Quick Finn");
    const int fetches = countCalls("getWantedDataMap");
    skipTime(60);
    waitUntil([&] { return !isShown("completeSpr"); });
    wait(1);
    EXPECT_EQ(countCalls("getWantedDataMap"), fetches + 1);
    EXPECT_EQ(placeOf("Quick Finn"), place);
}

TEST_F(Wanted, TheNextMorningBringsOtherStagesUnderTheSameNames) {
    enterStrong();
    openHub(PVE_XUANSHANG_TAG);
    const auto hunt = [this] {
        tap(huntButton("Greymane"));
        waitForTheStart();
        strikeAllDownUntil<WantedResultLayer>();
        waitFor("Touch anywhere to go on");
        tapAt({600, 40});
        waitForHub();
    };
    hunt();
    for (const std::string name : {"stand-in/wanted/wanted_wolf.xml", "stand-in/wanted/wanted_wolf_band.xml"})
        put(name, replaceAllStr(FileUtils::instance().readFile(name), "leader", "captain"));
    const int fetches = countCalls("getWantedDataMap");
    skipDays(1);
    waitUntil([&] { return countCalls("getWantedDataMap") > fetches; });
    wait(2);
    hunt();
}

TEST_F(Wanted, AMissionOpensAgainThoughTheFirstRequestsFail) {
    enterTown([](Value& player) { player["wantedEndTimes"]["w1"] = static_cast<int>(now()) + 30; });
    openHub(PVE_XUANSHANG_TAG);
    EXPECT_TRUE(isShown("completeSpr"));
    failOnServer("getWantedDataMap", "1001:3");
    waitFor("Confirm", 40);
    tap("Confirm");
    EXPECT_TRUE(isShown("completeSpr"));
    waitUntil([&] { return !isShown("completeSpr") || isShown("Confirm"); }, 32);
    EXPECT_FALSE(isShown("Confirm"));
}

TEST_F(Wanted, AfterANapInTheFightALostAnswerLeavesTheResult) {
    enterTown();
    openHub(PVE_XUANSHANG_TAG);
    tap(huntButton("Quick Finn"));
    waitForTheStart();
    skipTime(400);
    failOnServer("passWantedStage", "cutOff:1");
    strikeAllDownUntil<WantedResultLayer>();
    waitFor("Touch anywhere to go on");
    tapAt({600, 40});
    waitForHub();
}

TEST_F(Wanted, ARefusedReportIsSentAgainUntilThePlayerGivesUp) {
    enterTown();
    openHub(PVE_XUANSHANG_TAG);
    tap(huntButton("Quick Finn"));
    waitForTheStart();
    loseAndLeave();
    waitForHub();

    const int gold = record().m_saveGold;
    tap(huntButton("Quick Finn"));
    waitForTheStart();
    failOnServer("passWantedStage", "1001:1");
    strikeAllDownUntil<WantedResultLayer>();
    tap("Confirm");
    waitFor("Touch anywhere to go on");
    tapAt({600, 40});
    waitForHub();
    EXPECT_EQ(record().m_saveGold, gold + 10);

    logInAgain();
    openHub(PVE_XUANSHANG_TAG);
}

TEST_F(Wanted, TheTownsWindowHasTheSameListAndAVipCardLeadsToTheShop) {
    enterTown();
    MainTownScene::showWantedUI();
    tap("wantedMainLayer/closeBtn");
    wait(1);
    EXPECT_EQ(topWindow(), nullptr);

    MainTownScene::showWantedUI();
    waitFor("Greymane");
    wait(1);
    look("window");
    tap("VIP 6");
    tap("skipBtn");
    waitForWindow<ShopLayer>();
    EXPECT_EQ(countCalls("enterWantedStage"), 0);
}

}  // namespace

}  // namespace Orvanta
