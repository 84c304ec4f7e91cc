#include "server/pending/BattleReport.h"

#include <algorithm>

#include "record/json/DescribeRecord.h"
#include "record/json/parsers/Reply.h"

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

bool BattleReport::isIn(const ReplyObject& record) const {
    if (!stage.empty()) {
        const ReplyObject won = record.object("recordInfos").object(stage.c_str());
        return won && won.get("passLevel", -1) >= stars;
    }
    return !numbers.empty() && std::ranges::all_of(numbers, [&](const auto& number) {
        return record.get(number.first.c_str(), number.second - 1) == number.second;
    });
}

}  // namespace Orvanta
