#include "player/rules/askForDueFunctions.h"

#include <algorithm>

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "server/record/RecordWatch.h"

namespace Orvanta {
namespace {

bool isDue(FuncUIType function) {
    const GameRecord& record = *GameRecord::getInstance();
    const FuncUnlockData* condition = findRecord(ConfigDataManager::getInstance()->m_funcUnlockMap, function);
    if (!condition || record.getFuncIsUnlock(function)) return false;
    if (condition->unlockLevel >= 1) return record.m_teamLevel >= condition->unlockLevel;
    return StageRecordManager::getInstance()->checkStageIsUnlockWithDif(condition->unlockStage,
                                                                        SectionDifficulty::Normal);
}

}  // namespace

void askForDueFunctions() {
    if (std::ranges::any_of(kOpenedByServer, isDue)) RecordWatch::getInstance()->noteOld();
}

}  // namespace Orvanta
