/*
 * Checks the guild manager through its requests, its chat control messages and its configuration
 * tables. The fixture registers itself as observer and writes outcomes into heard, as ok or as the
 * error text, so the order of events can be compared. Requests are answered from canned replies,
 * and run or waitForReplies moves time on until they arrive. The manager is a singleton that is
 * deleted around each test, so that no counter, member or request carries over.
 */
#include "features/guild/GuildControlMessage.h"
#include "features/guild/GuildMgr.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "support/ServerTest.h"
#include "testing/server/JsonText.h"

namespace Orvanta {

namespace {

using Lines = std::vector<std::string>;

class GuildMgrTest : public ServerTest, public IGuildObserver {
protected:
    void SetUp() override {
        ServerTest::SetUp();
        GuildMgr::deleteInstance();
        guild().AddObserver(this);
    }

    void TearDown() override {
        // This has to come before the deletion, because guild() would otherwise create a new
        // manager.
        guild().RemoveObserver(this);
        GuildMgr::deleteInstance();
        ServerTest::TearDown();
    }

    static GuildMgr& guild() { return *GuildMgr::getInstance(); }

    static std::string page(int first, int count) {
        std::string guilds;
        for (int i = first; i < first + count; ++i)
            guilds += std::string(i == first ? "" : ",") + R"({"name": "g)" + std::to_string(i) + "\"}";
        return "1000[" + guilds + "]";
    }

    void hear(bool isOk, Text error) { heard.push_back(isOk ? "ok" : error); }
    void OBS_OnQueryGlobalRank(bool isOk, Text error) override { hear(isOk, error); }
    void OBS_OnQueryByName(bool isOk, Text error, const std::vector<GuildMiniData>&) override {
        hear(isOk, error);
    }
    void OBS_OnRequestJoinGuild(bool isOk, Text, Text error) override { hear(isOk, error); }
    void OBS_OnAcceptJoin(bool isOk, Text, Text error) override { hear(isOk, error); }
    void OBS_OnChangeBBS(bool isOk, bool, Text error) override { hear(isOk, error); }
    void OBS_OnChangeRole(bool isOk, Text, Text error) override { hear(isOk, error); }
    void OBS_OnKicked() override { heard.push_back("kicked"); }

    Lines heard;
};

}  // namespace

TEST_F(GuildMgrTest, TheRankingComesInPagesWithoutAGuildTwice) {
    replies["searchGuildByRankRange"] = page(0, 20);
    EXPECT_FALSE(guild().queryGlobalRank(0));
    EXPECT_TRUE(guild().queryGlobalRank(45));
    // The first page has arrived by now, but the ranking goes on to the next, so another query is
    // busy.
    run(1.4f);
    EXPECT_FALSE(guild().queryGlobalRank(5));
    ASSERT_EQ(sent.size(), 1u);
    // Replies are looked up by request name, so the next page must be in place before its request
    // is sent. The loop below waits for that request, until about 4 seconds after the first.
    replies["searchGuildByRankRange"] = page(19, 20);
    while (sent.size() < 2 && uptime() - sent[0].time < 4) run(0.1f);
    replies["searchGuildByRankRange"] = page(39, 5);
    run(9);
    ASSERT_EQ(sent.size(), 3u);
    // The second page repeats g19, so 39 guilds are held and the next index is 39. The count of 5
    // is what two pages of 20 leave of 45; the repeated guild is not made up for, and the list
    // ends at 44.
    EXPECT_EQ(valueOfJson(sent[2].body), Value(ValueMap{{"index", 39}, {"count", 5}}));
    EXPECT_EQ(guild().getGlobalRankList().size(), 44u);
    EXPECT_EQ(heard, (Lines{"no qury data", "ok", "busy", "ok", "ok"}));
}

TEST_F(GuildMgrTest, AnotherLoginEndsTheRankingAndAllThatIsInFlight) {
    replies["searchGuildByRankRange"] = page(0, 3);
    guild().queryGlobalRank(15);
    waitForReplies();
    guild().acceptJoin("odo");
    PlayerScoped::forgetAll();
    run(5);
    EXPECT_EQ(heard, Lines{"ok"});
    EXPECT_TRUE(guild().getGlobalRankList().empty() && guild().m_memberMap.empty());
    EXPECT_TRUE(guild().acceptJoin("odo") && guild().queryGlobalRank(15));
    waitForReplies();
}

TEST_F(GuildMgrTest, OnlyASearchThatHasFoundSomethingIsRemembered) {
    // The name is the same throughout, so the search that succeeds has to come last: afterwards it
    // is answered from memory.
    for (const auto& [reply, calls] :
         {std::pair{"1001busy", 2u}, {"1000[]", 2u}, {R"(1000[{"name": "a"}])", 1u}}) {
        sent.clear();
        replies["searchGuildById"] = reply;
        for (int time = 0; time < 2; ++time) {
            guild().queryByName("a");
            waitForReplies();
        }
        EXPECT_EQ(sent.size(), calls) << reply;
    }
}

TEST_F(GuildMgrTest, RefusesWhatIsInFlightOrBeyondALimit) {
    guild().acceptJoin("odo");
    guild().acceptJoin("odo");
    // One character beyond the limit of 4096 is refused, with the same word as a repeated request.
    guild().changeBBS(std::string(4097, 'x'), false);
    // With nine requests counted, the one to a is the tenth and the one to b is refused. The
    // failure of the first brings the count back to 9.
    guild().m_sentRequestCount = 9;
    guild().m_requestJoinCount = 4;
    replies["requestJoinGuild"] = "1001full";
    guild().requestJoinGuild("a", "");
    guild().requestJoinGuild("b", "");
    EXPECT_EQ(heard, (Lines{"ing", "ing", "max request join count"}));
    EXPECT_TRUE(guild().acceptJoin("lark") && guild().changeBBS(std::string(4096, 'x'), true));
    waitForReplies();
    // Two were accepted, and the failed request has freed its place.
    EXPECT_EQ(guild().m_requestJoinCount, 2);
    EXPECT_EQ(guild().m_sentRequestCount, 9);
    EXPECT_EQ(guild().m_guildData.out_bbs.size(), 4096u);
    EXPECT_TRUE(guild().acceptJoin("odo"));
    waitForReplies();
}

TEST_F(GuildMgrTest, AFailureHasTheServersWordsOrThoseOfABrokenConnection) {
    for (const auto& [reply, words] :
         {std::pair{"1001full", "full"}, {"1001{}", ""}, {"", "NetworkError_9999"}}) {
        heard.clear();
        replies["requestJoinGuild"] = reply;
        guild().requestJoinGuild("a", "");
        waitForReplies();
        EXPECT_EQ(heard, Lines{words});
    }
}

TEST_F(GuildMgrTest, NothingOfAFormerGuildShowsInTheNext) {
    // The second guild has no in_bbs, so the notice of the first must be cleared; an empty name
    // clears the chat id too.
    for (const auto& [reply, notice, chat] :
         {std::tuple{R"({"name": "a", "guild": {"name": "a", "in_bbs": "Welcome", "chat_id": "7"}})",
                     "Welcome", "7"},
          {R"({"name": "b", "guild": {"name": "b", "chat_id": "8"}})", "", "8"},
          {R"({"name": ""})", "", ""}}) {
        replies["getMyGuildInfo"] = std::string("1000") + reply;
        guild().refreshMyGuildInfo();
        waitForReplies();
        EXPECT_EQ(guild().m_guildData.in_bbs, notice);
        EXPECT_EQ(guild().m_guildData.chat_id, chat);
    }
}

TEST_F(GuildMgrTest, IncompleteOrRepeatedControlMessagesAddNothing) {
    const ValueMap joins{{"c", "j"},
                         {"ac", "odo"},
                         {"data", ValueMap{{"name", "odo"}, {"level", 1}, {"power", 2}, {"msg", ""}}}};
    for (const ValueMap& message :
         std::vector<ValueMap>{{},
                               {{"c", "r"}, {"ac", "odo"}},
                               {{"c", "r"}, {"role", "r1"}},
                               {{"c", "x"}, {"ac", "odo"}},
                               {{"c", "a"}, {"ac", "odo"}, {"data", ValueMap{{"name", "odo"}}}},
                               {{"c", "j"}, {"ac", "odo"}, {"data", 3}},
                               joins,
                               joins})
        guild().onChatKitNotify(message);
    EXPECT_TRUE(heard.empty() && guild().m_memberMap.empty() && guild().m_requestJoinList.empty());

    // Building the message with write() also checks that it can be read back. The repeated
    // acceptance neither adds a member nor is reported again.
    const ValueMap accepted = GuildControlMessage{
        .command = GuildControlMessage::Command::accepted,
        .account = "odo",
        .member = {.give = 7}}.write();
    for (const ValueMap& message : {joins, accepted, accepted}) guild().onChatKitNotify(message);
    EXPECT_EQ(heard, Lines{"ok"});
    EXPECT_EQ(guild().m_memberMap.at("odo").give, 7);
    EXPECT_TRUE(guild().m_requestJoinList.empty());

    guild().m_guildData.chat_id = "ours";
    guild().OBS_OnKicked("theirs", "");
    EXPECT_EQ(guild().m_memberMap.size(), 1u);
}

TEST_F(GuildMgrTest, TheTablesAnswerBeyondTheirRows) {
    guild().setNwLevelConfigs({{.member_count = 4, .all_build = {"b1", "b2"}},
                               {.all_build = {"b1", "b3", "x"}},
                               {.all_build = {"b4"}}});
    guild().setNwBuildingConfigs({{"b1", {{.atk = 1}, {.atk = 5}}}});
    guild().setNwRoleConfigs({{.role = "r4", .role_name = "plain"}});
    for (const auto& [level, members] : {std::pair{-1, 20}, {0, 4}, {3, 20}})
        EXPECT_EQ(guild().getLevelConfig(level).member_count, members);
    // Rows hold totals, not steps: level 1 gives 5, not 1 + 5 = 6. Levels outside the table give
    // 0.
    for (const auto& [level, attack] : {std::pair{-1, 0}, {1, 5}, {2, 0}})
        EXPECT_EQ(guild().calTotalBuffByLevel("b1", level)[0], attack);
    // The level is that of the first row naming the building; b4 stands in the last row alone and
    // has none.
    for (const auto& [building, level] : {std::pair{"b1", 0}, {"b3", 1}, {"b4", -1}})
        EXPECT_EQ(guild().findUnlockLevel(building).value_or(-1), level);
    EXPECT_EQ(guild().getBuildingMaxLevel("b1"), 1);
    EXPECT_EQ(guild().getBuildingMaxLevel("b2"), 0);
    EXPECT_EQ(guild().getRoleConfig("").role_name, "plain");
    // No member is known for the player, so there is no role, no permission and no money to spend.
    EXPECT_FALSE(guild().getRoleConfig() || guild().isPermitted("role") || guild().curUserCostMoney(1));
}

}  // namespace Orvanta
