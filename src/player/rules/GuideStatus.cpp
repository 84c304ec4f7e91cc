#include "player/rules/GuideStatus.h"

#include "app/start/ModeFlags.h"
#include "battle/world/drama/DramaManager.h"
#include "config/tables/getWholeParam.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/json/JsonCreator.h"
#include "server/pending/CacheWebserversData.h"

namespace Orvanta {
namespace {

constexpr const char* kWholeGuide = "guide_completed";

bool isPlayingGuide() {
    return DramaManager::getGlobalDramaManager()->isPlayingGuideDrama();
}

}  // namespace

bool isInGuide() {
    return isPlayingGuide() && !isDebugMode;
}

void setInnerLogicGuideStatus(const std::string& guideId) {
    GameRecord& record = *GameRecord::getInstance();
    if (!record.getIsCompletedByGuideId(guideId) && isPlayingGuide()) record.setGuideStatus(guideId, true);
}

bool getIsGuideDramaDone() {
    return GameRecord::getInstance()->getIsCompletedByGuideId(kWholeGuide);
}
void setGuideDramaDone() {
    GameRecord::getInstance()->setGuideStatus(kWholeGuide, true);
}

void checkCompleteGuideStatus() {
    constexpr float kDefaultStage = 12;
    if (GameRecord::getInstance()->m_guideStatusMap.contains(kWholeGuide)) return;
    const int stage = getWholeParam("guideCompletedStageIdx", kDefaultStage);
    if (StageRecordManager::getInstance()->getMaxUnlockStageIdx() >= stage) setGuideDramaDone();
}

void saveCacheGuideStatusMap() {
    const std::string body = JsonCreator::getGuideStatusMapJson(GameRecord::getInstance()->m_guideStatusMap);
    CacheWebserversData::getInstance()->setOper(OPTYPE_GUIDE_MAP, body, true);
}

}  // namespace Orvanta
