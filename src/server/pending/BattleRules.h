#pragma once

#include <functional>
#include <string>

#include "server/pending/BattleReport.h"
#include "server/transport/Silence.h"

namespace Orvanta {

// What is special about the battles that one server function hears of.
struct BattleRules {
    static const BattleRules& of(const std::string& function);

    // What can still be done about one, by the record that the game has just taken.
    enum class State { open, counted, over };
    State stateOf(const BattleReport& report) const;

    bool isDefeat = false;
    // They tell whether it has arrived.
    bool carriesCounters = false;
    // The ladder or tower that it belongs to: whoever has come further there has it behind him.
    std::function<BattlePlace()> findPlace = {};
    std::function<bool(const BattleReport&)> isBehind = {};
    // Who sends it again only learns how things stand.
    bool mayComeTwice = false;
    // The next day nobody can tell whether it has arrived, and it would count once more.
    bool isOfTheDay = false;
    // What no record shows: another function's answer tells whether it has arrived.
    std::function<Silence(const BattleReport&)> arrival = {};
    // For a record that has changed since.
    std::function<std::string(const BattleReport&)> renew = {};
};

}  // namespace Orvanta
