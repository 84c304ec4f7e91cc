/*
 * Keeps the day's missions, vitality and chest marks, for a day that either the server or the
 * offline game defines. Reports of what the player did arrive through the onAdd handlers and end
 * in addCheckFinish, which advances the missions of one type. Online, progress is also noted in
 * WaitingProgress, and m_refreshTime tells which day it belongs to. The config has to be loaded
 * before a save, since loading the save cuts the chest marks to the known chests and may begin a
 * day from the mission table.
 */
#include "features/activities/missions/DayMissionManager.h"

#include "app/platform/analytics/umengadapter.h"
#include "config/reading/TableFiles.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/base/SecondsOfDay.h"
#include "core/files/ResourceFiles.h"
#include "core/text/TimeTexts.h"
#include "engine/base/Clock.h"
#include "engine/io/FileUtils.h"
#include "features/activities/activities/ActivityRecord.h"
#include "record/PlayerScoped.h"
#include "record/json/parsers/Reply.h"
#include "record/json/save/JsonArchive.h"
#include "server/NetWorkTime.h"
#include "server/functions/WebServersCustom.h"
#include "server/pending/WaitingProgress.h"
#include "server/transport/SingleRequest.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

// These names are the keys of the save: changing one loses what players have stored under it. The
// first differs from its member's name.
template <>
std::vector<json::ArchiveField<DayMissionManager>> json::archiveFields() {
    return {
        {"m_dayMissionRecordInfo", &DayMissionManager::m_dayMissions},
        {"m_lastRandomTime", &DayMissionManager::m_lastRandomTime},
        {"m_vitality", &DayMissionManager::m_vitality},
        {"m_hasGetChestRecord", &DayMissionManager::m_hasGetChestRecord},
    };
}

namespace {

constexpr int kNormalStagesType = 800001;
constexpr int kMostVitality = 100;
constexpr char kSaveSection[] = "DayMissionManager";

const Fields<DayMissionChestCfg> kChestFields{
    {"rewards", &DayMissionChestCfg::rewards},
    {"active", &DayMissionChestCfg::active, kMostVitality},
};

// The instance is emptied and not deleted, because the config tables live in it too.
const PlayerScoped kForget([] { DayMissionManager::getInstance()->forgetPlayer(); });

}  // namespace

void DayMissionManager::loadDayMissionConfig() {
    forEachObject("data/mission/dayMission.json", [this](const JsonValue& object) {
        Mission mission;
        mission.loadConfig(object);
        // A mission without an id is skipped, and of two with the same id the first stays.
        if (!mission.id.empty()) m_missionTable.emplace(mission.id, mission);
    });
    JsonDocument chests;
    if (parseJson(FileUtils::instance().readFile("data/mission/dayMissionChest.json"), chests))
        loadChests(chests);
}

void DayMissionManager::loadChestInfoConfig(const JsonValue& config, const char* key) {
    if (const JsonValue* list = JsonReader::find(config, key)) loadChests(*list);
}

void DayMissionManager::loadChests(const JsonValue& list) {
    if (!list.IsArray()) return;
    m_chests.clear();
    forEachObject(list,
                  [this](const JsonValue& object) { kChestFields.read(object, m_chests.emplace_back()); });
    // Only an empty list of marks is sized here, so marks that were loaded earlier survive a
    // change of the chests.
    if (m_hasGetChestRecord.empty()) m_hasGetChestRecord.resize(m_chests.size());
}

void DayMissionManager::loadOnlineRecord(const JsonValue& record) {
    // A missing vitality counts as 0, while missing chest marks or a missing refresh time leave
    // the present ones. The refresh time must be set before the waiting progress is taken, which
    // is matched against it.
    JsonReader::getValueByKey(record, "dayMissionMap", m_dayMissions);
    m_vitality = JsonReader::getInt(record, "daymission_vitality", 0);
    if (const JsonValue* marks = JsonReader::find(record, "daymission_chestClaimed");
        marks && marks->IsArray()) {
        m_hasGetChestRecord.clear();
        for (const JsonValue& mark : marks->GetArray()) m_hasGetChestRecord.push_back(mark.IsTrue());
    }
    m_refreshTime = JsonReader::getInt(record, "daymission_fresh_time", m_refreshTime);
    takeWaitingProgress(record);
}

// What the server hasn't heard of yet, also from before the game's start.
void DayMissionManager::takeWaitingProgress(const JsonValue& record) {
    if (isOfflineVer()) return;
    WaitingDayMissions& waiting = WaitingProgress::change().m_dayMissions;
    waiting.takeRecord(ReplyObject(record), m_dayMissions, m_refreshTime);
    // Counts that were put off until this day now go through the usual path, so they can complete
    // missions.
    for (const auto& [type, count] : waiting.takeCountsFor(m_refreshTime)) addCheckFinish(type, count);
}

void DayMissionManager::gernerateDayMissionRecord(bool force) {
    constexpr int kFirstHour = 3;
    if (!isOfflineVer()) return;
    // A day lasts from 3:00 to 3:00, whenever it was begun. Begun at 20:00, it is stamped 3:00 of
    // that date, so at 2:59 the next morning it still holds and at 3:00 it is replaced.
    if (!force && m_lastRandomTime >= 0 && static_cast<long>(now()) - m_lastRandomTime < kSecondsOfDay)
        return;
    m_lastRandomTime = static_cast<long>(getTimeAtTotay(kFirstHour, 0, 0));
    m_vitality = 0;
    m_dayMissions = m_missionTable;
    // The number of marks stays; each goes back to unclaimed.
    m_hasGetChestRecord.assign(m_hasGetChestRecord.size(), false);
}

void DayMissionManager::loadFromJson(JsonDocument& document) {
    json::JsonArchive().load_from_key(document, kSaveSection, this);
    // setHasGetChest may have left spare marks in the save; those beyond the last chest are cut.
    if (m_hasGetChestRecord.size() > m_chests.size()) m_hasGetChestRecord.resize(m_chests.size());
    gernerateDayMissionRecord(false);
}

void DayMissionManager::saveToJson(JsonDocument& document) const {
    json::JsonArchive().save_to_key(document, kSaveSection, this);
}

void DayMissionManager::forgetPlayer() {
    m_dayMissions.clear();
    m_hasGetChestRecord.clear();
    m_vitality = m_refreshTime = 0;
    // A negative time makes the next offline check begin a new day without waiting.
    m_lastRandomTime = -1;
}

bool DayMissionManager::needRefreshData() const {
    // Before the first record the time is 0, which also counts as over, so the first request can
    // go out.
    return m_refreshTime < NetWorkTime::getTime();
}

bool DayMissionManager::reqRefreshData() {
    // No request goes out while the day still runs or when no turn is given. The callback holds
    // the turn, which keeps it until the answer.
    const auto turn = needRefreshData() ? SingleRequest::begin("day's missions") : nullptr;
    if (!turn) return false;
    const auto take = [this, turn](bool isOk, const JsonDocument& reply, const std::string&) {
        turn->noteAnswer();
        if (isOk) {
            // The record comes first, so that the notices and the observers already see the new
            // day.
            loadOnlineRecord(reply);
            NoticeManager::getInstance()->updateDMNotice();
        }
        notify(&IDayMissionObserver::OBS_OnRefreshDayMissionData, isOk);
    };
    WebServersCustom::reqManualEx("refreshDayMission", {}, take, false);
    return true;
}

Mission* DayMissionManager::getDayMissionRecordByKey(const std::string& id) {
    return findRecord(m_dayMissions, id);
}

void DayMissionManager::queueUpload(const std::string& id, const Mission& mission) const {
    // The refresh time goes along to tie the progress to its day.
    if (!isOfflineVer()) WaitingProgress::change().m_dayMissions.noteAdvance(id, mission, m_refreshTime);
}

bool DayMissionManager::addCheckFinish(int type, int count) {
    // The server's day is over but the new missions aren't here yet: the count is kept for them
    // instead of advancing the old ones. A refresh time of 0 means no day is known, and then the
    // count is applied directly.
    if (!isOfflineVer() && m_refreshTime > 0 && needRefreshData()) {
        WaitingProgress::change().m_dayMissions.countForNextDay(type, count, m_refreshTime);
        return false;
    }
    bool isLastComplete = false;
    for (auto& [id, mission] : m_dayMissions) {
        if (mission.m_type != type) continue;
        const bool wasComplete = mission.isComplete();
        const int before = mission.processCount;
        // This call with a number is what moves processCount, as the comparison below relies on.
        // clampedSum keeps a large count from overflowing.
        isLastComplete = mission.isComplete(clampedSum(before, count));
        if (mission.processCount > before) queueUpload(id, mission);
        // Only the step from incomplete to complete is logged and announced; a mission that was
        // complete before stays quiet.
        if (wasComplete || !isLastComplete) continue;
        umengadapter::logEvent("DayMissionInfo", id);
        NoticeManager::getInstance()->completeDM(id);
    }
    return isLastComplete;
}

void DayMissionManager::onAddPassNormalLvlTimes(int count) {
    // Unlike the other handlers, this one passes the count on to the activities as well.
    ActivityRecord::getInstance()->onAddPassNormalLvlTimes(count);
    addCheckFinish(kNormalStagesType, count);
}

void DayMissionManager::hadClaimedMission(const std::string& id) {
    Mission* mission = getDayMissionRecordByKey(id);
    if (!mission) return;
    // Marked before it is queued, so that the claim is part of what is noted. An unknown id
    // changes nothing.
    mission->m_isClaimed = true;
    queueUpload(id, *mission);
}

void DayMissionManager::addVitality(int vitality) {
    // 90 and 20 give 100, not 110.
    m_vitality = std::min(clampedSum(m_vitality, vitality), kMostVitality);
}

DayMissionChestCfg& DayMissionManager::getChestInfo(int index) {
    constexpr unsigned kLargestIndex = 100000;
    constexpr std::size_t kLastChest = 3;
    // A negative index turns into a huge unsigned number, so -1 lands on place 3, as does any
    // index above 100000. Other places past the end are added with default values.
    const std::size_t place = static_cast<unsigned>(index) > kLargestIndex ? kLastChest : index;
    if (place >= m_chests.size()) m_chests.resize(place + 1);
    return m_chests[place];
}

int DayMissionManager::getMaxChestActive() const {
    // Starting from 1 keeps the result above zero even without chests.
    int most = 1;
    for (const DayMissionChestCfg& chest : m_chests) most = std::max(most, chest.active);
    return most;
}

bool DayMissionManager::hasGetChest(unsigned index) const {
    // An index past the marks counts as unclaimed.
    return index < m_hasGetChestRecord.size() && m_hasGetChestRecord[index];
}

void DayMissionManager::setHasGetChest(unsigned index) {
    constexpr std::size_t kSpareMarks = 10;
    // Grows with room to spare: index 4 on four marks makes 14, the new ones unclaimed.
    if (index >= m_hasGetChestRecord.size()) m_hasGetChestRecord.resize(index + kSpareMarks);
    m_hasGetChestRecord[index] = true;
}

}  // namespace Orvanta
