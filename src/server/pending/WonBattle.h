#pragma once

#include <map>
#include <string>

namespace Orvanta {

class ReplyObject;

// The report of a won battle, until the server has answered it.
struct WonBattle {
    // Whether the server's record shows that it has arrived.
    bool isIn(const ReplyObject& record) const;

    // The server function; empty when there is none.
    std::string function;
    std::string report;
    // Numbers in the player's record before it. The win changes at least one.
    std::map<std::string, int> before;
};

}  // namespace Orvanta
