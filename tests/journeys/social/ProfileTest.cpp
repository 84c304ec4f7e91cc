#include "battle/actors/entity/EntityObject.h"
#include "battle/world/drama/DramaManager.h"
#include "config/ConfigDataManager.h"
#include "engine/io/FileUtils.h"
#include "engine/ui/TextField.h"
#include "features/social/chat/ChatBody.h"
#include "features/social/profile/RenameLayer.h"
#include "features/social/ranks/OnlineFakePlayerMgr.h"
#include "journeys/social/SocialJourney.h"

namespace Orvanta {
namespace {

class Profile : public SocialJourney {
protected:
    void openProfile() { tapAt(Screen::middleOf(find("headNode"))); }
    void tryName(const std::string& name) {
        find<TextField>("rename").setString("");
        typeInto("rename", name);
        tap("okNode");
    }
};

TEST_F(Profile, ShowsTheRecordAndTakesAnotherHead) {
    enterTown();
    openProfile();
    EXPECT_EQ(textOf("idText"), "Rowan");
    EXPECT_EQ(numberOf("levelText2"), GameRecord::getUserLevel());
    EXPECT_EQ(numberOf("scoreText2"), teamPower());
    EXPECT_TRUE(isShown("charEnt"));
    scrollTo("powerLabel");
    EXPECT_TRUE(sees("Chapter "));
    tap("title-tab");
    tap("title-tab");
    EXPECT_TRUE(isShown("power-total-add-richlabel"));
    tap("info-tab");
    scrollTo("headIconNode");
    tap("headIconNode");
    tap("icon4");
    tap("confirmBtn");
    EXPECT_EQ(record().getPlayerHeadIconIdx(), 4);

    logInAgain();
    wait(2);
    tap("bg-btn");
    typeInto("input-textfield", "New look");
    tap("send-bwl");
    EXPECT_EQ(ChatBody::decode(service().sent.back().body).sender.headIconIndex, 4);
}

TEST_F(Profile, OpensWithoutHeadIconsAndWithoutALeader) {
    enterTown();
    ConfigDataManager::getInstance()->m_headIconVec.clear();
    record().m_characterDataMap.clear();
    openProfile();
    EXPECT_EQ(textOf("idText"), "Rowan");
    EXPECT_FALSE(isShown("ProfileLayer/charEnt"));
    tap("headIconNode");
    EXPECT_FALSE(isShown("icon0"));
    tap("cancelBtn");
}

TEST_F(Profile, AWornTitleIsSeenByOthersInTheirTown) {
    enterTown([](Value& player) {
        player["UserTitle"] = ValueMap{{"titles", ValueList{"riverWarden"}}, {"curTitle", "riverWarden"}};
    });
    changeAccount("other");
    const OnlineFakePlayerMiniInfo* shown =
        OnlineFakePlayerMgr::getInstance()->getPlayerMiniInfo("main", kVeteran);
    ASSERT_TRUE(shown);
    EXPECT_EQ(shown->title, "River Warden");
}

TEST_F(Profile, RenamesForFreeThenForGold) {
    callAs(kVeteran, "requestJoinGuild", {{"id", "OpenGate"}});
    enterTown([](Value& player) {
        withFriends({"bram", "mira"})(player);
        player["changedRecordName"] = 0;
        player["gold"] = 150;
    });
    openProfile();
    tap("gaimingBtn");
    for (const auto& [name, refusal] : {std::pair{"", "too short"},
                                        {"Rowan", "your name already"},
                                        {"a b", "no spaces"},
                                        {"Mira", "is taken"}}) {
        tryName(name);
        EXPECT_TRUE(sees(refusal));
    }
    tryName("a外挂");
    EXPECT_EQ(find<TextField>("rename").getString(), "");
    tap("diceBtn");
    EXPECT_NE(find<TextField>("rename").getString(), "");

    tryName("Ash");
    EXPECT_EQ(textOf("idText"), "Ash");
    EXPECT_EQ(textOf("idNode"), "Ash");
    EXPECT_EQ(gold(), 150);
    wait(1);
    std::vector<std::string> told;
    for (const ChatService::Sent& message : service().sent) told.push_back(message.to);
    EXPECT_EQ(told, (std::vector{onServer()["guildChatId"].asString(), std::string("1:bram"),
                                 std::string("1:mira")}));

    tap("gaimingBtn");
    tryName("Birch");
    EXPECT_EQ(gold(), 50);
    tap("gaimingBtn");
    tryName("Cedar");
    EXPECT_FALSE(topWindow<RenameLayer>());
    logInAgain();
    EXPECT_EQ(textOf("idNode"), "Birch");
    EXPECT_EQ(gold(), 50);
}

TEST_F(Profile, ATypedNameOutlivesANap) {
    enterTown([](Value& player) { player["changedRecordName"] = 0; });
    openProfile();
    tap("gaimingBtn");
    typeInto("rename", "Ash");
    changeOnServer([](Value& player) { player["changedRecordName"] = 1; });
    skipTime(400);
    wait(3);
    EXPECT_EQ(find<TextField>("rename").getString(), "RowanAsh");
    EXPECT_TRUE(sees("100"));
    tap("okNode");
    EXPECT_EQ(textOf("idText"), "RowanAsh");
}

TEST_F(Profile, ADramaAsksForANameAndGoesOnWithIt) {
    enterTown();
    FileUtils::instance().writeFile(
        "naming.txt",
        "world.showRenameUI() holdOn:0.1\nworldGuide.waitEventFree(\"changeNameHide\") holdOn:100");
    DramaManager::getGlobalDramaManager()->startPlayWorldDrama("naming.txt");
    waitFor("rename");
    EXPECT_FALSE(isShown("NameNode/closeBtn"));
    EXPECT_NE(find<TextField>("rename").getString(), "Rowan");
    wait(2);
    EXPECT_TRUE(isDramaPlaying());
    tryName("Ash");
    waitUntil([] { return !isDramaPlaying(); });
    EXPECT_EQ(textOf("idNode"), "Ash");
}

TEST_F(Profile, OfAFigureInTheTownOpensByTaps) {
    enterTown(withFriends(
        {"bram", "fern", "juno", "lark", "mira", "odo", "pike", "sela", "torin", "wren", kOther}));
    const Target figure(
        "another player",
        [](Node& node) {
            const auto* entity = dynamic_cast<EntityObject*>(&node);
            return entity && entity->getIsCanBeTouch() && Screen::isInSight(node);
        },
        Place::current());
    touchAt({250, 140});
    slideTo({950, 140}, 0.3f);
    lift();
    const Target view = "viewBtn";
    for (int tries = 0; tries < 20 && !isShown(view); ++tries) {
        touchAt(Screen::middleOf(waitFor(figure, 120)) + Vec2(0, 12));
        lift();
    }
    tapHastily(view);
    waitFor("scoreText2");
    EXPECT_FALSE(isShown("add-friend-btn"));
}

}  // namespace

}  // namespace Orvanta
