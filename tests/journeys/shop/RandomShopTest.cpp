#include "battle/ui/sweep/FightSweepConfirmUI.h"
#include "config/ConfigDataManager.h"
#include "engine/text/Label.h"
#include "features/shop/shops/ItemBuyConfirmLayer.h"
#include "features/shop/shops/ItemBuyResultLayer.h"
#include "features/shop/shops/RandomShopLayer.h"
#include "journeys/shop/ShopJourney.h"
#include "testing/server/GameServer.h"
#include "testing/server/ServerTables.h"
#include "town/navigation/TownNavigators.h"

namespace Orvanta {

namespace {

class RandomShop : public ShopJourney {
protected:
    void open() {
        TownNavigators::showRandomShopUI();
        waitFor("Ore_2/buyBtn");
        wait(0.5f);
    }
    // On its price: the box in the middle has a tooltip.
    void tapCard(const std::string& itemId) {
        tapAt(find(itemId + "/costIconNode").convertToWorldSpace({}));
        wait(0.7f);
    }
    static int priceOf(const std::string& itemId) {
        Value goods = ServerTables::findRow("data/shop/randomShopInfo.json", "ItemId", itemId);
        return goods[goods["discount"].asInt() > 0 ? "offPrice" : "Price"].asInt();
    }
    bool isRed(const std::string& itemId) {
        return find<Label>(itemId + "/price/price").getTextColor().g == 0;
    }
};

TEST_F(RandomShop, WithoutItsGoodsItLeavesTheWayFree) {
    enterAs("veteran");
    failOnServer("getRandomSoldList", "1001:1");
    RandomShopLayer* shop = RandomShopLayer::getInstance(RandomShopType::Duel);
    tap("Confirm");
    showWindow(shop);
    waitUntil([] { return !topWindow(); });
    showWindow(RandomShopLayer::getInstance(RandomShopType::Duel));
    tap("closeBtn");
    EXPECT_FALSE(topWindow());
}

TEST_F(RandomShop, SellsUntilGoodsOrMoneyRunOut) {
    const int letters = priceOf("Fragment_MASTER_1"), rest = priceOf("Jade_1") - 1;
    enterAs("veteran", [&](Value& player) { player["gold"] = priceOf("Consumables_wine") + letters + rest; });
    open();
    look("town shop");
    EXPECT_FALSE(isRed("Jade_1"));
    tapCard("Consumables_wine");
    EXPECT_EQ(gold(), letters + rest);
    tapCard("Fragment_MASTER_1");
    look("question");
    EXPECT_EQ(gold(), letters + rest);
    tap("confirmBtn");
    waitUntil([&] { return gold() == rest; });
    EXPECT_TRUE(isRed("Jade_1"));
    tapCard("Sword_1");
    tap("confirmBtn");
    wait(1);
    for (const char* item : {"Herb_1", "Ore_1", "Ore_1", "Ore_1"}) tapCard(item);
    EXPECT_TRUE(isShown("Ore_1/soldOut"));
    EXPECT_EQ(countCalls("buyRandomItem"), 6);
    look("sold out");
    tapCard("Jade_1");
    EXPECT_TRUE(sees("Not enough gold"));
    expectAgreementWithServer();
}

TEST_F(RandomShop, TheLastOfDiscountedGoodsLeavesTheFullPrice) {
    enterWith();
    open();
    for (int i = 0; i < 3; ++i) tapCard("Consumables_wine");
    look("no wine");
    EXPECT_TRUE(isShown("Consumables_wine/soldOut"));
    EXPECT_FALSE(isShown("Consumables_wine/offSpr"));
    EXPECT_EQ(textOf("Consumables_wine/price"), "100");
}

TEST_F(RandomShop, RefreshesForFreeAndThenForGold) {
    enterWith(R"({"vipLev": 0})");
    open();
    const int before = gold();
    tapCard("Ore_2");
    tap("refreshBtn");
    wait(0.5f);
    EXPECT_EQ(textOf("Ore_2/leftNumLabel"), "Left: 5/5");
    EXPECT_EQ(textOf("refreshNumText"), "0/1");
    EXPECT_EQ(gold(), before - 20);
    for (const char* fault : {"1099:1", "1001:1"}) {
        failOnServer("refreshShopList", fault);
        tap("refreshBtn");
        dismissAlert();
        EXPECT_EQ(gold(), before - 20) << fault;
    }
    tap("refreshBtn");
    wait(0.5f);
    EXPECT_EQ(gold(), before - 40);
    expectAgreementWithServer();

    logInWith([](Value& player) { player["vipLev"] = 5; });
    open();
    EXPECT_EQ(textOf("vipRefreshText"), "VIP5");
}

TEST_F(RandomShop, ItsTimesGoOnWhileItIsClosed) {
    enterWith();
    open();
    for (int i = 0; i < 2; ++i) tapCard("Ore_1");
    tap("closeBtn");
    skipTime(1800);
    open();
    EXPECT_TRUE(sees("05:29:5"));
    EXPECT_TRUE(sees("Sale ends in 00:29:5"));
    EXPECT_TRUE(isShown("Consumables_wine/offSpr"));
    tap("closeBtn");
    skipTime(1800);
    open();
    EXPECT_FALSE(sees("Sale ends"));
    EXPECT_FALSE(isShown("Consumables_wine/offSpr"));
    EXPECT_TRUE(isShown("Ore_1/soldOut"));
    const int before = gold();
    tapCard("Consumables_wine");
    EXPECT_EQ(gold(), before - 100);
    expectAgreementWithServer();

    changeAccount("player1");
    changeAccount("veteran");
    const int fetched = countCalls("getRandomSoldList");
    open();
    EXPECT_EQ(countCalls("getRandomSoldList"), fetched + 1);
}

TEST_F(RandomShop, APriceThatRisesUnderTheQuestionIsAskedAnew) {
    changeNumber("shopConfirmLimit_b", 50);
    enterWith();
    open();
    tap("closeBtn");
    skipTime(3590);
    open();
    const int before = gold();
    tapCard("Consumables_wine");
    EXPECT_TRUE(sees("70"));
    waitUntil([&] { return !isShown("leftDiscountTimeLabel"); }, 20);
    tap("confirmBtn");
    EXPECT_EQ(gold(), before);
    EXPECT_TRUE(sees("100"));
    tap("confirmBtn");
    EXPECT_EQ(gold(), before - 100);
    expectAgreementWithServer();
}

TEST_F(RandomShop, RestocksInTimeAndHasFreeRefreshesAgainTheNextDay) {
    enterWith(R"({"vipLev": 0})");
    open();
    tap("refreshBtn");
    wait(0.5f);
    for (int i = 0; i < 3; ++i) tapCard("Ore_1");
    EXPECT_TRUE(isShown("Ore_1/soldOut"));
    skipTime(6 * 3600);
    waitUntil([&] { return !isShown("Ore_1/soldOut"); });
    EXPECT_EQ(textOf("refreshNumText"), "0/1");

    tap("closeBtn");
    skipDays(1);
    open();
    EXPECT_EQ(textOf("refreshNumText"), "1/1");
}

TEST_F(RandomShop, SellsNothingAtAPriceOfFormerGoods) {
    enterWith();
    open();
    failOnServer("getRandomSoldList", "badRange");
    skipTime(7 * 3600);
    dismissAlert();
    EXPECT_EQ(textOf("Consumables_wine/price"), "100");
    failOnServer("getRandomSoldList", "");
    const int before = gold();
    tapCard("Consumables_wine");
    EXPECT_EQ(textOf("Consumables_wine/price"), "100 70");
    EXPECT_EQ(gold(), before - 70);
    expectAgreementWithServer();
}

TEST_F(RandomShop, TheOthersHaveTheirOwnTitleAndCoin) {
    enterWith(R"({"pvpCoin": 120, "duelData": {"pveDuelCoin": 70}})");
    for (const auto& [type, title, item, rest] : {std::tuple(RandomShopType::Pvp, "Arena shop", "Ore_2", 20),
                                                  {RandomShopType::Duel, "Duel shop", "Leather_1", 20}}) {
        showWindow(RandomShopLayer::getInstance(type));
        waitFor(title);
        wait(0.5f);
        tapCard(item);
        EXPECT_EQ(numberOf("MoneyNumberLabel"), rest);
        tapCard(item);
        look(title);
        EXPECT_TRUE(sees("Not enough"));
        wait(3);
        tap("closeBtn");
    }
    showWindow(RandomShopLayer::getInstance(RandomShopType::Guild));
    waitFor("Guild shop");
    wait(0.5f);
    look("guild shop");
    EXPECT_EQ(textOf("Jade_1/leftNumLabel"), "Guild level 3");
    EXPECT_FALSE(isShown("refreshBtn"));
}

class FailingShop : public RandomShop, public testing::WithParamInterface<const char*> {
protected:
    void failOnce(const char* function, const std::function<void()>& step) {
        failOnServer(function, GetParam());
        step();
        dismissAlert();
        failOnServer(function, "");
    }
};

TEST_P(FailingShop, TheSameTapWorksAfterTheAlert) {
    enterWith();
    failOnce("getRandomSoldList", TownNavigators::showRandomShopUI);
    open();
    failOnce("refreshShopList", [&] { tap("refreshBtn"); });
    tap("refreshBtn");
    waitUntil([&] { return numberOf("refreshNumText") < 3; });
    const int before = countOf("Ore_2");
    failOnce("buyRandomItem", [&] { tapCard("Ore_2"); });
    tapCard("Ore_2");
    EXPECT_EQ(countOf("Ore_2"), before + 3);
}

TEST_P(FailingShop, OldGoodsStayAndTheShopCanBeLeft) {
    enterWith();
    open();
    tap("closeBtn");
    skipTime(7 * 3600);
    wait(3);
    failOnServer("getRandomSoldList", GetParam());
    open();
    dismissAlert();
    wait(3);
    tap("closeBtn");
    EXPECT_FALSE(topWindow());
}

INSTANTIATE_TEST_SUITE_P(, FailingShop, testing::Values("1001", "badRange"));

TEST_F(RandomShop, ASweepWithoutOrdersSellsThem) {
    enterWith(R"({"itemMap": {}})");
    const int before = gold();
    showFightSweepUI("stage2", "", 0);
    tap("sweep-bwl");
    waitForWindow<ItemBuyConfirmLayer>();
    failOnServer("buyItem", "1001:1");
    tap("buyBtn");
    wait(1);
    EXPECT_EQ(gold(), before);
    tap("buyBtn");
    tap("buyBtn");
    wait(1);
    look("item shop");
    EXPECT_EQ(numberOf("holdingLabel"), 10);
    EXPECT_EQ(gold(), before - 20);
    tap("ShopConfirmLayer/closeBtn");
    tap("sweep-bwl");
    waitUntil([] { return countOf("Consumables_sweep") == 9; });
    wait(10);
    expectAgreementWithServer();
}

TEST_F(RandomShop, PopupsShowPowerHoldingAndResult) {
    enterWith(R"({"fragmentMap": {"Fragment_ASSA_1": 7}})");
    showWindow(
        ItemBuyConfirmLayer::create({.ItemId = "Fragment_ASSA_1", .PriceType = 1, .Price = 5, .Num = 1}));
    EXPECT_EQ(numberOf("holdingLabel"), 7);
    tap("closeBtn");
    showWindow(ItemBuyConfirmLayer::create({.ItemId = "Sword_1", .PriceType = 2, .Price = 5, .Num = 1}));
    EXPECT_GT(numberOf("fightNumNode"), 0);
    EXPECT_FALSE(isShown("haveLabel"));
    tap("closeBtn");
    showWindow(ItemBuyResultLayer::create({.ItemId = "Jade_1"}));
    waitFor("light");
    wait(0.5f);
    look("result");
    tapAt({568, 366});
    waitUntil([] { return !topWindow(); });

    CommonShopFrame* frame = showWindow(CommonShopFrame::create());
    frame->initListView(std::vector<ShopSellData>(5, {.ItemId = "Ore_2", .PriceType = 2}));
    wait(0.5f);
    look("plain frame");
    EXPECT_EQ(find("contentListView").getChildrenCount(), 2u);
    EXPECT_EQ(numberOf("MoneyText/price"),
              ConfigDataManager::getInstance()->getItemDataByName("Ore_2")->getSellPrice(-1));
}

}  // namespace

}  // namespace Orvanta
