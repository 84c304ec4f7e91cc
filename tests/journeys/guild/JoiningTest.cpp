#include "core/lists/SlideUINew.h"
#include "engine/ui/TextField.h"
#include "features/guild/join/GuildCreateUI.h"
#include "features/guild/join/GuildViewUI.h"
#include "journeys/guild/GuildJourney.h"
#include "server/record/RecordWatch.h"

namespace Orvanta {

namespace {

using Names = std::vector<std::string>;

class Joining : public GuildJourney {
protected:
    void openList() {
        tapInWorld("gangDoor");
        waitFor("IronLotus");
    }

    void search(const std::string& name) {
        find<TextField>("query-textfield").setString("");
        if (!name.empty()) typeInto("query-textfield", name);
        tap("query-bwl");
        wait(0.5f);
    }

    void tryName(const std::string& name) {
        find<TextField>("name-textfield").setString("");
        if (!name.empty()) typeInto("name-textfield", name);
        tap("GangCreateLayer/create-bwl");
    }

    void searchWhileTheRankingIsLate() {
        // The ranking's next page is still to come, and has a new guild on it.
        ASSERT_EQ(callAs("fern", "createGuild", {{"id", "Ferns"}, {"icon", "1"}}), "done");
        failOnServer("searchGuildByRankRange", "slow:1");
        search("Pines");
        wait(6);
        EXPECT_EQ(guild().getGlobalRankList().size(), 4u);
        EXPECT_EQ(readRows("content-listview"), Names{"QuietPines"});
        search("Nothing");
        EXPECT_TRUE(sees("No such guild"));
    }

    void searchWhileTheServerFails() {
        failOnServer("searchGuildById", "1001:1");
        search("Lotus");
        EXPECT_TRUE(sees("That didn't work"));
        EXPECT_FALSE(isShown("wait-sprite"));
        wait(4);
        search("");
        EXPECT_EQ(readRows("content-listview").size(), 4u);
    }
};

}  // namespace

TEST_F(Joining, BrowsesSearchesAndAsksUntilAGuildAccepts) {
    enterTown();
    openList();
    look("guild list");
    EXPECT_EQ(readRows("content-listview"), (Names{"IronLotus", "QuietPines", "OpenGate"}));
    searchWhileTheRankingIsLate();

    searchWhileTheServerFails();

    tap(beside("IronLotus", "view-bwl"));
    look("full guild");
    tap("GangApplyLayer/request-bwl");
    EXPECT_EQ(countCalls("requestJoinGuild"), 0);
    closeTop();
    tap(beside("QuietPines", "view-bwl"));
    typeInto("msg-textfield", "Room for one more?");
    tap("GangApplyLayer/request-bwl");
    waitFor("Asked");
    EXPECT_EQ(textOf(find("GangHomeLayer").getChildByName("count-label")), "1/10");
    actAs("odo", [](ServerCall& call) {
        EXPECT_EQ(call.shared()["guilds"]["QuietPines"]["requests"][kVeteran].asString(),
                  "Room for one more?");
    });

    becomeInTown("other");
    openList();
    EXPECT_FALSE(isShown("Asked"));
    EXPECT_EQ(guild().m_sentRequestCount, 0);

    becomeInTown("veteran");
    openList();
    EXPECT_EQ(textOf(beside("QuietPines", "request-bwl")), "Asked");
    EXPECT_EQ(guild().m_sentRequestCount, 1);
    tap(beside("OpenGate", "request-bwl"));
    waitUntil([this] { return textOf(beside("OpenGate", "request-bwl")) == "Asked"; });
    closeTop();
    enterYard();
    EXPECT_EQ(guild().m_guildData.name, "OpenGate");

    openTabBy("guanliBtnDoor");
    tap("1-btn");
    tap("edit-notice-bwl");
    EXPECT_TRUE(sees("You may not edit"));
    tap("3-btn");
    EXPECT_FALSE(isShown("up"));
}

TEST_F(Joining, WhatWasFoundStaysWithANewRecord) {
    enterTown();
    openList();
    search("Pines");
    EXPECT_EQ(readRows("content-listview"), Names{"QuietPines"});
    skipTime(400);
    waitUntil([] { return RecordWatch::getInstance()->isSure(); });
    wait(0.3f);
    EXPECT_FALSE(sees("still loading"));
    wait(2);
    EXPECT_EQ(readRows("content-listview"), Names{"QuietPines"});
}

TEST_F(Joining, AfterARestTheListIsThereOnlyForWhoHasNoGuild) {
    enterTown();
    openList();
    tap(beside("QuietPines", "request-bwl"));
    waitFor("Asked");
    skipTime(301);
    wait(3);
    EXPECT_EQ(textOf(beside("QuietPines", "request-bwl")), "Asked");
    ASSERT_EQ(callAs("odo", "addGuildMember", {{"id", kVeteran}}), "done");
    skipTime(301);
    waitUntil([] { return !topWindow(); });
    enterYard();
    EXPECT_EQ(guild().m_guildData.name, "QuietPines");
}

TEST_F(Joining, WhoWasRefusedMayAskAgain) {
    enterTown();
    openList();
    search("Pines");
    tap(beside("QuietPines", "request-bwl"));
    waitFor("Asked");
    closeTop();
    ASSERT_EQ(callAs("odo", "rejectJoinGuild", {{"id", kVeteran}}), "done");

    openList();
    EXPECT_EQ(textOf(find("GangHomeLayer").getChildByName("count-label")), "0/10");
    EXPECT_FALSE(isShown("Asked"));
    search("Pines");
    EXPECT_FALSE(isShown("Asked"));
    tap(beside("QuietPines", "request-bwl"));
    waitFor("Asked");
}

TEST_F(Joining, FoundsAGuildThatOthersFind) {
    enterTown([](Value& player) { player["gold"] = 250; });
    openList();
    tap("create-bwl");
    record().setGoldCoin(199);
    tryName("");
    EXPECT_TRUE(sees("Not enough gold"));
    record().setGoldCoin(250);
    tryName("");
    EXPECT_TRUE(sees("too short"));
    tryName("代练");
    EXPECT_TRUE(sees("aren't allowed"));
    EXPECT_EQ(find<TextField>("name-textfield").getString(), "");
    tryName("OpenGate");
    expectText("This name is taken");
    EXPECT_EQ(gold(), 250);

    tap("create-bwl");
    // The first badge is in the frame.
    tapAt(Screen::middleOf(find("tubiaoArm")));
    tap("arrow-l-btn");
    wait(0.5f);
    touchAt({676, 281});
    slideTo({568, 281}, 0.4f);
    EXPECT_FALSE(isShown("tubiaoArm"));
    lift();
    wait(2);
    look("founding");
    tryName("Otters");
    expectText("Your guild is founded");
    look("founded");
    EXPECT_EQ(gold(), 50);
    EXPECT_EQ(onServer()["gold"].asInt(), 50);
    tap("confirmBtn");
    waitForYard();
    EXPECT_EQ(guild().m_guildData.icon, "3");

    becomeInTown("other");
    openList();
    EXPECT_EQ(textOf(beside("Otters", "master-label")), "Rowan");
    closeTop();
    tap("rankBtn");
    tap("rankTypeNode_2");
    tap(beside("Otters", "favorBtn"));
    look("guild ranking");
    EXPECT_EQ(onServer()["thumbUp"]["guild"].asString(), "Otters");
}

TEST_F(Joining, TheServerKeepsToRanksAndLimits) {
    const auto role = [](const char* id, const char* key) { return ValueMap{{"id", id}, {"role", key}}; };
    const struct {
        const char* account;
        const char* function;
        ValueMap request;
        const char* answer;
    } steps[] = {
        {"juno", "requestJoinGuild", {{"id", "IronLotus"}}, "id_guild_full"},
        {"odo", "requestJoinGuild", {{"id", "OpenGate"}}, "in guild"},
        {"juno", "requestJoinGuild", {{"id", "QuietPines"}}, "done"},
        {"lark", "addGuildMember", {{"id", "juno"}}, "permission denied"},
        {"juno", "requestJoinGuild", {{"id", "OpenGate"}}, "done"},
        {"odo", "addGuildMember", {{"id", "juno"}}, "id_guild_no_request"},
        {"sela", "kickGuildMember", {{"id", "bram"}}, "permission denied"},
        {"mira", "kickGuildMember", {{"id", "odo"}}, "id_guild_no_member"},
        {"bram", "changeGuildRole", role("torin", "r2"), "permission denied"},
        {"mira", "changeGuildRole", role("torin", "r3"), "id_guild_role_full"},
        {"bram", "transferGuild", {{"newMaster", "bram"}}, "permission denied"},
        {"torin", "changeGuildBBS", {{"bbs", "Hello"}}, "permission denied"},
        {"mira", "upgradeGuildBuildLevel", {{"id", "b3"}}, "id_gd_not_enough_lev"},
        {"mira", "refreshHangupTasks", {}, "id_hangup_too_early"},
        {"mira", "takeHangupTask", {{"index", 0}, {"ent", ValueList{"SWORD_1"}}}, "id_hangup_wrong_party"},
        {"mira", "takeHangupTask", {{"index", 0}, {"ent", ValueList{"MASTER_1"}}}, "done"},
        {"mira", "claimHangupTask", {{"index", 0}}, "id_hangup_too_early"},
        {"odo", "exitGuild", {}, "id_guild_master_stays"},
        {"lark", "exitGuild", {}, "done"},
        {"odo", "exitGuild", {}, "done"},
        {"pike", "requestJoinGuild", {{"id", "QuietPines"}}, "id_havent_find_guild"},
    };
    for (const auto& step : steps)
        EXPECT_EQ(callAs(step.account, step.function, step.request), step.answer)
            << step.account << " " << step.function;
}

}  // namespace Orvanta
