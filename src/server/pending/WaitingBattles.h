#pragma once

#include <functional>
#include <string>

#include "server/pending/BattleReport.h"
#include "server/transport/ServerReply.h"
#include "server/transport/Silence.h"

namespace Orvanta {

class ReplyObject;

// The one way of all battles' ends to the server. A `ServerRequest` keeps its report in
// `CacheWebserversData` while its screen waits for the answer; one that is left behind goes with whatever the
// game sends next, or at a login. Each counts once: after a silence the server's record tells first.
class WaitingBattles {
public:
    // A battle is won: whatever its screen shows first, it counts.
    static void keepVictory(const BattleReport& report);
    // Answers its id. A newer report of the same screen takes its place.
    static int keep(BattleReport report);
    // The body, for the record that the game has now.
    static std::string write(int id);
    // For the question whether it has arrived, once a record has come.
    static Silence::Question watch(int id);
    // A server that refuses it, if only for now, doesn't have it.
    static void noteAnswer(int id, const ServerReply& reply);
    // It has arrived.
    static void settle(int id);
    // Its screen goes on without an answer, or with a refusal.
    static void leave(int id, const ServerReply& reply);
    static bool contains(int id);

    // The game has just taken this record: those that it has wait no longer.
    static void takeRecord(const ReplyObject& record);

    static bool isAnyUnderWay();
    static bool isAnyLate();
    enum class Outcome {
        noneWaits,
        // The server has answered: its record is another one now.
        answered,
        waits,
    };
    // Sends the first late one, for the record that the game has just taken.
    static void sendNext(const std::function<void(Outcome, const ServerReply&)>& done);
    // When the server has refused one, or what it belongs to is over, the town says so.
    static void tellLostVictory();
    // The server answers all but this one, which keeps everything else from it.
    static void offerToDrop();
};

}  // namespace Orvanta
