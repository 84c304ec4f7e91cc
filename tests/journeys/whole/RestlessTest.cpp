#include "journeys/whole/RestlessPlayer.h"
#include "testing/phone/PublisherSdk.h"
#include "testing/server/GameServer.h"

namespace Orvanta {
namespace {

constexpr int kRounds = 6;
constexpr int kGesturesInARound = 70;

// RESTLESS_SEEDS=200 plays more of them.
int countSeeds() {
    const char* wanted = std::getenv("RESTLESS_SEEDS");
    return wanted ? std::atoi(wanted) : 3;
}

class Restless : public RestlessPlayer, public testing::WithParamInterface<int> {
protected:
    void SetUp() override {
        RestlessPlayer::SetUp();
        // A change of account leads to the same one.
        PublisherSdk::instance().tokens = {"veteran"};
        enterAs("veteran");
        waitForTown();
    }

    void TearDown() override {
        for (const std::string& place : getPlacesSeen()) log("Has been in " + place);
        RestlessPlayer::TearDown();
    }

    void expectTheServersRecordAfterALogin() {
        logInAgain();
        waitForTown();
        Value player = onServer();
        EXPECT_EQ(record().m_saveGold, player["gold"].asInt());
        EXPECT_EQ(record().m_saveCopper, player["copper"].asInt());
        EXPECT_EQ(GameRecord::getUserLevel(), player["teamLevel"].asInt());
        for (const char* kind : {"itemMap", "materialMap"})
            for (const auto& [id, count] : player[kind].asMap())
                EXPECT_EQ(record().getItemInfoItemCount(id), count.asInt()) << id;
    }
};

TEST_P(Restless, AlwaysFindsBackToATownThatAnswers) {
    seed(GetParam());
    for (int round = 0; round < kRounds; ++round) {
        for (int gesture = 0; gesture < kGesturesInARound; ++gesture) makeGesture();
        goHome();
    }
    expectTheServersRecordAfterALogin();
}

TEST_P(Restless, GetsThroughABadDayAtTheServer) {
    constexpr std::array kFaults{"1001",        "1102",        "errorPage",   "badRange",   "slow",
                                 "silent",      "cutOff",      "wrongCipher", "emptyBody",  "emptyReply",
                                 "lacksMember", "lacksMember", "lacksMember", "lacksMember"};
    seed(~GetParam());
    server().setSilence(4);
    for (int round = 0; round < kRounds; ++round) {
        for (int gesture = 0; gesture < kGesturesInARound; ++gesture) {
            const std::string fault = happens(0.4) ? anyOf(kFaults) : "";
            if (!fault.empty()) log("The server: " + fault);
            failOnServer("*", fault);
            makeGesture();
        }
        failOnServer("*", "");
        goHome();
    }
    expectTheServersRecordAfterALogin();
}

INSTANTIATE_TEST_SUITE_P(Seeds, Restless, testing::Range(0, countSeeds()));

}  // namespace
}  // namespace Orvanta
