#include "stages/chapters/ChapterGuides.h"

#include "app/start/ModeFlags.h"
#include "battle/world/drama/DramaManager.h"
#include "config/tables/getWholeParam.h"
#include "core/base/FindRecord.h"
#include "player/rules/GuideStatus.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "stages/MainRoad.h"
#include "stages/chapters/StarChests.h"

namespace Orvanta {

namespace {

// By the number of stages won.
constexpr std::array kFirstGuides{"guide_out_0", "guide_out_1", "guide_out_3", "guide_out_4",
                                  "guide_out_5", "guide_out_6", "guide_out_8", "guide_out_10"};

bool isDone(const char* guideId) {
    return GameRecord::getInstance()->getIsCompletedByGuideId(guideId);
}

// Null when none is due.
const char* guideAfter(int stagesWon) {
    if (const auto* first = findRecordAt(kFirstGuides, stagesWon)) return *first;
    if (stagesWon == stagesBeforeHardChapters() && !isDone("guide_out_hard")) return "guide_out_hard";
    return isDone("guide_out_unlock") && !isDone("guide_out_hard2") ? "guide_out_hard2" : nullptr;
}

std::string fileOf(const std::string& guideId) {
    return "data/drama/" + guideId + ".txt";
}

}  // namespace

int stagesBeforeHardChapters() {
    return getWholeParam("ui_open_jingying_stageIdx", 11);
}

void showChapterGuides(GuideHelper& guide) {
    if (isDebugMode || getIsGuideDramaDone()) return;
    DramaManager& dramas = *DramaManager::getGlobalDramaManager();
    dramas.m_curGuideHelper = &guide;
    if (!isHardChosen() && !isDone("guide_out_section") && StarChests::isFirstChestCanGet())
        dramas.startPlayWorldDrama(fileOf("guide_out_section"), true);

    const int stagesWon = StageRecordManager::getInstance()->getMaxUnlockStageIdx();
    const char* guideId = guideAfter(stagesWon);
    if (!guideId) return;
    dramas.startPlayWorldDrama(fileOf(guideId));
    if (stagesWon > 0)
        dramas.m_dramaEndCallback = [guideId] { GameRecord::getInstance()->setGuideStatus(guideId, true); };
}

}  // namespace Orvanta
