#pragma once

#include <functional>
#include <initializer_list>
#include <map>
#include <string>

#include "server/pending/BattleReport.h"
#include "server/transport/Silence.h"

namespace Orvanta {

class ReplyObject;

// The peculiarities of the battles that one server function hears of. The function's own file has an object
// that adds it to the list of all ends of battles:
//     const BattleRules::Rows kBattles{{"towerFightSuccess", {.findPlace = findFloor}}};
struct BattleRules {
    using Table = std::map<std::string, BattleRules>;
    struct Rows {
        Rows(std::initializer_list<Table::value_type> rows);
    };
    // By their functions.
    static const Table& all();
    static const BattleRules& of(const std::string& function);

    // What can still be done about a battle, by the server's record.
    enum class State { open, counted, over };
    State judge(const BattleReport& report, const ReplyObject& record) const;

    bool isDefeat = false;
    // The report tells what a stage has brought, and counters. Its mark tells whether it has arrived.
    bool hasYield = false;
    // On the ladder or tower that the battle belongs to: whoever has come further has it behind him.
    std::function<BattlePlace()> findPlace = {};
    std::function<bool(const BattleReport&)> isBehind = {};
    // The next day nobody can tell whether the report has arrived, and it would count once more.
    bool isOfTheDay = false;
    // No record shows the battle, but the answer of another function.
    std::function<Silence(const BattleReport&)> arrival = {};
    // The body, for a record that has changed since.
    std::function<std::string(const BattleReport&)> renew = {};
};

}  // namespace Orvanta
