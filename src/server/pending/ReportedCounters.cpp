#include "server/pending/ReportedCounters.h"

#include <algorithm>

#include "core/base/ClampedNumbers.h"
#include "record/json/DescribeRecord.h"
#include "record/json/parsers/Reply.h"

namespace Orvanta {

template <>
RecordFields<SharedCounts> describe() {
    return {{"heard", &SharedCounts::heard}, {"sent", &SharedCounts::sent}};
}

template <>
RecordFields<ReportedCounters> describe() {
    return {{"heard", &ReportedCounters::heard}, {"sent", &ReportedCounters::sent}};
}

namespace {

using Counts = SharedCounts::Counts;

constexpr char kCounter[] = "statistics_";

int valueIn(const Counts& counts, const std::string& name) {
    const auto count = counts.find(name);
    return count == counts.end() ? 0 : count->second;
}

Counts readCounters(const ReplyObject& record) {
    Counts counters;
    if (!record.json().IsObject()) return counters;
    for (const auto& member : record.json().GetObject())
        if (const std::string name = member.name.GetString(); name.starts_with(kCounter))
            counters[name] = record.get(name.c_str(), 0);
    return counters;
}

}  // namespace

void SharedCounts::takeRecord(const Counts& present, bool hasSentArrived, Counts& waiting) {
    if (hasSentArrived) settle();
    for (auto& [name, total] : waiting)
        total = clampedSum(valueIn(present, name), clampedDifference(total, valueIn(heard, name)));
    heard = present;
    sent.clear();
}

bool SharedCounts::isSentIn(const Counts& present) const {
    return std::ranges::all_of(
        sent, [&](const auto& count) { return valueIn(present, count.first) >= count.second; });
}

void SharedCounts::settle() {
    for (const auto& [name, count] : std::exchange(sent, {})) heard[name] = count;
}

void ReportedCounters::takeRecord(const ReplyObject& record, std::optional<bool> hasSentArrived,
                                  Counts& waiting) {
    const Counts present = readCounters(record);
    const Counts former = waiting;
    SharedCounts::takeRecord(present, hasSentArrived.value_or(isSentIn(present)), waiting);
    for (const auto& [name, total] : former)
        if (std::ranges::count(kFeats, name, &Feat::counter) == 0)
            waiting[name] = std::max(total, valueIn(present, name));
}

}  // namespace Orvanta
