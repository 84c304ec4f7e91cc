#include "core/widgets/ButtonWithLabel.h"
#include "engine/ui/Button.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/window/ActivityUI.h"
#include "features/characters/collection/EntHandbookUI.h"
#include "features/characters/skills/BuySkillPointNoticeLayer.h"
#include "features/shop/shops/RandomShopLayer.h"
#include "features/shop/shops/openChargeShop.h"
#include "journeys/support/Battle.h"
#include "journeys/support/Town.h"
#include "modes/pve/PveMainScene.h"
#include "stages/session/CurrentStage.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"
#include "testing/server/rules/WorldMatchRound.h"

namespace Orvanta {
namespace {

// Whoever plays or pays gets what the windows say, on an account that has nothing but its first evening
// behind it.
class Promises : public Journey {
protected:
    void SetUp() override {
        Journey::SetUp();
        enterAs("player1", [](Value& player) {
            winStages(player, 11);
            player["teamLevel"] = 25;
            player["guideStatusMap"]["guide_completed"] = true;
            player["guideStatusMap"]["guide_out_gacha"] = true;
        });
        waitFor("actBtn");
        wait(2);
    }

    // The next common draw brings this.
    void fixDraw(const std::string& item) {
        const ValueList cards = readRows("data/gacha/Normal_Gacha.json");
        int number = 0;
        while (Value(cards.at(number))["ItemID"].asString() != item) ++number;
        changeOnServer([number](Value& player) { player["rolls"] = ValueList{number}; });
    }

    // Another player with the same record, who never comes again.
    void bringEqual(const std::string& account) {
        const auto copy = [own = onServer()](Value& player) {
            const Value id = player["record_id"];
            player = own;
            player["record_id"] = id;
        };
        changeOnServer(copy, account);
    }

    // The next login or morning brings others of their kind.
    void endEvents(const std::vector<std::string>& events) {
        changeOnServer([&events](Value& player) {
            for (const std::string& event : events) {
                Value former = player["activityMap"][event];
                merge(former["base"], ValueMap{{"id", "former"}, {"endTime", "2020-8-31"}});
                eraseMember(player["activityMap"], event);
                player["activityMap"]["former" + event] = former;
            }
        });
    }

    // The limited draw's: the board's rows have such labels, too.
    int readOwn(const std::string& label) {
        const auto isOwn = [&label](Node& node) {
            return node.getName() == label && node.getParent()->getChildByName("rankCaption");
        };
        return numberOf(Target("the own " + label, isOwn, Place::current()));
    }

    // By event.
    std::map<std::string, int> listPaidRanks(const std::string& account) {
        constexpr std::string_view kWords = "you came in as number ";
        std::map<std::string, int> ranks;
        Value player = onServer(account);
        for (auto [id, mail] : player["mailDataMap"].asMap()) {
            const std::string text = mail["desc"].asString();
            const std::size_t place = text.find(kWords);
            if (place == std::string::npos) continue;
            EXPECT_FALSE(ranks.contains(mail["title"].asString())) << text;
            ranks[mail["title"].asString()] = std::atoi(text.c_str() + place + kWords.size());
        }
        return ranks;
    }
};

TEST_F(Promises, AWelfareCardGivesEachDayAndItsFirstGiftEvenTooLate) {
    buy("weekCard");
    buy("monthCard");
    for (int day = 0; day < 2; ++day) {
        const int before = gold();
        tap("mothCardBtn");
        tap("infoNode1/getBtn");
        waitUntil([&] { return gold() == before + 30; });
        look("welfare cards");
        sleepFor(1);
    }
    const int copper = record().m_saveCopper;
    sleepFor(31);
    EXPECT_THAT(claimMails(),
                testing::AllOf(testing::HasSubstr("Your welfare card"), testing::HasSubstr("Left behind")));
    EXPECT_GE(record().m_saveCopper, copper + 80000);
}

TEST_F(Promises, TheNextEventOfAKindFollowsTheOneThatHasEnded) {
    changeOnServer([](Value& player) {
        Value& events = player["activityMap"];
        Value former = events["discounts"];
        merge(former["base"], ValueMap{{"id", "summerSale"}, {"endTime", "2020-8-31"}});
        eraseMember(events, "discounts");
        events["summerSale"] = former;
    });
    sleepFor(1);
    chooseEvent("discounts");
    look("the next sale");
    EXPECT_TRUE(sees("Road pack"));
    EXPECT_FALSE(isShown("leftList/summerSale"));
}

TEST_F(Promises, TheNextEventOfAKindCountsFromNought) {
    buy("gold60");
    tap("timeLimitedCharGachaBtn");
    tap("one-btn");
    wait(5);
    tap("Return");
    EXPECT_EQ(readOwn("score-label"), 1);
    closeAll();
    endEvents({"chargeCount", "limitedGacha"});
    sleepFor(1);
    chooseEvent("chargeCount");
    look("the next Loyal Patron");
    EXPECT_TRUE(isShown("step0/navto"));
    closeAll();
    tap("timeLimitedCharGachaBtn");
    wait(1);
    look("the next limited draw");
    EXPECT_EQ(readOwn("score-label"), 0);
}

TEST_F(Promises, TheNextEventOfAKindCountsFromNoughtAlsoWhenTheGameStaysOpen) {
    buy("gold60");
    endEvents({"chargeCount"});
    skipDays(1);
    wait(5);
    closeAll();
    chooseEvent("chargeCount");
    look("in the morning");
    EXPECT_TRUE(isShown("step0/navto"));
}

TEST_F(Promises, WhoBuysAgainOnTheLastDayGetsTheDaysGiftOnce) {
    struct Offer {
        const char* product;
        int days;
        std::function<void()> open;
        int gifts;
        // The pass gives its bonus again; that of the card comes by mail.
        int giftsAgain;
    };
    for (const Offer& offer : {Offer{"weekCard", 7, [this] { tap("mothCardBtn"); }, 1, 0},
                               {"4", 30, [] { chooseEvent("monthCard"); }, 2, 1}}) {
        const auto countGifts = [&] {
            offer.open();
            wait(0.5f);
            const int gifts = takeGifts();
            look(offer.product);
            closeAll();
            return gifts;
        };
        buy(offer.product);
        skipTime(offer.days * kSecondsOfDay - 3600);
        logInAgain();
        waitForTown();
        EXPECT_EQ(countGifts(), offer.gifts) << offer.product;
        skipTime(2 * 3600);
        buy(offer.product);
        EXPECT_EQ(countGifts(), offer.giftsAgain) << offer.product;
        sleepFor(1);
        EXPECT_EQ(countGifts(), 1) << offer.product;
    }
    EXPECT_THAT(claimMails(), testing::HasSubstr("Your welfare card"));
}

TEST_F(Promises, APassGivesABonusOnceAndAGiftEveryDay) {
    for (const auto& [product, event, bonus] :
         {std::tuple("4", "monthCard", 100), {"5", "foreverCard", 1280}}) {
        buy(product);
        const int before = gold();
        chooseEvent(event);
        look(event);
        tap("extra-rewards/get-bwl");
        waitUntil([&] { return gold() == before + bonus; });
        closeAll();
    }
    for (int day = 0; day < 3; ++day) {
        for (const char* event : {"monthCard", "foreverCard"}) {
            const int sweeps = countOf("Consumables_sweep");
            chooseEvent(event);
            EXPECT_FALSE(find<ButtonWithLabel>("extra-rewards/get-bwl").getButton()->isTouchEnabled());
            tap("forever-rewards/get-bwl");
            waitUntil([&] { return countOf("Consumables_sweep") > sweeps; });
            EXPECT_FALSE(find<ButtonWithLabel>("forever-rewards/get-bwl").getButton()->isTouchEnabled());
            closeAll();
        }
        sleepFor(1);
    }
    buy("4");
    sleepFor(60);
    EXPECT_THAT(claimMails(), testing::HasSubstr("Your pass"));
    tap("actBtn");
    waitForWindow<ActivityUI>();
    EXPECT_FALSE(isShown("leftList/monthCard"));
}

TEST_F(Promises, TheFirstWeekBringsVipLevelsAndTheSecondMonthDoesNotPromiseThemAgain) {
    for (int day = 1; day <= 31; ++day) {
        tap("vipBtn");
        tap("qiandaoNode");
        tap("d_" + std::to_string((day - 1) % 30 + 1) + "/box");
        tap("closeBtn");
        if (day <= 7) {
            scrollTo(beside("vipListView", std::to_string(20 * day)));
            tap(beside(std::to_string(20 * day), "lingquBtn"));
            waitUntil([&] { return onServer()["getSendVipStatusMap"][std::to_string(day)].asBool(); });
        }
        look("day " + std::to_string(day));
        EXPECT_EQ(sees("Tomorrow brings"), day < 7) << day;
        sleepFor(1);
    }
    EXPECT_EQ(record().getVipLev(), 5);
}

TEST_F(Promises, AnEventPaysOnceForTheRankThatItsWindowHasShown) {
    tap("timeLimitedCharGachaBtn");
    tap("one-btn");
    wait(5);
    tap("Return");
    std::map<std::string, int> ranks{{"Limited draw", readOwn("rank-label")}};
    closeAll();
    drawInTavern();
    visitArena();
    bringEqual("zoe");
    for (const auto& [event, title, label] : {std::tuple("powerRank", "Power race", "cur-rank-label"),
                                              {"gachaScore", "Tavern star", "rank-label"},
                                              {"arenaRank", "Arena cup", "cur-rank-label"}}) {
        chooseEvent(event);
        wait(1);
        ranks[title] = numberOf(label);
        closeAll();
    }
    sleepFor(31);
    claimMails();
    EXPECT_EQ(listPaidRanks("player1"), ranks);
    EXPECT_EQ(listPaidRanks("zoe"), (std::map<std::string, int>{{"Power race", ranks["Power race"] + 1},
                                                                {"Tavern star", ranks["Tavern star"] + 1}}));
    sleepFor(1);
    EXPECT_EQ(claimMails(), "The arena's thanks\n");
}

TEST_F(Promises, TheLastLetterLeadsToItsHero) {
    logInWith([](Value& player) { player["fragmentMap"]["Fragment_SWORD_1"] = 18; });
    waitFor("actBtn");
    wait(1);
    fixDraw("Fragment_SWORD_1");
    tapInWorld("gachaDoor");
    waitFor("Btn1");
    wait(1);
    tap("Btn1");
    wait(5);
    look("the last letter");
    EXPECT_TRUE(sees("Enough letters to recruit!"));
    EXPECT_EQ(textOf("ReturnBtn"), "Recruit");
    tap("ReturnBtn");
    waitUntil([] { return topWindow<EntHandbookUI>(); }, 30);
}

TEST_F(Promises, AnOldAccountGetsTheEventsThatHaveCome) {
    changeOnServer([](Value& player) {
        for (const char* event : {"monthCard", "limitedGacha"}) eraseMember(player["activityMap"], event);
        player["activityMap"]["riverRoad"]["base"]["progress"] = 1;
    });
    sleepFor(31);
    EXPECT_TRUE(isShown("timeLimitedCharGachaBtn"));
    buy("4");
    chooseEvent("monthCard");
    EXPECT_FALSE(isShown("leftList/riverRoad")) << "has had its time";
}

TEST_F(Promises, ANewVipHasHisPrivilegesAtOnce) {
    const auto readLimits = [this] {
        showWindow(RandomShopLayer::getInstance(RandomShopType::Town));
        wait(1);
        const std::string refreshes = textOf("refreshNumText");
        closeAll();
        return std::tuple(refreshes, record().getSC_MaxPvpEnterTimes(), record().getSC_MaxCopperBuyTimes(),
                          record().getSC_MaxFreeRebornTimes(), record().getSC_MaxSkillPoint());
    };
    const auto limitsOf = [](int level) {
        Value vip = ServerTables::findVip(level);
        const std::string refreshes = vip["shopRefreshFreeTimes"].asString();
        return std::tuple(refreshes + "/" + refreshes, vip["PvpEnterTimes"].asInt(),
                          vip["copperBuyNumber"].asInt(), vip["rebornFreeTimes"].asInt(),
                          vip["maxSkillPoint"].asInt());
    };
    EXPECT_EQ(readLimits(), limitsOf(0));
    buy("gold980");
    const int level = record().getVipLev();
    EXPECT_GT(level, 0);
    EXPECT_EQ(readLimits(), limitsOf(level));

    showWindow(RandomShopLayer::getInstance(RandomShopType::Town));
    wait(1);
    openChargeShop();
    buyInShop("gold3280");
    while (!topWindow<RandomShopLayer>()) ModuleUI::popWindowAtOnce();
    wait(1);
    EXPECT_GT(record().getVipLev(), level);
    EXPECT_EQ(textOf("refreshNumText"), std::get<0>(limitsOf(record().getVipLev())));
    EXPECT_EQ(textOf("vipRefreshText"), "VIP" + std::to_string(record().getVipLev()));
}

TEST_F(Promises, AnEventRunsToTheEndOfTheLastDayThatItNames) {
    chooseEvent("goldSpent");
    const std::string period = textOf("activity-time-label");
    const int lastDay = std::atoi(period.substr(period.rfind('/') + 1).c_str());
    EXPECT_GT(lastDay, 1) << period;
    const auto isRunning = [] {
        return ActivityRecord::getInstance()->isActived(ActivityType::TotalGoldSpent);
    };
    sleepFor(lastDay - 1);
    EXPECT_TRUE(isRunning()) << period;
    sleepFor(1);
    EXPECT_FALSE(isRunning()) << period;
}

TEST_F(Promises, AFifthComesBackWhileThereIsSomethingToSpendOrToClaim) {
    const auto isOffered = [this] {
        tap("goldWayBtn");
        wait(0.5f);
        bool isListed = false;
        for (Node* title : Screen::findAll("titleLabel"))
            isListed |= Screen::ownText(*title) == "Opening sale";
        closeAll();
        return isListed;
    };
    EXPECT_TRUE(isOffered());
    sleepFor(6);
    EXPECT_TRUE(isOffered());
    sleepFor(1);
    EXPECT_FALSE(isOffered());
}

// Most came there from a window that had told them what they may not do yet.
TEST_F(Promises, WhoComesBackFromTheChargeShopSeesWhatANewVipMayDo) {
    struct View {
        std::function<void()> open;
        Target text;
        const char* before;
        const char* after;
    };
    const View views[] = {
        {[this] { tap("addBtn3"); }, "vipInfoRichLabel", "Bought today: 0/1", "Bought today: 0/5"},
        {[this] { tap("addBtn1"); }, "vipInfoRichLabel", "Bought today: 0/2", "Bought today: 0/44"},
        {[] { showWindow(BuySkillPointNoticeLayer::create()); }, "descLabel", "Purchases left today: 1",
         "Purchases left today: 4"},
        {[] { openHub(PVE_XUANSHANG_TAG); }, beside("Ironhorn's Brother", "enterBtn"), "VIP 6", "Hunt"}};
    for (const View& view : views) {
        SCOPED_TRACE(view.after);
        view.open();
        wait(1);
        EXPECT_EQ(textOf(view.text), view.before);
        const std::size_t windows = ModuleUI::s_waitingStack.size();
        openChargeShop();
        buyInShop("gold6480");
        leaveWindowsAbove(windows);
        wait(1);
        look(view.after);
        EXPECT_EQ(textOf(view.text), view.after);
        closeAll();
        logInWith([](Value& player) { player["vipLev"] = 0; });
        waitForTown();
    }
}

TEST_F(Promises, OfEqualsWhoWasFirstIsAheadAndPaidSo) {
    for (const char* account : {"zoe", "ann"}) {
        EXPECT_EQ(callAs(account, "getAllRecord"), "done");
        for (const char* draw : {"timeLimitGacha", "gachaNormal"})
            EXPECT_EQ(callAs(account, draw, {{"times", 1}}), "done");
        wait(1);
    }
    sleepFor(31);
    std::map<std::string, int> first = listPaidRanks("zoe"), second = listPaidRanks("ann");
    EXPECT_EQ(first["Limited draw"], 25);
    EXPECT_FALSE(second.contains("Limited draw"));
    EXPECT_EQ(second["Tavern star"], first["Tavern star"] + 1);
}

TEST_F(Promises, TheMorningPaysForTheBossAndTheMatchOfTheDay) {
    skipTime(WorldMatchRound::kSeconds - static_cast<int>(now()) % WorldMatchRound::kSeconds);
    tapInWorld("wulinDoor");
    waitFor("timeInfoLabel");
    wait(1);
    tap("joinBtn");
    waitFor("Registered");
    sleepFor(0);
    openHub(PVE_BOSS_TAB);
    tap("fight-bwl");
    waitForTheStart();
    fightUntil([] { return stageSession().getCurPubBossDamage() > 100; });
    fallUntilTheBossResult();
    tapAt({568, 100});
    waitForHub();
    sleepFor(1);
    EXPECT_THAT(claimMails(),
                testing::AllOf(testing::HasSubstr("The boss has gone"), testing::HasSubstr("World match")));
    sleepFor(1);
    EXPECT_EQ(claimMails(), "");
}

}  // namespace
}  // namespace Orvanta
