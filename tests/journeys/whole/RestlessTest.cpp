#include "app/start/GameIniter.h"
#include "core/text/TimeTexts.h"
#include "journeys/support/Agreement.h"
#include "journeys/whole/Crowd.h"
#include "journeys/whole/RestlessPlayer.h"
#include "server/NetWorkTime.h"
#include "server/pending/OpenOrders.h"
#include "support/chooseSeeds.h"
#include "testing/phone/PublisherSdk.h"
#include "testing/server/GameServer.h"

namespace Orvanta {
namespace {

constexpr int kRounds = 6;
constexpr int kGesturesInARound = 70;

class Restless : public Journey, public testing::WithParamInterface<int> {
protected:
    void SetUp() override {
        Journey::SetUp();
        enterTheTown();
        if (GetParam() % 4 >= 2) setLatency(drawLatency);
    }

    virtual void enterTheTown() {
        enterTheTownAs("veteran", [](Value& player) {
            player["curSkillPoint"] = player["maxSkillPoint"] = 60;
            player["materialMap"]["SkillManual"] = 30;
        });
    }

    void enterTheTownAs(const std::string& account, const Preparation& prepare) {
        // A change of account leads to the same one.
        PublisherSdk::instance().tokens = {account};
        enterAs(account, prepare);
        waitForTown();
    }

    // As on the way: a reply may come amid whatever moves, or after a later one.
    static double drawLatency() { return anyOf(std::array{0.03, 0.07, 0.1, 0.15, 0.2, 0.3, 0.5, 1.2}); }

    void TearDown() override {
        for (const std::string& place : player.getPlacesSeen()) log("Has been in " + place);
        Journey::TearDown();
    }

    // For the next gesture.
    void upsetTheServer() {
        constexpr std::array kFaults{"1001",        "1102",        "errorPage",   "badRange",   "slow",
                                     "silent",      "cutOff",      "wrongCipher", "emptyBody",  "emptyReply",
                                     "lacksMember", "lacksMember", "lacksMember", "lacksMember"};
        const std::string fault = happens(0.4) ? anyOf(kFaults) : "";
        if (!fault.empty()) log("The server: " + fault);
        failOnServer("*", fault);
        // A lesson that the record lacks would begin anew.
        for (const char* record : {"loginServer", "getAllRecord"})
            failOnServer(record, fault == "lacksMember" ? "slow" : fault);
    }

    void calmTheServer() {
        for (const char* function : {"*", "loginServer", "getAllRecord"}) failOnServer(function, "");
    }

    void expectTheServersRecordAfterALogin() {
        logInAgain();
        waitForTown();
        expectTheServersRecord();
    }

    void expectTheServersRecord() {
        Value player = onServer();
        EXPECT_EQ(gold(), player["gold"].asInt());
        EXPECT_EQ(copper(), player["copper"].asInt());
        EXPECT_EQ(GameRecord::getUserLevel(), player["teamLevel"].asInt());
        for (const char* kind : {"itemMap", "materialMap", "fragmentMap"})
            for (const auto& [id, count] : player[kind].asMap()) EXPECT_EQ(countOf(id), count.asInt()) << id;
        for (const auto& [id, character] : player["characterEntMap"].asMap()) {
            SCOPED_TRACE("character " + id);
            ASSERT_TRUE(record().m_characterDataMap.contains(std::stoi(id)));
            expectTheServersCharacter(record().m_characterDataMap.at(std::stoi(id)), character);
        }
    }

    static void expectTheServersCharacter(const CharacterData& own, Value character) {
        EXPECT_EQ(own.m_saveStarLevel, character["starLevel"].asInt());
        EXPECT_EQ(own.m_advanceLv, character["advanceLv"].asInt());
        for (const auto& [skill, level] : character["skillMap"].asMap())
            EXPECT_EQ(own.getSkillLevelById(skill), level.asInt()) << skill;
        for (const auto& [slot, piece] : character["equipMap"].asMap()) {
            const auto& pieces = own.m_saveEquipInstanceIdMap;
            const auto worn = pieces.find(static_cast<CharacterEquipType>(std::stoi(slot)));
            EXPECT_EQ(worn == pieces.end() ? -1 : worn->second, piece.asInt()) << "slot " << slot;
        }
    }

    // One answer overtakes the other. Once all have come, the game says by itself what the server does.
    void playOnAJitteryLine() {
        constexpr float kLongestPayment = 100;
        chance.seed(120000 + GetParam());
        setLatency([] { return anyOf(std::array{0.03, 0.1, 0.3, 0.8, 2.0}); });
        for (int round = 0; round < kRounds && !HasFailure(); ++round) {
            for (int gesture = 0; gesture < kGesturesInARound; ++gesture) player.makeGesture();
            // A payment may arrive meanwhile, and its gifts show.
            attempt([this] { player.goHome(); });
            waitUntil([] { return OpenOrders::getInstance()->list().empty(); }, kLongestPayment);
            wait(5);
            expectTheServersRecord();
            expectNothingNewInTheRecord();
        }
    }

    RestlessPlayer player;
};

// Has won his first stages, and can afford little.
class YoungRestless : public Restless {
protected:
    void enterTheTown() override {
        enterTheTownAs("player1", [](Value& player) {
            winStages(player, 3 + GetParam() % 14);
            player["teamLevel"] = 1 + GetParam() * 7 % 25;
            player["gold"] = 20;
            player["copper"] = 500;
            for (const char* lesson : {"guide_completed", "guide_out_gacha"})
                player["guideStatusMap"][lesson] = true;
        });
    }
};

TEST_P(Restless, AlwaysFindsBackToATownThatAnswers) {
    chance.seed(GetParam());
    for (int round = 0; round < kRounds; ++round) {
        for (int gesture = 0; gesture < kGesturesInARound; ++gesture) player.makeGesture();
        player.goHome();
    }
    expectTheServersRecordAfterALogin();
}

TEST_P(Restless, GetsThroughABadDayAtTheServer) {
    chance.seed(~GetParam());
    server().setSilence(4);
    for (int round = 0; round < kRounds; ++round) {
        for (int gesture = 0; gesture < kGesturesInARound; ++gesture) {
            upsetTheServer();
            player.makeGesture();
        }
        calmTheServer();
        player.goHome();
    }
    expectTheServersRecordAfterALogin();
}

// For minutes, hours and days, wherever it is, and from before midnight until after it. The odd seeds wake up
// to a bad day at the server.
TEST_P(Restless, FindsBackHoweverLongItSleeps) {
    const bool isServerUpset = GetParam() % 2 == 1;
    chance.seed(31000 + GetParam());
    server().setSilence(4);
    for (int round = 0; round < kRounds; ++round) {
        for (int gesture = 0; gesture < kGesturesInARound; ++gesture) {
            const auto midnight =
                static_cast<double>(getNetworkTimeAtTotay(24, 0, 0) - NetWorkTime::getTime());
            if (isServerUpset) upsetTheServer();
            if (happens(0.04)) skipTime(anyOf(std::array{600.0, 9 * 3600.0, 3 * 86400.0, midnight + 2}));
            player.makeGesture();
        }
        calmTheServer();
        player.goHome();
    }
    expectTheServersRecordAfterALogin();
}

// The publisher's SDK asks for a login at any moment, and the phone sleeps on the way back, too.
TEST_P(Restless, FindsBackHoweverOftenItIsLoggedOut) {
    chance.seed(70000 + GetParam());
    server().setSilence(4);
    for (int round = 0; round < kRounds; ++round) {
        for (int gesture = 0; gesture < kGesturesInARound; ++gesture) {
            if (GetParam() % 2 == 1) upsetTheServer();
            if (happens(0.03)) {
                log("The publisher: logs out");
                PublisherSdk::instance().refusedLogins = 1;
                GameIniter::getInstance()->relogin("");
                if (happens(0.5)) player.pause();
                if (happens(0.3)) skipTime(anyOf(std::array{600.0, 9 * 3600.0}));
            }
            player.makeGesture();
        }
        calmTheServer();
        player.goHome();
    }
    expectTheServersRecordAfterALogin();
}

TEST_P(Restless, AgreesWithTheServerOnAJitteryLine) {
    playOnAJitteryLine();
}

TEST_P(YoungRestless, AgreesWithTheServerOnAJitteryLine) {
    playOnAJitteryLine();
}

// The odd seeds have a bad day at the server, too.
TEST_P(Restless, KeepsAnEveningThatOthersCross) {
    constexpr int kRoundsAmongOthers = 2;
    const bool isServerUpset = GetParam() % 2 == 1;
    chance.seed(5000 + GetParam());
    server().setSilence(4);
    gatherCrowd();
    logInAgain();
    waitForTown();
    for (int round = 0; round < kRoundsAmongOthers; ++round) {
        for (int gesture = 0; gesture < kGesturesInARound; ++gesture) {
            if (happens(0.25)) letSomebodyAct();
            if (isServerUpset) upsetTheServer();
            player.makeGesture();
        }
        calmTheServer();
        player.goHome();
    }
    expectTheServersRecordAfterALogin();
}

TEST_P(Restless, HasTheServersRecordHoweverHastyItIs) {
    constexpr std::array kWindows{"charBtn",   "skillBtn", "skillBtn",  "petBtn",   "soulBtn",
                                  "shenqiBtn", "bagBtn",   "dhammaBtn", "talentBtn"};
    chance.seed(9000 + GetParam());
    for (int round = 0; round < kRounds && !HasFailure(); ++round) {
        const char* window = anyOf(kWindows);
        if (!isShown(window)) tap("buttomZoomBtn");
        wait(0.5f);
        tap(window);
        wait(1.5f);
        failOnServer("*", happens(0.5) ? "slow" : "");
        for (int gesture = 0; gesture < kGesturesInARound; ++gesture) player.makeGesture();
        wait(4);
        failOnServer("*", "");
        player.goHome();
        wait(4);
        expectTheServersRecord();
        expectNothingNewInTheRecord();
    }
}

INSTANTIATE_TEST_SUITE_P(Seeds, Restless, testing::ValuesIn(chooseSeeds(3)));
INSTANTIATE_TEST_SUITE_P(Seeds, YoungRestless, testing::ValuesIn(chooseSeeds(3)));

}  // namespace
}  // namespace Orvanta
