#include "engine/base/Clock.h"
#include "journeys/guild/GuildJourney.h"

namespace Orvanta {
namespace {

// Guilds as they are for accounts that have nothing but their first evening behind them.
class Masters : public GuildJourney {
protected:
    void SetUp() override { Journey::SetUp(); }

    static void grow(Value& player) {
        setBack(player, 11, 25);
        player["guideStatusMap"]["guide_completed"] = true;
        player["guideStatusMap"]["guide_out_gacha"] = true;
    }

    void enterTown() {
        enterAs("player1", grow);
        waitForTown();
    }

    // Into the town of another day.
    void sleepFor(int days) {
        skipDays(days);
        logInAgain();
        waitForTown();
    }

    void askToJoin(const std::string& name) {
        tapInWorld("gangDoor");
        tap(beside(name, "request-bwl"));
        waitUntil([&] { return textOf(beside(name, "request-bwl")) == "Asked"; });
        closeTop();
    }

    void expectMail(const std::string& words) {
        tap("mailBtn");
        scrollTo("Your guild");
        tap("Your guild");
        look("mail");
        EXPECT_TRUE(sees(words));
        tap("Delete");
        ModuleUI::popWindow();
        wait(0.5f);
    }

    void openBuildings() {
        enterYard();
        openTabBy("jiansheBtnDoor");
    }

    void enterYard() {
        tapInWorld("gangDoor");
        waitForYard();
    }

    std::string masterOf(const std::string& name) {
        std::string master;
        actAs("juno", [&](ServerCall& call) { master = call.shared()["guilds"][name]["master"].asString(); });
        return master;
    }
};

}  // namespace

TEST_F(Masters, AnOpenGuildBuildsWithWhatItsMembersGive) {
    enterTown();
    askToJoin("OpenGate");
    expectMail("has accepted you");
    enterYard();
    openTabBy("donateImgBtn");
    donate("copper-bwl");
    donate("gold-bwl");
    donate("gold-bwl");
    tap("1-btn");
    tap("store-btn");
    wait(1);
    tapAt(find("Wood_1/costIconNode").convertToWorldSpace({}));
    waitUntil([] { return guild().getCurUserMoney() == 230; });
    closeTop("closeBtn");
    tap("3-btn");
    EXPECT_TRUE(sees("Attack+0") && !isShown("b1/up"));
    const int power = teamPower();

    sleepFor(1);
    EXPECT_GT(teamPower(), power);
    openBuildings();
    look("buildings");
    EXPECT_TRUE(sees("Attack+20") && sees("Defence+12") && sees("Health+0"));
    tap("4-btn");
    donate("gold-bwl");
    donate("gold-bwl");
    sleepFor(21);
    openBuildings();
    look("three weeks later");
    EXPECT_TRUE(sees("Health+120"));
}

TEST_F(Masters, ARequestToTheTownsfolkIsAnsweredTheNextMorning) {
    enterTown();
    askToJoin("QuietPines");
    sleepFor(1);
    expectMail("QuietPines has accepted you");
    enterYard();
    EXPECT_EQ(guild().m_guildData.name, "QuietPines");
}

TEST_F(Masters, AGuildThatIsFullByThenSaysSo) {
    enterTown();
    askToJoin("QuietPines");
    for (const char* account : {"juno", "pike"}) {
        callAs(account, "requestJoinGuild", {{"id", "QuietPines"}});
        ASSERT_EQ(callAs("odo", "addGuildMember", {{"id", account}}), "done");
    }
    sleepFor(1);
    expectMail("QuietPines has no place for you");
    askToJoin("OpenGate");
}

TEST_F(Masters, ANewMasterDoesTheWorkAndTheFormerOneIsAMember) {
    changeOnServer(grow, "player2");
    ASSERT_EQ(callAs("player1", "createGuild", {{"id", "Otters"}, {"icon", "4"}}), "done");
    callAs("player2", "requestJoinGuild", {{"id", "Otters"}});
    ASSERT_EQ(callAs("player1", "addGuildMember", {{"id", "@tovixplayer2"}}), "done");
    enterTown();
    becomeInTown("player2");
    expectMail("Otters has accepted you");
    sleepFor(3);
    callAs("player1", "guildDonate", {{"type", 1}});
    callAs("player1", "guildDonate", {{"type", 1}});
    openBuildings();
    EXPECT_FALSE(isShown("b1/up"));
    skipDays(5);
    tap("b1/up");
    tap("up-bwl");
    expectText("Attack+20");
    tap("1-btn");
    tap("edit-notice-bwl");
    typeInto("msg-textfield", "We go on.");
    tap("ok-bwl");
    expectText("We go on.");
    tap("2-btn");
    look("members");
    tap("view-request-bwl");
    tap(beside("Fern", "accept-btn"));
    waitUntil([] { return guild().m_memberMap.contains("fern"); });
    logInAgain();
    waitForTown();
    expectMail("you lead the guild Otters now");

    becomeInTown("player1");
    expectMail("somebody else leads the guild Otters now");
    openBuildings();
    EXPECT_FALSE(isShown("b1/up"));
    tap("2-btn");
    look("former master");
    EXPECT_EQ(guild().getCurUserRole(), "r4");
}

TEST_F(Masters, WhoStaysAwayForAWeekIsFollowedByTheBusiestMember) {
    struct Case {
        const char* name;
        int annGives, beaGives;
        // By day.
        std::vector<std::pair<int, std::string>> logins;
        std::string master;
    };
    const std::vector<Case> cases{
        {"Busiest", 30, 100, {{3, "ann"}, {4, "bea"}, {7, "ann"}}, "bea"},
        {"Equal", 50, 50, {{3, "ann"}, {3, "bea"}, {8, "ann"}}, "bea"},
        {"BackInTime", 30, 100, {{6, "mo"}, {7, "ann"}, {12, "bea"}}, "mo"},
        {"AllAway", 30, 100, {{30, "stranger"}, {31, "mo"}}, "mo"},
        {"OneComesBack", 30, 100, {{30, "ann"}, {31, "ann"}}, "ann"},
        {"TooLate", 30, 100, {{3, "ann"}, {40, "mo"}}, "ann"},
        {"OneAfterTheOther", 100, 30, {{3, "ann"}, {5, "bea"}, {40, "mo"}}, "bea"},
    };
    for (const auto& [name, annGives, beaGives, logins, expected] : cases) {
        const auto accountOf = [&](const std::string& person) { return "@tovix" + person + name; };
        ASSERT_EQ(callAs(accountOf("mo"), "createGuild", {{"id", name}, {"icon", "1"}}), "done");
        ASSERT_EQ(callAs(accountOf("mo"), "addGuildMember", {{"id", "juno"}}), "done") << name;
        for (const auto& [person, gives] : {std::pair("ann", annGives), {"bea", beaGives}}) {
            callAs(accountOf(person), "requestJoinGuild", {{"id", name}});
            ASSERT_EQ(callAs(accountOf("mo"), "addGuildMember", {{"id", accountOf(person)}}), "done");
            actAs("juno", [&](ServerCall& call) {
                call.shared()["guilds"][name]["members"][accountOf(person)]["give"] = gives;
            });
        }
        callAs(accountOf("mo"), "changeGuildRole", {{"id", accountOf("bea")}, {"role", "r2"}});
        for (int day = 0; const auto& [loginDay, person] : logins) {
            clock_control::advance((loginDay - std::exchange(day, loginDay)) * 24 * 3600.0);
            ASSERT_EQ(callAs(accountOf(person), "getAllRecord"), "done");
        }
        EXPECT_EQ(masterOf(name), accountOf(expected)) << name;
        ASSERT_EQ(callAs("juno", "exitGuild"), "done");
    }
}

}  // namespace Orvanta
