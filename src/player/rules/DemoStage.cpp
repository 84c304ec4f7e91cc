#include "player/rules/DemoStage.h"

#include "app/platform/analytics/PageEvents.h"
#include "battle/actors/visuals/ArmatureCache.h"
#include "battle/world/files/StageInfo.h"
#include "config/ConfigDataManager.h"
#include "config/StageInfoConfigManager.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/lendCharacter.h"
#include "stages/MainRoad.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

void enterDemoStage(const std::string& characterId, UnlockFromUI source) {
    ArmatureCache::getInstance()->clearWorldCache();
    GameRecord::getInstance()->m_demoCharId = lendCharacter(characterId);
    StageRecordManager::getInstance()->unlockStage(kDemoStage);

    StageGlobalInfoManager* session = StageGlobalInfoManager::renew();
    session->enterStage(kDemoStage);
    session->setCharUnlockFromUI(source);
    session->setStageType(StageType::DemoStage);
    logEventWithCommonParams("Page_equipDemo", {{"demoCharId", characterId}});
}

bool isInDemoStage() {
    return currentStageType() == StageType::DemoStage;
}

std::optional<int> getSubstituteRoleId() {
    const GameRecord& record = *GameRecord::getInstance();
    if (isInDemoStage()) return record.m_demoCharId;
    return record.getIsInChangeRoleIdMode() ? std::optional(record.m_changeRoleCharId) : std::nullopt;
}

CharacterEntInfo* getStageSetPlayerInfo(const std::string& stageName) {
    const StageInfo* stage = stageName.empty() ? findStageInfo() : &chapterStage(stageName);
    if (!stage || stage->simpleInfo.useNpcCharId.empty()) return nullptr;
    return ConfigDataManager::getInstance()->getCharacterEntInfoById(stage->simpleInfo.useNpcCharId);
}

}  // namespace Orvanta
