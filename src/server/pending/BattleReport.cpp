#include "server/pending/BattleReport.h"

#include "record/json/DescribeRecord.h"

namespace Orvanta {

template <>
RecordFields<BattlePlace> describe() {
    return {{"course", &BattlePlace::course}, {"step", &BattlePlace::step}};
}

template <>
RecordFields<BattleReport> describe() {
    return {{"function", &BattleReport::function}, {"body", &BattleReport::body},
            {"place", &BattleReport::place},       {"day", &BattleReport::day},
            {"opponent", &BattleReport::opponent}, {"treasures", &BattleReport::treasures},
            {"opened", &BattleReport::opened},     {"sentAt", &BattleReport::sentAt},
            {"mark", &BattleReport::mark},         {"stage", &BattleReport::stage},
            {"stars", &BattleReport::stars},       {"numbers", &BattleReport::numbers}};
}

// The game's clock is late by as long as the last record has taken.
bool BattleReport::isAround(std::int64_t time) const {
    constexpr int kLongestWay = 60, kClockSlack = 15;
    return time > sentAt - kClockSlack && time < sentAt + kLongestWay;
}

}  // namespace Orvanta
