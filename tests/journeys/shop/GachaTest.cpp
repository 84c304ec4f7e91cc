#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "engine/director/Director.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"
#include "engine/ui/ListView.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/equipment/tooltips/OverlapRewardsUI.h"
#include "features/shop/gacha/GachaDetailUI.h"
#include "features/shop/gacha/GachaPresentation.h"
#include "features/shop/gacha/GatyaResultLayer.h"
#include "features/shop/gacha/GatyaUI.h"
#include "features/shop/gacha/TimeLimitedCharGachaLayer.h"
#include "features/shop/offers/BuyCopperNoticeTreeLayer.h"
#include "features/shop/offers/VipGiftManager.h"
#include "features/shop/shops/ShopLayer.h"
#include "journeys/shop/ShopJourney.h"
#include "journeys/support/NewRecords.h"
#include "testing/server/GameServer.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/rules/PlayerRules.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

class Gacha : public ShopJourney {
protected:
    void enterTavern() {
        tap("gachaDoor");
        waitFor("Btn1");
        wait(1);
    }
    void awaitCards() {
        waitForWindow<GatyaResultLayer>();
        wait(2.5f);
    }
    void draw(const char* button) {
        tap(button);
        awaitCards();
    }
    void confirm() {
        tap("AgainBtn");
        waitUntil([] { return !topWindow<GatyaResultLayer>(); });
        ModuleUI::clearAllWindow();
    }
    static int countShown(const char* name) { return static_cast<int>(Screen::findAll(name).size()); }
};

TEST_F(Gacha, ATapOnItsCoveredDetailsClosesNoOtherWindow) {
    enterWith();
    enterTavern();
    tap("rareDetailBtn");
    const ModuleUI* cover = showWindow(ModuleUI::createDummy());
    tapAt({568, 80});
    ASSERT_EQ(topWindow(), cover);
    ModuleUI::popWindowAtOnce();
    tapAt({568, 80});
    EXPECT_FALSE(topWindow());
}

TEST_F(Gacha, TellsWhatItGivesAndHasFreeDrawsThatComeBack) {
    enterWith();
    enterTavern();
    look("tavern");
    for (const char* button : {"normalDetailBtn", "rareDetailBtn", "vipDetailBtn"}) {
        tap(button);
        wait(0.6f);
        look(button);
        EXPECT_EQ(find<ListView>("otherListview").isTouchEnabled(), button == std::string("normalDetailBtn"));
        tapAt({568, 80});
        waitUntil([] { return !topWindow(); });
    }
    tap("whatbtn");
    EXPECT_TRUE(sees("Every tenth"));
    ModuleUI::clearAllWindow();

    const auto purse = std::pair(gold(), copper());
    EXPECT_EQ(countShown("_TopRightNoticeSpr"), 2);
    fixRolls({0, 6});
    draw("Btn1");
    look("free card");
    EXPECT_EQ(numberOf("ReturnBtn"), 2000) << "another one isn't free";
    EXPECT_TRUE(sees("Iron ore"));
    EXPECT_EQ(countShown("light"), 0);
    confirm();
    draw("Btn3");
    EXPECT_EQ(countShown("light"), 1);
    EXPECT_TRUE(sees("Draws to a hero: 9"));
    confirm();
    look("countdowns");
    EXPECT_EQ(countShown("_TopRightNoticeSpr"), 0);
    EXPECT_EQ(std::pair(gold(), copper()), purse);
    EXPECT_EQ(numberOf("Btn1"), 2000);

    tap("btnClose");
    waitFor("fightBtn");
    skipTime(570);
    enterTavern();
    EXPECT_TRUE(sees("Free in 00:00:"));
    waitUntil([&] { return textOf("Btn1") == "Free"; }, 30);
    EXPECT_TRUE(sees("Free today: 4/5"));
}

TEST_F(Gacha, AFreeDrawComesAlsoWhileThePhoneSleepsOrThePlayerIsElsewhere) {
    enterWith(R"({"copper": 0})");
    enterTavern();
    draw("Btn1");
    confirm();
    skipTime(600);
    waitUntil([&] { return textOf("Btn1") == "Free"; }, 1);
    draw("Btn1");
    confirm();
    tap("btnClose");
    waitFor("fightBtn");
    const NoticeManager& dots = *NoticeManager::getInstance();
    EXPECT_FALSE(dots.isShowNotice("notice_gacha_n_btn"));
    skipTime(600);
    waitUntil([&] { return dots.isShowNotice("notice_gacha_n_btn"); }, 2);
}

TEST_F(Gacha, GivesEveryKindOfCardForMoney) {
    enterWith(
        R"({"rareGachaFreeAt": 2000000000, "vipGachaFreeAt": 2000000000, "normalGachaFreeAt": 2000000000})");
    enterTavern();
    const auto [goldBefore, copperBefore] = std::pair(gold(), copper());
    LocaleManager::getInstance()->setNwStringMap("River jade", "Jade in the player's words");
    fixRolls({0, 1, 2, 3, 4, 5, 6, 7, 3, 0});
    draw("Btn4");
    look("ten rare cards");
    EXPECT_EQ(countShown("CardNode"), 10);
    EXPECT_TRUE(sees("always bring a hero"));
    EXPECT_FALSE(sees("HERCULE_1"));
    EXPECT_TRUE(record().isRepeatPlayerRole("HERCULE_1"));
    tap("ReturnBtn");
    awaitCards();
    confirm();
    waitFor(textWith("Rowan has drawn Jade in the player's words"), 30);
    for (const char* button : {"Btn1", "Btn2", "Btn3", "Btn5", "Btn6"}) {
        draw(button);
        confirm();
    }
    EXPECT_EQ(gold(), goldBefore - 2 * 1800 - 200 - 400 - 3600);
    EXPECT_EQ(copper(), copperBefore - 2000 - 18000);
    expectAgreementWithServer();
}

TEST_F(Gacha, TheGuaranteePaysAndACompletingFragmentOffersTheHandbook) {
    enterWith(R"({"rareGachaCount": 8, "fragmentMap": {"Fragment_ASSA_1": 900}})");
    enterTavern();
    fixRolls({0, 1});
    draw("Btn3");
    look("fragment");
    EXPECT_TRUE(sees("Draws to a hero: 1\nThe next one is it!"));
    EXPECT_EQ(textOf("ReturnBtn"), "Add star");
    confirm();
    draw("Btn3");
    look("hero");
    EXPECT_TRUE(sees("Draws to a hero: 10"));
    confirm();
    fixRolls({0});
    draw("Btn3");
    tap("ReturnBtn");
    waitUntil([] { return MainTownScene::getHost() && topWindow(); });
    EXPECT_EQ(countCalls("gachaSpecial"), 3);
}

TEST_F(Gacha, ShardsOfASwordAndLettersOfWhoHasEveryStarRecruitNobody) {
    enterAs("veteran", [](Value& player) { player["characterEntMap"]["1"]["starLevel"] = 5; });
    enterTavern();
    fixRolls({18, 9});
    for (const char* card : {"Blade shard", "Ayla's letter"}) {
        draw("Btn1");
        EXPECT_TRUE(sees(card));
        EXPECT_FALSE(sees("recruit")) << card;
        EXPECT_EQ(numberOf("ReturnBtn"), 2000) << card;
        confirm();
    }
}

TEST_F(Gacha, EveryButtonWorksAfterAShortageOrARefusal) {
    enterWith(R"({"gold": 10, "copper": 10})");
    enterTavern();
    tap("Btn2");
    tap("confirmBtn");
    waitForWindow<BuyCopperNoticeTreeLayer>();
    tap("closeBtn");
    tap("Btn4");
    tap("confirmBtn");
    waitForWindow<ShopLayer>();
    tap("ShopLayer/closeBtn");
    EXPECT_EQ(countCalls("gachaNormal") + countCalls("gachaSpecial"), 0);

    failOnServer("gachaVip", "1099");
    tap("Btn5");
    tap("Btn1");
    dismissAlert();
    failOnServer("gachaVip", "");
    EXPECT_EQ(countCalls("gachaNormal"), 0);
    fixRolls({3});
    draw("Btn5");
    tap("ReturnBtn");
    EXPECT_TRUE(sees("Not enough gold"));
    tap("closeBtn");
    tap("btnClose");
    waitFor("fightBtn");
}

TEST_F(Gacha, AShortageAboveTheMoneyTreeLeadsBackToIt) {
    enterWith(R"({"copper": 10})");
    enterTavern();
    tap("Btn1");
    tap("MoneyNode1/MoneyButton");
    awaitCards();
    ASSERT_EQ(ModuleUI::s_waitingStack.size(), 2u);
    tap("ReturnBtn");
    tap("confirmBtn");
    waitForWindow<BuyCopperNoticeTreeLayer>();
    tap("CopperPayTreeLayer/closeBtn");
    EXPECT_FALSE(topWindow());
}

TEST_F(Gacha, ARefusedDrawCostsNothing) {
    enterWith();
    const auto wealth = [] { return std::pair(gold(), record().statistics_totalCostGold); };
    const auto before = wealth();
    for (const char* function : {"timeLimitGacha", "gachaSpecial"}) failOnServer(function, "1001:1");
    tap("timeLimitedCharGachaBtn");
    tap("ten-btn");
    dismissAlert();
    EXPECT_EQ(wealth(), before);
    ModuleUI::popWindow();
    enterTavern();
    tap("Btn4");
    dismissAlert();
    EXPECT_EQ(wealth(), before);
    expectAgreementWithServer();
}

TEST_F(Gacha, GoldSpentDuringTheSummoningIsMissingForTheDraw) {
    enterWith(R"({"gold": 1800})");
    enterTavern();
    tapHastily("Btn4");
    tapHastily("MoneyNode1/MoneyButton");
    wait(0.5f);
    tapHastily("oneBuyBtn");
    waitFor(textWith("Not enough gold"));
    EXPECT_EQ(countCalls("gachaSpecial"), 0);
    tap("closeBtn");
    ModuleUI::clearAllWindow();
    draw("Btn1");
}

TEST_F(Gacha, TheLastFreeDrawOfTheDayLeavesAPriceAndNoDot) {
    enterWith(R"({"freeGachaTimes": 4})");
    enterTavern();
    for (const char* button : {"Btn1", "Btn3"}) {
        draw(button);
        confirm();
    }
    wait(605);
    EXPECT_EQ(numberOf("Btn1"), 2000);
    EXPECT_EQ(countShown("_TopRightNoticeSpr"), 0);

    tap("btnClose");
    waitFor("fightBtn");
    // The reply has all dots drawn anew.
    EXPECT_TRUE(VipGiftManager::getInstance()->asyncBuyGift("vipGift1"));
    wait(1);
    EXPECT_FALSE(hasNotice("notice_gacha_ui"));
}

// Nobody has heard of the new day's free draws.
TEST_F(Gacha, ADrawTakesWhatTheServerTakesThoughItsPriceIsOld) {
    server().speakLeanly();
    enterWith(R"({"freeGachaTimes": 4})");
    enterTavern();
    draw("Btn1");
    confirm();
    failOnServer("getGachaFreeTimeInfo", "1001:1");
    skipDays(1);
    waitFor("Confirm");
    tap("Confirm");
    EXPECT_EQ(numberOf("Btn1"), 2000);
    draw("Btn1");
    confirm();
    wait(5);
    EXPECT_EQ(copper(), onServer()["copper"].asInt());
}

// The game can't know whether it is one of the lesson's, which are free.
TEST_F(Gacha, ADrawBeforeItsLessonTakesWhatTheServerTakes) {
    server().speakLeanly();
    enterWith(R"({"freeGachaTimes": 5, "guideStatusMap": {"guide_completed": true}})");
    enterTavern();
    const int before = copper();
    draw("Btn1");
    confirm();
    wait(5);
    EXPECT_EQ(copper(), before - 2000);
}

TEST_F(Gacha, TheTutorialLeadsThroughTwoDrawsThatCostNothing) {
    enterAs("veteran", [](Value& player) {
        player["statistics_normalGatyaTimes"] = player["statistics_rareGatyaTimes"] = 0;
        player["guideStatusMap"] = ValueMap();
        for (const char* other : {"name", "talent", "2", "policy", "dhamma1", "reinforce", "unlock"})
            player["guideStatusMap"][std::string("guide_out_") + other] = true;
    });
    const auto purse = std::pair(gold(), copper());
    for (const auto& [words, button] : {std::pair("Heroes gather", "gachaDoor"),
                                        {"common draw", "Btn1"},
                                        {"Take it", "AgainBtn"},
                                        {"rare draw", "Btn3"},
                                        {"Take this", "AgainBtn"},
                                        {"Back to town", "btnClose"}}) {
        waitFor(textWith(words));
        wait(0.5f);
        look(words);
        tap(button);
        EXPECT_FALSE(sees(words));
    }
    waitFor("fightBtn");
    EXPECT_EQ(std::pair(gold(), copper()), purse);
}

TEST_F(Gacha, AChanceUpIsMarkedAndListedFirst) {
    enterDuringActivity(
        31,
        R"([{"strTarget": "MASTER_1", "rewardIds": ["Fragment_ASSA_1"]}, {"strTarget": "Jade_1", "rewardIds": ["Ore_1"]}])");
    enterTavern();
    EXPECT_TRUE(isShown("changeUpArm"));
    tap("rareDetailBtn");
    look("chance up");
    EXPECT_EQ(countShown("chanceUp"), 2);
    EXPECT_TRUE(find<ListView>("otherListview").getItem(0)->getChildByName("chanceUp"));
}

TEST_F(Gacha, TheLensShowsAllThatComesAndNothingElse) {
    enterWith();
    askWithoutWindows();
    using Ids = std::set<std::string>;
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    for (const auto& [function, listed] :
         {std::pair{"gachaNormal", &ConfigDataManager::getNormalGachaDetailVec},
          {"gachaSpecial", &ConfigDataManager::getRareGachaDetailVec},
          {"gachaVip", &ConfigDataManager::getVipGachaDetailVec}}) {
        Ids shown, drawn;
        for (const int list : {0, 1})
            for (const std::string& id : (tables.*listed)(list)) shown.insert(id);
        actAs("veteran", [&](ServerCall& call) {
            call.request["times"] = 10;
            for (int draws = 0; draws < 60; ++draws) {
                merge(call.player(), ValueMap{{"gold", 10000000}, {"copper", 10000000}});
                ServerFunctions::find(function)(call);
                for (Value card : call.reply["gachaItemInfoList"].asList()) {
                    const std::string id = card["infoId"].asString();
                    // Whom the player has comes as letters.
                    const std::string whole = id.substr(id.find('_') + 1);
                    drawn.insert(id.starts_with("Fragment_") && !shown.contains(id) ? whole : id);
                }
            }
        });
        EXPECT_EQ(drawn, shown) << function;
    }
}

TEST_F(Gacha, WhatIsMarkedAsLikelierComesMoreOften) {
    enterWith();
    askWithoutWindows();
    const auto countDrawn = [this](const ValueMap& events) {
        std::map<std::string, int> drawn;
        actAs("veteran", [&](ServerCall& call) {
            call.request["times"] = 10;
            merge(call.player(), ValueMap{{"gold", 10000000}, {"rollCount", 0}, {"activityMap", events}});
            for (int draws = 0; draws < 400; ++draws) {
                ServerFunctions::find("gachaSpecial")(call);
                for (Value card : call.reply["gachaItemInfoList"].asList())
                    ++drawn[card["infoId"].asString()];
            }
        });
        return drawn;
    };
    auto usual = countDrawn({});
    auto favoured = countDrawn(
        {{"luck", valueOfJson(R"({"base": {"type": 31}, "extra": [{"strTarget": "MASTER_1,Aid_Archer"},
                                                                  {"strTarget": "Consumables_wine"}]})")}});
    for (const char* marked : {"Fragment_MASTER_1", "Fragment_Aid_Archer", "Consumables_wine"})
        EXPECT_GT(favoured[marked], usual[marked] * 1.25) << marked;
}

TEST_F(Gacha, ShowsCoinsDuplicatesAndWhatTheRecordLacks) {
    enterWith();
    enterTavern();
    GachaResults results =
        GachaResults::_genCardDataByItemInfoVec({{.instanceId = 77, .infoId = "ASSA_1", .gachaType = "Role"},
                                                 {.infoId = "Ore_1", .gachaType = "Unheard"}});
    EXPECT_EQ(results.unmatched, std::vector<std::string>{"ASSA_1"});
    // A hero goes by two names.
    for (const char* kind : {"Role", "PlayRole"})
        EXPECT_EQ(GachaResults::_genCardDataByItemInfoVec(
                      {{.instanceId = 1, .infoId = "ASSA_1", .gachaType = kind}})
                      .characters.size(),
                  1u)
            << kind;
    results.unmatched = {"Stranger"};
    results.goldAmounts = {30};
    results.copperAmounts = {4000};
    results.replaced = {{"Character", "Ayla", 50, true, 30}};
    auto& scene = dynamic_cast<GatyaUI&>(*ModuleUI::s_parentLayer);
    GachaPresentation(scene, results, [](GatyaResultLayer&) {})._showResultMore(GachaType::Rare);
    wait(0.8f);
    look("coins");
    EXPECT_EQ(countShown("CardNode"), 3);
    EXPECT_TRUE(sees("Stranger"));
    EXPECT_TRUE(sees("You have this hero already"));
    EXPECT_FALSE(sees("always bring a hero"));
}

TEST_F(Gacha, TheLimitedOneScoresForItsBoardAndItsBags) {
    enterWith();
    logInWith([](Value& player) { player["timeGachaScore"] = 3; });
    const int before = gold();
    tap("timeLimitedCharGachaBtn");
    ListView& board = find<ListView>("rankListView");
    waitUntil([&] { return board.getItemCount() == 20; });
    look("limited gacha");
    EXPECT_TRUE(sees("Letters: 10/40"));
    tap("view-rewards-btn");
    EXPECT_FALSE(topWindow<TimeLimitedCharGachaLayer>());
    EXPECT_TRUE(sees("Rank 2-10"));
    ModuleUI::popWindow();

    for (const char* button : {"one-btn", "one-btn", "ten-btn"}) {
        draw(button);
        tap("AgainBtn");
    }
    EXPECT_EQ(gold(), before - 280 - 2500);
    EXPECT_EQ(numberOf(find("scoreCaption").getParent()->getChildByName("score-label")), 15);
    waitUntil([&] { return board.getItemCount() == 20; });
    EXPECT_EQ(board.getItem(5)->getChild<Label>("name-label")->getString(), "Rowan");
    EXPECT_EQ(numberOf(find("scoreCaption").getParent()->getChildByName("rank-label")), 6);
    EXPECT_TRUE(isShown("b2-btn/bg"));
    EXPECT_FALSE(isShown("b3-btn/bg"));
    look("after the draws");

    const int ore = countOf("Ore_2");
    tap("b2-btn");
    waitUntil([&] { return !isShown("b2-btn/bg"); });
    EXPECT_EQ(countOf("Ore_2"), ore + 5);
    tap("b3-btn");
    EXPECT_TRUE(topWindow<OverlapRewardsUI>());
    EXPECT_EQ(countCalls("claimActivityReward"), 1);
    expectAgreementWithServer();
    tap("timeLimitedCharGachaBtn");
    waitFor("b1-btn/bg");
    EXPECT_FALSE(isShown("b2-btn/bg"));
}

TEST_F(Gacha, TheLimitedOnesBoardStaysUntilANewOneHasCome) {
    enterWith();
    tap("timeLimitedCharGachaBtn");
    ListView& board = find<ListView>("rankListView");
    waitUntil([&] { return board.getItemCount() == 20; });
    failOnServer("getTimeGachaRank", "1001");
    draw("one-btn");
    EXPECT_EQ(board.getItemCount(), 20);
    tap("AgainBtn");
    failOnServer("getTimeGachaRank", "");
    draw("ten-btn");
    tap("AgainBtn");
    wait(1);
    look("new board");
    EXPECT_EQ(board.getItemCount(), 20);
    EXPECT_EQ(board.getItem(6)->getChild<Label>("name-label")->getString(), "Rowan");
}

TEST_F(Gacha, TheCardsStayWhenARecordHasNewsAndOfferAnotherDraw) {
    enterWith();
    tap("timeLimitedCharGachaBtn");
    waitFor("one-btn");
    draw("one-btn");
    changeOnServer([](Value& player) { player["copper"] = player["copper"].asInt() + 7; });
    bringNewRecord();
    ASSERT_TRUE(topWindow<GatyaResultLayer>());
    const int before = gold();
    draw("ReturnBtn");
    EXPECT_LT(gold(), before);
    tap("AgainBtn");
    EXPECT_TRUE(topWindow<TimeLimitedCharGachaLayer>());
}

// The server's answer needn't tell what is left.
TEST_F(Gacha, AnotherDrawIsFreeWhenItsWaitHasPassedBehindTheCards) {
    server().speakLeanly();
    enterWith();
    enterTavern();
    draw("Btn1");
    const int before = copper();
    skipTime(650);
    wait(1);
    draw("ReturnBtn");
    EXPECT_EQ(copper(), onServer()["copper"].asInt());
    EXPECT_GE(copper(), before);
}

TEST_F(Gacha, TheLimitedOneIsGoneTheMorningAfterItsEnd) {
    enterWith();
    tap("timeLimitedCharGachaBtn");
    waitFor("one-btn");
    skipDays(60);
    waitUntil([] { return !topWindow(); });
    wait(1);
    EXPECT_FALSE(isShown("timeLimitedCharGachaBtn"));
}

TEST_F(Gacha, TheLimitedOneSurvivesTheLossOfItsActivity) {
    enterWith();
    tap("timeLimitedCharGachaBtn");
    waitFor("one-btn");
    ActivityRecord::getInstance()->m_activityContainer.clear();
    tap("b1-btn");
    wait(2);
    EXPECT_TRUE(topWindow<TimeLimitedCharGachaLayer>());
    EXPECT_EQ(TimeLimitedCharGachaLayer::create(), nullptr);
}

}  // namespace

}  // namespace Orvanta
