#include "config/ConfigDataManager.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/shop/offers/BuyCopperNoticeTreeLayer.h"
#include "features/shop/offers/BuyEnergyNoticeLayer.h"
#include "features/shop/offers/OpenTreasureBoxResultLayer.h"
#include "features/shop/offers/welfare/GoldGetWayUI.h"
#include "features/shop/offers/welfare/OnlineRewardUI.h"
#include "features/shop/offers/welfare/ServerCardNoticeUI.h"
#include "features/shop/shops/ShopLayer.h"
#include "journeys/shop/ShopJourney.h"
#include "player/notices/RecordViews.h"
#include "stages/chapters/StageChoose.h"
#include "testing/server/GameServer.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {

namespace {

using Offers = ShopJourney;

TEST_F(Offers, TheMoneyTreeGivesCopperAndChestsUpToItsLimit) {
    enterWith();
    const auto [goldBefore, copperBefore] = std::pair(gold(), copper());
    tap("addBtn1");
    wait(0.5f);
    look("money tree");
    tap("b1-btn");
    EXPECT_EQ(countCalls("getBuyCopperChestReward"), 0);
    tapAt({568, 600});
    wait(1);
    fixRolls({9, 0, 0, 0, 7, 0, 0, 0, 0, 0, 0});
    failOnServer("buyCopper", "slow:1");
    for (int taps = 0; taps < 2; ++taps) tapHastily("oneBuyBtn");
    waitFor("hits-arm");
    wait(0.4f);
    look("hit");
    EXPECT_EQ(countCalls("buyCopper"), 1);
    EXPECT_EQ(std::pair(gold(), copper()), std::pair(goldBefore - 10, copperBefore + 25000));
    tap("tenBuyBtn");
    waitFor("p1");
    wait(0.5f);
    look("ten shakes");
    EXPECT_TRUE(sees("+10000"));
    EXPECT_EQ(gold(), goldBefore - 10 - 10 * 10);
    tapAt({568, 300});
    tap("b2-btn");
    waitUntil([&] { return !isShown("b2-btn/bg"); });
    EXPECT_TRUE(isShown("b1-btn/bg"));

    tap("tenBuyBtn");
    EXPECT_TRUE(sees("Fewer than ten"));
    wait(3);
    for (int i = 11; i < 20; ++i) tap("oneBuyBtn");
    waitFor("Bought today: 20/20");
    tap("oneBuyBtn");
    look("limit");
    tap("fight-btn");
    waitFor("gold60");
    expectAgreementWithServer();

    tap("addBtn1");
    EXPECT_FALSE(isShown("b2-btn/bg"));
    EXPECT_TRUE(isShown("b4-btn/bg"));
    skipDays(1);
    waitFor("Bought today: 0/20");
    EXPECT_FALSE(isShown("b4-btn/bg"));
}

TEST_F(Offers, TheBareTreeOffersNoHigherLevelToWhoHasTheHighest) {
    enterWith(R"({"vipLev": 15, "gold": 100000})");
    tap("addBtn1");
    for (int shakes = 0; shakes < 90; shakes += 10) tap("tenBuyBtn"), tapAt({568, 300});
    for (int shakes = 90; shakes < 98; ++shakes) tap("oneBuyBtn");
    waitFor("Bought today: 98/98");
    tap("oneBuyBtn");
    look("bare");
    EXPECT_TRUE(sees("No more copper can be bought today"));
    EXPECT_FALSE(isShown("fight-btn"));
}

TEST_F(Offers, EnergyGrowsDearerUntilItsWindowCloses) {
    enterWith();
    const auto [before, energy] = std::pair(gold(), record().getEnergyNum());
    tap("addBtn3");
    wait(0.5f);
    look("energy");
    for (const int price : {20, 40, 80}) {
        waitUntil([&] { return numberOf("goldLabel") == price; });
        tap("buy-bwl");
    }
    waitUntil([] { return !topWindow(); });
    EXPECT_EQ(std::pair(gold(), record().getEnergyNum()), std::pair(before - 140, energy + 180));
    wait(1);
    tap("addBtn3");
    EXPECT_TRUE(sees("No more energy"));
    expectAgreementWithServer();
}

TEST_F(Offers, EnergyShowsItsNextPriceThoughANewRecordHasOpenedItsWindowMeanwhile) {
    enterWith();
    tap("addBtn3");
    wait(0.5f);
    const int before = gold();
    setLatency([] { return 0.5; });
    tapHastily("buy-bwl");
    showNewRecord();
    waitUntil([&] { return gold() < before; });
    wait(0.5f);
    EXPECT_EQ(numberOf("goldLabel"), 40);
}

TEST_F(Offers, EnergyCostsHalfDuringItsActivityAndNeedsAPrice) {
    enterDuringActivity(48);
    tap("closeButton");
    const int before = gold();
    tap("addBtn3");
    ConfigDataManager::getInstance()->m_energyChargeInfoMap.erase(1);
    wait(0.5f);
    look("half price");
    tap("buy-bwl");
    wait(1);
    tapAt({568, 200});
    wait(1);
    EXPECT_EQ(countCalls("buyEnergy"), 1);
    EXPECT_EQ(gold(), before - 10);
    expectAgreementWithServer();
}

TEST_F(Offers, ARefusedPurchaseSaysSo) {
    enterWith();
    const int before = gold();
    for (const auto& [opener, button, function] :
         {std::tuple("addBtn1", "oneBuyBtn", "buyCopper"),
          {"addBtn3", "buy-bwl", "buyEnergy"},
          {"iconNode/chargeBtn", "FlingquNode", "getVipTequanReward"}}) {
        failOnServer(function, "1001:1");
        tap(opener);
        tap(button);
        EXPECT_TRUE(sees("The purchase failed")) << function;
        EXPECT_EQ(gold(), before) << function;
        wait(3);
        while (topWindow()) ModuleUI::popWindowAtOnce();
    }
    logInAgain();
    EXPECT_EQ(gold(), before);
}

TEST_F(Offers, OnlineRewardsComeInTimeUntilTheLast) {
    enterWith();
    const int before = gold();
    tap("onlineRewardBtn");
    look("online reward");
    tapAt({568, 200});
    EXPECT_EQ(countCalls("getOnlineReward"), 0);
    wait(61);
    failOnServer("getOnlineReward", "slow:1");
    for (int taps = 0; taps < 2; ++taps) tapHastily("getBtn");
    waitFor(textWith("04:5"));
    EXPECT_EQ(countCalls("getOnlineReward"), 1);
    for (const int seconds : {300, 900}) {
        tap("closeBtn");
        skipTime(seconds);
        tap("onlineRewardBtn");
        look("ready");
        tap("getBtn");
        wait(1);
    }
    EXPECT_FALSE(topWindow());
    EXPECT_EQ(gold(), before + 70);
    expectAgreementWithServer();
    EXPECT_FALSE(isShown("onlineRewardBtn"));
}

TEST_F(Offers, SevenDayTargetsPayOnceAndInTime) {
    enterWith(R"({"curDayStatis": {"curDayShopBuyTimes": 1}})");
    const int before = gold();
    tap("sevenDayTargetBtn");
    for (const char* box : {"upRewardBox1", "downRewardBox1", "upRewardBox1"}) tap(box);
    look("first day");
    EXPECT_EQ(countCalls("getSevenDayTargetReward"), 2);
    EXPECT_EQ(gold(), before + 10);
    EXPECT_EQ(Screen::findAll("claimedMark").size(), 2u);
    tap("dayBtn2");
    EXPECT_FALSE(isShown("claimedMark"));
    tap("upRewardBox1");
    tap("finalGetBtn");
    EXPECT_EQ(countCalls("getSevenDayTargetReward") + countCalls("getSevenDayFinalReward"), 2);
    tap("closeBtn");

    skipDays(9);
    tap("sevenDayTargetBtn");
    EXPECT_TRUE(isShown("selArm7"));
    tap("downRewardBox1");
    EXPECT_TRUE(sees("is over"));
    wait(3);
    for (int day = 7; day >= 1; --day) {
        tap("dayBtn" + std::to_string(day));
        for (const char* box : {"upRewardBox1", "upRewardBox2", "upRewardBox3"}) tap(box);
    }
    waitFor("Days done: 7/7");
    const int pearls = countOf("MoonPearl_1");
    tap("finalGetBtn");
    wait(1);
    EXPECT_EQ(countOf("MoonPearl_1"), pearls + 2);
    tap("finalGetBtn");
    look("final chest");
    EXPECT_EQ(countCalls("getSevenDayFinalReward"), 1);
    EXPECT_TRUE(isShown("sevenDayTargetBtn"));
    expectAgreementWithServer();
    EXPECT_FALSE(isShown("sevenDayTargetBtn")) << "nothing waits behind it any more";
}

// Energy comes and goes by itself: only the claim shows that it was paid.
TEST_F(Offers, ATargetOfAPastWeekIsClaimedThoughTheAnswerIsLost) {
    enterWith(R"({"curDayStatis": {"curDayShopBuyTimes": 1}})");
    skipDays(9);
    logInWith([](Value& player) {
        Value& day = player["sevenDayTargetData"]["sevenDayTargetStatusMap"]["1"]["targetDataList"];
        ValueList targets = day.asList();
        targets[0]["rewardId"] = "Energy:5";
        day = targets;
    });
    tap("sevenDayTargetBtn");
    tap("dayBtn1");
    failOnServer("getSevenDayTargetReward", "cutOff:1");
    tap("upRewardBox1");
    wait(12);
    EXPECT_FALSE(sees("can't be reached"));
    EXPECT_EQ(countCalls("getSevenDayTargetReward"), 1);
    EXPECT_EQ(Screen::findAll("claimedMark").size(), 1u);
}

TEST_F(Offers, EachWayToGoldLeadsToItsPlace) {
    enterWith();
    int total = 0;
    for (const GoldGetWayData& way : ConfigDataManager::getInstance()->m_goldGetWayDataVec) total += way.Gold;
    for (const char* way : {"Daily sign-in", "Level gifts", "Seven gifts", "Opening sale", "Growth fund",
                            "Daily missions", "The story"}) {
        tap("goldWayBtn");
        wait(0.5f);
        scrollTo(beside(way, "goBtn"));
        look(way);
        EXPECT_EQ(numberOf("totalLabel"), total);
        tap(beside(way, "goBtn"));
        wait(3);
        EXPECT_FALSE(topWindow<GoldGetWayUI>()) << way;
        EXPECT_TRUE(topWindow() || isShown("stage12_btn")) << way;
        while (topWindow()) ModuleUI::popWindowAtOnce();
    }
}

// The top bar has asked for the energy before.
TEST_F(Offers, BoughtEnergyOutlivesALateAnswerToTheBar) {
    enterWith(R"({"energy": 50})");
    tap("gachaDoor");
    waitFor("btnClose");
    wait(1);
    failOnServer("updateCurEnergy", "slow");
    const int asked = countCalls("updateCurEnergy");
    tap("btnClose");
    waitUntil([&] { return countCalls("updateCurEnergy") > asked && isShown("addBtn3"); });
    tapHastily("addBtn3");
    wait(0.7f);
    tapHastily("buy-bwl");
    waitUntil([this] { return countCalls("buyEnergy") > 0; });
    wait(5);
    EXPECT_EQ(record().getEnergyNum(), 110);
}

TEST_F(Offers, AWayToGoldOpensNothingOverAHastyTap) {
    enterWith();
    tap("goldWayBtn");
    wait(0.5f);
    scrollTo(beside("Seven gifts", "goBtn"));
    tapHastily(beside("Seven gifts", "goBtn"));
    wait(0.2f);
    tapHastily("sevenDaySignBtn");
    wait(1);
    EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u);
}

TEST_F(Offers, WaysToGoldCountWhatIsLeft) {
    const auto readTotal = [this] {
        tap("goldWayBtn");
        wait(0.5f);
        look("gold ways");
        const int total = numberOf("totalLabel");
        closeAll();
        return total;
    };
    enterWith(R"({"teamLevel": 60})");
    const int before = readTotal();
    tap("acGiftBtn");
    const int had = gold();
    takeGifts();
    const int taken = gold() - had;
    EXPECT_GT(taken, 0);
    closeAll();
    logInAgain();
    EXPECT_EQ(readTotal(), before - taken);
}

TEST_F(Offers, TheForeverCardNeedsBothSteps) {
    enterWith();
    EXPECT_TRUE(isShown("forerverCardBtn"));
    ActivityRecord::getInstance()->m_activityContainer["foreverCard"].extras.pop_back();
    wait(0.1f);
    EXPECT_FALSE(isShown("forerverCardBtn"));
}

TEST_F(Offers, TreasureBoxesOpenAgainUntilTooFewAreLeft) {
    enterWith(R"({"ownTreasureBoxMap": {"Box_wood": 23}})");
    for (const auto& [button, left] : {std::pair("BtnL", 21), {"Btn_m", 1}}) {
        tap("bagBtn");
        tap("petGemGround");
        tapItem("Box_wood");
        tap(button);
        for (const char* next : {"AgainBtn", "ReturnBtn"}) {
            wait(10);
            tap(next);
        }
        EXPECT_EQ(countOf("Box_wood"), left);
        while (topWindow()) ModuleUI::popWindowAtOnce();
    }
    expectAgreementWithServer();
}

TEST_F(Offers, TreasureBoxesShowTheirRewardsOneByOne) {
    enterWith(R"({"ownTreasureBoxMap": {"Box_wood": 12}})");
    askWithoutWindows();
    const int before = countOf("Ore_2");
    showWindow(OpenTreasureBoxResultLayer::create("Box_wood", {"Ore_2:1,unheard,Jade_1:2,Gold_Coin:5"}));
    wait(0.6f);
    look("one box");
    EXPECT_EQ(countOf("Ore_2"), before + 1);
    tap("ReturnBtn");

    std::vector<std::string> boxes(10, "Ore_2:1");
    boxes[3] = "";
    showWindow(OpenTreasureBoxResultLayer::create("Box_wood", boxes));
    tap("ReturnBtn");
    EXPECT_TRUE(topWindow<OpenTreasureBoxResultLayer>());
    wait(3);
    look("ten boxes");
    EXPECT_TRUE(sees("ten, the last"));
    EXPECT_EQ(countOf("Ore_2"), before + 10);
    failOnServer("openTreasureBox", "1001");
    tap("AgainBtn");
    dismissAlert();
    EXPECT_EQ(countOf("Ore_2"), before + 10);
    server().setSilence(2);
    failOnServer("openTreasureBox", "silent:1");
    tap("AgainBtn");
    waitUntil([this] { return countOf("Ore_2") == onServer()["materialMap"]["Ore_2"].asInt(); });
}

}  // namespace

}  // namespace Orvanta
