#pragma once

#include <functional>
#include <memory>
#include <random>
#include <string>

#include "journeys/support/MissingChildren.h"
#include "journeys/support/Player.h"
#include "record/GameRecord.h"
#include "testing/server/ServerCall.h"

namespace Orvanta {

class DirectLink;
class GameApplication;
class GameServer;

// Accounts as the server knows them: these two, and the townsfolk, such as "juno".
inline constexpr const char* kVeteran = "@tovixveteran";
inline constexpr const char* kOther = "@tovixother";

// What the game knows of the player.
GameRecord& record();
int gold();
int copper();
// Of an item.
int countOf(const std::string& itemId);
int teamPower();
// Something waits behind the buttons of this key.
bool hasNotice(const std::string& key);

// Changes a player's record on the server.
using Preparation = std::function<void(Value& player)>;
// The record of one who has won so many stages, with three stars each.
void winStages(Value& player, int count);
// And of one on this floor of the tower, from 0 on, with these in the team: their ids, whether they may still
// be changed, and their health.
using Climbers = std::vector<std::tuple<int, bool, int>>;
void climbTo(Value& player, int floor, int best,
             const Climbers& team = {{-1, true, 1}, {-1, true, 1}, {-1, true, 1}});

// A file in the place of the package's, for game and server.
void put(const std::string& name, const std::string& text);

// The finger of a player who fights, for `Battle.h`.
struct FightingHand {
    // Empty while nothing is held.
    std::string control;
    double nextLook = 0;
    // Seconds between two looks; a skilled player watches all the time.
    float reactionTime = 0;
};

// The whole game on a fresh device, as `play` starts it, with the stand-in server in the same process and
// stopped clocks. The game starts once in a process, so each journey needs its own, as ctest gives it.
class Journey : public Player {
public:
    Journey();
    ~Journey() override;
    void SetUp() override;
    void TearDown() override;

    void launch();
    // On a device that has seen the prologue: from the launch to the first scene behind the login.
    void enterAs(const std::string& account, const Preparation& prepare = nullptr);
    // Leaves the title screen by its buttons, and waits for the next scene.
    void logIn();
    // Back to the title screen, as when the publisher's SDK asks for it.
    void logOut();
    void logInAgain();
    // The server's record has changed meanwhile.
    void logInWith(const Preparation& change);
    void changeAccount(const std::string& account);
    // Who the next login is.
    void chooseAccount(const std::string& account);
    void skipPrologue();
    // Plays in a process of its own; `launch` then finds the device and the server as that run left them.
    void inEarlierRun(const std::function<void()>& play);

    // One of "commonFloatFactor.json", for the server at once and for the game from its next login on.
    void changeNumber(const std::string& id, double value);
    // For game and server alike, without a frame for each moment.
    void skipTime(double seconds);
    void skipDays(int days) { skipTime(days * 24 * 3600.0); }

    GameServer& server() { return *m_server; }
    // "1001", "silent", "cutOff:2" ..., as `ServerFault` reads them; "" ends it.
    void failOnServer(const std::string& function, const std::string& fault);
    int countCalls(const std::string& function) const;
    // How long each answer is on its way, in seconds; null: none is.
    void setLatency(std::function<double()> draw);
    // The record of the present account, or of another one. The game learns of changes as the server tells
    // them.
    Value onServer(const std::string& account = "");
    void changeOnServer(const Preparation& change, const std::string& account = "");

    // Hazel, the account "other": a second player who has come as far as the veteran.
    void bringHazel();
    // What another player's game would ask the server for, meanwhile. Answers "done", or the text or else the
    // code of the refusal. Not for who is logged in: it would end their session.
    std::string callAs(const std::string& account, const std::string& function, const ValueMap& request = {});
    // The same for what no game can ask for.
    std::string actAs(const std::string& account, const std::function<void(ServerCall&)>& deed);

    // For tests that ask the servers by themselves, without the windows that pay and credit: the game's
    // record parts from theirs.
    void askWithoutWindows();
    // The server's record would tell the game something.
    bool hasNews() const;

    // A report of something missing that has these words in it doesn't fail the test.
    void expectMissing(const std::string& words) { m_expectedMissing.push_back(words); }

    // Plays, and at each layout that is built meanwhile also without one of its children after the other.
    void tryWithoutEachChild(const std::function<void()>& play);

    void nextFrame() override;
    // How long the next frames are; null: all alike.
    void setFrames(std::function<float()> drawLength) { m_drawFrameLength = std::move(drawLength); }

    FightingHand fightingHand;
    // For `Chance.h`.
    std::mt19937 chance;

protected:
    // Between the game and the server.
    DirectLink& link() { return *m_link; }

private:
    void startServer();
    void endGame();
    void expectTapsToCount();

    std::unique_ptr<GameServer> m_server;
    std::unique_ptr<DirectLink> m_link;
    std::unique_ptr<GameApplication> m_game;
    MissingChildren m_missingChildren;
    std::string m_account = "player1";
    std::function<float()> m_drawFrameLength;
    int m_framesHeld = 0;
    std::set<std::string> m_missing;
    std::vector<std::string> m_expectedMissing;
};

// The one that is under way. The functions beside this file play parts of it.
Journey& journey();

// Until it is on top, and at rest.
template <class Window>
void waitForWindow(Place place = Place::current()) {
    journey().waitUntil([] { return topWindow<Window>() != nullptr; }, Player::kPatience, place);
    journey().wait(1);
}

// In the town, past the tutorial, with every function open and enough of everything.
class Veteran : public Journey {
public:
    void SetUp() override {
        Journey::SetUp();
        enterAs("veteran");
    }
};

}  // namespace Orvanta
