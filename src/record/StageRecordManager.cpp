#include "record/StageRecordManager.h"

#include "app/start/ModeFlags.h"
#include "config/StageInfoConfigManager.h"
#include "core/base/FindRecord.h"
#include "core/files/IStreamIO.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/UnsentChoice.h"

namespace Orvanta {

namespace {

constexpr int kSectionsForTesters = 5;
constexpr int kStagesForTesters = 50;

const PlayerScoped kForget([] { StageRecordManager::deleteInstance(); });

const UnsentChoice kChapter(&StageRecordManager::m_curSectionIdx, &StageRecordManager::m_CurSectionDif);
// The map hasn't shown them yet.
const UnsentChoice kUnlocked(&StageRecordManager::m_UnlockStageName, &StageRecordManager::m_UnlockSectionIdx);

}  // namespace

StageRecordManager::StageRecordManager() = default;
StageRecordManager::~StageRecordManager() = default;

void StageRecordManager::loadFromeRecord(IStreamIO& stream, int, int) {
    int count = 0;
    stream >> m_curSectionIdx >> m_CurStageName >> m_MaxUnlockSectionIdx >> m_MaxHardUnlockSectionIdx >>
        m_UnlockStageName >> m_MaxUnlockStageIdx >> count;
    m_stageRecordInfos.clear();
    for (; count > 0; --count) {
        std::string recordId;
        StageRecordInfo info;
        stream >> recordId >> info;
        m_stageRecordInfos.emplace(recordId, info);
    }
    if (isDebugMode) unlockForTesters();
}

void StageRecordManager::saveToRecord(IStreamIO& stream) {
    stream << m_curSectionIdx << m_CurStageName << m_MaxUnlockSectionIdx << m_MaxHardUnlockSectionIdx
           << m_UnlockStageName << m_MaxUnlockStageIdx << static_cast<int>(m_stageRecordInfos.size());
    for (const auto& [recordId, info] : m_stageRecordInfos) stream << recordId << info;
}

void StageRecordManager::unlockFirstStages() {
    for (const char* stage : {"stage0", "stage1"}) unlockStage(stage);
}

void StageRecordManager::unlockForTesters() {
    for (int section = 0; section < kSectionsForTesters; ++section) unlockSection(section);
    for (int stage = 1; stage <= kStagesForTesters; ++stage) unlockStage("stage" + std::to_string(stage));
}

std::string StageRecordManager::getRecordId(const std::string& stageName) const {
    return getRecordIdWithDif(stageName, getCurSectionDif());
}

std::string StageRecordManager::getRecordIdWithDif(const std::string& stageName,
                                                   SectionDifficulty difficulty) const {
    return difficulty == SectionDifficulty::Hard ? stageName + "_Hard" : stageName;
}

StageRecordInfo* StageRecordManager::getStageRecodeInfoByStageId(const std::string& stageName) {
    return getStageRecodeInfoByStageIdWithDif(stageName, getCurSectionDif());
}

StageRecordInfo* StageRecordManager::getStageRecodeInfoByStageIdWithDif(const std::string& stageName,
                                                                        SectionDifficulty difficulty) {
    return findRecord(m_stageRecordInfos, getRecordIdWithDif(stageName, difficulty));
}

void StageRecordManager::unlockStage(const std::string& stageName) {
    unlockStageWithDif(stageName, getCurSectionDif());
}

void StageRecordManager::unlockStageWithDif(const std::string& stageName, SectionDifficulty difficulty) {
    const std::string recordId = getRecordIdWithDif(stageName, difficulty);
    m_stageRecordInfos.emplace(recordId, StageRecordInfo::unlocked(recordId));
}

void StageRecordManager::unlockSection(int sectionIdx) {
    const bool isHard = getCurSectionDif() == SectionDifficulty::Hard;
    (isHard ? m_MaxHardUnlockSectionIdx : m_MaxUnlockSectionIdx) = sectionIdx;
    const SectionInfo* section =
        StageInfoConfigManager::getInstance()->getSectionInfoBySectionIdx(sectionIdx);
    if (section) m_sectionFirstStageUnlockMarks.emplace(section->firstStageName, true);
}

void StageRecordManager::removeSectionFirstStageUnlockStatus(const std::string& stageName) {
    m_sectionFirstStageUnlockMarks.erase(stageName);
}

void StageRecordManager::unlockDoor(const std::string& stageName, const std::string& door) {
    m_stageRecordInfos[getRecordId(stageName)].unlockDoor.push_back(door);
}

void StageRecordManager::addStageRecordInfo(const StageRecordInfo& info) {
    m_stageRecordInfos[info.stageName] = info;
}

bool StageRecordManager::checkStageIsUnlock(const std::string& stageName) const {
    return checkStageIsUnlockWithDif(stageName, getCurSectionDif());
}

bool StageRecordManager::checkStageIsUnlockWithDif(const std::string& stageName,
                                                   SectionDifficulty difficulty) const {
    const StageRecordInfo* record = findRecord(m_stageRecordInfos, getRecordIdWithDif(stageName, difficulty));
    return record && record->enterCount >= 0;
}

bool StageRecordManager::checkStageIsPassWithDif(const std::string& stageName,
                                                 SectionDifficulty difficulty) const {
    const StageRecordInfo* record = findRecord(m_stageRecordInfos, getRecordIdWithDif(stageName, difficulty));
    return record && record->passLevel >= 0;
}

void StageRecordManager::setCurSectionDif(SectionDifficulty difficulty) {
    if (std::exchange(m_CurSectionDif, difficulty) == difficulty) return;
    // The chapter map would unlock them here as it shows them, and may close chapters by that.
    m_UnlockStageName.clear();
    m_UnlockSectionIdx = -1;
}

void StageRecordManager::setCurSectionIdx(int sectionIdx) {
    m_curSectionIdx = sectionIdx;
    GameRecord::getInstance()->save();
}

std::vector<std::string> StageRecordManager::getNextStageName(const std::string& stageName,
                                                              int sectionIdx) const {
    const StageListInfo* stage =
        StageInfoConfigManager::getInstance()->getStageListInfo(sectionOrCurrent(sectionIdx), stageName);
    return stage ? stage->next : std::vector<std::string>();
}

bool StageRecordManager::hasStageInCurSection(const std::string& stageName) const {
    return StageInfoConfigManager::getInstance()->getStageListInfo(m_curSectionIdx, stageName);
}

bool StageRecordManager::checkStageIsMainRoad(const std::string& stageName, int sectionIdx) const {
    return StageInfoConfigManager::getInstance()->checkStageIsMainRoad(stageName,
                                                                       sectionOrCurrent(sectionIdx));
}

int StageRecordManager::checkHasUnlockNextSection(int sectionIdx) const {
    const bool isHard = getCurSectionDif() == SectionDifficulty::Hard;
    const int newest = isHard ? m_MaxHardUnlockSectionIdx : m_MaxUnlockSectionIdx;
    const bool hasNext = newest < StageInfoConfigManager::getInstance()->getSectionCount() - 1;
    return (sectionIdx < 0 ? m_curSectionIdx : sectionIdx) == newest && hasNext ? newest + 1 : -1;
}

std::array<int, 6> StageRecordManager::getSectionRewardStatus(int sectionIdx) {
    const auto* status = findRecord(m_rewardGetStatusMap, sectionIdx);
    return status ? *status : std::array<int, 6>{};
}

void StageRecordManager::setSectionRewardStatus(int sectionIdx, const std::array<int, 6>& status) {
    m_rewardGetStatusMap[sectionIdx] = status;
}

std::array<int, 2> StageRecordManager::getSectionTotalRewardStatus(int sectionIdx) {
    const auto* status = findRecord(m_sectionTotalRewardStatusMap, sectionIdx);
    return status ? *status : std::array<int, 2>{};
}

void StageRecordManager::setSectionTotalRewardStatus(int sectionIdx, const std::array<int, 2>& status) {
    m_sectionTotalRewardStatusMap[sectionIdx] = status;
}

std::string StageRecordManager::getStageInfoFileName(const std::string& stageName, bool useDifficulty) const {
    if (useDifficulty && getCurSectionDif() == SectionDifficulty::Hard) return getRecordId(stageName);
    const StageRecordInfo* record = findRecord(m_stageRecordInfos, getRecordId(stageName));
    return record && record->specialEventId >= 0 ? "specialEvent" : stageName;
}

int StageRecordManager::sectionOrCurrent(int sectionIdx) const {
    return sectionIdx < 0 ? m_curSectionIdx : sectionIdx;
}

}  // namespace Orvanta
