#include "server/pending/WaitingProgress.h"

#include <algorithm>

#include "core/base/FindRecord.h"
#include "features/activities/missions/MissionManager.h"
#include "record/json/DescribeRecord.h"
#include "record/json/JsonCreator.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/parsers/Reply.h"
#include "record/json/parsers/ServerRecordSteps.h"
#include "server/pending/BattleReport.h"
#include "server/pending/CacheWebserversData.h"
#include "server/pending/OpenOrders.h"
#include "server/record/RecordWatch.h"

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

template <>
RecordFields<WaitingProgress> describe() {
    return {{"achMap", &WaitingProgress::m_tmpCacheAchMap},
            {"statisMap", &WaitingProgress::m_tmpCacheStatisticsMap},
            {"counters", &WaitingProgress::m_counters},
            {"dayMissionMap", &WaitingProgress::m_dayMissions},
            {"dayCounts", &WaitingProgress::m_dayCounts},
            {"dayMark", &WaitingProgress::m_dayMark},
            {"dayEnd", &WaitingProgress::m_dayEnd},
            {"nextDay", &WaitingProgress::m_nextDay},
            {"nextDaySince", &WaitingProgress::m_nextDaySince}};
}

namespace {

constexpr char kTreasures[] = "statistics_findTreasureTimes";

bool isAsFar(int counter, int other) {
    return counter == other;
}

// By the part of a mission that an upload tells.
bool isAsFar(const Mission& mission, const Mission& other) {
    return mission.processCount == other.processCount && mission.m_isComplete == other.m_isComplete &&
           mission.m_isClaimed == other.m_isClaimed;
}

template <class Map>
void forgetEqual(Map& waiting, const Map& delivered) {
    std::erase_if(waiting, [&](const auto& entry) {
        const auto found = delivered.find(entry.first);
        return found != delivered.end() && isAsFar(found->second, entry.second);
    });
}

// Both phones have counted for the same achievement.
void addUpFeats(const std::map<std::string, int>& counters, std::map<int, Mission>& waiting) {
    for (const auto& [counter, achievement] : kFeats) {
        const int* total = findRecord(counters, std::string(counter));
        for (int type = achievement; total && type < achievement + 3; ++type) {
            Mission* known = MissionManager::getInstance()->getUnclaimedMissionByType(type);
            if (!known || known->isComplete() || known->processCount >= *total) continue;
            known->isComplete(*total);
            waiting[type] = *known;
        }
    }
}

void applyAchievements(std::map<int, Mission>& waiting) {
    for (auto& [type, achievement] : waiting)
        if (const Mission* known = findRecord(MissionManager::getInstance()->m_allAchievementMap, type))
            WaitingProgress::advance(achievement, *known);
    coverMembers(JsonCreator::getAchMapJson(waiting));
}

// Statistics lie in the record one by one.
void applyCounters(const std::map<std::string, int>& waiting) {
    RequestBody counters;
    for (const auto& [name, total] : waiting) counters.add(name.c_str(), total);
    coverMembers(counters.text());
}

}  // namespace

WaitingProgress& WaitingProgress::change() {
    CacheWebserversData::getInstance()->saveInNextTurn();
    return *getInstance();
}

std::string WaitingProgress::writeAchievements() {
    return m_tmpCacheAchMap.empty() ? "" : JsonCreator::getAchMapJson(m_tmpCacheAchMap);
}

void WaitingProgress::readAchievements(const std::string& body) {
    Reply(body).read("achMap", m_tmpCacheAchMap);
}

std::string WaitingProgress::writeCounters() {
    const SharedCounts::Counts counters = getCounters();
    return counters.empty() ? "" : JsonCreator::getStatisticsMapJson(m_counters.number(counters));
}

std::string WaitingProgress::writeDayMissions() {
    return m_dayMissions.empty() ? "" : JsonCreator::getDayMissionJson(m_dayMissions);
}

// The server counts payments by itself, and may know of one more.
std::map<std::string, int> WaitingProgress::getCounters() const {
    std::map<std::string, int> counters = m_tmpCacheStatisticsMap;
    if (!OpenOrders::getInstance()->list().empty() || !RecordWatch::getInstance()->isSure())
        counters.erase("statistics_chargeTimes");
    return counters;
}

void WaitingProgress::sendWith(BattleReport& report, bool isOld) {
    SharedCounts::Counts told;
    if (!isOld)
        told = getCounters();
    else if (report.treasures > 0)
        told[kTreasures] = m_counters.heard[kTreasures] + report.treasures;
    report.body = JsonCreator::setCounters(report.body, m_counters.number(told));
    report.mark = m_counters.m_lastMark;
    send(report.body);
}

void WaitingProgress::send(const std::string& body) {
    const Reply told(body);
    told.read("statisMap", m_counters.sent, {});
    m_dayCounts.sent.clear();
    m_dayMark = m_counters.sent.empty() ? 0 : m_counters.m_lastMark;
    for (const auto& [id, mission] : told.get<std::map<std::string, Mission>>("dayMissionMap"))
        m_dayCounts.sent[id] = mission.processCount;
}

void WaitingProgress::withdraw() {
    m_counters.sent.clear();
    m_dayCounts.sent.clear();
}

void WaitingProgress::settle(const std::string& body) {
    const Reply told(body);
    forgetEqual(m_tmpCacheAchMap, told.get<std::map<int, Mission>>("achMap"));
    if (const auto counters = told.get<std::map<std::string, int>>("statisMap"); !counters.empty()) {
        forgetEqual(m_tmpCacheStatisticsMap, counters);
        m_counters.settle();
    }
    if (const auto missions = told.get<std::map<std::string, Mission>>("dayMissionMap"); !missions.empty()) {
        forgetEqual(m_dayMissions, missions);
        m_dayCounts.settle();
    }
}

void WaitingProgress::takeRecord(const ReplyObject& record) {
    m_counters.takeRecord(record, m_tmpCacheStatisticsMap);
    addUpFeats(m_tmpCacheStatisticsMap, m_tmpCacheAchMap);
    applyAchievements(m_tmpCacheAchMap);
    applyCounters(m_tmpCacheStatisticsMap);
    change();
}

void WaitingProgress::load(const ReplyObject& file) {
    *this = WaitingProgress();
    file.read("progress", *this);
}

void WaitingProgress::save(RequestBody& file) const {
    file.add("progress", *this);
}

void WaitingProgress::advance(Mission& mission, const Mission& other) {
    mission.processCount = std::max(mission.processCount, other.processCount);
    mission.percent = std::max(mission.percent, other.percent);
    mission.m_isComplete |= other.m_isComplete;
    mission.m_isClaimed |= other.m_isClaimed;
}

}  // namespace Orvanta
