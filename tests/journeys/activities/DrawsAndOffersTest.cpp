#include "core/widgets/CoinIcon.h"
#include "engine/render/Sprite.h"
#include "journeys/activities/ActivityJourney.h"
#include "journeys/support/NewRecords.h"
#include "server/WebServers.h"
#include "testing/server/JsonText.h"

namespace Orvanta {

namespace {

using Draws = ActivityJourney;

TEST_F(Draws, TheCauldronTakesItsPriceOnceAndFillsItsChests) {
    enterDuring({"cauldron", "goldSpent"});
    const auto [goldBefore, copperBefore, ore] = std::tuple(gold(), copper(), countOf("Ore_2"));
    chooseEvent("cauldron");
    tap("b1-btn");
    look("preview");
    tapAt({700, 480});
    EXPECT_EQ(countCalls("claimActivityReward"), 0);
    failOnServer("claimActivityReward", "1001:1");
    tap("gacha-btn");
    EXPECT_EQ(gold(), goldBefore);
    fixRolls({0, 0});
    for (const char* count : {"Draws so far: 1", "Draws so far: 2"}) {
        tap("gacha-btn");
        waitFor(count);
    }
    look("drawn");
    EXPECT_EQ(std::pair(gold(), countOf("Ore_2")), std::pair(goldBefore - 60, ore + 6));
    EXPECT_TRUE(isShown("b1-btn/bg"));
    tap("b1-btn");
    waitUntil([&] { return !isShown("b1-btn/bg"); });
    EXPECT_EQ(copper(), copperBefore + 10000);
    tap("whatbtn");
    EXPECT_TRUE(sees("Each draw from the cauldron"));
    expectAgreementWithServer();
}

TEST_F(Draws, WhatTheCauldronGaveIsToldThoughANewRecordHasCome) {
    enterDuring({"cauldron", "goldSpent"});
    chooseEvent("cauldron");
    fixRolls({0});
    tapHastily("gacha-btn");
    bringNews();
    waitFor(textWith("Steel"), 3);
}

TEST_F(Draws, TheCauldronTellsOfEachOfTwoQuickDraws) {
    enterDuring({"cauldron", "goldSpent"});
    chooseEvent("cauldron");
    fixRolls({0, 2});
    tapHastily("gacha-btn");
    wait(0.3f);
    tapHastily("gacha-btn");
    waitFor(textWith("Steel"), 3);
    waitFor(textWith("Scroll"), 3);
}

TEST_F(Draws, TheWheelsLightStopsOnWhatWasWonAndHoldsTheWindow) {
    enterDuring({"wheel", "goldSpent"});
    const auto [before, jade] = std::pair(gold(), countOf("Jade_1"));
    chooseEvent("wheel");
    fixRolls({6, 2, 2, 1, 0, 9, 8, 7, 5, 4, 3});
    tapHastily("one-btn");
    tapHastily("leftList/goldSpent");
    tapHastily("closeBtn");
    touchAt({1120, 20});
    lift();
    wait(0.5f);
    EXPECT_TRUE(sees("First prize in 30"));
    waitFor("First prize in 29");
    EXPECT_TRUE(isShown("l_6/light"));
    EXPECT_EQ(std::pair(gold(), countOf("Jade_1")), std::pair(before - 50, jade + 1));

    tap("ten-btn");
    waitFor("First prize in 19", 30);
    look("wheel");
    EXPECT_TRUE(isShown("l_3/light"));
    EXPECT_EQ(gold(), before - 50 - 450 + 100);
    EXPECT_TRUE(hasDot("leftList/wheel"));
    tap("b1-btn");
    waitUntil([] { return activity("wheel").extras[0].isClaimed(); });
    EXPECT_FALSE(hasDot("leftList/wheel"));
    EXPECT_EQ(activity("goldSpent").basic.progress, 500);
    expectAgreementWithServer();
}

TEST_F(Draws, DrawsInTheTavernScoreAndTheChanceUpTabLeadsThere) {
    enterDuring({"gachaScore"}, [](Value& player) {
        player["activityMap"]["luck"] = valueOfJson(
            R"({"base": {"id": "luck", "type": 31, "title": "Lucky Days", "desc": "Heroes come more often.",
            "icon": "UI/ActivityUI/icons/card.png"}, "extra": [{"status": 0}]})");
    });
    drawInTavern("Btn4");
    chooseEvent("gachaScore");
    waitFor("b2-btn/bg");
    wait(1);
    look("score");
    EXPECT_TRUE(isShown("100"));
    EXPECT_GT(rowsOf().size(), 3u);
    const int before = copper();
    tap("b1-btn");
    waitUntil([&] { return copper() == before + 10000; });

    chooseEvent("luck");
    look("chance up");
    tap("goto-gacha-btn");
    waitFor("Btn1");
}

TEST_F(Draws, AChargeEarnsAnEgg) {
    enterDuring({"eggs"});
    chooseEvent("eggs");
    tap("open-bwl");
    buyInShop("gold60");
    closeAll();
    chooseEvent("eggs");
    EXPECT_TRUE(sees("Eggs to open: 1"));
    EXPECT_TRUE(sees("Still to earn today: 2"));
    const int before = gold();
    fixRolls({3});
    tap("open-bwl");
    wait(0.5f);
    tapHastily("w3");
    wait(2);
    look("egg");
    tap("get-bwl");
    waitFor("Eggs to open: 0");
    EXPECT_EQ(gold(), before + 88);
    expectAgreementWithServer();
}

using ActivityOffers = ActivityJourney;

TEST_F(ActivityOffers, GiftsAreBoughtUntilTheyAreSoldOutAndSink) {
    constexpr int kRest = 10;
    const int bag = ServerTables::findRow("stand-in/tables/vipGifts.json", "Id", "vipGift1")["Price"].asInt();
    int pack = 0;
    enterDuring({"vipGifts", "discounts", "goldSpent"}, [&](Value& player) {
        Value cheapest = player["activityMap"]["discounts"]["extra"].asList().front();
        pack = cheapest["cntTarget"].asInt();
        player["gold"] = 2 * (pack + bag) + kRest;
    });
    const auto buyFirst = [&](const char* bought) {
        tap("step0/buy-btn");
        wait(0.5f);
        look("confirmation");
        tap(beside("close-btn", "buy-bwl"));
        waitFor(bought);
    };
    chooseEvent("discounts");
    buyFirst("Bought: 1/2");
    EXPECT_EQ(numberOf("have-gold-label"), pack + 2 * bag + kRest);
    buyFirst("step4");
    EXPECT_EQ(rowsOf().back(), "step0");
    tap("step1/buy-btn");
    tap(beside("close-btn", "buy-bwl"));
    dismissGoldAlert();

    chooseEvent("vipGifts");
    tap("step2/buy-btn");
    EXPECT_TRUE(sees("VIP level is too low"));
    buyFirst("Bought: 1/2");
    buyFirst("Bought: 2/2");
    look("vip gifts");
    EXPECT_EQ(rowsOf(), (Names{"step1", "step2", "step0"}));
    tap("step1/buy-btn");
    dismissGoldAlert();
    EXPECT_EQ(gold(), kRest);
    expectAgreementWithServer();
}

TEST_F(ActivityOffers, AGiftBagShowsAndCostsItsOwnCoin) {
    put("stand-in/tables/vipGifts.json",
        R"([{"Id": "vipGift1", "Name": "Bag", "VipLv": 1, "Reward": "Ore_1:1", "Times": 2, "PriceType": 2, )"
        R"("Price": 40, "giftSrc": "UI/Common/rewardChest1.png"}])");
    enterDuring({"vipGifts"});
    chooseEvent("vipGifts");
    const int goldBefore = gold(), copperBefore = copper(), price = numberOf("step0/buy-btn/cost-label");
    EXPECT_EQ(find<Sprite>("step0/buy-btn/coin-sprite").getTexture(),
              Sprite::create(getCoinIconPath(CoinType::Copper))->getTexture());
    tap("step0/buy-btn");
    look("copper bag");
    tap(beside("close-btn", "buy-bwl"));
    waitFor("Bought: 1/2");
    EXPECT_EQ(std::pair(gold(), copper()), std::pair(goldBefore, copperBefore - price));
    expectAgreementWithServer();
}

TEST_F(ActivityOffers, WordsAndGoodsAreTradedUpToTheirLimits) {
    enterDuring({"words", "barter"}, [](Value& player) {
        player["materialMap"]["Ore_1"] = 20;
        player["materialMap"]["Wood_1"] = 0;
    });
    chooseEvent("words");
    wait(0.5f);
    EXPECT_EQ(rowsOf(), (Names{"step0", "step1", "step2", "step3", "step4"}));
    tap("step1/get-btn");
    waitFor("Traded: 1/2");
    tap("step1/get-btn");
    waitUntil([&] { return rowsOf().back() == "step1"; });
    EXPECT_EQ(countOf("Extra_wordH"), 2);

    chooseEvent("barter");
    failOnServer("claimActivityReward", "cutOff:1");
    tap("step0/get-btn");
    waitFor("Left: 1/2");
    EXPECT_EQ(numberOf("step0/0-ib"), 15);
    tap("step0/get-btn");
    waitUntil([&] { return rowsOf().back() == "step0"; });
    EXPECT_EQ(countOf("Ore_1"), 10);
    scrollTo("step1/get-btn");
    tap("step1/get-btn");
    EXPECT_TRUE(sees("You lack some"));
    EXPECT_EQ(countCalls("claimActivityReward"), 4);
    expectAgreementWithServer();
}

TEST_F(ActivityOffers, ThePedlarTakesGoodsOfEachKind) {
    constexpr const char* kGoods[] = {"Consumables_tea", "Ore_1",    "Fragment_ASSA_1",
                                      "Extra_lantern",   "Box_wood", "Gem_Atk1"};
    enterDuring({"barter"}, [&](Value& player) {
        ValueList steps;
        for (const char* goods : kGoods)
            steps.push_back(ValueMap{{"desc", "A trade"},
                                     {"strTarget", std::string(goods) + ":2"},
                                     {"limit", 1},
                                     {"rewardIds", ValueList{"Copper_Coin:10"}}});
        player["activityMap"]["barter"]["extra"] = steps;
        for (const char* store : {"itemMap", "materialMap", "fragmentMap", "ownExtraItemMap",
                                  "ownTreasureBoxMap", "ownPetGemMap"})
            player[store] = ValueMap();
        for (const auto& [store, goods] : {std::pair("itemMap", kGoods[0]),
                                           {"materialMap", kGoods[1]},
                                           {"fragmentMap", kGoods[2]},
                                           {"ownExtraItemMap", kGoods[3]},
                                           {"ownTreasureBoxMap", kGoods[4]},
                                           {"ownPetGemMap", kGoods[5]}})
            player[store][goods] = 3;
    });
    chooseEvent("barter");
    for (int step = 0; step < std::ssize(kGoods); ++step) {
        const Target button = "step" + std::to_string(step) + "/get-btn";
        scrollTo(button);
        tap(button);
        wait(1);
        EXPECT_EQ(countOf(kGoods[step]), 1) << kGoods[step];
    }
    expectAgreementWithServer();
}

}  // namespace

}  // namespace Orvanta
