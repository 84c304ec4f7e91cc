#include "battle/ui/sweep/FightSweepConfirmUI.h"
#include "core/lists/ListPaging.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/ui/Button.h"
#include "features/activities/tabs/gifts/GodEquipActivityUI.h"
#include "features/activities/tabs/gifts/MonthCardLayerV3.h"
#include "features/shop/offers/notices/VipLevUpSkipLayer.h"
#include "journeys/activities/ActivityJourney.h"
#include "server/WebServers.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {

namespace {

class Ladders : public ActivityJourney {
protected:
    void claimFirstStepOf(const std::string& id) {
        const int before = copper();
        chooseEvent(id);
        EXPECT_TRUE(hasDot(id)) << id;
        tap("step0/get-btn");
        waitFor("step0/got");
        look(id);
        EXPECT_EQ(copper(), before + 5000) << id;
    }
};

TEST_F(Ladders, AChargeClimbsFourOfThem) {
    const Names ladders{"chargeCount", "singleCharge", "totalCharge", "chargeDays"};
    enterDuring(ladders);
    chooseEvent("totalCharge");
    EXPECT_TRUE(isShown("step0/navto"));
    tap("charge-btn");
    buyInShop("gold300");
    ModuleUI::popWindow();
    waitFor("step0/get");
    EXPECT_EQ(numberOf("count-label"), activity("totalCharge").basic.progress);
    closeAll();
    for (const std::string& id : ladders) claimFirstStepOf(id);
    EXPECT_TRUE(isShown("step1/navto"));

    chooseEvent("singleCharge");
    failOnServer("claimActivityReward", "1001:1");
    tapHastily("step1/get-btn");
    wait(0.5f);
    look("refused");
    EXPECT_EQ(Screen::findAll(textWith("That didn't work")).size(), 1u);
    wait(3);
    EXPECT_TRUE(isShown("step1/get"));
    tap("step1/get-btn");
    waitFor("step1/got");
    EXPECT_FALSE(hasDot("singleCharge"));
    expectAgreementWithServer();
    chooseEvent("chargeCount");
    EXPECT_TRUE(isShown("step0/got"));
}

TEST_F(Ladders, SpendingAndSweepingClimbFourMoreAndTheFirstWeekPaysBack) {
    const Names ladders{"goldSpent", "copperSpent", "itemsUsed", "stagesWon"};
    enterDuring(
        {"goldSpent", "copperSpent", "itemsUsed", "stagesWon", "firstWeek", "discounts", "gachaScore"});
    showFightSweepUI("stage2", "", 0);
    tap("sweep-ten-checkbox");
    tap("sweep-bwl");
    waitFor("get-bwl", 30);
    waitUntil([] { return !topWindow<FightSweepUI>(); });
    closeAll();
    drawInTavern("Btn2");
    chooseEvent("discounts");
    tap("step1/buy-btn");
    tap("buy-bwl");
    waitFor("Bought: 1/3");
    closeWindow();
    for (const std::string& id : ladders) claimFirstStepOf(id);

    drag("step1/rate-label", {0, 70}, 1.5f);
    wait(1.5f);
    const ListView& list = find<ListView>("content-listview");
    EXPECT_NEAR(list.getPercentVertical(), percentPerItem(list), 2);
    hold("step1/0-ib", 0.5f);
    EXPECT_TRUE(sees("Copper"));
    tapAt({700, 480});

    chooseEvent("firstWeek");
    EXPECT_EQ(numberOf("hb_0/count-label"), 100);
    EXPECT_TRUE(sees("Day 1 of 7"));
    skipDays(7);
    logInAgain();
    const int before = gold();
    chooseEvent("firstWeek");
    look("first week");
    tap("get-bwl");
    waitUntil([&] { return gold() == before + 20; });
    EXPECT_TRUE(sees("Claimed"));
    expectAgreementWithServer();
}

TEST_F(Ladders, WhatIsSoldWasNotUsed) {
    enterDuring({"itemsUsed"}, [](Value& player) { player["itemMap"] = ValueMap{{"Consumables_exp1", 9}}; });
    tap("bagBtn");
    tap("Items");
    tapItem("Consumables_exp1");
    tap("Sell");
    tap("sellBtn");
    waitUntil([] { return countOf("Consumables_exp1") == 8; });
    closeAll();

    tap("charBtn");
    tap("levelBtn");
    wait(1);
    tap("mt-1-ib");
    tap("upgrade-btn");
    waitUntil([] { return countOf("Consumables_exp1") == 7; });
    closeAll();
    chooseEvent("itemsUsed");
    look("used");
    EXPECT_EQ(activity("itemsUsed").basic.progress, 1);
    expectAgreementWithServer();
}

TEST_F(Ladders, ALargeRefundIsWrittenOut) {
    enterDuring({"firstWeek"},
                [](Value& player) { player["activityMap"]["firstWeek"]["base"]["progress"] = 10000000; });
    chooseEvent("firstWeek");
    look("refund");
    EXPECT_EQ(textOf("get-num-label"), "2000000");
}

TEST_F(Ladders, TheFundIsBoughtFromItsTabAndPaysForReachedLevels) {
    enterDuring({"growup", "meal"});
    chooseEvent("growup");
    EXPECT_FALSE(isShown("get-btn"));
    tap("buy-bwl");
    buyInShop("growthFund");
    ModuleUI::popWindow();
    waitFor("step0/armGet");
    wait(1);
    EXPECT_FALSE(isShown("buy-bwl"));
    const int before = gold();
    tap("step0/get-btn");
    waitUntil([&] { return gold() == before + 200; });
    look("fund");
    EXPECT_EQ(rowsOf(), (Names{"step1", "step2", "step3", "step4", "step5", "step0"}));
    expectAgreementWithServer();
}

TEST_F(Ladders, TheVipFundAsksForVipLevelAndGoldAndCountsItsPriceOnce) {
    enterDuring({"vipFund", "goldSpent"}, [](Value& player) {
        player["vipLev"] = 1;
        player["teamLevel"] = 30;
        player["gold"] = 150;
    });
    tap("vipGrowFoundBtn");
    wait(0.5f);
    look("vip fund");
    tap("step2/get-btn");
    waitForWindow<VipLevUpSkipLayer>();
    logInWith([](Value& player) { player["vipLev"] = 2; });

    tap("vipGrowFoundBtn");
    tap("step2/get-btn");
    EXPECT_TRUE(sees("level is too low"));
    tap("step1/get-btn");
    dismissGoldAlert();
    EXPECT_EQ(countCalls("claimActivityReward"), 0);
    const int spentBefore = record().statistics_totalCostGold;
    tap("step0/get-btn");
    waitUntil([&] { return rowsOf().back() == "step0"; });
    EXPECT_EQ(gold(), 150 - 100 + 300);
    EXPECT_EQ(activity("goldSpent").basic.progress, 100);
    EXPECT_EQ(record().statistics_totalCostGold, spentBefore + 100);
    expectAgreementWithServer();
}

TEST_F(Ladders, LevelGiftsAndTheDivineArmsAreClaimedFromTheTown) {
    enterDuring({"levelGifts", "godEquip"}, [](Value& player) { player["maxStageIdx"] = 12; });
    const int before = copper();
    EXPECT_TRUE(hasDot("acGiftBtn"));
    tap("acGiftBtn");
    tap("step0/get-btn");
    waitUntil([&] { return rowsOf().back() == "step0"; });
    look("level gifts");
    EXPECT_EQ(copper(), before + 5000);
    closeWindow();

    const std::size_t pieces = record().m_equipDataMap.size();
    failOnServer("claimActivityReward", "1001:1");
    for (const bool isRefused : {true, false}) {
        tap("godEquipBtn");
        wait(0.5f);
        look("divine arms");
        tap("g-bwl");
        wait(3);
        EXPECT_EQ(isShown("godEquipBtn"), isRefused);
    }
    EXPECT_EQ(record().m_equipDataMap.size(), pieces + 3);
    EXPECT_FALSE(checkAndShowGodEquipHintUI(false));
    expectAgreementWithServer();
    EXPECT_FALSE(isShown("godEquipBtn"));
}

TEST_F(Ladders, TheMonthCardsGiftsWaitForItsPurchase) {
    enterDuring({"monthCard"});
    showWindow(MonthCardLayerV3::create());
    wait(0.5f);
    look("month card");
    EXPECT_FALSE(find<ButtonWithLabel>("extra-rewards/get-bwl").getButton()->isTouchEnabled());
    tap("buy-bwl");
    buyInShop("4");
    ModuleUI::popWindow();
    const int before = gold();
    tap("extra-rewards/get-bwl");
    waitUntil([&] { return gold() == before + 100; });
    EXPECT_FALSE(find<ButtonWithLabel>("extra-rewards/get-bwl").getButton()->isTouchEnabled());
    EXPECT_FALSE(find<ButtonWithLabel>("buy-bwl").getButton()->isTouchEnabled());
    expectAgreementWithServer();
}

// The window lists none of these, but has tabs for them.
TEST_F(Ladders, TheTabsOfUnlistedActivitiesWork) {
    enterDuring({"levelGifts", "godEquip", "meal", "foreverCard", "monthCard"}, [](Value& player) {
        player["activityMap"]["signIn"]["base"] = ValueMap{{"id", "signIn"}, {"type", 17}};
    });
    openWindow();
    const auto select = [&](const char* id) {
        topWindow<ActivityUI>()->onActivityClick(&activity(id));
        wait(0.3f);
        look(id);
    };
    select("levelGifts");
    tap("step0/get-btn");
    waitUntil([&] { return rowsOf().back() == "step0"; });
    select("foreverCard");
    EXPECT_TRUE(sees("$128"));
    select("godEquip");
    EXPECT_TRUE(sees("11/12"));
    select("monthCard");
    EXPECT_TRUE(isShown("m-node"));
    select("signIn");
    wait(1);
    look("calendar");
    tap("d_" + std::to_string(record().getSaveSignInDays() + 1) + "/box");
    waitUntil([] { return record().getTodayIsSign(); });
    closeWindow();
    EXPECT_TRUE(checkAndShowGodEquipHintUI(true));
    waitFor("Win stage 12");
}

TEST_F(Ladders, RankingsShowTheOwnPlaceAndLeadOn) {
    enterDuring({"powerRank", "arenaRank"});
    chooseEvent("powerRank");
    waitUntil([&] { return textOf("cur-rank-label") != "-"; });
    EXPECT_GE(numberOf("cur-rank-label"), 1);
    EXPECT_TRUE(sees("Rank 2"));
    chooseEvent("arenaRank");
    waitUntil([&] { return rowsOf().size() == 20; }, 20);
    const int arenaRank = numberOf("cur-rank-label");
    tap("rule-bwl");
    waitFor("rank-range-label");
    ModuleUI::popWindow();
    tap("pvp-bwl");
    waitUntil([] { return !topWindow<ActivityUI>() && !MainTownScene::getHost(); });
    EXPECT_EQ(numberOf("Text_Rank"), arenaRank);
}

}  // namespace

}  // namespace Orvanta
