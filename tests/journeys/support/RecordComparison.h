#pragma once

#include <set>
#include <string>

namespace Orvanta {

class ServersPlayer;

// Watches in each journey that game and server are of one mind: whenever a deed goes out, the game's record
// says what the server's does. It doesn't while the game can't know better: before an answer, after a lost
// one, and when a test or another player has changed something there. The next record ends that.
class RecordComparison {
public:
    explicit RecordComparison(ServersPlayer& player) : m_serversPlayer(player) {}

    void beforeCall(const std::string& function, const std::string& session);
    // Answers the call's number.
    int afterCall(const std::string& session);
    // The game has read its answer.
    void onAnswer(int call) { m_unheard.erase(call); }
    void onRecord(const std::string& session);
    void stop() { m_isStopped = true; }
    // The server's record would tell the game something.
    bool hasNews(const std::string& session) const;

private:
    void compare(const std::string& function, const std::string& session) const;

    ServersPlayer& m_serversPlayer;
    // The player's file when the game last had to do with it.
    std::string m_player;
    int m_lastCall = 0;
    // The calls that have changed it, without the game's knowledge; 0 are all others.
    std::set<int> m_unheard = {0};
    bool m_isStopped = false;
};

}  // namespace Orvanta
