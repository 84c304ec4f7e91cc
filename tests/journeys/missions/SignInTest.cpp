#include "core/text/TimeTexts.h"
#include "engine/ui/ScrollView.h"
#include "features/activities/signin/SendVipLayer.h"
#include "features/activities/signin/SignInLayer.h"
#include "features/activities/signin/SignInLayerV3.h"
#include "features/activities/signin/SignInTab.h"
#include "journeys/support/Agreement.h"
#include "journeys/support/NewRecords.h"
#include "journeys/support/Town.h"
#include "server/NetWorkTime.h"
#include "testing/server/ServerTables.h"

namespace Orvanta {
namespace {

class SignIn : public Journey {
protected:
    void enterAfterDays(int days, const Preparation& prepare = nullptr) {
        enterAs("veteran", [&](Value& player) {
            player["saveSignInDays"] = days;
            if (prepare) prepare(player);
        });
    }
    // Also what takes no touch, and what shows a tooltip.
    void poke(const Target& target) {
        tapAt(Screen::middleOf(find(target)));
        wait(0.5f);
    }
};

TEST_F(SignIn, OneCellADayDoubledForVipsAndAChestAfterSeven) {
    enterAfterDays(6);
    const int fragments = record().firstAttr_ownFragmentMap["Fragment_ASSA_1"];
    tap("signBtn");
    wait(1);
    look("calendar");
    EXPECT_TRUE(isShown("bg7") && isShown("d_6/signed"));
    tap("b1-btn");
    EXPECT_TRUE(sees("Steel"));
    tapAt({20, 320});

    tap("d_7/box");
    EXPECT_EQ(record().firstAttr_ownFragmentMap["Fragment_ASSA_1"], fragments + 4);
    EXPECT_EQ(numberOf("labelTotal"), 7);
    EXPECT_FALSE(isShown("bg7"));
    const int gold = record().m_saveGold;
    failOnServer("getSignWeekRewards", "slow:1");
    tapHastily("b1-btn");
    tapHastily("b1-btn");
    waitUntil([&] { return record().m_saveGold == gold + 30; });
    look("signed");
    EXPECT_EQ(countCalls("getSignWeekRewards"), 1);

    poke("d_8/box");
    tapAt({20, 320});
    EXPECT_EQ(countCalls("getSignDayReward"), 1);
    skipDays(1);
    waitFor("bg8");
    tap("d_8/box");
    EXPECT_EQ(numberOf("labelTotal"), 8);
    expectAgreementWithServer();
    EXPECT_TRUE(record().getIsWeekSignIn(7));
}

TEST_F(SignIn, AFailedClaimCanBeMadeAgainAndTheThirtiethDayBeginsAnew) {
    enterAfterDays(29);
    const int gold = record().m_saveGold;
    tap("signBtn");
    wait(1);
    failOnServer("getSignDayReward", "1001:1");
    tap("d_30/box");
    tap("Confirm");
    tap("d_30/box");
    EXPECT_EQ(numberOf("labelTotal"), 0);
    EXPECT_EQ(record().m_saveGold, gold + 100);
    expectAgreementWithServer();
    EXPECT_FALSE(hasDot("signBtn"));
    tap("mailBtn");
    tap("getAllBtn");
    waitUntil([&] { return record().m_saveGold == gold + 100 + 50 + 30 + 60 + 100 + 200; });
}

TEST_F(SignIn, ItOpensAtTodaysCellAndADragLeavesNoTooltip) {
    enterAfterDays(16);
    tap("signBtn");
    wait(1);
    look("seventeenth day");
    tap("d_12/box");
    wait(0.5f);
    EXPECT_TRUE(isShown("desc-richlabel"));
    tapAt({20, 320});
    drag("d_12/box", {0, 150});
    wait(1);
    look("dragged");
    EXPECT_FALSE(isShown("desc-richlabel"));
    EXPECT_NEAR(find<ScrollView>("nodes-scrollview").getPercentVertical(), 100, 0.1);
    tap("d_17/box");
    EXPECT_EQ(numberOf("labelTotal"), 17);
}

TEST_F(SignIn, ItsButtonHasADotFromMidnightOnWhateverItsChestsHold) {
    enterAfterDays(7);
    EXPECT_TRUE(hasDot("signBtn"));
    tap("signBtn");
    tap("d_8/box");
    tap("closeBtn");
    EXPECT_FALSE(hasDot("signBtn"));
    skipTime(static_cast<double>(getNetworkTimeAtTotay(24, 0, 0) - NetWorkTime::getTime()));
    waitUntil([&] { return hasDot("signBtn"); });
}

TEST_F(SignIn, AllChestsOfTheSecondMonthCanBeClaimed) {
    enterAfterDays(28, [](Value& player) {
        for (const char* days : {"7", "14", "21", "28"}) player["weekSignInStatusMap"][days] = true;
    });
    logInWith([](Value& player) { player["weekSignInStatusMap"] = ValueMap(); });
    tap("signBtn");
    wait(1);
    tap("d_29/box");
    for (const char* chest : {"b1-btn", "b2-btn", "b3-btn", "b4-btn"}) {
        tap(chest);
        wait(1);
    }
    EXPECT_EQ(countCalls("getSignWeekRewards"), 4);
}

TEST_F(SignIn, TheTabBringsItsOwnLayout) {
    enterAfterDays(0);
    showWindow(ModuleUI::createDummy())->addChild(SignInTab::create(nullptr));
    tap("d_1/box");
    EXPECT_EQ(numberOf("labelTotal"), 1);
}

TEST_F(SignIn, TheOlderWindowPaysAChestOnlyOnItsVeryDay) {
    enterAfterDays(13, [](Value& player) { player["vipLev"] = 0; });
    const int gold = record().m_saveGold;
    showWindow(SignInLayer::create());
    wait(1.5f);
    tap("rwBtn1");
    EXPECT_EQ(countCalls("getSignWeekRewards"), 0);
    tapAt({20, 320});
    tap("d_14/box");
    look("older window");
    EXPECT_TRUE(isShown("light2"));
    poke("rwBtn2");
    poke("rwBtn2");
    EXPECT_EQ(record().m_saveGold, gold + 60);
    tap("btnClose");
    expectAgreementWithServer();
}

TEST_F(SignIn, TheCountdownFreesTheNextOfSevenGifts) {
    enterAfterDays(0);
    const int gold = record().m_saveGold;
    EXPECT_TRUE(isShown("sevenDaySignBtn/roomNoticeArm"));
    tap("sevenDaySignBtn");
    failOnServer("get7DaySignReward", "slow:1");
    tapHastily("getBtn");
    tapHastily("getBtn");
    waitFor("rwNode0/getSpr");
    EXPECT_EQ(countCalls("get7DaySignReward"), 1);
    wait(1);
    look("seven gifts");
    EXPECT_TRUE(isShown("rwNode0/getSpr"));
    EXPECT_FALSE(isShown("sevenDaySignBtn/roomNoticeArm"));
    EXPECT_EQ(record().m_saveGold, gold + 50);
    tap("closeBtn");

    tap("sevenDaySignBtn");
    skipTime(static_cast<double>(record().getSevenDaySignNextTime() - NetWorkTime::getTime() - 5));
    wait(1);
    EXPECT_TRUE(sees("00:00:0"));
    poke("getBtn");
    EXPECT_EQ(countCalls("get7DaySignReward"), 1);
    waitUntil([&] { return !isShown("nextTimeLabel"); });
    tap("getBtn");
    EXPECT_TRUE(isShown("rwNode1/getSpr"));
    expectAgreementWithServer();
}

TEST_F(SignIn, TheVipWindowFollowsTheSignInAndSellsAGiftOnce) {
    enterAfterDays(2);
    tap("vipBtn");
    tap("qiandaoNode");
    tap("d_3/box");
    tap("closeBtn");
    look("vip");
    EXPECT_EQ(numberOf("vipdayLabel"), 3);
    EXPECT_TRUE(sees("Signed") && sees("Tomorrow brings a VIP gift") && sees("A gift waits"));

    tap("TequanBtn");
    look("privileges");
    tap("rightArrowBtn");
    tap("FlingquNode");
    EXPECT_TRUE(topWindow<SignInLayerV3>());
    tap("closeBtn");
    tap("leftArrowBtn");
    wait(1);
    tap("FlingquNode");
    EXPECT_TRUE(sees("Claimed"));
    EXPECT_FALSE(sees("A gift waits"));
    wait(1);
    poke("FlingquNode");
    EXPECT_EQ(countCalls("getVipTequanReward"), 1);
    expectAgreementWithServer();
}

TEST_F(SignIn, TheVipGiftInSightIsSoldThoughANewRecordHasCome) {
    enterAfterDays(0, [](Value& player) { player["vipLev"] = 3; });
    tap("vipBtn");
    tap("TequanBtn");
    tap("leftArrowBtn");
    bringNews();
    tap("FlingquNode");
    waitFor("Claimed");
    EXPECT_TRUE(record().getIsGetVipTequan(2));
    EXPECT_FALSE(record().getIsGetVipTequan(3));
}

TEST_F(SignIn, TheVipPagesPromiseWhatEachLevelAllows) {
    enterAfterDays(0, [](Value& player) { player["vipLev"] = 1; });
    tap("vipBtn");
    tap("TequanBtn");
    for (int level = 1; level <= 15; ++level) {
        if (level > 1) tap("rightArrowBtn");
        Value vip = ServerTables::findVip(level);
        std::string promises = textOf("vipRewardLabel");
        for (const char* limit : {"copperBuyNumber", "vitalityBuyNumber", "shopRefreshFreeTimes",
                                  "PvpEnterTimes", "travelBuyTimes"}) {
            const std::size_t number = promises.find_first_of("0123456789");
            ASSERT_NE(number, std::string::npos) << level << ", " << limit;
            EXPECT_EQ(std::atoi(promises.c_str() + number), vip[limit].asInt()) << level << ", " << limit;
            promises.erase(0, promises.find_first_not_of("0123456789", number));
        }
    }
    look("privileges");
    EXPECT_TRUE(sees("6 refills of travel points a day"));
}

TEST_F(SignIn, TheEndOfTheMonthLeavesTheVipGiftsToBeClaimed) {
    enterAfterDays(29, [](Value& player) { player["vipLev"] = 0; });
    const int gold = record().m_saveGold;
    tap("signBtn");
    wait(1);
    tap("d_30/box");
    tap("closeBtn");
    tap("vipBtn");
    look("gifts of the last month");
    EXPECT_FALSE(sees("Tomorrow brings"));
    tap(beside("20", "lingquBtn"));
    waitUntil([] { return record().getVipLev() == 1; });
    logInAgain();
    tap("vipBtn");
    tap(beside("40", "lingquBtn"));
    waitUntil([] { return record().getVipLev() == 2; });
    EXPECT_EQ(record().m_saveGold, gold + 100 + 20 + 40);
    expectAgreementWithServer();
}

TEST_F(SignIn, GiftRowsRaiseTheVipLevel) {
    enterAfterDays(4, [](Value& player) { player["vipLev"] = 0; });
    const int gold = record().m_saveGold;
    tap("vipBtn");
    look("gift rows");
    failOnServer("getSendVip", "1001:1");
    tap(beside("60", "lingquBtn"));
    EXPECT_TRUE(sees("That didn't work."));
    tap(beside("60", "lingquBtn"));
    poke(beside("60", "lingquBtn"));
    scrollTo("80");
    tap(beside("80", "lingquBtn"));
    waitUntil([&] { return numberOf("expShowNode") == 100; });
    scrollTo("100");
    poke(beside("100", "lingquBtn"));
    look("gifts claimed");
    EXPECT_EQ(countCalls("getSendVip"), 3);
    EXPECT_EQ(record().getVipLev(), 3);
    EXPECT_EQ(record().m_saveGold, gold + 140);
    expectAgreementWithServer();
}

}  // namespace
}  // namespace Orvanta
