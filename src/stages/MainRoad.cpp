#include "stages/MainRoad.h"

#include "config/StageInfoConfigManager.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"

namespace Orvanta {

int numberOfStage(const std::string& stageName) {
    const std::size_t digit = stageName.find_first_of("0123456789");
    return digit == std::string::npos ? 0 : std::atoi(stageName.c_str() + digit);
}

std::string stageOfRecordId(const std::string& recordId) {
    return recordId.substr(0, recordId.find("_Hard"));
}

const StageInfo& chapterStage(const std::string& stageName) {
    return *StageInfoConfigManager::getInstance()->getStageInfoByStageName(stageName, true);
}

bool hasFile(const StageInfo& stage) {
    return !stage.mapMapping.empty();
}

bool isCoinStage(const StageInfo& stage) {
    return stage.simpleInfo.stageType == "coin";
}

bool isHeldByLevel(const StageInfo& stage) {
    return GameRecord::getUserLevel() < stage.simpleInfo.unlockLevel;
}

bool isHardChosen() {
    return StageRecordManager::getInstance()->getCurSectionDif() == SectionDifficulty::Hard;
}

int starsOfStage(const std::string& stageName) {
    const StageRecordInfo* record = StageRecordManager::getInstance()->getStageRecodeInfoByStageId(stageName);
    return record ? std::max(record->passLevel, 0) : 0;
}

const SectionInfo* findChapter(int chapter) {
    return StageInfoConfigManager::getInstance()->getSectionInfoBySectionIdx(chapter);
}

int newestChapter() {
    const StageRecordManager& records = *StageRecordManager::getInstance();
    const int reached =
        isHardChosen() ? records.getMaxHardUnlockSectionIdx() : records.getMaxUnlockSectionIdx();
    return std::clamp(reached, -1, StageInfoConfigManager::getInstance()->getSectionCount() - 1);
}

bool isChapterOpen(int chapter) {
    return chapter >= 0 && chapter <= newestChapter();
}

}  // namespace Orvanta
