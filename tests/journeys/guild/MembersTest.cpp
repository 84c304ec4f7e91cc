#include "core/windows/ConfirmNoticeLayer.h"
#include "features/guild/GuildControlMessage.h"
#include "features/guild/join/GuildViewUI.h"
#include "features/guild/members/GuildMemberInfoUI.h"
#include "journeys/guild/GuildJourney.h"
#include "journeys/support/Chat.h"
#include "testing/server/JsonText.h"

namespace Orvanta {

namespace {

using Names = std::vector<std::string>;

class Members : public GuildJourney {
protected:
    Names members() { return readRows("GangMember1Node/content-listview"); }

    void view(const std::string& name) {
        tap(beside(textIn("GangMember1Node", name), "view-bwl"));
        waitForWindow<GuildMemberInfoUI>();
    }

    void hearFrom(const std::string& sender, const ValueMap& values) {
        ChatService::instance().deliverToGroup(guild().m_guildData.chat_id, sender, control(values));
        wait(0.3f);
    }

    static Value lastControl() {
        return valueOfJson(valueOfJson(ChatService::instance().sent.back().body)["m"].asString());
    }

    void acceptTwoRequestsAndRejectOne() {
        EXPECT_TRUE(sees("Requests: 4"));
        tap("view-request-bwl");
        look("requests");
        EXPECT_TRUE(sees("I bring my own sword."));
        tap(beside("Hazel", "accept-btn"));
        tap(beside("Juno", "accept-btn"));
        EXPECT_EQ(lastControl()["data"]["nick_name"].asString(), "Juno");
        tap(beside("Pike", "reject-btn"));
        EXPECT_EQ(readRows("ApplyLayer/content-listview"), Names{"Fern"});
        closeTop();
        look("members");
        EXPECT_EQ(members(), (Names{"Rowan", "Juno", "Hazel"}));
        EXPECT_TRUE(sees("Requests: 1") && sees("Members 3/4"));
    }

    void greetTheGuild() {
        tap("bg-btn");
        tap("family-btn");
        typeInto("input-textfield", "Good morning, otters");
        tap("send-bwl");
        expectText("Good morning, otters");
        EXPECT_EQ(ChatService::instance().sent.back().to, onServer()["guildChatId"].asString());
        tap("pack-up-btn");
    }
};

}  // namespace

TEST_F(Members, TheMasterAcceptsPromotesKicksAndHandsOver) {
    foundOtters();
    callAs(kOther, "requestJoinGuild", {{"id", "Otters"}, {"msg", "I bring my own sword."}});
    enterTown();
    enterYard();
    openTabBy("guanliBtnDoor");
    acceptTwoRequestsAndRejectOne();

    view("Rowan");
    look("oneself");
    EXPECT_FALSE(isShown("kick-bwl"));
    closeTop();
    view("Hazel");
    tap("r2-checkbox");
    look("as master");
    tap("save-bwl");
    tap("OK");
    waitUntil([this] { return textOf("GangMembersLayer_bz/role-label") == "Deputy"; });
    closeTop();
    EXPECT_EQ(members(), (Names{"Rowan", "Hazel", "Juno"}));

    view("Juno");
    failOnServer("kickGuildMember", "1001:1");
    tap("kick-bwl");
    tap("OK");
    EXPECT_TRUE(sees("didn't work"));
    tap("kick-bwl");
    tap("OK");
    waitForWindow<GuildMainUI>();
    EXPECT_EQ(lastControl(), Value(ValueMap{{"c", "e"}, {"ac", "juno"}}));
    EXPECT_TRUE(sees("Members 2/4"));

    // The late answer closes the member's window, and not the question above it.
    failOnServer("transferGuild", "slow");
    view("Hazel");
    tap("give-master-bwl");
    tap("confirmBtn");
    ModuleUI* above = showWindow(ConfirmNoticeLayer::create("Something else"));
    waitUntil([this] { return members() == Names{"Hazel", "Rowan"}; });
    EXPECT_EQ(topWindow(), above);
    closeTop("closeBtn");
    EXPECT_TRUE(topWindow<GuildMainUI>());
    view("Hazel");
    EXPECT_FALSE(isShown("kick-bwl"));

    becomeInTown("other");
    EXPECT_TRUE(guild().m_memberMap.empty());
    enterYard();
    EXPECT_EQ(guild().getCurUserRole(), "r1");
}

TEST_F(Members, TheListFollowsTheChatUntilThePlayerIsKicked) {
    foundOtters({"juno", "pike"});
    callAs(kVeteran, "transferGuild", {{"newMaster", "juno"}});
    callAs("juno", "changeGuildRole", {{"id", kVeteran}, {"role", "r2"}});
    enterTown();
    wait(2);
    greetTheGuild();

    enterYard();
    openTabBy("guanliBtnDoor");
    hearFrom("juno", GuildControlMessage{.command = GuildControlMessage::Command::accepted,
                                         .account = "fern",
                                         .member = {.id = "fern", .name = "Fern", .role = "r4"}}
                         .write());
    EXPECT_EQ(members(), (Names{"Juno", "Rowan", "Fern", "Pike"}));
    hearFrom("juno", {{"c", "r"}, {"ac", "pike"}, {"role", "r3"}});
    hearFrom("pike", {{"c", "name"}, {"ac", "pike"}, {"name", "Perch"}});
    EXPECT_EQ(members(), (Names{"Juno", "Rowan", "Perch", "Fern"}));

    // The kicked member goes, and not the sender; his open window sends nothing any more.
    view("Fern");
    look("as deputy");
    EXPECT_FALSE(isShown("give-master-bwl"));
    tap("kick-bwl");
    hearFrom("juno", {{"c", "e"}, {"ac", "fern"}});
    tap("OK");
    tap("kick-bwl");
    EXPECT_EQ(countCalls("kickGuildMember"), 0);
    closeTop();
    EXPECT_EQ(members(), (Names{"Juno", "Rowan", "Perch"}));

    callAs(kOther, "requestJoinGuild", {{"id", "Otters"}});
    hearFrom("juno", {{"c", "j"},
                      {"ac", kOther},
                      {"data", ValueMap{{"name", kOther}, {"level", 60}, {"power", 900}, {"msg", "Hello"}}}});
    tap("view-request-bwl");
    EXPECT_EQ(readRows("ApplyLayer/content-listview"), Names{"Namelessother"});
    tap("accept-btn");
    closeTop();
    EXPECT_EQ(members().back(), "Hazel");

    ChatService::instance().kick(guild().m_guildData.chat_id);
    waitForTown();
    EXPECT_TRUE(guild().m_memberMap.empty());
    EXPECT_FALSE(topWindow());
}

TEST_F(Members, TheLongestNameLeavesTheRoleReadable) {
    const std::string longest = "云山千里沧浪寒夜雨孤灯下故人";
    foundOtters();
    enterTown([&](Value& player) { player["recordName"] = longest; });
    enterYard();
    openTabBy("guanliBtnDoor");
    look("longest name");
    const Node &name = find(textIn("GangMember1Node", longest)), &role = find(beside(longest, "role-label"));
    EXPECT_LT(name.convertToWorldSpace({name.getContentSize().width, 0}).x,
              role.convertToWorldSpace({0, 0}).x);
}

TEST_F(Members, OneWhoWasKickedMeanwhileIsLedBackToTheTown) {
    callAs(kVeteran, "requestJoinGuild", {{"id", "OpenGate"}});
    enterTown();
    enterYard();
    wait(1);
    failOnServer("getMyGuildInfo", "1001:1");
    tap("zawuBtnDoor");
    EXPECT_TRUE(!topWindow() && sees("didn't work"));
    callAs("wren", "kickGuildMember", {{"id", kVeteran}});
    tap("zawuBtnDoor");
    waitForTown();
    tapInWorld("gangDoor");
    waitForWindow<GuildViewUI>();
}

TEST_F(Members, ARequestThatAnotherOfficerHasAnsweredGoesAndARefusedAnswerCanBeRepeated) {
    foundOtters({"juno"});
    callAs(kVeteran, "changeGuildRole", {{"id", "juno"}, {"role", "r2"}});
    enterTown();
    enterYard();
    openTabBy("guanliBtnDoor");
    tap("view-request-bwl");
    EXPECT_EQ(readRows("ApplyLayer/content-listview").size(), 2u);
    ASSERT_EQ(callAs("juno", "rejectJoinGuild", {{"id", "pike"}}), "done");
    tap(beside("Pike", "accept-btn"));
    EXPECT_TRUE(sees("no longer open"));
    EXPECT_EQ(readRows("ApplyLayer/content-listview"), Names{"Fern"});

    failOnServer("addGuildMember", "1001:1");
    tap(beside("Fern", "accept-btn"));
    tap(beside("Fern", "accept-btn"));
    closeTop();
    EXPECT_EQ(members(), (Names{"Rowan", "Juno", "Fern"}));
    EXPECT_EQ(guild().m_requestJoinCount, 0);
}

TEST_F(Members, ADeedOfOneWhoWasKickedUnheardLeadsBackToTheTown) {
    callAs(kVeteran, "requestJoinGuild", {{"id", "OpenGate"}});
    enterTown();
    const int copper = record().m_saveCopper;
    enterYard();
    openTabBy("donateImgBtn");
    callAs("wren", "kickGuildMember", {{"id", kVeteran}});
    tap("copper-bwl");
    waitForTown();
    EXPECT_TRUE(!topWindow() && guild().m_memberMap.empty());
    EXPECT_EQ(record().m_saveCopper, copper);
}

}  // namespace Orvanta
