#include "modes/pve/story/RoleHistoryWinLayer.h"

#include "config/ConfigDataManager.h"
#include "core/audio/AudioManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/CallLater.h"
#include "core/base/Chances.h"
#include "core/base/FindRecord.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/armature/Armature.h"
#include "modes/pve/fillRewardBoxes.h"
#include "modes/pve/story/RoleHistoryMainScene.h"
#include "record/GameRecord.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

namespace {

constexpr float kFadeSeconds = 0.3f;

// Empty for an empty list; its first entry when the weights don't fit it.
std::string drawReward(const std::vector<std::string>& list, const std::vector<float>& weights) {
    if (list.empty()) return {};
    const std::string* drawn = findRecordAt(list, ChooseProbability(weights));
    return drawn ? *drawn : list.front();
}

}  // namespace

bool RoleHistoryWinLayer::init() {
    Armature* title = nullptr;
    Armature* caption = nullptr;
    if (!initResult("UI/RoleHistoryUI/RoleHistoryWinLayer.csb",
                    {bind("infoNode", m_infoNode), bind("resultArm", title), bind("labelArm", caption)}))
        return false;
    m_infoNode->setVisible(false);
    caption->setVisible(false);
    _showRewardInfo();
    m_report._uploadDataToServer(*this, [] {});
    playVictory(*title, [this, caption] {
        audio_utils::playUISound("stageVictoryTreasure");
        playCaption(*caption, "Sl_Zhanlipin", [this] { reveal(); });
    });
    return true;
}

void RoleHistoryWinLayer::_showRewardInfo() {
    const SimpleInfo& stage = currentStageInfo().simpleInfo;
    std::vector<std::string> rewards{drawReward(stage.winRewards1, stage.winRewardWeights1),
                                     drawReward(stage.winRewards2, stage.winRewardWeights2),
                                     drawReward(stage.winRewards3, stage.winRewardWeights3)};
    std::erase_if(rewards, [](const std::string& reward) {
        return reward.empty() ||
               ConfigDataManager::getInstance()->getRewardInfoMapByName(reward).ItemId.empty();
    });
    for (const std::string& reward : rewards) GameRecord::getInstance()->getACacheRewards(reward, 1);
    fillRewardBoxes(*m_infoNode, rewards, BoxTouch::none);
}

void RoleHistoryWinLayer::reveal() {
    showFadingIn(*m_infoNode, kFadeSeconds);
    runAfter(*this, kFadeSeconds, [this] { awaitTap(phoneSize.width - 200); });
}

void RoleHistoryWinLayer::onAwaitedTap() {
    AudioManager::getInstance()->stopAll();
    m_report._uploadDataToServer(*this, RoleHistoryMainScene::jumpToThisScene);
}

}  // namespace Orvanta
