#pragma once

#include <functional>
#include <string>

#include "server/pending/BattleReport.h"
#include "server/requests/Done.h"
#include "server/transport/ServerReply.h"

namespace Orvanta {

// The one way of a battle's end to the server: from its own screen, later with whatever the game sends next,
// or at a login. It counts once: before it goes again, the server's record tells whether it has arrived.
class BattleReportUpload {
public:
    using Reader = std::function<void(const std::string& body)>;
    enum class Outcome {
        noneWaits,
        // The server has answered: its record is another one now.
        answered,
        waits,
    };

    // `read` takes the answer, then `done` hears whether the server has the report. Not when it is refused
    // for good, or when the player leaves it for later.
    static void send(const BattleReport& report, const Reader& read, const Done<>& done);
    // One that its screen has left behind. The record has just come.
    static void sendLate(const std::string& record,
                         const std::function<void(Outcome, const ServerReply&)>& done);
    // The server answers all but this one, which keeps everything else from it.
    static void offerToDrop();
};

}  // namespace Orvanta
