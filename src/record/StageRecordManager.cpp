#include "record/StageRecordManager.h"

namespace Orvanta {

void StageRecordManager::loadFromeRecord(IStreamIO&, int, int) {
    NOT_BUILT("StageRecordManager::loadFromeRecord");
}

void StageRecordManager::saveToRecord(IStreamIO&) {
    NOT_BUILT("StageRecordManager::saveToRecord");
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
    const auto record = m_stageRecordInfos.find(getRecordIdWithDif(stageName, difficulty));
    return record == m_stageRecordInfos.end() ? nullptr : &record->second;
}

std::string StageRecordManager::getStageInfoFileName(const std::string& stageName,
                                                     bool withDifficulty) const {
    if (withDifficulty && getCurSectionDif() == SectionDifficulty::Hard) return stageName + "_Hard";
    const auto record = m_stageRecordInfos.find(getRecordId(stageName));
    const bool hasEvent = record != m_stageRecordInfos.end() && record->second.specialEventId >= 0;
    return hasEvent ? "specialEvent" : stageName;
}

}  // namespace Orvanta
