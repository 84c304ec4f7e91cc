#include "core/windows/AlertViewUI.h"
#include "engine/ui/ListView.h"
#include "features/social/mail/MailUILayer.h"
#include "journeys/social/SocialJourney.h"
#include "journeys/support/Town.h"
#include "server/WebServers.h"
#include "server/record/RecordWatch.h"
#include "testing/server/OtherPlayers.h"

namespace Orvanta {
namespace {

class Mail : public SocialJourney {
protected:
    void expectAsOnServer() {
        EXPECT_EQ(gold(), onServer()["gold"].asInt());
        EXPECT_EQ(countOf("Ore_1"), onServer()["materialMap"]["Ore_1"].asInt());
    }
};

TEST_F(Mail, IsClaimedOnceAndDeletedForGood) {
    enterTown();
    const int gold = record().m_saveGold;
    EXPECT_TRUE(hasNotice("mailBtn"));
    tap("mailBtn");
    EXPECT_EQ(textOf("titlecontentText"), "A purse");
    failOnServer("getOneMailReward", "slow:1");
    tapHastily("getOneBtn");
    tapHastily("getOneBtn");
    wait(4);
    EXPECT_EQ(countCalls("getOneMailReward"), 1);
    EXPECT_EQ(record().m_saveGold, gold + 50);
    EXPECT_EQ(textOf("titlecontentText"), "Supplies");
    tap("Welcome");
    tap("getOneBtn");
    EXPECT_EQ(countRows("itemListView"), 2);
    tap("getAllBtn");
    EXPECT_EQ(record().m_saveGold, gold + 50);
    expectAsOnServer();
    const Vec2 closeBtn = Screen::middleOf(find("closeBtn"));
    for (int taps = 0; taps < 2; ++taps) {
        touchAt(closeBtn);
        lift();
    }
    wait(1);
    EXPECT_EQ(countCalls("updateMailDataMap"), 1);

    logInAgain();
    EXPECT_FALSE(hasNotice("mailBtn"));
    expectAsOnServer();
    tap("mailBtn");
    EXPECT_EQ(countRows("itemListView"), 2);
    tap("deleteBtn");
    tap("OK");
    EXPECT_TRUE(sees("No mail."));
    EXPECT_TRUE(onServer()["mailDataMap"].asMap().empty());
    skipTime(400);
    wait(3);
    EXPECT_TRUE(sees("No mail."));
    EXPECT_FALSE(isShown("titlecontentText"));
}

TEST_F(Mail, BearsThePlayersDateOfTheDayOnWhichItCame) {
    // At noon of the first of January in London.
    setenv("TZ", "UTC-14", 1);
    tzset();
    enterTown();
    sleepFor(3);
    tap("mailBtn");
    EXPECT_EQ(textOf("dateText"), "2024-01-02");
}

TEST_F(Mail, ADeletedOneStaysAwayHoweverTheWindowEnds) {
    enterTown();
    tap("mailBtn");
    tap("Welcome");
    tap("getOneBtn");
    const int left = countRows("itemListView");
    logInAgain();
    tap("mailBtn");
    EXPECT_EQ(countRows("itemListView"), left);
}

// docs/journeys.md shows this one.
TEST_F(Veteran, KeepsTheGoldThatCameByMail) {
    const int before = numberOf("LabelNode2");
    tap("mailBtn");
    tap("getOneBtn");
    EXPECT_TRUE(sees("Supplies"));

    logInAgain();
    EXPECT_EQ(numberOf("LabelNode2"), before + 50);
}

TEST_F(Mail, AHeldAttachmentTellsWhatItIs) {
    enterTown();
    tap("mailBtn");
    tap("Supplies");
    const std::string words = "The forge asks for it.";
    touchAt(Screen::middleOf(find("rewardListView")));
    wait(1);
    look("tooltip");
    EXPECT_TRUE(sees(words));
    lift();
    tapAt({20, 320});
    EXPECT_FALSE(sees(words));
    EXPECT_TRUE(topWindow<MailUILayer>());
}

TEST_F(Mail, DeleteAllSparesWhatIsUnclaimed) {
    enterTown();
    tap("mailBtn");
    tap("deleteBtn");
    tap("OK");
    EXPECT_EQ(countRows("itemListView"), 2);
    EXPECT_EQ(onServer()["mailDataMap"].asMap().size(), 2u);
}

TEST_F(Mail, DeleteAllShowsWhatIsLeftAlsoWhenTheRecordCameWhileItAsked) {
    enterTown();
    tap("mailBtn");
    const int before = countRows("itemListView");
    tap("deleteBtn");
    skipTime(400);
    wait(3);
    tap("OK");
    EXPECT_LT(countRows("itemListView"), before);
    EXPECT_EQ(countRows("itemListView"), 2);
}

TEST_F(Mail, OverlappingAndFailedClaimsCreditNothingTwice) {
    enterTown();
    tap("mailBtn");
    failOnServer("getOneMailReward", "1001:1");
    tap("getOneBtn");
    tap("Confirm");
    expectAsOnServer();

    failOnServer("getOneMailReward", "slow");
    tapHastily("getOneBtn");
    tapHastily("getAllBtn");
    wait(5);
    expectAsOnServer();
}

// The window tells as it closes which ones are read.
TEST_F(Mail, HoldsUpNothingThatIsOpenedNext) {
    enterTown();
    tap("mailBtn");
    setLatency([] { return 0.8; });
    tapHastily("closeBtn");
    wait(0.3f);
    tapHastily("gachaDoor");
    waitFor("btnClose");
    EXPECT_EQ(countCalls("updateMailDataMap"), 1);
    EXPECT_EQ(countCalls("getGachaFreeTimeInfo"), 1);
}

TEST_F(Mail, ALateListBringsNoClaimBack) {
    enterTown();
    changeOnServer([](Value& player) { sendMail(player, {"A prize", "For you.", "Mira", "Gold_Coin:500"}); });
    skipTime(400);
    wait(3);
    failOnServer("getMailData", "slow:1");
    tap("mailBtn");
    tapHastily("getAllBtn");
    wait(6);
    tap("getAllBtn");
    wait(4);
    expectAsOnServer();
}

TEST_F(Mail, ALateListPaysNothingAgainThatIsDeletedMeanwhile) {
    enterTown();
    tap("mailBtn");
    const int before = gold();
    failOnServer("getMailData", "slow:1");
    tapHastily("getAllBtn");
    waitUntil([&] { return gold() > before; });
    tapHastily("deleteBtn");
    wait(0.4f);
    tapHastily("OK");
    wait(5);
    expectAsOnServer();
    EXPECT_TRUE(sees("No mail."));
}

TEST_F(Mail, WhatCameWhileAllWereClaimedIsPaidThoughNobodyTellsOfIt) {
    enterTown();
    tap("mailBtn");
    changeOnServer([](Value& player) { sendMail(player, {"A prize", "For you.", "Mira", "Gold_Coin:500"}); });
    failOnServer("getMailData", "badRange:1");
    tap("getAllBtn");
    waitUntil([this] { return gold() == onServer()["gold"].asInt(); });
    EXPECT_FALSE(topWindow<AlertViewUI>());
}

TEST_F(Mail, ClaimingAllTakesWhatCameMeanwhileAndTellsItOnce) {
    enterTown([](Value& player) {
        for (int i = 0; i < 60; ++i) sendMail(player, {"Thanks", "From all of us.", "Odo", "Gold_Coin:1"});
    });
    const auto sendPrize = [](Value& player) {
        sendMail(player, {"A prize", "For you.", "Mira", "Gold_Coin:500"});
    };
    for (const char* fault : {"", "cutOff:1"}) {
        SCOPED_TRACE(fault);
        tap("mailBtn");
        const int gold = onServer()["gold"].asInt();
        changeOnServer(sendPrize);
        failOnServer("getAllMailReward", fault);
        tap("getAllBtn");
        waitUntil([&] { return record().m_saveGold >= gold + 500; });
        wait(4);
        expectAsOnServer();
        EXPECT_FALSE(isShown("content-node/text-richlabel"));
        // Another, which the window's last request tells of.
        changeOnServer(sendPrize);
        tap("closeBtn");
    }
}

TEST_F(Mail, OneThatComesDuringPlayIsFetched) {
    enterTown([](Value& player) { player["mailDataMap"] = ValueMap(); });
    EXPECT_FALSE(hasNotice("mailBtn"));
    std::string story;
    for (int i = 0; i < 30; ++i) story += "The river rose and fell. ";
    changeOnServer([&](Value& player) {
        sendMail(player, {"A long story", story, "Mira", "Ore_1:1,Gold_Coin:1"});
    });
    // The first answer that tells of it gets lost.
    failOnServer("getFriends", "cutOff:1");
    tap("friendBtn");
    wait(3);
    while (topWindow()) ModuleUI::popWindowAtOnce();
    tap("friendBtn");
    tap("close-btn");
    EXPECT_TRUE(hasNotice("mailBtn"));
    tap("mailBtn");
    EXPECT_EQ(textOf("titlecontentText"), "A long story");
    drag("MailreceiveNode/ListView", {0, 60});
    EXPECT_GT(find<ListView>("MailreceiveNode/ListView").getPercentVertical(), 0);
}

TEST_F(Mail, ALongListStaysWhereItIsWithANewRecord) {
    enterTown([](Value& player) {
        for (int i = 0; i < 40; ++i) sendMail(player, {"Letter " + std::to_string(i), "Hello.", "Odo"});
    });
    tap("mailBtn");
    wait(2);
    drag("itemListView", {0, 200});
    const float place = find<ListView>("itemListView").getPercentVertical();
    EXPECT_GT(place, 0);
    for (const double nap : {0, 400}) {
        RecordWatch::getInstance()->noteOld();
        skipTime(nap);
        wait(3);
        EXPECT_NEAR(find<ListView>("itemListView").getPercentVertical(), place, 1) << nap;
    }
}

TEST_F(Mail, ScrollingALongListChoosesNothing) {
    enterTown([](Value& player) {
        for (int i = 0; i < 40; ++i) sendMail(player, {"Letter " + std::to_string(i), "Hello.", "Odo"});
    });
    tap("mailBtn");
    drag("Letter 0", {0, 60}, 1);
    EXPECT_EQ(textOf("titlecontentText"), "A purse");
    scrollTo("Letter 30");
    tap("Letter 30");
    EXPECT_EQ(textOf("titlecontentText"), "Letter 30");
}

}  // namespace

}  // namespace Orvanta
