#include "app/platform/java/JavaClass.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/platform/JavaBridge.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "engine/ui/TextField.h"
#include "features/social/chat/BroadcastMessageNode.h"
#include "features/social/chat/ChatBody.h"
#include "features/social/chat/ChatMgr.h"
#include "features/social/chat/ChatUI.h"
#include "journeys/social/SocialJourney.h"
#include "record/types/SystemBroadcastData.h"
#include "town/hub/MainTownScene.h"
#include "town/hub/UIWorldScene.h"

namespace Orvanta {
namespace {

// The town's small bar shows the same words.
Target bannerWith(const std::string& words) {
    const auto matches = [words](Node& node) {
        return Screen::findAround<BroadcastMessageNode>(&node) && textWith(words).matches(node);
    };
    return {"a banner with " + words, matches, Place::current()};
}

class Chat : public SocialJourney {
protected:
    void say(const std::string& text) {
        typeInto("input-textfield", text);
        tap("send-bwl");
    }
    ListView& worldList() { return find<ListView>("world-btn-list"); }
    void shout(const std::string& text) {
        typeInto("BroadcastMessageUI/input-textfield", text);
        tap("BroadcastMessageUI/send-bwl");
    }
    void comeBackFromAFight(const std::function<void()>& meanwhile) {
        enterStage("stage12");
        meanwhile();
        wait(1);
        UIWorldScene::enterUIWorldScene(true);
        waitFor("mailBtn", 30);
        wait(2.5f);
    }
};

TEST_F(Chat, ALineShowsOnceMaskedAndIsAnswered) {
    enterTown();
    EXPECT_EQ(service().clientId, "1:@tovixveteran");
    EXPECT_NE(textOf("miniList").find("[System]"), std::string::npos);
    tap("bg-btn");
    const int before = worldList().getItemCount();
    say("Buy 外挂 now");
    EXPECT_EQ(worldList().getItemCount(), before + 2);
    EXPECT_TRUE(sees("Buy ****** now"));
    EXPECT_TRUE(sees("Well said!"));
    EXPECT_EQ(ChatBody::decode(service().sent.back().body).sender.senderName, "Rowan");
    tap("pack-up-btn");
    EXPECT_FALSE(isShown("send-bwl"));
}

TEST_F(Chat, TheListFollowsUnlessThePlayerHasScrolledUp) {
    enterTown();
    tap("bg-btn");
    for (int i = 0; i < 500; ++i) service().deliverToWorld(lineOf("Mira", "Line " + std::to_string(i)));
    wait(1);
    EXPECT_EQ(worldList().getItemCount(), 41);
    EXPECT_EQ(countRows("miniList"), 6);
    EXPECT_TRUE(isShown("world-btn-list") && textOf("world-btn-list").ends_with("Line 499"));
    drag("world-btn-list", {0, -200}, 0.1f);
    drag("world-btn-list", {0, -200}, 0.1f);
    wait(2);
    service().deliverToWorld(lineOf("Mira", "The newest"));
    wait(1);
    EXPECT_EQ(textOf("world-btn-list").find("The newest"), std::string::npos);
}

TEST_F(Chat, LinesAndShoutsOfAFightAreThereAfterwards) {
    enterTown();
    comeBackFromAFight([] {
        service().deliverToWorld(lineOf("Bram", "Where are you?"));
        service().deliverToWorld(lineOf("Sela", "Low", 1, 1));
        service().deliverToWorld(lineOf("Odo", "High", 1, 9));
    });
    EXPECT_TRUE(isShown(bannerWith("Odo: High")));
    EXPECT_FALSE(isShown(bannerWith("Sela: Low")));
    waitFor(bannerWith("Sela: Low"));
    tap("bg-btn");
    EXPECT_NE(textOf("world-btn-list").find("Where are you?"), std::string::npos);
    say("Back again");
    EXPECT_NE(textOf("world-btn-list").find("Back again"), std::string::npos);
}

TEST_F(Chat, LinesThatNoGameWouldSendBecomeOneShortLine) {
    enterTown();
    service().deliverToWorld(lineOf("Mira", "One\n\nTwo" + std::string(4000, '.'), 1));
    const Node& banner = *Screen::findAround<BroadcastMessageNode>(&waitFor(bannerWith("One  Two")));
    look("shout");
    EXPECT_LT(banner.getChildren().back()->getContentSize().height, 57);

    waitUntil([this] { return !isShown("rollStrip"); }, 60);
    const std::string loud =
        "[fontColor=255#0#0]Loud[scale_h=900 picture=UI/ChatUI/Talk_Lb.png fontSize=300]";
    service().deliverToWorld(lineOf("Mira", loud + std::string(4000, 'o'), 6, 9));
    service().deliverToWorld(lineOf("Bram", "[fontColor=255#226#140]Bram[] has drawn a sword", 6, 1));
    waitFor("rollStrip");
    wait(5);
    look("marquee");
    waitFor(textWith("has drawn a sword"), 20);
}

TEST_F(Chat, ALineWaitsInItsFieldForTheOneBefore) {
    enterTown();
    tap("bg-btn");
    service().holdsSends = true;
    say("First");
    say("Second");
    EXPECT_EQ(find<TextField>("input-textfield").getString(), "Second");
    wait(10);
    EXPECT_TRUE(sees("send error"));
    service().holdsSends = false;
    tap("send-bwl");
    EXPECT_TRUE(isShown("world-btn-list") && textOf("world-btn-list").find("Second") != std::string::npos);
}

TEST_F(Chat, RefusesWhatMayNotBeSent) {
    enterTown();
    tap("bg-btn");
    say("   ");
    EXPECT_TRUE(sees("Write something first."));
    say(std::string(513, 'a'));
    EXPECT_TRUE(sees("That is too long."));
    EXPECT_FALSE(isShown("no-guild-label"));
    tap("family-btn");
    EXPECT_TRUE(isShown("no-guild-label"));
    find<TextField>("input-textfield").setString("");
    say("Anybody there?");
    EXPECT_TRUE(sees("You are in no guild."));
    EXPECT_TRUE(service().sent.empty());
}

TEST_F(Chat, AForbiddenPlayerIsToldSoAndADeadServiceGreysTheButton) {
    enterTown([](Value& player) { player["forbidChat"] = 1; });
    tap("bg-btn");
    say("Hello");
    EXPECT_TRUE(sees("You may not chat at present."));
    EXPECT_TRUE(service().sent.empty());

    service().setStatus(false);
    wait(0.5f);
    EXPECT_FALSE(find<ButtonWithLabel>("send-bwl").getButton()->isTouchEnabled());
    logInAgain();
    wait(2);
    tap("bg-btn");
    EXPECT_TRUE(find<ButtonWithLabel>("send-bwl").getButton()->isTouchEnabled());
}

TEST_F(Chat, AShoutCostsOneHornAndAFailedOneNone) {
    enterTown([](Value& player) { player["itemMap"]["Consumables_speaker"] = 2; });
    tap("bg-btn");
    tap("speaker-btn");
    service().sendError = "down";
    shout("Lost");
    EXPECT_EQ(ChatUI::getSpeakerCount(), 2);
    service().sendError.clear();
    wait(7);
    tap("speaker-btn");
    EXPECT_TRUE(sees("Horns left: 2"));
    shout("Hear me");
    EXPECT_TRUE(isShown(bannerWith("Rowan: Hear me")));
    EXPECT_EQ(ChatUI::getSpeakerCount(), 1);
    logInAgain();
    EXPECT_EQ(ChatUI::getSpeakerCount(), 1);
}

TEST_F(Chat, WithoutAHornOneIsBoughtForTheShout) {
    enterTown([](Value& player) { player["itemMap"]["Consumables_speaker"] = 0; });
    const int gold = record().m_saveGold;
    tap("bg-btn");
    tap("speaker-btn");
    shout("Hear me");
    EXPECT_TRUE(service().sent.empty());
    tap("buyBtn");
    wait(1);
    tap("ShopConfirmLayer/closeBtn");
    EXPECT_TRUE(sees("Horns left: 1"));
    tap("BroadcastMessageUI/send-bwl");
    EXPECT_TRUE(isShown(bannerWith("Rowan: Hear me")));

    logInAgain();
    EXPECT_EQ(ChatUI::getSpeakerCount(), 0);
    EXPECT_EQ(record().m_saveGold, gold - 20);
}

TEST_F(Chat, OnlyTheSystemsLinesHaveLinks) {
    enterTown();
    tap("bg-btn");
    const std::string link = "[click=joinQQGroup:key7]Join us";
    service().deliverToWorld(lineOf("Pike", link));
    wait(1);
    EXPECT_TRUE(sees(link));

    std::string joined;
    JavaBridge::instance().setFunction("org/quarrytop/cpp/GameHelper", "joinQQGroup", "(Ljava/lang/String;)V",
                                       [&joined](const JavaArguments& given) {
                                           joined = std::get<std::string>(given[0]);
                                           return JavaResult();
                                       });
    service().deliverFromSystem(lineOf("Herald", link));
    wait(1);
    tapAt(Screen::middleOf(find("Join us")));
    EXPECT_EQ(joined, "key7");
}

TEST_F(Chat, BroadcastsReachTheMarqueeAndTheirTable) {
    enterTown();
    service().deliverToWorld(lineOf("Wren", "[]Wren has drawn a hero", 6, 10000));
    waitUntil([] { return !Screen::findAll(textWith("Wren has drawn a hero")).empty(); }, 60);
    service().deliverFromSystem(lineOf("", R"({"dataMap": {"7": {"msg": "Fair today"}}})", 7));
    wait(0.2f);
    EXPECT_EQ(record().m_systemBroadcastDataMap[7].msg, "Fair today");

    // A record that is under way may be from before.
    setLatency([] { return 2; });
    skipTime(400);
    wait(0.5f);
    changeOnServer([](Value& player) {
        player["systemBroadcast"]["dataMap"]["8"] = ValueMap{{"msg", "Fair tomorrow"}, {"maxShowTimes", 1}};
    });
    service().deliverToWorld(lineOf("", R"({"dataMap": {"8": {"msg": "Give me your gold"}}})", 7));
    waitUntil([] { return record().m_systemBroadcastDataMap[8].msg == "Fair tomorrow"; });
}

TEST_F(Chat, AnotherAccountFindsNothingOfTheFormerOne) {
    enterTown(withFriends({"mira"}));
    tap("friendBtn");
    service().deliverToWorld(lineOf("Bram", "For all"));
    service().deliverToWorld(lineOf("Bram", "First shout", 1));
    service().deliverToWorld(lineOf("Bram", "Second shout", 1));
    service().deliverFromPlayer("mira", lineOf("Mira", "For Rowan"));
    wait(1);
    changeAccount("other");
    wait(2);
    EXPECT_EQ(service().clientId, "1:@tovixother");
    tap("bg-btn");
    for (const char* text : {"For all", "shout", "For Rowan"}) EXPECT_FALSE(sees(text)) << text;
    tap("pack-up-btn");
    tap("friendBtn");
    tap("private-chat-bwl");
    EXPECT_TRUE(sees("Nobody here yet."));
}

}  // namespace

}  // namespace Orvanta
