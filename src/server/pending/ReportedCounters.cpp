#include "server/pending/ReportedCounters.h"

#include <algorithm>
#include <random>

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
    return {{"heard", &ReportedCounters::heard},
            {"sent", &ReportedCounters::sent},
            {"phone", &ReportedCounters::m_phone},
            {"reports", &ReportedCounters::m_lastMark}};
}

namespace {

using Counts = SharedCounts::Counts;

constexpr char kCounter[] = "statistics_";
constexpr char kMark[] = "statistics_reportsOf_";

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

// Nothing where no report of any phone has left its number.
std::optional<bool> isMarkIn(const Counts& counters, const std::string& phone, int mark) {
    const auto phones = counters.lower_bound(kMark);
    if (phones == counters.end() || !phones->first.starts_with(kMark)) return std::nullopt;
    return valueIn(counters, phone) >= mark;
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
    return std::ranges::all_of(sent, [&](const auto& count) {
        return count.first.starts_with(kMark) || valueIn(present, count.first) >= count.second;
    });
}

void SharedCounts::settle() {
    for (const auto& [name, count] : std::exchange(sent, {})) heard[name] = count;
}

Counts ReportedCounters::number(Counts counters) {
    if (m_phone.empty()) m_phone = kMark + std::to_string(std::random_device()());
    counters[m_phone] = ++m_lastMark;
    return counters;
}

void ReportedCounters::takeRecord(const ReplyObject& record, Counts& waiting) {
    const Counts present = readCounters(record);
    const bool hasArrived = isMarkIn(present, m_phone, m_lastMark).value_or(isSentIn(present));
    const Counts former = waiting;
    SharedCounts::takeRecord(present, hasArrived, waiting);
    for (const auto& [name, total] : former)
        if (std::ranges::count(kFeats, name, &Feat::counter) == 0)
            waiting[name] = std::max(total, valueIn(present, name));
}

std::optional<bool> ReportedCounters::hasTaken(int mark, const ReplyObject& record) const {
    return isMarkIn(readCounters(record), m_phone, mark);
}

}  // namespace Orvanta
