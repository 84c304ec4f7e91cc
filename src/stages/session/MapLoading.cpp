#include "stages/session/MapLoading.h"

#include "app/loading/LoadingUI.h"
#include "battle/world/files/StageInfo.h"
#include "battle/world/scene/GameFrame.h"
#include "core/base/FindRecord.h"
#include "player/rules/DemoStage.h"
#include "record/GameRecord.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

const CharacterData* findLoadingFigure() {
    const GameRecord& record = *GameRecord::getInstance();
    return findRecord(record.m_characterDataMap,
                      getSubstituteRoleId().value_or(record.getCurRoleId(currentStageType(), 0)));
}

void coverBattle(const CharacterData* figure, const StageInfo* story) {
    GameFrame& frame = *GameFrame::s_pCurFrame;
    frame.setVisibleExceptEnv(false);
    LoadingUI* loading = LoadingUI::getInstance();
    if (story) loading->setStoryHint(toStoryHint(story->loadingConfig), "");
    if (!story || story->loadingConfig.texts.empty()) loading->setPlayerByData(figure);
    loading->setCurTips();
    loading->startAction();
    frame.addChild(loading);
    frame.setVisibleExceptEnv(true);
}

}  // namespace Orvanta
