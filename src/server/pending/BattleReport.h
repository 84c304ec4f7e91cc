#pragma once

#include <cstdint>
#include <map>
#include <string>

namespace Orvanta {

// How far a ladder or a tower has been climbed. Each course begins anew.
struct BattlePlace {
    int course = 0;
    int step = 0;
};

// The end of a battle, until the server is known to have it. The report says what the battle has brought: ids
// and totals are made from the record that the game has when it goes.
struct BattleReport {
    // Whether the server may have settled at this time what was sent. The game's clock is late by as long as
    // the last record has taken.
    bool isAround(std::int64_t time) const {
        constexpr int kLongestWay = 60, kClockSlack = 15;
        return time > sentAt - kClockSlack && time < sentAt + kLongestWay;
    }

    // The server function.
    std::string function;
    std::string body;
    BattlePlace place;
    // The server's.
    int day = 0;
    // The other player's name.
    std::string opponent;
    // Hidden treasures that were found: the server counts them by the report.
    int treasures = 0;
    // The part of a record that the game shows already: the new stars, and the stages that they open.
    std::string opened;

    // When the report last went; 0 when the server surely doesn't have it.
    int sentAt = 0;
    // By which a record knows the report, as `ReportMarks` says; 0 for none.
    int mark = 0;
    // Traces in the record, for servers that don't keep the marks: the stars of a first or a better win,
    // or else numbers that the battle changes, as they will be after it.
    std::string stage;
    int stars = 0;
    std::map<std::string, int> numbers;

    // The rest is of this run of the game.
    int id = 0;
    // Of the record from which the body was made.
    std::int64_t recordTime = -1;
    // Another phone has won three stars there.
    bool isThreeStarPassKnown = false;
    // The battle's screen has left the report behind: it goes with whatever the game sends next.
    bool isLate = false;
    // Late, and without an answer yet.
    bool isOnItsWay = false;
};

}  // namespace Orvanta
