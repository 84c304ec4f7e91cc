#include "features/social/friends/FriendMgr.h"
#include "journeys/social/SocialJourney.h"
#include "server/record/RecordWatch.h"
#include "testing/Townsfolk.h"

namespace Orvanta {
namespace {

class Friends : public SocialJourney {
protected:
    void addByAccount(const std::string& account) {
        tap("search-bwl");
        typeInto("AddFriendUI/input-textfield", account);
        tap("add-bwl");
        tap("Confirm");
    }
    void write(const std::string& text) {
        typeInto("chat-textfield", text);
        tap("private-chat-node/send-bwl");
    }
    int energy() { return record().getEnergyNum(); }
};

TEST_F(Friends, AreAddedAndPartedWith) {
    enterTown();
    tap("friendBtn");
    EXPECT_TRUE(sees("Nobody here yet."));
    tap("add-friend-bwl");
    tap(beside("Bram", "add-btn"));
    tap("Confirm");
    EXPECT_TRUE(sees("You have a new friend."));
    addByAccount(kOther);
    addByAccount("nobody");
    EXPECT_TRUE(sees("There is no such player."));
    addByAccount("bram");
    EXPECT_TRUE(sees("You are friends already."));
    tap("close-bwl");
    tap(beside("Bram", "delete-btn"));
    tap("OK");

    logInAgain();
    tap("friendBtn");
    EXPECT_EQ(countRows("friend-listview"), 1);
    EXPECT_TRUE(isShown("friend-listview/name-Label") && textOf("name-Label") == "Hazel");

    changeAccount("other");
    tap("friendBtn");
    EXPECT_EQ(textOf("name-Label"), "Rowan");
    tap("notice-bwl");
    EXPECT_TRUE(sees("Rowan | has added you"));
}

TEST_F(Friends, OpenRightAfterANewRecord) {
    enterTown();
    tap("friendBtn");
    tap("close-btn");
    setLatency([] { return 1.0; });
    RecordWatch::getInstance()->noteOld();
    waitUntil([] { return !RecordWatch::getInstance()->isSure(); }, 1);
    waitUntil([] { return RecordWatch::getInstance()->isSure(); });
    tapHastily("friendBtn");
    wait(0.3f);
    EXPECT_FALSE(sees("can't be reached"));
    waitUntil([] { return topWindow(); });
}

TEST_F(Friends, OpenByTheFirstTapAfterANap) {
    enterTown();
    tap("friendBtn");
    tap("close-btn");
    setLatency([] { return 0.1; });
    skipTime(400);
    tapHastily("friendBtn");
    wait(0.5f);
    EXPECT_FALSE(sees("can't be reached"));
    waitUntil([] { return topWindow(); });
}

TEST_F(Friends, OfEverybodyFindNobodyElseToAdd) {
    std::vector<std::string> everybody;
    for (const Townsperson& person : kTownsfolk) everybody.push_back(person.account);
    enterTown(withFriends(everybody));
    tap("friendBtn");
    tap("add-friend-bwl");
    EXPECT_FALSE(sees("Nobody here yet."));
    tap(beside("Hazel", "add-btn"));
    tap("Confirm");
    EXPECT_TRUE(sees("Nobody here yet."));
    tap("close-bwl");
    tap("add-friend-bwl");
    EXPECT_TRUE(sees("Nobody here yet."));
}

TEST_F(Friends, GiveAndCollectEnergyOnceADay) {
    enterTown(withFriends({"bram", "mira", "odo"}));
    const int before = energy();
    tap("friendBtn");
    EXPECT_TRUE(hasNotice("notice_friend_ui"));
    tap(beside("Bram", "give-btn"));
    tap(beside("Bram", "get-btn"));
    EXPECT_EQ(textOf("get-label"), "1/10");
    failOnServer("giftAllFriendEnergy", "1001:1");
    tap("one-key-give-bwl");
    EXPECT_TRUE(sees("That didn't work."));
    tap("one-key-give-bwl");
    tap("one-key-get-bwl");
    EXPECT_EQ(energy(), before + 6);
    EXPECT_FALSE(hasNotice("notice_friend_ui"));

    logInAgain();
    tap("friendBtn");
    EXPECT_EQ(energy(), before + 6);
    EXPECT_EQ(textOf("get-label"), "3/10");
    EXPECT_FALSE(isShown("get-btn"));
    EXPECT_EQ(Screen::findAll("give-sprite").size(), 3u);
    tap("close-btn");

    skipDays(1);
    tap("friendBtn");
    EXPECT_EQ(Screen::findAll("get-btn").size(), 3u);
    EXPECT_FALSE(isShown("give-sprite"));
}

TEST_F(Friends, EnergyThatIsGivenInTheEveningWaitsUntilItIsCollected) {
    enterTown(withFriends({kOther}));
    changeOnServer([](Value& hazel) { hazel["friends"][kVeteran]["req_time"] = 0; }, "other");
    const int before = energy();
    for (int evening = 0; evening < 2; ++evening) {
        EXPECT_EQ(callAs("other", "giftAllFriendEnergy"), "done");
        EXPECT_EQ(callAs("other", "giftAllFriendEnergy"), "done");
        skipDays(1);
    }
    tap("friendBtn");
    tap("get-btn");
    EXPECT_EQ(energy(), before + 4);
    EXPECT_FALSE(isShown("get-btn"));
}

TEST_F(Friends, GivesBeyondTheDaysLimitWaitUntilTheNextDay) {
    std::vector<std::string> everybody{kOther};
    for (const Townsperson& person : kTownsfolk) everybody.push_back(person.account);
    enterTown(withFriends(everybody));
    changeOnServer([](Value& hazel) { hazel["friends"][kVeteran]["req_time"] = 0; }, "other");
    const auto reopen = [this] {
        tap("close-btn");
        tap("friendBtn");
    };
    EXPECT_EQ(callAs("other", "giftAllFriendEnergy"), "done");
    const int before = energy();
    tap("friendBtn");
    tap("one-key-get-bwl");
    reopen();
    EXPECT_EQ(textOf("get-label"), "10/10");
    EXPECT_EQ(energy(), before + 20);
    EXPECT_FALSE(hasNotice("notice_friend_ui"));

    skipDays(1);
    reopen();
    tap(beside("Hazel", "get-btn"));
    EXPECT_EQ(callAs("other", "giftAllFriendEnergy"), "done");
    reopen();
    EXPECT_EQ(textOf("get-label"), "1/10");
}

TEST_F(Friends, AFailedGiftIsToldAndCanBeGivenAgain) {
    enterTown(withFriends({"bram"}));
    tap("friendBtn");
    failOnServer("giftFriendEnergy", "1001:1");
    tap("give-btn");
    EXPECT_FALSE(isShown("give-sprite"));
    tap("give-btn");
    EXPECT_TRUE(isShown("give-sprite"));
}

TEST_F(Friends, ChatInTabsBeyondWhatIsKept) {
    enterTown(withFriends({"bram", "mira"}));
    tap("friendBtn");
    tap(beside("Mira", "chat-btn"));
    write("Hello Mira");
    EXPECT_TRUE(sees("Good to hear from you."));
    EXPECT_EQ(textOf("nameLabel"), "Mira");
    for (int i = 0; i < 70; ++i) {
        service().deliverFromPlayer("mira", lineOf("Mira", "Word " + std::to_string(i)));
        wait(0.1f);
    }
    service().deliverFromPlayer("bram", lineOf("Bram", "And me?"));
    wait(1);
    EXPECT_NE(textOf("private-chat-node").find("Word 69"), std::string::npos);
    EXPECT_EQ(FriendMgr::getInstance()->getPrivateChatData("mira").messages.size(), 61u);
    tap(beside("Bram", "touch-btn"));
    EXPECT_NE(textOf("private-chat-node").find("And me?"), std::string::npos);

    service().setStatus(false);
    write("Are you there?");
    EXPECT_TRUE(sees("send error:the chat is down"));
    EXPECT_EQ(textOf("nameLabel"), "Bram");
    tap("chat-close-bwl");
    EXPECT_EQ(textOf("nameLabel"), "Mira");
    tap("chat-close-bwl");
    EXPECT_TRUE(isShown("delete-btn"));
}

TEST_F(Friends, AStrangerWritesAndBecomesOne) {
    enterTown();
    service().deliverFromPlayer("lark", lineOf("Lark", "Psst"));
    wait(1);
    EXPECT_TRUE(hasHeard("Privatechat.ogg"));
    EXPECT_TRUE(sees("[Private] Lark: Psst"));
    tap("friendBtn");
    tap("private-chat-bwl");
    tap("touch-btn");
    tap("friend-add-bwl");
    EXPECT_FALSE(isShown("friend-add-bwl"));
    EXPECT_TRUE(onServer()["friends"].asMap().contains("lark"));
}

TEST_F(Friends, TellByChatWhatTheyDo) {
    enterTown(withFriends({"bram", "mira"}));
    tap("friendBtn");
    // The data claim to be another friend's.
    const ValueMap data{
        {"ac", "mira"}, {"name", "Juno"}, {"icon", "UI/avatar/WOLF_1.png"}, {"level", 15}, {"power", 900}};
    service().deliverFromPlayer("juno", control({{"c", "a"}, {"data", data}}));
    service().deliverFromPlayer("pike", control({{"c", "a"}, {"data", ValueMap{{"name", "Pike"}}}}));
    service().deliverFromPlayer("mira", control({{"c", "name"}, {"name", "Mirabel"}}));
    wait(0.5f);
    EXPECT_TRUE(sees("Juno") && sees("Mirabel"));

    // The row goes while the player is asked about it.
    tap(beside("Bram", "delete-btn"));
    service().deliverFromPlayer("bram", control({{"c", "d"}}));
    tap("OK");
    EXPECT_EQ(countRows("friend-listview"), 2);
    EXPECT_EQ(countCalls("delFriend"), 0);
}

}  // namespace

}  // namespace Orvanta
