#include "journeys/guild/GuildJourney.h"
#include "journeys/support/Legibility.h"
#include "modes/pve/PveMainScene.h"
#include "testing/Townsfolk.h"
#include "testing/server/OtherPlayers.h"

namespace Orvanta {
namespace {

// Everybody has as wide a name as the game allows. That no text runs into another one, each step checks.
class LongNames : public GuildJourney {
protected:
    void SetUp() override {
        GuildJourney::SetUp();
        for (const Townsperson& person : kTownsfolk) rename(person.account);
        rename(kOther);
        rename(kVeteran);
    }
    void rename(const std::string& account) {
        changeOnServer([](Value& player) { player["recordName"] = kLongest; }, account);
    }

    void expectReadable(Place place = Place::current()) {
        EXPECT_TRUE(sees(kLongest) || sees(kInTwoLines)) << place.line();
        EXPECT_EQ(Legibility::findCoveredTexts(), std::vector<std::string>()) << place.line();
    }

    static constexpr const char* kLongest = "云山千里沧浪寒夜雨孤灯下故人";
    // Where one line would be too small to be read.
    static constexpr const char* kInTwoLines = "云山千里沧浪寒\n夜雨孤灯下故人";
};

TEST_F(LongNames, LeaveFriendsAndMailReadable) {
    ASSERT_EQ(callAs("bram", "addFriend", {{"to_ac", kVeteran}}), "done");
    enterTown([](Value& player) {
        sendMail(player, {"Thanks", "From all of us.", kLongest, "Gold_Coin:1"});
    });
    tap("friendBtn");
    expectReadable();
    for (const char* button : {"notice-bwl", "add-friend-bwl"}) {
        tap(button);
        expectReadable();
        tap("close-bwl");
    }
    tap("close-btn");
    tap("mailBtn");
    expectReadable();
}

TEST_F(LongNames, LeaveTheGuildReadable) {
    foundOtters({"juno"});
    enterTown();
    enterYard();
    openTabBy("guanliBtnDoor");
    expectReadable();
    tap("1-btn");
    expectReadable();
}

TEST_F(LongNames, AreReadableThemselvesInTheMineTheRankingsAndTheChat) {
    enterTown([](Value& player) { player["friends"]["torin"]["req_time"] = 0; });
    tap("bg-btn");
    typeInto("input-textfield", "Hello");
    tap("send-bwl");
    expectReadable();
    look("chat");
    tap("pack-up-btn");
    tapInWorld("jinkuangDoor");
    waitFor("mine1");
    wait(2);
    EXPECT_TRUE(sees(kInTwoLines));
    expectReadable();
    look("mine");
    topWindow()->closeWindow();
    wait(1);
    tap("rankBtn");
    wait(3);
    expectReadable();
    look("ranks");
    topWindow()->closeWindow();
    wait(1);
    PveMainScene::jumpToThisScene(PVE_BOSS_TAB);
    waitFor("rank-btn");
    wait(3);
    expectReadable();
    look("boss");
}

TEST_F(LongNames, LeaveThePillageReadable) {
    enterTown();
    tap("soulBtn");
    tap("head-btns-node/4");
    expectReadable();
}

}  // namespace
}  // namespace Orvanta
