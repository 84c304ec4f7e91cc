#include "server/pending/WaitingProgress.h"

#include <functional>

#include "core/base/FindRecord.h"
#include "features/activities/missions/MissionManager.h"
#include "record/StringDefine.h"
#include "record/json/JsonCreator.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/parsers/Reply.h"
#include "record/json/parsers/ServerRecordSteps.h"
#include "server/pending/BattleReport.h"
#include "server/pending/CacheWebserversData.h"
#include "server/pending/OpenOrders.h"
#include "server/pending/forgetDelivered.h"
#include "server/record/RecordWatch.h"

namespace Orvanta {

namespace {

constexpr char kTreasures[] = "statistics_findTreasureTimes";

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
            achievement.advance(*known);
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
    return counters.empty() ? "" : JsonCreator::getStatisticsMapJson(counters);
}

std::string WaitingProgress::writeDayMissions() {
    const auto& missions = m_dayMissions.list();
    return missions.empty() ? "" : JsonCreator::getDayMissionJson(missions);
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
    report.mark = m_marks.next();
    report.body = JsonCreator::setProgress(report.body, told, m_marks.describe(report.mark));
    send(report.body, report.mark);
}

void WaitingProgress::send(const std::string& body, int mark) {
    const Reply told(body);
    m_sentMark = mark;
    told.read("statisMap", m_counters.sent, {});
    m_dayMissions.send(told.get<WaitingDayMissions::Missions>("dayMissionMap"));
}

void WaitingProgress::withdraw() {
    m_counters.sent.clear();
    m_dayMissions.withdraw();
}

void WaitingProgress::settle(const std::string& body) {
    const Reply told(body);
    if (told.object(StringDefine::RC_GUIDE_STATUS_MAP)) m_marks.take(told);
    forgetDelivered(m_tmpCacheAchMap, told.get<std::map<int, Mission>>("achMap"), &Mission::isAsFar);
    if (const auto counters = told.get<std::map<std::string, int>>("statisMap"); !counters.empty()) {
        forgetDelivered(m_tmpCacheStatisticsMap, counters, std::equal_to());
        m_counters.settle();
    }
    m_dayMissions.settle(told.get<WaitingDayMissions::Missions>("dayMissionMap"));
}

void WaitingProgress::takeRecord(const ReplyObject& record) {
    m_counters.takeRecord(record, hasSentArrived(record), m_tmpCacheStatisticsMap);
    m_marks.take(record);
    addUpFeats(m_tmpCacheStatisticsMap, m_tmpCacheAchMap);
    applyAchievements(m_tmpCacheAchMap);
    applyCounters(m_tmpCacheStatisticsMap);
    change();
}

void WaitingProgress::load(const ReplyObject& file) {
    *this = WaitingProgress();
    const ReplyObject progress = file.object("progress");
    progress.read("achMap", m_tmpCacheAchMap)
        .read("statisMap", m_tmpCacheStatisticsMap)
        .read("counters", m_counters)
        .read("marks", m_marks)
        .read("sentMark", m_sentMark);
    m_dayMissions.load(progress);
}

void WaitingProgress::save(RequestBody& file) const {
    RequestBody progress;
    progress.add("achMap", m_tmpCacheAchMap, "statisMap", m_tmpCacheStatisticsMap, "counters", m_counters,
                 "marks", m_marks, "sentMark", m_sentMark);
    m_dayMissions.save(progress);
    JsonAllocator& allocator = file.document().GetAllocator();
    file.document().AddMember("progress", JsonValue(progress.document(), allocator), allocator);
}

}  // namespace Orvanta
