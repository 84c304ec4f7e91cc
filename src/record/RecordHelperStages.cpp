#include <algorithm>
#include <cstdlib>

#include "config/StageInfoConfigManager.h"
#include "core/base/FindRecord.h"
#include "core/base/SelfPlay.h"
#include "features/characters/growth/TalentManager.h"
#include "record/RecordHelper.h"
#include "record/StageRecordManager.h"
#include "stages/MainRoad.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

namespace {

constexpr char kFirstStage[] = "stage1";

// One star less for each task that is open. Whoever has won has one.
int starsOf(const StageRecordInfo* record) {
    if (!record) return kMaxStars;
    const auto isOpen = [](const auto& task) { return !task.second.isComplete; };
    const auto open = std::count_if(record->m_tasks.begin(), record->m_tasks.end(), isOpen);
    return std::max(kMaxStars - static_cast<int>(open), 1);
}

// These are won whole or not at all.
bool isWonWhole(const std::string& stageName, const StageRecordInfo& record) {
    const StageInfo* info = StageInfoConfigManager::getInstance()->getStageInfoByStageName(stageName);
    return isCoinStage(*info) || record.stageName == kFirstStage;
}

void tellSession(StageGlobalInfoManager& session, int stars, int formerStars) {
    session.setIsFirstPass(formerStars <= 0);
    session.setIsFirstThreeStarPass(stars >= kMaxStars && formerStars < kMaxStars);
    if (session.getIsFirstThreeStarPass()) TalentManager::getInstance()->incTalentPoint(1);
}

}  // namespace

void RecordHelper::syncStageTmpInfo() {
    StageRecordManager& stages = *StageRecordManager::getInstance();
    stages.setUnlockStageName(m_tmpUnlockStageNames);
    if (m_tmpUnlockSectionIdx >= 0) {
        stages.setUnlockSectionIdx(m_tmpUnlockSectionIdx);
        if (stages.getCurSectionDif() == SectionDifficulty::Hard) {
            stages.setMaxHardUnlockSectionIdx(m_tmpUnlockSectionIdx);
        } else {
            stages.setMaxUnlockSectionIdx(m_tmpUnlockSectionIdx);
        }
    }
    for (const auto& [recordId, pending] : m_tmpStageRecordInfos) {
        if (StageRecordInfo* record = findRecord(stages.m_stageRecordInfos, recordId)) {
            record->copyWithoutTask(pending);
        } else {
            stages.addStageRecordInfo(pending);
        }
    }
}

bool RecordHelper::checkHasUnlockStageAndSection(const std::string& stageName) {
    StageRecordManager& stages = *StageRecordManager::getInstance();
    const bool isPlayTest = playsTape();
    if (!isPlayTest) stageUnlocks(stageName);
    stages.setContinuesWinCount(stages.getContinuesWinCount() + 1);

    StageRecordInfo& pending = pendingStage(stageName);
    StageGlobalInfoManager* session = findStageSession();
    int stars =
        !isPlayTest && playsWholeGame() ? kMaxStars : starsOf(stages.getStageRecodeInfoByStageId(stageName));
    if (session) {
        if (isPlayTest || isWonWhole(stageName, pending)) stars = kMaxStars;
        tellSession(*session, stars, pending.passLevel);
    }
    pending.passLevel = stars;
    return isPlayTest;
}

void RecordHelper::stageUnlocks(const std::string& wonStage) {
    StageRecordManager& stages = *StageRecordManager::getInstance();
    // The map may show another chapter by now.
    const int section = StageInfoConfigManager::getInstance()->findSectionIndexByStageName(wonStage);
    const std::vector<std::string> following = stages.getNextStageName(wonStage, section);
    const bool isMainRoad = stages.checkStageIsMainRoad(wonStage, section);
    for (const std::string& stageName : following) {
        if (stages.checkStageIsUnlock(stageName)) continue;
        m_tmpUnlockStageNames.push_back(stages.getRecordId(stageName));
        stageNewRecord(stageName);
    }
    if (following.empty() && isMainRoad) stageNextSection(section);
    if (isMainRoad && stages.getCurSectionDif() == SectionDifficulty::Normal) {
        stages.setMaxUnlockStageIdx(std::max(stages.getMaxUnlockStageIdx(), numberOfStage(wonStage)));
    }
}

void RecordHelper::stageNextSection(int wonSection) {
    m_tmpUnlockSectionIdx = StageRecordManager::getInstance()->checkHasUnlockNextSection(wonSection);
    if (m_tmpUnlockSectionIdx < 0) return;
    const SectionInfo* section =
        StageInfoConfigManager::getInstance()->getSectionInfoBySectionIdx(m_tmpUnlockSectionIdx);
    if (!section) return;
    m_tmpUnlockStageNames.push_back(section->firstStageName);
    stageNewRecord(section->firstStageName);
}

void RecordHelper::stageNewRecord(const std::string& stageName) {
    const std::string recordId = StageRecordManager::getInstance()->getRecordId(stageName);
    m_tmpStageRecordInfos[recordId] = StageRecordInfo::unlocked(recordId);
}

StageRecordInfo& RecordHelper::pendingStage(const std::string& stageName) {
    StageRecordManager& stages = *StageRecordManager::getInstance();
    const std::string recordId = stages.getRecordId(stageName);
    const auto [entry, isNew] =
        m_tmpStageRecordInfos.try_emplace(recordId, StageRecordInfo::unlocked(recordId));
    const StageRecordInfo* stored = isNew ? stages.getStageRecodeInfoByStageId(stageName) : nullptr;
    if (stored) entry->second = *stored;
    return entry->second;
}

}  // namespace Orvanta
