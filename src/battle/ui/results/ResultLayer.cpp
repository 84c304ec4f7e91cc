/*
 * Builds the layer that closes a stage from the result it is given. init loads the layout for a
 * win or a loss, makes this layer the parent of module windows and hands the layout to a screen
 * object that the layer owns. A win is also counted in the statistics and gets the guide layer.
 */
#include "battle/ui/results/ResultLayer.h"

#include "app/platform/analytics/umengadapter.h"
#include "battle/ui/results/FailureScreen.h"
#include "battle/ui/results/VictoryScreen.h"
#include "battle/world/scene/ResultDic.h"
#include "core/layout/ScreenHelpers.h"
#include "core/windows/ModuleUI.h"
#include "engine/layout/LayoutLoader.h"
#include "features/activities/missions/StatisticsManager.h"
#include "record/StringDefine.h"
#include "stages/MainRoad.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

// A coin stage counts twice: once as hard or normal, and once more as a coin stage.
void countPass() {
    StatisticsManager& statistics = *StatisticsManager::getInstance();
    if (isHardChosen())
        statistics.addPassHardLvlTimes(1);
    else
        statistics.addPassNormalLvlTimes(1);
    if (isCoinStage(currentStageInfo())) statistics.addPassCoinLvlTimes(1);
}

}  // namespace

ResultLayer* ResultLayer::createWithResultDic(const ResultDic& result) {
    return createObject<ResultLayer>(result);
}

ResultLayer::ResultLayer() = default;
// Defined here, where both screen classes are complete, because unique_ptr needs the full type to
// delete them.
ResultLayer::~ResultLayer() = default;

bool ResultLayer::init(const ResultDic& result) {
    Node* root = layout_loader::load(result.isWin ? "UI/StageSuccessUI/StageSuccessLayer.csb"
                                                  : "UI/FailedRebornUI/FailedRebornNode.csb");
    if (!root) return false;
    inheritGlobalZOrder(kBattleUiZOrder);
    // The layout must be a child before the screens are built: FailureScreen colours the layer in
    // its constructor, and setColor reaches only children.
    addChild(root);
    ModuleUI::clearAllWindow();
    ModuleUI::setParentLayer(this);
    if (result.isWin) {
        umengadapter::popPage(StringDefine::FIGHT_FIGHT_UI);
        m_victory = std::make_unique<VictoryScreen>(*this, *root, result);
        countPass();
    } else {
        umengadapter::changePage(StringDefine::FIGHT_REBORN_UI);
        m_failure = std::make_unique<FailureScreen>(*this, *root);
    }
    if (result.isWin) attachGuideLayer(this);
    return true;
}

void ResultLayer::setColor(const Color3B& color) {
    for (Node* child : getChildren()) child->setColor(color);
}

}  // namespace Orvanta
