#include "server/pending/WaitingDayMissions.h"

#include <cstdint>
#include <utility>

#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/base/SecondsOfDay.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/parsers/Reply.h"
#include "server/NetWorkTime.h"
#include "server/pending/WaitingProgress.h"
#include "server/pending/forgetDelivered.h"

namespace Orvanta {
namespace {

SharedCounts::Counts countsOf(const WaitingDayMissions::Missions& missions) {
    SharedCounts::Counts counts;
    for (const auto& [id, mission] : missions) counts[id] = mission.processCount;
    return counts;
}

}  // namespace

void WaitingDayMissions::noteAdvance(const std::string& id, const Mission& mission, int dayEnd) {
    m_missions[id] = mission;
    m_dayEnd = dayEnd;
}

void WaitingDayMissions::countForNextDay(int type, int count, int dayEnd) {
    m_missions.clear();
    const int time = static_cast<int>(NetWorkTime::getTime());
    const auto dayOf = [dayEnd](std::int64_t moment) { return (moment - dayEnd) / kSecondsOfDay; };
    if (dayOf(time) != dayOf(m_nextDaySince)) m_nextDay.clear();
    if (m_nextDay.empty()) m_nextDaySince = time;
    m_nextDay[type] = clampedSum(m_nextDay[type], count);
}

void WaitingDayMissions::takeRecord(const ReplyObject& record, Missions& missions, int dayEnd) {
    // Yesterday's would count as today's.
    if (std::exchange(m_dayEnd, dayEnd) != dayEnd) {
        m_missions.clear();
        m_counts = {};
    }
    const SharedCounts::Counts present = countsOf(missions);
    SharedCounts::Counts totals = countsOf(m_missions);
    const auto hasArrived = WaitingProgress::getInstance()->hasSentArrived(record);
    m_counts.takeRecord(present, hasArrived.value_or(m_counts.isSentIn(present)), totals);
    for (auto& [id, progress] : m_missions) {
        Mission* mission = findRecord(missions, id);
        if (!mission) continue;
        progress.processCount = totals[id];
        mission->advance(progress);
        // Which counts no further than it has to.
        mission->isComplete(mission->processCount);
        progress = *mission;
    }
}

std::map<int, int> WaitingDayMissions::takeCountsFor(int dayEnd) {
    auto counts = std::exchange(m_nextDay, {});
    if (m_nextDaySince < clampedDifference(dayEnd, kSecondsOfDay)) counts.clear();
    return counts;
}

void WaitingDayMissions::send(const Missions& told) {
    m_counts.sent = countsOf(told);
}

void WaitingDayMissions::settle(const Missions& delivered) {
    if (delivered.empty()) return;
    forgetDelivered(m_missions, delivered, &Mission::isAsFar);
    m_counts.settle();
}

void WaitingDayMissions::load(const ReplyObject& progress) {
    progress.read("dayMissionMap", m_missions)
        .read("dayCounts", m_counts)
        .read("dayEnd", m_dayEnd)
        .read("nextDay", m_nextDay)
        .read("nextDaySince", m_nextDaySince);
}

void WaitingDayMissions::save(RequestBody& progress) const {
    progress.add("dayMissionMap", m_missions, "dayCounts", m_counts, "dayEnd", m_dayEnd, "nextDay", m_nextDay,
                 "nextDaySince", m_nextDaySince);
}

}  // namespace Orvanta
