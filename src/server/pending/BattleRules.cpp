#include "server/pending/BattleRules.h"

#include <algorithm>

#include "core/base/FindRecord.h"
#include "engine/base/Missing.h"
#include "record/json/parsers/Reply.h"
#include "server/NetWorkTime.h"
#include "server/pending/WaitingProgress.h"

namespace Orvanta {
namespace {

// Filled while the program's objects are built, in any order.
BattleRules::Table& table() {
    static BattleRules::Table rows;
    return rows;
}

// Where the server doesn't keep the reports' marks.
bool hasLeftTraces(const BattleReport& report, const ReplyObject& record) {
    if (!report.stage.empty()) {
        const ReplyObject won = record.object("recordInfos").object(report.stage.c_str());
        return won && won.get("passLevel", -1) >= report.stars;
    }
    return !report.numbers.empty() && std::ranges::all_of(report.numbers, [&](const auto& number) {
        return record.get(number.first.c_str(), number.second - 1) == number.second;
    });
}

}  // namespace

BattleRules::Rows::Rows(std::initializer_list<Table::value_type> rows) {
    table().insert(rows);
}

const BattleRules::Table& BattleRules::all() {
    return table();
}

const BattleRules& BattleRules::of(const std::string& function) {
    static const BattleRules none;
    const BattleRules* rules = findRecord(table(), function);
    // Nobody could tell whether such a report has arrived: it would count twice.
    if (!rules) reportMissing("No rules for the battles of \"" + function + '"');
    return rules ? *rules : none;
}

BattleRules::State BattleRules::judge(const BattleReport& report, const ReplyObject& record) const {
    const bool isSent = report.sentAt > 0;
    const bool isSameDay = report.day == getServerDay();
    if (hasYield) {
        const auto isMarkIn = WaitingProgress::getInstance()->hasTaken(report.mark, record);
        return isSent && isMarkIn.value_or(hasLeftTraces(report, record)) ? State::counted : State::open;
    }
    if (isOfTheDay && isSent && !isSameDay) return State::counted;
    if (!findPlace) return State::open;
    const BattlePlace present = findPlace();
    // Each day counts the courses anew.
    if (isSameDay && present.course != report.place.course) return State::over;
    if (present.step < report.place.step) return State::over;
    if (present.step == report.place.step && !(isBehind && isBehind(report))) return State::open;
    return isSent ? State::counted : State::over;
}

}  // namespace Orvanta
