#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace Orvanta {

class ReplyObject;

// How far a ladder or a tower has been climbed. Each course begins anew.
struct BattlePlace {
    int course = 0;
    int step = 0;
};

// The end of a battle, until the server is known to have it. It says what the battle has brought: ids and
// totals are made from the record that the game has when it goes.
struct BattleReport {
    // Where the server doesn't number its reports: whether this record has it.
    bool isIn(const ReplyObject& record) const;

    // The server function.
    std::string function;
    std::string body;
    BattlePlace place;
    int day = 0;
    // The other player's name.
    std::string opponent;
    // Hidden ones that were found: the server counts them by the report.
    int treasures = 0;
    // What the game shows already: the part of a record with the new stars, and the stages that they open.
    std::string opened;

    // When it last went; 0 when the server surely doesn't have it.
    int sentAt = 0;
    // Its number among the reports of this phone that carry counters.
    int mark = 0;
    // Of a first or a better win the new stars tell `isIn`, of the rest numbers that the battle changes, as
    // they will be after it.
    std::string stage;
    int stars = 0;
    std::map<std::string, int> numbers;

    // The rest is of this run of the game.
    int id = 0;
    std::int64_t recordTime = -1;
    // By another phone.
    bool isThreeStarPassKnown = false;
    // Its screen has left it behind: it goes with whatever the game sends next.
    bool isLate = false;
};

}  // namespace Orvanta
