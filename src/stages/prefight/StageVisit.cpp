#include "stages/prefight/StageVisit.h"

#include "battle/ui/sweep/SweepSteps.h"
#include "battle/world/files/StageInfo.h"
#include "record/StageRecordManager.h"
#include "stages/MainRoad.h"

namespace Orvanta {

StageVisit StageVisit::of(const std::string& stageName) {
    const StageInfo& stage = chapterStage(stageName);
    return {.stageName = stageName,
            .recordId = StageRecordManager::getInstance()->getRecordId(stageName),
            .kind = isCoinStage(stage) ? Kind::coin
                    : isHardChosen()   ? Kind::hard
                                       : Kind::normal,
            .energyCost = stage.simpleInfo.spExpend,
            .suggestedPower = stage.simpleInfo.suggestFightScore};
}

const char* StageVisit::kindText() const {
    return kind == Kind::coin ? "coin" : kind == Kind::hard ? "hard" : "normal";
}

int StageVisit::dropFactor() const {
    return DropFactor::of(kind == Kind::hard).factor;
}

}  // namespace Orvanta
