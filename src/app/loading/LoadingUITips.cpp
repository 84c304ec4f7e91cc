/*
 * Picks the tip for the loading screen: it settles which stage counts, gathers the configured tips
 * that fit it or the player's level, and draws one by weight. The stage's record decides whether a
 * tip's stage names are looked at. The chosen key goes to setTips.
 */
#include <ranges>

#include "app/loading/LoadingUI.h"
#include "config/ConfigDataManager.h"
#include "core/base/Chances.h"
#include "core/files/ResourceFiles.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/text/TextHelpers.h"
#include "engine/io/FileUtils.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

// Any stage, where none is entered.
std::string currentStage() {
    constexpr int kStages = 50;
    const StageGlobalInfoManager* session = findStageSession();
    const std::string name =
        session ? session->getStageName() : StageRecordManager::getInstance()->getCurStageName();
    return name.empty() ? "stage" + std::to_string(Random::between(1, kStages)) : name;
}

// A new stage has tips of its own; later those for the player's level follow.
bool isFitting(const LoadingTipsData& tip, const std::string& stage, bool isNewStage) {
    constexpr int kNoLevel = -9999;
    // While the stage is new, the names alone decide for a tip that has some. Whole names are
    // compared: "stage1" doesn't match "stage12".
    if (isNewStage && !tip.stageNames.empty())
        return std::ranges::count(splitToStringVector(tip.stageNames, ","), stage) > 0;
    const int level = GameRecord::getUserLevel();
    // Both ends belong to the range: 5 to 10 fits levels 5 and 10.
    return tip.minLevel != kNoLevel && tip.minLevel <= level && level <= tip.maxLevel;
}

}  // namespace

void LoadingUI::setCurTips() {
    const std::string stage = currentStage();
    // A drawn number may name no stage: then the former tip stays.
    if (!isPackageFile("data/stage/" + stage + ".xml") && !m_tipsLabel->getString().empty()) return;
    const StageRecordInfo* record = StageRecordManager::getInstance()->getStageRecodeInfoByStageId(stage);
    const bool isNewStage = !record || record->enterCount < 1;
    std::vector<const LoadingTipsData*> tips;
    std::vector<float> weights;
    for (const LoadingTipsData& tip : ConfigDataManager::getInstance()->m_loadingTips) {
        if (!isFitting(tip, stage, isNewStage)) continue;
        // Both lists grow together, so the index drawn from the weights also finds its tip.
        tips.push_back(&tip);
        weights.push_back(static_cast<float>(tip.propotion));
    }
    const int chosen = ChooseProbability(weights);
    // A negative index means that nothing was drawn, so it must not reach the list.
    if (chosen < 0) return m_tipsLabel->setString("");
    setTips(tips[chosen]->tipsId);
}

}  // namespace Orvanta
