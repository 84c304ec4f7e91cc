#include "journeys/guild/GuildJourney.h"
#include "journeys/support/Legibility.h"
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
        EXPECT_TRUE(sees(kLongest)) << place.line();
        EXPECT_EQ(Legibility::findCoveredTexts(), std::vector<std::string>()) << place.line();
    }

    static constexpr const char* kLongest = "云山千里沧浪寒夜雨孤灯下故人";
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

TEST_F(LongNames, LeaveThePillageReadable) {
    enterTown();
    tap("soulBtn");
    tap("head-btns-node/4");
    expectReadable();
}

}  // namespace
}  // namespace Orvanta
