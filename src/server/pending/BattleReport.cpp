#include "server/pending/BattleReport.h"

#include <algorithm>

#include "core/text/TextHelpers.h"
#include "record/json/parsers/Reply.h"

namespace Orvanta {
namespace {

bool hasNumber(ReplyObject record, const std::string& place, int number) {
    std::vector<std::string> names = splitToStringVector(place, "/");
    const std::string last = names.back();
    names.pop_back();
    for (const std::string& name : names) record = record.object(name.c_str());
    return record && record.get(last.c_str(), number - 1) == number;
}

}  // namespace

bool BattleReport::isIn(const ReplyObject& record) const {
    if (!stage.empty()) {
        const ReplyObject won = record.object("recordInfos").object(stage.c_str());
        return won && won.get("passLevel", -1) >= stars;
    }
    return !numbers.empty() && std::ranges::all_of(numbers, [&](const auto& entry) {
        return hasNumber(record, entry.first, entry.second);
    });
}

}  // namespace Orvanta
