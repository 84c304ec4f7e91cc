#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/base/Singleton.h"
#include "server/pending/BattleReport.h"
#include "server/transport/ServerReply.h"
#include "server/transport/Silence.h"

namespace Orvanta {

class ReplyObject;
class RequestBody;

// Owns the ends of battles until the server is known to have them, and sends those that their screens have
// left behind: with whatever the game sends next, or at a login. Each counts once: after a silence the
// server's record tells first, as `BattleRules` judges it.
class WaitingBattles : public Singleton<WaitingBattles> {
public:
    // Oldest first.
    const std::vector<BattleReport>& list() const { return m_battles; }

    // A battle is won: whatever its screen shows first, it counts.
    void keepVictory(const BattleReport& report);

    // The report of a `ServerRequest`, by its id, while the battle's screen waits for the answer. A newer one
    // of the same screen takes its place.
    int keep(BattleReport report);
    bool contains(int id) const;
    // The body, for the record that the game has now.
    std::string write(int id);
    // For the question whether the report has arrived, once a record has come.
    Silence::Question watch(int id) const;
    // A server that refuses the report, if only for now, doesn't have it.
    void noteAnswer(int id, const ServerReply& reply);
    // The report has arrived.
    void settle(int id);
    // The screen goes on without an answer, or with a refusal.
    void leave(int id, const ServerReply& reply);

    // The game has just taken this record: the reports that it has wait no longer, and what the others have
    // won is shown on it.
    void takeRecord(const ReplyObject& record);

    bool isAnyUnderWay() const;
    bool isAnyLate() const;
    enum class Outcome {
        noneWaits,
        // The server has answered: its record is another one now.
        answered,
        waits,
    };
    using Listener = std::function<void(Outcome, const ServerReply&)>;
    // Sends the first late report, for the record that the game has just taken.
    void sendNext(const Listener& done);
    // The server has refused a victory, or what it belongs to is over. The town says so.
    bool isVictoryLost() const { return m_isVictoryLost; }
    void tellLostVictory();
    // The server answers all but the first late report, which keeps everything else from it.
    void offerToDrop();

    // The player's file.
    void load(const ReplyObject& file);
    void save(RequestBody& file) const;

private:
    BattleReport* find(int id);
    BattleReport* findLate();
    void post(int id, const Listener& done);
    void forget(int id);
    void drop(int id);
    void noteLost(const BattleReport& report);

    std::vector<BattleReport> m_battles;
    int m_lastId = 0;
    bool m_isVictoryLost = false;
};

}  // namespace Orvanta
