/*
 * Shows what the first clear of a stage gives and lets the player claim it. After init has built
 * the armature and the button, setRewards fills the two picture bones and setStage decides whether
 * a tap does something. The button gets its listener just when the record shows a clear that is
 * not yet rewarded. A claim then waits for the server, whose answer plays the last animation and
 * marks the local record.
 */
#include "stages/chapters/StageFirstBloodNode.h"

#include "battle/world/files/StageInfo.h"
#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/StandIns.h"
#include "engine/armature/Armature.h"
#include "engine/armature/Bone.h"
#include "engine/ui/Button.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardNotices.h"
#include "record/StageRecordManager.h"
#include "server/functions/WebServersRewards.h"
#include "stages/MainRoad.h"

namespace Orvanta {

bool StageFirstBloodNode::init() {
    m_armature = loadArmature("UI/Armture/Map_Shousha/Map_Shousha.csb", "Map_Shousha");
    if (!m_armature) return false;
    m_armature->getAnimation()->play("Animation1", -1, 1);
    addChild(m_armature);

    m_tapButton = Button::create("UI/MainScene/fakeBtn.png");
    m_tapButton->setName("firstClearBtn");
    m_tapButton->setContentSize({140, 100});
    m_tapButton->setAnchorPoint({0.5f, 0});
    addChild(m_tapButton);
    return true;
}

void StageFirstBloodNode::setRewards(const std::vector<std::string>& rewards) {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    constexpr const char* kBones[] = {"P1", "P2"};
    // The place in the list picks the bone. If the first of three entries has no item, P1 keeps
    // its look, P2 shows the second and the third is left out.
    for (std::size_t i = 0; i < std::min(rewards.size(), std::size(kBones)); ++i) {
        const RewardDataInfo reward = config.getFormatRewardInfo(rewards[i]);
        if (reward.ItemId.empty()) continue;
        const ItemDataInfo& item = *config.getItemDataByName(reward.ItemId);
        ItemBoxWithText* box = orEmpty(ItemBoxWithText::createFromCSB());
        box->setIconWithFile(item.SrcName);
        box->setColorLevelByRarity(item.Rarity);
        box->setInnerNum(reward.RewardNum);
        scaleToFit(box, box->getBoundingBox().size, {54, 54});
        m_armature->getBone(kBones[i])->addDisplay(box, 0);
    }
}

void StageFirstBloodNode::setStage(const std::string& stageName) {
    StageRecordManager& records = *StageRecordManager::getInstance();
    // This check comes before the record is dereferenced below.
    if (!records.checkStageIsUnlock(stageName) || isHeldByLevel(chapterStage(stageName))) return;
    const StageRecordInfo& record = *records.getStageRecodeInfoByStageId(stageName);
    // A stage with extra_reward 0 and passLevel 2 can be claimed; with passLevel 0 it is not
    // cleared yet, and with extra_reward 1 it has been claimed.
    if (record.extra_reward != 0 || record.passLevel < 1) return;
    m_armature->getAnimation()->play("Animation2", -1, 1);
    m_tapButton->addClickEventListener([this, stageName](Ref*) { claim(stageName); });
}

void StageFirstBloodNode::claim(const std::string& stageName) {
    // Fixed at the tap, so the answer marks the record the request was sent for.
    const std::string recordId = StageRecordManager::getInstance()->getRecordId(stageName);
    // The RefPtr keeps the node alive until the answer comes, even if its map has been removed by
    // then.
    const auto take = [node = RefPtr(this), recordId, stageName](bool isOk) {
        // A failed claim can be tapped again; after a success the button stays off.
        node->m_tapButton->setTouchEnabled(!isOk);
        if (!isOk) return;
        awaitUnnamed(chapterStage(stageName).simpleInfo.extraPassReward);
        node->m_armature->getAnimation()->play("Animation3");
        if (StageRecordInfo* record =
                findRecord(StageRecordManager::getInstance()->m_stageRecordInfos, recordId))
            record->extra_reward = 1;
    };
    // Off before the request leaves, so a second tap can't send another one.
    m_tapButton->setTouchEnabled(false);
    WebServersRewards::claimFirstBloodReward(recordId, isHardChosen() ? "hard" : "normal", true, take);
}

}  // namespace Orvanta
