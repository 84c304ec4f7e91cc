#include "app/title/leavePrologue.h"

#include "app/title/LoadingCoverScene.h"
#include "core/audio/AudioManager.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"

namespace Orvanta {

void leavePrologue() {
    // No server hears of its drops: the first login would show them as the player's own.
    RecordHelper::deleteInstance();
    GameRecord* record = GameRecord::getInstance();
    record->removeCharDataFromMapByInstanceId(0);
    record->setCurRoleId(-1, StageType::Normal, 0);
    AudioManager::getInstance()->stopBgSound();
    LoadingCoverScene::jumpToThisScene();
    LoadingCoverScene::setIsEnterFromPrologue();
}

}  // namespace Orvanta
