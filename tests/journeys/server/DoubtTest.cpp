// Deeds of which nobody knows whether the server has done them, and what the player does meanwhile.
#include "features/activities/missions/DayMissionManager.h"
#include "features/characters/skills/SkillUpgradeUtils.h"
#include "features/social/friends/FriendMgr.h"
#include "journeys/deeds/Doer.h"
#include "record/addGain.h"
#include "server/NetWorkTime.h"
#include "server/WebServers.h"
#include "server/record/RecordWatch.h"
#include "server/transport/DeedQueue.h"
#include "testing/server/GameServer.h"

namespace Orvanta {
namespace {

constexpr char kDone[] = "The answer got lost, but it is done.";

class Doubt : public Doer {
protected:
    void SetUp() override {
        Doer::SetUp();
        enterAs("veteran");
        waitForTown();
        m_gold = goldOnServer();
        m_spent = GameRecord::getInstance()->statistics_totalCostGold;
    }
    int goldOnServer() { return onServer()["gold"].asInt(); }
    void buyEnergy() {
        tap("addBtn3");
        wait(1);
        tap("buy-bwl");
        wait(2);
    }
    // It is done, but no record tells.
    void buyEnergyUnheard() {
        failOnServer("buyEnergy", "cutOff:1");
        failOnServer("getAllRecord", "badRange");
        buyEnergy();
        failOnServer("getAllRecord", "");
        expectPurchases(1, 0);
    }
    void expectPurchases(int count, int counted) {
        EXPECT_EQ(onServer()["curEnergyBuyTimes"].asInt(), count);
        const int spent = GameRecord::getInstance()->statistics_totalCostGold - m_spent;
        EXPECT_EQ(spent, counted == 0 ? 0 : m_gold - goldOnServer());
    }
    static int countCopperMission() {
        return DayMissionManager::getInstance()->m_dayMissions.at("copper").processCount;
    }

private:
    int m_gold = 0;
    int m_spent = 0;
};

TEST_F(Doubt, EndsWithALogin) {
    buyEnergyUnheard();
    logInAgain();
    waitForTown();
    expectPurchases(1, 1);
    buyEnergy();
    expectPurchases(2, 2);
}

TEST_F(Doubt, EndsWithTheRecordAfterANap) {
    buyEnergyUnheard();
    goHome();
    skipTime(400);
    wait(3);
    expectPurchases(1, 1);
    buyEnergy();
    expectPurchases(2, 2);
}

TEST_F(Doubt, EndsWithTheRecordThatAnUploadAsksFor) {
    buyEnergyUnheard();
    goHome();
    serverSession().uploadCacheWebserversOper([](bool) {});
    waitFor(kDone);
    expectPurchases(1, 1);
}

TEST_F(Doubt, OfAnAnswerThatTellsNoValuesEndsAtOnce) {
    const int before = goldOnServer();
    failOnServer("redeemCodeReward", "emptyBody:1");
    WebServers::claimRedeemCodeReward("set", "WELCOME", true, nullptr);
    wait(2);
    EXPECT_GT(goldOnServer(), before);
    EXPECT_EQ(gold(), goldOnServer());
}

// A tap isn't held so long, but the record that it has asked for serves a later one.
TEST_F(Doubt, EndsThoughEachRecordTakesMoreThanHalfAMinute) {
    buyEnergyUnheard();
    setLatency([] { return RecordWatch::getInstance()->isAsking() ? 40 : 0.1; });
    double longest = 0;
    for (int taps = 0; onServer()["curEnergyBuyTimes"].asInt() < 2; ++taps) {
        ASSERT_LT(taps, 6);
        const double start = uptime();
        WebServers::buyEnergy([](auto...) {});
        waitUntil([] { return !DeedQueue::isBusy(); }, 100);
        longest = std::max(longest, uptime() - start);
        wait(1);
    }
    EXPECT_NEAR(longest, 30, 1);
}

// The game alone counts them.
TEST_F(Doubt, LeavesAPurchaseCountedForTheDaysMissions) {
    tap("addBtn1");
    failOnServer("buyCopper", "cutOff:1");
    tap("oneBuyBtn");
    goHome();
    EXPECT_EQ(countCopperMission(), 1);
    logInAgain();
    EXPECT_EQ(countCopperMission(), 1);
}

TEST_F(Doubt, LeavesAPurchaseCountedAlsoWhenOnlyALaterRecordTells) {
    tap("addBtn1");
    failOnServer("buyCopper", "cutOff:1");
    failOnServer("getAllRecord", "badRange");
    tap("oneBuyBtn");
    goHome();
    EXPECT_EQ(countCopperMission(), 0);
    failOnServer("getAllRecord", "");
    skipTime(400);
    wait(3);
    EXPECT_EQ(countCopperMission(), 1);
}

// No record has the mails.
TEST_F(Doubt, OfAClaimedMailEndsWithTheNextRecord) {
    tap("mailBtn");
    failOnServer("getOneMailReward", "cutOff:1");
    failOnServer("getAllRecord", "badRange:1");
    tap("getOneBtn");
    goHome();
    skipTime(400);
    wait(3);
    tap("mailBtn");
    tap("getAllBtn");
    EXPECT_EQ(gold(), goldOnServer());
}

TEST_F(Doubt, OfAnEntryOutlivesTheEnergyThatASleepBrings) {
    logInWith([](Value& player) { player["energy"] = 40; });
    waitForTown();
    failOnServer("stage/enter", "silent:1");
    std::optional<bool> hasEntered;
    WebServers::enterStage(
        "stage2", "normal", [&](bool isOk) { hasEntered = isOk; }, false);
    wait(1);
    skipTime(7200);
    waitUntil([&] { return hasEntered.has_value(); });
    EXPECT_GT(record().m_saveEnergy, 40);
    EXPECT_TRUE(*hasEntered);
}

TEST_F(Doubt, IsNotAnsweredByARecordAskedForBefore) {
    failOnServer("getAllRecord", "slow:8");
    RecordWatch::getInstance()->noteOld();
    wait(1);
    failOnServer("getAllRecord", "");
    failOnServer("buyEnergy", "cutOff:1");
    tap("addBtn3");
    wait(1);
    tap("buy-bwl");
    waitFor(kDone);
    wait(8);
    expectPurchases(1, 1);
}

TEST_F(Doubt, ADroppedTapCountsForNoMission) {
    buyEnergyUnheard();
    WebServers::buyCopper(1, [](bool, int, int, int, int) {});
    wait(2);
    EXPECT_EQ(countCalls("buyCopper"), 0);
    EXPECT_EQ(countCopperMission(), 0);
}

// What the game's record lacks, the next one has in any case, done or not.
class OldRecord : public Doer {
protected:
    void approach(const char* name) {
        m_deed = &*std::ranges::find(Deeds::all(), name, &Deed::name);
        Doer::approach(*m_deed);
    }
    // As after a reward that no answer names. The next record is on its way.
    void growOld() {
        failOnServer("getAllRecord", "slow:1");
        changeOnServer([](Value& player) { player["ownPetExp"] = player["ownPetExp"].asInt() + 5; });
        RecordWatch::getInstance()->noteOld();
        wait(0.3f);
    }
    void loseRequest() {
        failOnServer(m_deed->functions.front(), "badRange:1");
        follow(m_deed->deed);
        wait(5);
    }

private:
    const Deed* m_deed = nullptr;
};

TEST_F(OldRecord, IsNoWitnessOfASignIn) {
    approach("SignsIn");
    growOld();
    loseRequest();
    EXPECT_FALSE(isShown("d_7/signed"));
    tap("d_7/box");
    EXPECT_TRUE(isShown("d_7/signed"));
}

TEST_F(OldRecord, IsNoWitnessOfAnAchievement) {
    approach("ClaimsAchievement");
    growOld();
    loseRequest();
    EXPECT_TRUE(isShown(beside("Victor", "getBtn")));
}

TEST_F(OldRecord, IsNoWitnessOfAnOnlineReward) {
    approach("ClaimsOnlineReward");
    growOld();
    failOnServer("getOnlineReward", "badRange:1");
    tap("getBtn");
    waitFor("The server doesn't answer.");
}

// Nothing but a deed takes energy or money.
TEST_F(OldRecord, WitnessesWhatIsPaid) {
    enterAs("veteran");
    waitForTown();
    growOld();
    failOnServer("stage/enter", "cutOff:1");
    std::optional<bool> hasEntered;
    WebServers::enterStage(
        "stage2", "normal", [&](bool isOk) { hasEntered = isOk; }, false);
    waitUntil([&] { return hasEntered.has_value(); });
    EXPECT_TRUE(*hasEntered);
    growOld();
    failOnServer("buyEnergy", "cutOff:1");
    tap("addBtn3");
    wait(1);
    tap("buy-bwl");
    waitFor(kDone);
}

TEST_F(OldRecord, IsNoWitnessWhereItsNumbersAreTheGamesOwn) {
    approach("SignsIn");
    failOnServer("getAllRecord", "slow:1");
    changeOnServer([](Value& player) {
        player["equipMap"]["900"] = ValueMap{{"id", 900}, {"infoId", "Ring_1"}};
    });
    addGain(ItemType::Equip, "Ring_1", 1);
    wait(0.3f);
    loseRequest();
    EXPECT_FALSE(isShown("d_7/signed"));
}

// It would set the totals back behind what the server has taken meanwhile.
TEST_F(Doubt, KeepsUploadsBackWhileItsRecordIsOnTheWay) {
    const auto upload = [this] {
        serverSession().uploadCacheWebserversOper([](bool) {});
        wait(1);
    };
    const int gold = goldOnServer();
    buyEnergy();
    upload();
    tap("buy-bwl");
    failOnServer("getAllRecord", "slow:1");
    RecordWatch::getInstance()->ask([](const RecordWatch::Answer&) {});
    upload();
    wait(4);
    tap("buy-bwl");
    upload();
    EXPECT_EQ(onServer()["statistics_totalCostGold"].asInt(), gold - goldOnServer());
}

TEST_F(Doubt, OfANewDayIsNotAnsweredByARecordFromBeforeTheNap) {
    buyEnergy();
    EXPECT_EQ(GameRecord::getInstance()->getSC_CurEnergyBuyTimes(), 1);
    goHome();
    failOnServer("getAllRecord", "slow:1");
    RecordWatch::getInstance()->noteOld();
    wait(1);
    skipDays(1);
    wait(5);
    EXPECT_EQ(GameRecord::getInstance()->getSC_CurEnergyBuyTimes(), 0);
}

// Its time would set the game's clock back by the nap.
TEST_F(Doubt, OfWhoeverWaitsIsNotAnsweredByARecordFromBeforeTheNap) {
    failOnServer("getAllRecord", "slow:1");
    std::int64_t heardAt = 0;
    RecordWatch::getInstance()->ask([&](const RecordWatch::Answer& answer) {
        heardAt = NetWorkTime::getTime();
        EXPECT_FALSE(answer.record.empty());
    });
    wait(1);
    skipTime(1800);
    waitUntil([&] { return heardAt > 0; });
    EXPECT_LE(now() - static_cast<double>(heardAt), 2);
}

TEST_F(Doubt, IsNotAnsweredByWhatThePlayerDidMeanwhile) {
    tap("addBtn3");
    wait(1);
    setReachable(false);
    tap("buy-bwl");
    wait(2);
    const CharacterData& hero = GameRecord::getInstance()->m_characterDataMap.at(1);
    ASSERT_TRUE(SkillUpgradeUtils::autoUpgradeSkillImp(&hero, "Skill_1", 0));
    setReachable(true);
    expectPurchases(0, 0);
    buyEnergy();
    expectPurchases(1, 1);
}

TEST_F(Doubt, KeepsNobodyFromLoggingInAgain) {
    constexpr float kSilence = 60;
    server().setSilence(kSilence);
    failOnServer("buyEnergy", "silent:1");
    buyEnergy();
    EXPECT_FALSE(FriendMgr::getInstance()->giftAllEnergy());
    const double start = uptime();
    logInAgain();
    waitForTown();
    EXPECT_LT(uptime() - start, 30);
    EXPECT_TRUE(FriendMgr::getInstance()->giftAllEnergy()) << "the lock of the one that was forgotten";
    buyEnergy();
    wait(kSilence);
    EXPECT_EQ(gold(), goldOnServer());
    EXPECT_EQ(onServer()["curEnergyBuyTimes"].asInt(), 2);
}

}  // namespace
}  // namespace Orvanta
