#include "engine/base/Clock.h"
#include "engine/ui/LoadingBar.h"
#include "features/characters/lists/ChooseRoleNode.h"
#include "features/guild/GuildScene.h"
#include "journeys/modes/HubJourney.h"
#include "journeys/support/Chat.h"
#include "modes/pve/boss/FortPreFightUI.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "modes/pve/boss/PubBossPreUIV3.h"
#include "modes/pve/boss/PubBossResultUI.h"
#include "server/NetWorkTime.h"
#include "testing/server/GameServer.h"
#include "testing/server/JsonText.h"

namespace Orvanta {

namespace {

// The veteran, master of a guild with Juno in it, in its yard.
class GuildFights : public HubJourney {
protected:
    void foundGuild() {
        changeOnServer([](Value&) {}, "veteran");
        callAs(kVeteran, "createGuild", {{"id", "Otters"}, {"icon", "4"}});
        callAs(kVeteran, "addGuildMember", {{"id", "juno"}});
    }

    void enterYard(const Preparation& prepare = nullptr) {
        foundGuild();
        enterTown(prepare);
        goToYard();
    }

    void goToYard() {
        tapInWorld("gangDoor");
        waitFor("fortBtnDoor", 30);
        wait(1);
    }

    void openBoss() {
        tap("bossImgBtn");
        waitFor("Guild boss");
        wait(1);
    }

    static void hearOfBlow(const char* player, int damage) {
        const std::string hit = jsonOfValue(ValueMap{{"t", kGuildBoss}, {"d", damage}});
        ChatService::instance().deliverToWorld(lineOf(player, hit, 8));
    }

    void score(const char* fort, const char* guild, int damage) {
        actAs("mira", [&](ServerCall& call) { call.shared()["forts"][fort]["scores"][guild] = damage; });
    }

    void openFort(int number) {
        wait(1);
        tap("fortNode" + std::to_string(number) + "/enterBtn");
        wait(0.5f);
    }

    // Until the result's window stands.
    void attack() {
        tap("fight-bwl");
        waitForTheStart();
        EXPECT_FALSE(isShown("PauseBtn"));
        fightUntil([] { return stageSession().getCurPubBossDamage() > 300; });
        fallUntilTheBossResult();
    }

    void returnToMap() {
        tapAt({568, 100});
        waitFor("leftTimesLabel");
        wait(1);
    }
};

TEST_F(GuildFights, WhoIsExpelledMeanwhileReadsItAtTheForts) {
    foundGuild();
    ASSERT_EQ(callAs(kVeteran, "transferGuild", {{"newMaster", "juno"}}), "done");
    enterTown();
    goToYard();
    tapInWorld("fortBtnDoor");
    waitFor("fortNode1/enterBtn");
    ASSERT_EQ(callAs("juno", "kickGuildMember", {{"id", kVeteran}}), "done");
    openFort(1);
    tap("fight-bwl");
    waitFor("You are no longer in the guild Otters.");
    waitUntil([] { return MainTownScene::getSelf(); });
}

TEST_F(GuildFights, TheGuildsBossIsFoughtFromTheYardAndShowsAgainAfterwards) {
    enterYard();
    look("yard");
    openBoss();
    look("boss");
    EXPECT_TRUE(sees("100.00%") && sees("Unranked"));
    attack();
    EXPECT_EQ(textOf("rank-label"), "1");
    tapAt({568, 100});
    waitForWindow<PubBossPreUIV3>();
    wait(2);
    look("back");
    EXPECT_EQ(textOf("rankListView/name-label"), "Rowan");

    const float percent = find<LoadingBar>("hp-loadingbar").getPercent();
    hearOfBlow("Juno", 3000);
    waitFor("Juno");
    EXPECT_NEAR(find<LoadingBar>("hp-loadingbar").getPercent(), percent - 10, 0.01);

    const int copper = record().m_saveCopper;
    attack();
    EXPECT_EQ(record().m_saveCopper, copper - 2000);
    expectMoneyAsOnServer();
    tapAt({568, 100});
    waitForWindow<PubBossPreUIV3>();
    tap("BossLayerV3/closeBtn");
    tap("fortBtnDoor");
    waitFor("leftTimesLabel");
}

TEST_F(GuildFights, TheDaysBlowsArePaidAlsoToWhoHasNoGuildAnyMore) {
    enterYard();
    openBoss();
    attack();
    EXPECT_EQ(callAs(kVeteran, "kickGuildMember", {{"id", "juno"}}), "done");
    EXPECT_EQ(callAs(kVeteran, "exitGuild"), "done");
    skipDays(1);
    logInAgain();
    tap("mailBtn");
    waitFor("The boss has gone");
}

TEST_F(GuildFights, AHastyFightIsPaidThoughItsRestEndsBeforeTheReply) {
    enterYard();
    openBoss();
    attack();
    tapAt({568, 100});
    waitForWindow<PubBossPreUIV3>();
    const int copper = record().m_saveCopper;
    PubBossMgr& bosses = *PubBossMgr::getInstance();
    skipTime(bosses.getFreeFightColdTime(kGuildBoss) - 3);
    waitUntil([&] { return bosses.getFreeFightColdTime(kGuildBoss) == 1; });
    failOnServer("startHitPubBoss", "slow:1");
    tap("fight-bwl");
    waitForTheStart();
    EXPECT_EQ(record().m_saveCopper, copper - 2000);
    expectMoneyAsOnServer();
}

TEST_F(GuildFights, BlowsOfOtherGuildsMissTheBossAndNoneIsTakenIntoABattle) {
    enterYard();
    openBoss();
    for (int blows = 0; blows < 30; ++blows) hearOfBlow("Hazel", 9000);
    wait(0.3f);
    EXPECT_TRUE(sees("100.00%") && !sees("Hazel"));
    hearOfBlow("Juno", 3000);
    wait(0.3f);
    EXPECT_TRUE(sees("90.00%") && sees("Juno"));

    // Nothing of it is true, as the server knows.
    hearOfBlow("Juno", 90000);
    wait(0.3f);
    EXPECT_TRUE(sees("Defeated"));
    waitFor(textWith("100.00%"));

    tapHastily("fight-bwl");
    waitUntil(
        [] {
            hearOfBlow("Juno", 100);
            return isInBattle();
        },
        30);
    waitForTheStart();
    EXPECT_EQ(npc("boss").getCurHp(), 30000);
}

TEST_F(GuildFights, AFortIsInspiredForTakenAndItsRewardClaimedOnce) {
    enterYard();
    tap("fortBtnDoor");
    waitFor("Attacks left: 3");
    wait(1);
    look("map");
    openFort(5);
    look("fort");
    EXPECT_TRUE(sees("Unranked") && sees("Iron Oath") && sees("Time left"));
    tap("FortPreFightUI/closeBtn");
    openFort(2);
    tapHastily("ruleBtn");
    tapAt({568, 500});
    wait(0.5f);
    look("rules");
    EXPECT_TRUE(isShown("listView1") && sees("4000"));
    tapAt({568, 500});
    // A former master's is empty until the next news of the guild.
    const auto setRole = [](const std::string& role) {
        return std::exchange(GuildMgr::getInstance()->m_memberMap.at(kVeteran).role, role);
    };
    const std::string master = setRole("");
    tap("ruleBtn");
    EXPECT_TRUE(sees("1000"));
    tapAt({568, 500});
    setRole(master);

    const int gold = record().m_saveGold;
    tapTwiceOnASlowServer("inspireBtn", "fortInspire");
    for (int taps = 0; taps < 3; ++taps) tap("inspireBtn");
    EXPECT_TRUE(sees("no inspiration left") && sees("Guild 3/20: damage +15%"));
    EXPECT_EQ(record().m_saveGold, gold - 10 - 15 - 20);
    attack();
    EXPECT_EQ(textOf("rank-label"), "1");
    returnToMap();
    EXPECT_EQ(textOf("fortNode2/guildName"), "Otters");
    EXPECT_TRUE(sees("Attacks left: 2"));

    const int copper = record().m_saveCopper;
    tap("zlInfoBtn");
    look("holders");
    tap("getBtn");
    wait(1);
    look("claimed");
    EXPECT_EQ(record().m_saveCopper, copper + 4000);

    logInAgain();
    EXPECT_EQ(record().m_saveCopper, copper + 4000);
    goToYard();
    tap("fortBtnDoor");
    waitFor("Attacks left: 2");
    tap("zlInfoBtn");
    EXPECT_TRUE(isShown("yilingquIcon") && !isShown("getBtn"));
    tap("zlInfoLayer/closeBtn");
    tap("returnBtn");
    waitFor("fortBtnDoor");
}

TEST_F(GuildFights, AFortThatIsHeldAtMidnightPaysWhoHasNotClaimed) {
    enterYard();
    tap("fortBtnDoor");
    waitFor("leftTimesLabel");
    tap("returnBtn");
    waitFor("fortBtnDoor");
    for (const char* fort : {"0", "1"}) score(fort, "Otters", 80000000);
    tap("fortBtnDoor");
    waitFor("leftTimesLabel");
    wait(1);
    const int copper = record().m_saveCopper;
    tap("zlInfoBtn");
    tap("getBtn");
    waitUntil([&] { return record().m_saveCopper == copper + 2000; });
    skipDays(1);
    logInAgain();
    tap("mailBtn");
    EXPECT_TRUE(sees("The forts"));
    look("mail");
    const auto listRewards = [this](const char* account) {
        std::set<std::string> rewards;
        Value player = onServer(account);
        for (auto [id, mail] : player["mailDataMap"].asMap())
            if (mail["title"] == Value("The forts")) rewards.insert(mail["reward"].asString());
        return rewards;
    };
    using Rewards = std::set<std::string>;
    EXPECT_EQ(listRewards(kVeteran), (Rewards{"Copper_Coin:4000,Ore_2:2"}));
    EXPECT_EQ(listRewards("juno"), (Rewards{"Copper_Coin:500,Ore_1:1", "Copper_Coin:1000,Ore_2:1"}));
}

TEST_F(GuildFights, AFortPaysOnceWhoeverCallsFirstAfterMidnight) {
    foundGuild();
    changeOnServer([](Value& player) { player["gold"] = 1000; }, "juno");
    callAs("juno", "getEnterFortModuleInfo");
    score("0", "Otters", 80000000);
    EXPECT_EQ(callAs("juno", "getFortReward", {{"fortIndex", 0}}), "done");
    skipDays(1);
    EXPECT_EQ(callAs("juno", "fortInspire", {{"fortIndex", 0}}), "done");
    Value player = onServer("juno");
    for (auto [id, mail] : player["mailDataMap"].asMap()) EXPECT_NE(mail["title"], Value("The forts"));
}

TEST_F(GuildFights, AFortThatAnotherGuildHasTakenPaysNothingAndSaysWhy) {
    enterYard();
    tap("fortBtnDoor");
    waitFor("leftTimesLabel");
    tap("returnBtn");
    waitFor("fortBtnDoor");
    score("1", "Otters", 80000000);
    tap("fortBtnDoor");
    waitFor("leftTimesLabel");
    wait(1);
    tap("zlInfoBtn");
    score("1", "IronLotus", 90000000);
    const int copper = record().m_saveCopper;
    tap("getBtn");
    EXPECT_TRUE(sees("Another guild holds this fort"));
    EXPECT_EQ(record().m_saveCopper, copper);
}

TEST_F(GuildFights, AFailedStartOrReportLocksNothingAndTheEntriesRunOut) {
    enterYard();
    tap("fortBtnDoor");
    openFort(1);
    failOnServer("enterFortStage", "1001:1");
    tap("fight-bwl");
    tap("Confirm");
    wait(1);
    failOnServer("reportFortStageResult", "1001:1");
    attack();
    tap("Give up");
    waitFor(textWith("could not be counted"));
    tap("OK");
    waitFor("Attacks left: 2");
    openFort(1);
    attack();
    EXPECT_EQ(textOf("rank-label"), "1");

    changeOnServer([](Value& player) { player["curEnterFortTimes"] = 3; });
    returnToMap();
    openFort(1);
    tap("fight-bwl");
    EXPECT_TRUE(sees("no attack left"));
}

TEST_F(GuildFights, AnAttackOnAFortCountsOnceWhenItsAnswerIsLost) {
    enterYard();
    tap("fortBtnDoor");
    openFort(1);
    server().setSilence(2);
    failOnServer("reportFortStageResult", "silent:1");
    attack();
    const int damage = stageSession().getCurPubBossDamage();
    tap("Confirm");
    waitUntil([this] { return textOf("rank-label") == "1"; });
    EXPECT_FALSE(sees("could not be counted"));
    returnToMap();
    EXPECT_EQ(server().getAccounts().loadShared(1)["forts"]["0"]["scores"]["Otters"].asInt(), damage);
}

TEST_F(GuildFights, AChosenTeamStandsBeforeTheFortTheNextMorning) {
    enterYard([](Value& player) { player["curEnterFortTimes"] = 3; });
    tap("fortBtnDoor");
    openFort(1);
    choose(1, "Bram");
    const std::vector<int> team = getTeam();
    sleepBeforeTheFight<FortPreFightUI>();
    EXPECT_EQ(getTeam(), team);
    attack();
    EXPECT_EQ(textOf("rank-label"), "1");
}

TEST_F(GuildFights, FortsRefuseOutsideTheirHoursAndALateResultIsNotCounted) {
    const int start = static_cast<int>(now());
    enterYard([start](Value& player) {
        player["fortOpenTime"] = start + 100;
        player["fortCloseTime"] = start + 1000;
    });
    tap("fortBtnDoor");
    openFort(1);
    EXPECT_TRUE(sees("not open yet"));
    skipTime(100);
    openFort(1);
    for (int seconds = 0; seconds < 1000; seconds += 250) {
        skipTime(250);
        wait(0.1f);
    }
    waitFor("The time is over");
    clock_control::setNow(start + 900);
    tap("fight-bwl");
    waitForTheStart();
    skipTime(200);
    fallUntilTheBossResult();
    tap("OK");
    waitFor("leftTimesLabel");
    openFort(1);
    EXPECT_TRUE(sees("have closed"));
    EXPECT_FALSE(isShown("fortNode1/zlInfoNode"));
}

TEST_F(GuildFights, AFortWantsATeamWithoutAGapAndAGuildThatIsNotFullyInspired) {
    enterYard([](Value& player) { player["curRoleIdMap"]["0"]["roleIdList"] = ValueList{1, 2, -1}; });
    tap("fortBtnDoor");
    openFort(1);
    find<ChooseRoleNode>("chooseRoleNode").chooseRoleId(2, 2, false, true);
    tap("fight-bwl");
    EXPECT_TRUE(sees("Choose who fights"));
    record().setCurGuildFortInspireTimes(20);
    tap("inspireBtn");
    EXPECT_TRUE(sees("fully inspired"));
    EXPECT_EQ(countCalls("enterFortStage") + countCalls("fortInspire"), 0);
}

}  // namespace

}  // namespace Orvanta
