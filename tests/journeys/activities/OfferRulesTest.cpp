// What the server owes to somebody who comes and pays as he likes. No game is needed for that.
#include "engine/base/Clock.h"
#include "journeys/support/Journey.h"
#include "testing/server/rules/ShopRules.h"

namespace Orvanta {
namespace {

constexpr char kPlayer[] = "zoe";

class OfferRules : public Journey {
protected:
    void SetUp() override {
        Journey::SetUp();
        EXPECT_EQ(callAs(kPlayer, "getAllRecord"), "done");
    }
    void comeBackAfter(double hours) {
        clock_control::advance(hours * 3600);
        EXPECT_EQ(callAs(kPlayer, "getAllRecord"), "done");
    }
    // Answers its id.
    std::string order(const std::string& product) {
        const Value former = onServer(kPlayer)["orders"];
        EXPECT_EQ(callAs(kPlayer, "payment/tovixpay", {{"Product_Id", product}}), "done");
        const Value orders = onServer(kPlayer)["orders"];
        for (const auto& [order, name] : orders.asMap())
            if (!former.asMap().contains(order)) return order;
        return "";
    }
    void confirm(const std::string& order) {
        EXPECT_EQ(callAs(kPlayer, "checkPay", {{"order_id", order}}), "done");
    }
    void pay(const std::string& product) { confirm(order(product)); }
};

TEST_F(OfferRules, WhatIsSpentAfterTheFirstWeekDoesNotComeBack) {
    comeBackAfter(8 * 24);
    changeOnServer([](Value& player) { player["gold"] = 1000; }, kPlayer);
    EXPECT_EQ(callAs(kPlayer, "buyCopper", {{"number", 1}}), "done");
    EXPECT_EQ(onServer(kPlayer)["activityMap"]["firstWeek"]["base"]["progress"].asInt(), 0);
}

TEST_F(OfferRules, EachMissedDayCanBeGotBackUntilItIs) {
    const auto countCopper = [this] {
        return onServer(kPlayer)["offlineReward"]["offlineCopperNum"].asInt();
    };
    comeBackAfter(24);
    EXPECT_EQ(countCopper(), 0);
    // Early on the day after the next.
    comeBackAfter(40);
    EXPECT_EQ(countCopper(), 5000);
    comeBackAfter(2 * 24);
    EXPECT_EQ(countCopper(), 10000);
    EXPECT_EQ(callAs(kPlayer, "getOfflineReward", {{"type", "copper"}}), "done");
    comeBackAfter(3 * 24);
    EXPECT_EQ(countCopper(), 10000);
    EXPECT_EQ(onServer(kPlayer)["offlineReward"]["offlineExpNum"].asInt(), 200);
    comeBackAfter(30 * 24);
    EXPECT_EQ(countCopper(), 35000);
}

TEST_F(OfferRules, TheFreeDrawsOfADayComeAtAnyHour) {
    const auto countFree = [this] {
        int count = 0;
        for (const char* draw : {"gachaSpecial", "gachaVip", "timeLimitGacha"}) {
            changeOnServer([](Value& player) { player["gold"] = 0; }, kPlayer);
            count += callAs(kPlayer, draw, {{"times", 1}}) == "done";
        }
        return count;
    };
    EXPECT_EQ(countFree(), 3);
    EXPECT_EQ(countFree(), 0);
    comeBackAfter(13);
    EXPECT_EQ(countFree(), 2);
    comeBackAfter(23);
    EXPECT_EQ(countFree(), 3) << "the VIP draw is free on every second day";
}

TEST_F(OfferRules, ACardThatIsPaidForTwiceBringsBothBonuses) {
    const auto countJade = [this] { return onServer(kPlayer)["materialMap"]["Jade_1"].asInt(); };
    const int before = countJade();
    for (int times = 0; times < 2; ++times) pay("monthCard");
    EXPECT_EQ(callAs(kPlayer, "serverCard/getReward", {{"type", 2}}), "done");
    EXPECT_EQ(callAs(kPlayer, "getAllMailReward"), "done");
    EXPECT_EQ(countJade(), before + 2);
}

TEST_F(OfferRules, EachDayOfAChargeCountsOnceHoweverLateItIsConfirmed) {
    const auto countDays = [this] {
        return onServer(kPlayer)["activityMap"]["chargeDays"]["base"]["progress"].asInt();
    };
    const std::string first = order("gold60"), second = order("gold60");
    comeBackAfter(24);
    for (int times = 0; times < 2; ++times) pay("gold60");
    EXPECT_EQ(countDays(), 1);
    confirm(first);
    EXPECT_EQ(countDays(), 2);
    confirm(second);
    EXPECT_EQ(countDays(), 2);
    comeBackAfter(24);
    pay("gold60");
    EXPECT_EQ(countDays(), 3);
}

}  // namespace
}  // namespace Orvanta
