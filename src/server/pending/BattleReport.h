#pragma once

#include <map>
#include <string>

namespace Orvanta {

class ReplyObject;

// The report of a battle's end, until the server has answered it.
struct BattleReport {
    // Whether the server's record shows that it has arrived.
    bool isIn(const ReplyObject& record) const;

    // The server function; empty when there is none.
    std::string function;
    std::string body;
    // Of a first or a better win the new stars tell that: another phone of the player may have changed all
    // else meanwhile.
    std::string stage;
    int stars = 0;
    // What the game shows already: the part of a record with these stars, and the stages that they open.
    std::string opened;
    // Of the rest numbers that the battle changes, as they will be after it. "duelData/pveDuelCoin" lies
    // deeper in the record.
    std::map<std::string, int> numbers;
    // Its screen has left it behind: it goes with whatever the game sends next.
    bool isLate = false;
};

}  // namespace Orvanta
