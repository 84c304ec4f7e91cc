#include "server/pending/ReportMarks.h"

#include <functional>
#include <random>

#include "core/base/FindRecord.h"
#include "record/GameRecord.h"
#include "record/StringDefine.h"
#include "record/json/DescribeRecord.h"
#include "record/json/parsers/Reply.h"

namespace Orvanta {

template <>
RecordFields<ReportMarks> describe() {
    return {{"phone", &ReportMarks::m_phone}, {"last", &ReportMarks::m_last}};
}

namespace {

using Steps = ReportMarks::Steps;

constexpr char kStep[] = "guide_reportOf_";

bool isMark(const Steps::value_type& step) {
    return step.first.starts_with(kStep);
}

Steps readMarks(const ReplyObject& known) {
    if (!known || !known.json().IsObject()) return {};
    auto steps = known.get<Steps>(StringDefine::RC_GUIDE_STATUS_MAP);
    std::erase_if(steps, std::not_fn(isMark));
    return steps;
}

}  // namespace

int ReportMarks::next() {
    if (m_phone.empty()) m_phone = kStep + std::to_string(std::random_device()());
    return m_last == 1 ? 2 : 1;
}

// The whole of it: a server may drop what isn't told.
Steps ReportMarks::describe(int mark) const {
    Steps steps = m_steps;
    for (const int own : {1, 2}) steps[nameStep(own)] = own == mark;
    steps.merge(Steps(GameRecord::getInstance()->m_guideStatusMap));
    return steps;
}

Steps ReportMarks::addTo(Steps steps) const {
    steps.merge(Steps(m_steps));
    return steps;
}

void ReportMarks::take(const ReplyObject& known) {
    m_steps = readMarks(known);
    if (const int mark = find(m_steps)) m_last = mark;
    // Uploads of the tutorial may wait for days, and would take back a later report's.
    std::erase_if(GameRecord::getInstance()->m_guideStatusMap, isMark);
}

std::optional<bool> ReportMarks::isIn(const ReplyObject& record, int mark) const {
    const Steps steps = readMarks(record);
    if (mark == 0) return std::nullopt;
    if (const int present = find(steps)) return present == mark;
    // It was the first of this phone, and the server keeps those of others.
    return m_last == 0 && !steps.empty() ? std::optional(false) : std::nullopt;
}

// 0 also where both are finished: that server takes no step back.
int ReportMarks::find(const Steps& steps) const {
    const auto isDone = [&](int mark) {
        const bool* step = findRecord(steps, nameStep(mark));
        return step && *step;
    };
    if (isDone(1) == isDone(2)) return 0;
    return isDone(1) ? 1 : 2;
}

}  // namespace Orvanta
