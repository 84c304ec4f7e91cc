/*
 * Checks the bar with energy, copper and gold at the top of the town and, through Strip, the
 * buttons for offers. Cases prepare the player on the server before a login, or change record()
 * directly when only the display matters, and then compare labels, positions and stacking order.
 * Energy follows one rate throughout: a point takes 360 seconds, up to the limit of 120, and the
 * expected numbers are derived from it.
 */
#include "config/ConfigDataManager.h"
#include "core/windows/ConfirmNoticeLayer.h"
#include "engine/ui/Widget.h"
#include "journeys/support/Town.h"
#include "record/EnergyClock.h"
#include "record/types/ActivityType.h"
#include "server/NetWorkTime.h"
#include "testing/server/rules/PlayerRules.h"
#include "town/topbar/BuyCopperNoticeLayer.h"
#include "town/topbar/EnergyTimeRestoreNode.h"
#include "town/topbar/TopFrameNode.h"

namespace Orvanta {
namespace {

class TopBar : public Journey {
protected:
    // Dereferences the instance unchecked, so it may be used only after enterAs has brought up the
    // town.
    static TopFrameNode& bar() { return *TopFrameNode::getInstance(); }
};

TEST_F(TopBar, GainsAPointOfEnergyWhenTheCountdownEndsAndStopsWhenFull) {
    enterAs("veteran", [](Value& player) { player["energy"] = 119; });
    EXPECT_EQ(textOf("LabelNode3"), "119/120");
    // Stops two seconds before the point is due and still expects 119; three more seconds pass the
    // mark by one and give 120.
    wait(static_cast<float>(EnergyClock::getInstance()->getSecondsToNext()) - 2);
    EXPECT_EQ(numberOf("LabelNode3"), 119);
    wait(3);
    EXPECT_EQ(numberOf("LabelNode3"), 120);
    logInAgain();
    EXPECT_EQ(numberOf("LabelNode3"), 120);

    record().addEnergy(-3);
    wait(3);
    EXPECT_EQ(record().getEnergyNum(), 117);
    // Falling below the limit starts a full countdown: about three of its 360 seconds are gone,
    // which leaves more than 350.
    EXPECT_GT(EnergyClock::getInstance()->getSecondsToNext(), 350);

    // Energy above the limit keeps its number, the colour changes between 12 and 11, and a
    // negative amount is written as 0.
    for (auto [energy, text] :
         {std::pair{130, "0#255#0]130"}, {12, "255#255#255]12"}, {11, "255#0#0]11"}, {-1, "255#0#0]0"}}) {
        record().m_saveEnergy = energy;
        EXPECT_EQ(bar()._getEnergyStr(), "[fontColor=" + std::string(text) + "[]/120");
    }
}

TEST_F(TopBar, ANightOfSleepBringsTheEnergyAlsoOnTheMap) {
    enterAs("veteran", [](Value& player) { player["energy"] = 2; });
    // An hour holds ten spans of 360 seconds, so 2 becomes 12. The eight hours on the map add 80
    // more and make 92.
    skipTime(3600);
    EXPECT_EQ(numberOf("LabelNode3"), 12);
    goToMap();
    skipTime(8 * 3600);
    EXPECT_EQ(record().getEnergyNum(), 92);
}

TEST_F(TopBar, ItsTooltipCountsDownAndClosesByAnyTap) {
    enterAs("veteran", [](Value& player) { player["energy"] = 100; });
    record().setEnergyLeftTime(30);
    tap("energyTimeInfoBtn");
    EXPECT_EQ(textOf("next-time-label"), "00:00:29");
    // Twenty points are missing: 29 seconds for the next and 19 times 360 for the others, 6869
    // seconds in all, which is 01:54:29.
    EXPECT_EQ(textOf("all-time-label"), "01:54:29");
    wait(31);
    look("tooltip");
    // The 31 seconds use up the remaining 29 and take two from the next 360, leaving 358.
    EXPECT_EQ(textOf("next-time-label"), "00:05:58");
    tapAt({568, 130});
    waitUntil([] { return !topWindow(); });
    // Some windows lift the button above its own tooltip.
    bar().setNeedInfoGlobalZOrder(1500);
    tap("energyTimeInfoBtn");
    // With the button above the tooltip, the second tap reaches the button and must close the
    // tooltip, not open it again.
    tap("energyTimeInfoBtn");
    EXPECT_FALSE(topWindow());

    // At the limit there is nothing to count down, so dashes replace the time.
    record().m_saveEnergy = 120;
    Node* lines = EnergyTimeRestoreNode::create();
    town().addChild(lines);
    lines->setPosition(568, 300);
    EXPECT_TRUE(sees("--:--:--"));
}

TEST_F(TopBar, OpensOneWindowForTwoTapsBeforeTheAnswer) {
    enterAs("veteran");
    waitForTown();
    setLatency([] { return 1.2; });
    for (const char* button : {"energyTimeInfoBtn", "addBtn3"}) {
        // Measured once, so that both touches land on the same spot whatever has opened meanwhile.
        const Vec2 point = Screen::middleOf(find(button));
        for (int taps = 0; taps < 2; ++taps) {
            touchAt(point);
            lift();
            // The second touch comes 0.9 seconds after the first, while the answer takes 1.2. The
            // longer wait after the loop lets a second window appear if one was asked for.
            wait(0.9f);
        }
        wait(2);
        EXPECT_EQ(ModuleUI::s_waitingStack.size(), 1u) << button;
        ModuleUI::clearAllWindow();
    }
}

TEST_F(TopBar, SurvivesAFailedEnergyRequestAndAnOddRecord) {
    // Both failures are set before the login, so that requests made while entering already meet
    // them.
    failOnServer("updateCurEnergy", "emptyReply:2");
    failOnServer("enterTravel", "emptyReply:1");
    enterAs("veteran", [](Value& player) { player["recordName"] = "[picture=x]Al"; });
    EXPECT_EQ(numberOf("LabelNode3"), 300);
    record().setPlayerHeadIconIdx(999);
    bar().refreshPlayerHeadIcon();
    // The markup in the name must not keep its plain part from being shown.
    EXPECT_TRUE(sees("Al"));
}

TEST_F(TopBar, TheDaysFirstEnergyHasItsPriceAndTheSecondCostsMore) {
    enterAs("veteran", [](Value& player) { player["energy"] = 0; });
    const int gold = record().m_saveGold;
    tap("addBtn3");
    // The window stays open after the first purchase and shows the next price. Together they cost
    // 60 gold, which the new login confirms from the server's record.
    for (const int price : {20, 40}) {
        EXPECT_EQ(numberOf("buy-bwl"), price);
        tap("buy-bwl");
    }

    logInAgain();
    EXPECT_EQ(record().m_saveGold, gold - 60);
    EXPECT_EQ(record().getEnergyNum(), 120);
}

TEST_F(TopBar, MoneyIsInSightAgainAfterTheWordThatThereIsTooLittle) {
    enterAs("veteran", [](Value& player) { player["gold"] = 0; });
    tap("addBtn3");
    wait(1);
    const ModuleUI* const shop = topWindow();
    // The gold label is lifted above the shop. The warning that follows has to cover it, and
    // closing the warning must restore exactly this height.
    const float above = find("LabelNode2").getGlobalZOrder();
    EXPECT_GT(above, shop->getGlobalZOrder());
    tap("buy-bwl");
    wait(1);
    // Without a second window on top, the popWindow below would close the shop itself.
    ASSERT_NE(topWindow(), shop);
    EXPECT_LT(find("LabelNode2").getGlobalZOrder(), above);
    ModuleUI::popWindow();
    wait(1);
    ASSERT_EQ(topWindow(), shop);
    EXPECT_EQ(find("LabelNode2").getGlobalZOrder(), above);
}

TEST_F(TopBar, CopperIsBoughtInPacketsWithTheMoneyInSight) {
    enterAs("veteran", [](Value& player) {
        player["gold"] = 115;
        player["copper"] = 0;
    });
    int purchases = 0;
    showWindow(BuyCopperNoticeLayer::create())->m_boughtCallback = [&] { ++purchases; };
    tap("oneBuyBtn");
    EXPECT_EQ(numberOf("LabelNode1"), 5000);
    EXPECT_EQ(numberOf("LabelNode2"), 105);
    EXPECT_EQ(numberOf("vipInfoRichLabel"), 1);
    EXPECT_EQ(record().statistics_totalCostGold, 10);
    // The bar's own copper button is blocked while this window is open and is freed again when it
    // closes.
    EXPECT_FALSE(find<Widget>("addBtn1").isTouchEnabled());

    // At the 10 gold just paid for one packet, ten would take 100, so 99 is one short. The tap
    // must bring up a notice without a request or a callback.
    record().setGoldCoin(99);
    tap("tenBuyBtn");
    EXPECT_TRUE(topWindow<ConfirmNoticeLayer>());
    EXPECT_EQ(countCalls("buyCopper"), 1);
    EXPECT_EQ(purchases, 1);
    tap("closeBtn");
    // The path picks the close button of the copper window, after the plain name has closed the
    // notice in front.
    tap("CopperPayLayer/closeBtn");
    EXPECT_TRUE(find<Widget>("addBtn1").isTouchEnabled());
}

class Strip : public TopBar {
protected:
    // As the server makes them for whoever has had none, and with a first gift that waits.
    void bringEveryOffer() {
        changeOnServer([](Value& player) {
            for (const char* offer : {"limitTimeCharge", "sevenDaySignData", "carnival"})
                eraseMember(player, offer);
            player["chargeRewards"]["tier1"] = ValueMap{{"id", "tier1"}, {"type", 1}, {"status", 1}};
            player["activityMap"]["arms"] = ValueMap{
                {"base", ValueMap{{"id", "arms"}, {"type", static_cast<int>(ActivityType::GodEquip)}}},
                {"extra", ValueList{ValueMap{{"status", 0}}}}};
        });
        // Changed before the login, since that is when the game takes over the server's state.
        changeNumber("switch_superVip", 1);
        logInAgain();
    }

    void takeFirstAndSevenGifts() {
        logInWith([](Value& player) {
            player["chargeRewards"]["tier1"]["status"] = 2;
            ValueList gifts = player["sevenDaySignData"]["signDatas"].asList();
            for (Value& gift : gifts) gift["haveGet"] = true;
            // gifts is a copy, so the marked list has to be written back into the record.
            player["sevenDaySignData"]["signDatas"] = gifts;
        });
    }

    void openEachOffer() {
        for (auto [button, window] : {std::pair{"carnivalBtn", "CarnivalLayer"},
                                      {"firstCashBtn", "FirstChargeNoticeLayer"},
                                      {"discountChargeBtn", "LimitTimeChargeLayer"},
                                      {"sevenDaySignBtn", "SevenDaySignLayer"},
                                      {"sevenDayTargetBtn", "SevenDayTargetUI"},
                                      {"superVipBtn", "SuperVipLayer"},
                                      {"godEquipBtn", "GodEquipActivityUI"}}) {
            // The second name is the class expected on top. Each window is closed again before the
            // next button is tapped.
            tap(button);
            expectAndClose(window);
        }
    }
};

TEST_F(Strip, ShowsWhatSwitchesAndRecordAllowWithoutGaps) {
    changeNumber("mainTownSwitch_testCharge", 0);
    changeNumber("switch_superVip", 0);
    enterAs("veteran", [](Value& player) {
        for (const char* offer : {"onlineReward", "chargeRewards", "activityMap", "limitTimeCharge",
                                  "sevenDaySignData", "carnival"})
            player[offer] = ValueMap();
        player["hasOwnActivities"] = true;
    });
    goToMapAndBack();
    // These two buttons serve as anchors: the row runs to the right in steps of 90 and the column
    // down in steps of 65, so 270 is the third place along and 195 the third place down.
    const float firstX = find("actBtn").getPositionX();
    const float firstY = find("goldWayBtn").getPositionY();
    EXPECT_EQ(find("signBtn").getPositionY(), firstY - 65);
    for (const char* hidden : {"carnivalBtn", "firstCashBtn", "cashBackBtn", "sevenDaySignBtn", "godEquipBtn",
                               "superVipBtn", "discountChargeBtn"})
        EXPECT_FALSE(isShown(hidden)) << hidden;

    bringEveryOffer();
    look("offers");
    EXPECT_EQ(find("firstCashBtn").getPositionX(), firstX + 180);
    EXPECT_EQ(find("carnivalBtn").getPositionX(), firstX + 270);
    EXPECT_EQ(find("godEquipBtn").getPositionY(), firstY - 195);
    EXPECT_TRUE(hasDot("firstCashBtn"));
    EXPECT_EQ(numberOf("discountChargeBtn/timeRichLabel"), 1);
    openEachOffer();

    takeFirstAndSevenGifts();
    // With the first charge taken, its button goes and the carnival moves up from 270 to 180,
    // leaving no gap.
    EXPECT_EQ(find("carnivalBtn").getPositionX(), firstX + 180);
    EXPECT_FALSE(isShown("sevenDaySignBtn"));

    record().m_teamLevel = 14;
    // At this team level the offer depends on the sum charged: 5 is not enough, 6 is.
    for (auto [charged, isOffered] : {std::pair{5, false}, {6, true}}) {
        record().setChargeTotalPrice(charged);
        town().refreshSuperVipBtnShow();
        EXPECT_EQ(isShown("superVipBtn"), isOffered);
    }
}

TEST_F(Strip, TheOnlineRewardCountsDownAndGetsOneMarker) {
    enterAs("veteran", [](Value& player) {
        player["onlineReward"]["onlineRewardEndTime"] = static_cast<int>(now()) + 50;
        player["sevenDaySignData"] = ValueMap();
    });
    wait(1);
    look("counting");
    EXPECT_TRUE(textOf("onlineRewardBtn/timeRichLabel").starts_with("00"));
    EXPECT_FALSE(isShown("roomNoticeArm"));
    waitFor("onlineRewardBtn/roomNoticeArm", 60);
    // Some further seconds after the end would reveal a marker that is added again on each update.
    wait(3);
    EXPECT_EQ(Screen::findAll("roomNoticeArm").size(), 1u);
    EXPECT_TRUE(isShown("canGetArm"));

    // A new end time in the future must take both signs away within little more than a second.
    record().setOnlineRewardEndTime(static_cast<int>(NetWorkTime::getTime()) + 300);
    wait(1.1f);
    EXPECT_FALSE(isShown("roomNoticeArm") || isShown("canGetArm"));
}

}  // namespace
}  // namespace Orvanta
