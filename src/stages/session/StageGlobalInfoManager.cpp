#include "stages/session/StageGlobalInfoManager.h"

#include "modes/pve/RaidTeammateData.h"
#include "stages/UnbuiltScene.h"
#include "stages/session/StageRooms.h"

namespace Orvanta {

StageGlobalInfoManager* StageGlobalInfoManager::renew() {
    delete ms_singleton;
    return ensure();
}

StageGlobalInfoManager* StageGlobalInfoManager::ensure() {
    if (!ms_singleton) new StageGlobalInfoManager;
    return ms_singleton;
}

struct StageGlobalInfoManager::Fighters {};

StageGlobalInfoManager::StageGlobalInfoManager() = default;
StageGlobalInfoManager::~StageGlobalInfoManager() = default;

void StageGlobalInfoManager::enterStage(const std::string&) {
    NOT_BUILT("StageGlobalInfoManager::enterStage");
}

Scene* StageGlobalInfoManager::enterPrologue() {
    NOT_BUILT("StageGlobalInfoManager::enterPrologue");
    return UnbuiltScene::createScene("prologue");
}

Scene* StageGlobalInfoManager::enterFirstStage() {
    NOT_BUILT("StageGlobalInfoManager::enterFirstStage");
    return UnbuiltScene::createScene("stage1");
}

Scene* StageGlobalInfoManager::enterUIStage(const std::string& stageName, UIWorldSceneType, bool) {
    NOT_BUILT("StageGlobalInfoManager::enterUIStage");
    return UnbuiltScene::createScene(stageName);
}

RaidTeammateData StageGlobalInfoManager::getRaidTmData() const {
    return NOT_BUILT("StageGlobalInfoManager::getRaidTmData");
}

}  // namespace Orvanta
