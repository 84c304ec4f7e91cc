#include "battle/actors/effects/EntityEffects.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "engine/ui/LoadingBar.h"
#include "features/characters/lists/ChooseRoleNode.h"
#include "journeys/modes/HubJourney.h"
#include "journeys/support/Chat.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "modes/pve/boss/PubBossResultUI.h"
#include "record/commitPendingChanges.h"
#include "server/NetWorkTime.h"
#include "testing/server/GameServer.h"
#include "testing/server/rules/today.h"

namespace Orvanta {

namespace {

class WorldBoss : public HubJourney {
protected:
    static PubBossMgr& bosses() { return *PubBossMgr::getInstance(); }
    static PubBossStatusData& status() { return bosses().getStatusCache(kWorldBoss); }

    void open(const Preparation& prepare = nullptr) {
        enterTown(prepare);
        openHub(PVE_BOSS_TAB);
    }

    void skipToHour(int hour) {
        const std::int64_t wait = hour * 3600 - NetWorkTime::getTime() % (24 * 3600);
        skipTime(static_cast<double>((wait + 24 * 3600) % (24 * 3600)));
    }

    void fight() {
        tap("fight-bwl");
        waitForTheStart();
    }

    void giveInAndReturn() {
        fallUntilTheBossResult();
        look("result");
        m_damage = numberOf("damage-1-node/2-label");
        m_total = numberOf("damage-2-node/2-label");
        m_rank = textOf("rank-label");
        tapAt({568, 100});
        waitForHub();
    }

    void SetUp() override {
        setenv("TZ", "UTC", 1);
        tzset();
        HubJourney::SetUp();
    }

    int m_damage = 0;
    int m_total = 0;
    std::string m_rank;
};

TEST_F(WorldBoss, IsFoughtAsWoundedAsItIsAndAHastyFightIsPaidOnce) {
    open();
    look("tab");
    EXPECT_TRUE(sees("Mira") && sees("Unranked") && sees("Leaves in"));
    tap("rank-btn");
    const ListView& ranking = find<ListView>("content-listview");
    waitUntil([&] { return ranking.getItems().size() == 10; });
    look("ranking");
    tap("close-btn");
    tap("role-btn");
    look("rules");
    EXPECT_TRUE(sees("Rank 2-3"));
    tapAt({568, 450});

    const int gold = record().m_saveGold, hp = status().cur_hp;
    ASSERT_LT(hp, status().hp);
    tap("drumbuff-btn");
    waitFor(textWith("The drum sounds: attack +20%"));
    tap("drumbuff-btn");
    EXPECT_EQ(record().m_saveGold, gold - 30);
    fight();
    EntityObject& boss = npc("boss");
    EXPECT_EQ(boss.getCurHp() + stageSession().getCurPubBossDamage(), hp);
    EXPECT_FALSE(hero().effects().getSkillEffects().empty());
    fightUntil([] { return stageSession().getCurPubBossDamage() > 500; });
    look("battle");
    giveInAndReturn();
    const int first = m_damage;
    EXPECT_GT(first, 500);
    EXPECT_EQ(status().cur_hp, hp - first);
    EXPECT_EQ(textOf("RankText"), m_rank);
    EXPECT_TRUE(sees("Beat the drum") && sees("Resting") && sees("Fight now"));
    EXPECT_THAT(ChatService::instance().sent.back().body, testing::HasSubstr(std::to_string(first)));
    look("resting");

    fight();
    EXPECT_EQ(record().m_saveGold, gold - 30 - 20);
    record().getACacheRewards("Copper_Coin:100", 1);
    giveInAndReturn();
    EXPECT_EQ(m_total, first + m_damage);
    commitPendingChanges();
    expectMoneyAsOnServer();
    skipTime(60);
    waitUntil([&] { return !sees("Fight now"); });
}

TEST_F(WorldBoss, AHastyFightMayCostAnyCoin) {
    put("data/worldBoss/worldBossRefresh.json",
        R"([{"Id": 0, "Number": 0, "CdTime": 55, "PriceType": 5, "Cost": 0},
            {"Id": 0, "Number": 1, "CdTime": 55, "PriceType": 4, "Cost": 20}])");
    open([](Value& player) { player["pvpCoin"] = 30; });
    const int copperBefore = copper();
    for (int count = 0; count < 2; ++count) {
        tap("drumbuff-btn");
        fight();
        giveInAndReturn();
    }
    EXPECT_EQ(getOwnedCoins(CoinType::Pvp), 10);
    EXPECT_GE(copper(), copperBefore);
    tap("fight-bwl");
    EXPECT_TRUE(sees("arena"));
    tap("Confirm");
    logOut();
    logIn();
    EXPECT_EQ(getOwnedCoins(CoinType::Pvp), 10);
}

TEST_F(WorldBoss, ARestThatAnotherPhoneHasBegunCanBePaidFor) {
    open();
    changeOnServer([](Value& player) {
        player["pubBosses"]["0"] =
            ValueMap{{"day", today()}, {"times", 1}, {"next_time", static_cast<int>(now()) + 50}};
    });
    tap("fight-bwl");
    EXPECT_TRUE(sees("still resting"));
    const int before = gold();
    waitFor("Fight now");
    fight();
    EXPECT_EQ(gold(), before - 20);
}

TEST_F(WorldBoss, AFightEndsWithItsTime) {
    open([](Value& player) { player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{1, -1, -1}; });
    fight();
    const auto holdOut = [] {
        hero().setCurHp(hero().getHpProperty().getProperty());
        return topWindow<PubBossResultUI>() != nullptr;
    };
    waitUntil(holdOut, 60);
    EXPECT_NEAR(stageSession().getStageUseTime(), 45, 1);
    wait(1);
    tapAt({568, 100});
    waitForHub();
}

TEST_F(WorldBoss, TheDrumIsBeatenForTheWholeTeamAndWhoeverLeadsIt) {
    const auto expectStronger = [](std::size_t fighters) {
        EXPECT_EQ(world().getSelfObjSet().size(), fighters);
        for (const EntityObject* fighter : world().getSelfObjSet())
            EXPECT_FLOAT_EQ(fighter->getAttackProperty().percentValue, 1.2f) << fighter->getEntId();
    };
    open();
    tap("drumbuff-btn");
    fight();
    expectStronger(3);
    const std::string leader = hero().getEntId();
    hero().tryDieBehavior();
    waitUntil([&] { return hero().getEntId() != leader; });
    expectStronger(2);
}

TEST_F(WorldBoss, AFightOverMidnightCounts) {
    put("data/worldBoss/worldBoss.json", R"([{"Id": 0, "Time": "00:00-24:00", "Hp": 90000, "Attack": 1}])");
    open();
    skipToHour(23);
    fight();
    fightUntil([] { return stageSession().getCurPubBossDamage() > 500; });
    skipTime(3600);
    giveInAndReturn();
    Value boss = server().getAccounts().loadShared(1)["pubBosses"]["world"];
    EXPECT_EQ(boss["hits"][kVeteran].asInt(), m_damage);
}

TEST_F(WorldBoss, AKilledBossShowsSoAndRefuses) {
    put("data/worldBoss/worldBoss.json", R"([{"Id": 0, "Time": "00:00-24:00", "Hp": 13300, "Attack": 1}])");
    open();
    fight();
    fightUntil([] { return topWindow<PubBossResultUI>(); });
    wait(1);
    tapAt({568, 100});
    waitForHub();
    look("killed");
    EXPECT_EQ(textOf("hp-richlabel"), "Defeated");
    EXPECT_FALSE(isShown("time-richlabel"));
    tap("fight-bwl");
    EXPECT_TRUE(sees("defeated already"));
    expectMoneyAsOnServer();

    skipDays(1);
    tap("closeBtn");
    openHub(PVE_BOSS_TAB);
    EXPECT_TRUE(sees("health left") && sees("Unranked"));
    tap("closeBtn");
    tap("mailBtn");
    waitFor("The boss has gone");
}

TEST_F(WorldBoss, GoesWhenItsHoursEndAndTheMailIsFetchedOnce) {
    put("data/worldBoss/worldBoss.json", R"([{"Id": 0, "Time": "12:00-12:30,20:00-20:30", "Hp": 90000}])");
    enterTown();
    skipToHour(12);
    openHub(PVE_BOSS_TAB);
    fight();
    giveInAndReturn();
    EXPECT_FALSE(bosses().checkAndFetchGetMailInfo());

    skipToHour(15);
    waitFor(textWith("Returns in"));
    look("away");
    EXPECT_EQ(textOf("hp-richlabel"), "The boss is away");
    EXPECT_FALSE(find<Button>("drumbuff-btn").isTouchEnabled());
    tap("fight-bwl");
    EXPECT_TRUE(sees("The boss comes next: 20:00"));

    tap("closeBtn");
    tap("mailBtn");
    EXPECT_FALSE(status().hasFought);
    EXPECT_EQ(status().mailWindowKey, 20 * 3600);
}

TEST_F(WorldBoss, HitsOfOthersBurstLowerTheBarAndFetchTheRankingOnce) {
    open();
    const float percent = find<LoadingBar>("hp-loadingbar").getPercent();
    const int fetches = countCalls("getPubBossHitRank");
    for (const char* hit : {R"({"t":0,"d":3000})", R"({"t":0,"d":3000})", R"({"t":1,"d":777})", "[1]"})
        ChatService::instance().deliverToWorld(lineOf("Hazel", hit, 8));
    wait(0.4f);
    look("burst");
    EXPECT_TRUE(sees("Hazel") && sees("3000") && !sees("777"));
    EXPECT_NEAR(find<LoadingBar>("hp-loadingbar").getPercent(), percent - 10, 0.01);
    wait(11);
    EXPECT_FALSE(sees("Hazel"));
    EXPECT_EQ(countCalls("getPubBossHitRank"), fetches + 1);
}

TEST_F(WorldBoss, TheFirstFilledSlotLeadsAndAFailedReportLetsThePlayerGo) {
    open([](Value& player) { player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{2, -1, -1}; });
    find<ChooseRoleNode>("chooseRoleNode").chooseRoleId(2, 2, false, true);
    ASSERT_EQ(record().m_slotTeamCharMap.size(), 1u);
    EXPECT_EQ(record().m_slotTeamCharMap[3].m_saveInstanceId, 2);
    fight();
    EXPECT_EQ(hero().getCharInstanceId(), 2);
    failOnServer("hitPubBoss", "1001");
    giveInAndReturn();
    EXPECT_EQ(m_rank, "Unranked");
}

TEST_F(WorldBoss, ABlowCountsForThePlayerTooWhenItsAnswerIsLost) {
    open();
    fight();
    fightUntil([] { return stageSession().getCurPubBossDamage() > 500; });
    server().setSilence(2);
    failOnServer("hitPubBoss", "silent:1");
    fallUntilTheBossResult();
    waitUntil([this] { return !textOf("rank-label").empty(); });
    look("result");
    const std::string rank = textOf("rank-label");
    EXPECT_FALSE(sees("doesn't answer"));
    EXPECT_TRUE(status().hasFought);
    tapAt({568, 100});
    waitForHub();
    EXPECT_EQ(textOf("RankText"), rank);
}

TEST_F(WorldBoss, TheRankingShowsAlsoWhileAnotherIsFetchedAndAnotherPlayerStartsAfresh) {
    open();
    failOnServer("getPubBossHitRank", "silent");
    ASSERT_TRUE(bosses().getRank(kGuildBoss, 10));
    tapHastily("rank-btn");
    wait(0.4f);
    EXPECT_TRUE(isShown("content-listview"));

    GameRecord::clearAll();
    EXPECT_TRUE(bosses().getRankCache(kWorldBoss).empty());
    EXPECT_EQ(status().stageName, "stage_pubBossB0");
    EXPECT_TRUE(bosses().getCfg(kWorldBoss).isActive());
    EXPECT_TRUE(bosses().getRank(kWorldBoss, 10));
}

}  // namespace

}  // namespace Orvanta
