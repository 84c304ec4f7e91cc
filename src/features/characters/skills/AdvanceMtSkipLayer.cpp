/*
 * Shows how many of a material the player owns and offers a jump to a stage of the character's
 * story. init fills the box and the count, then offerStage takes the stage index that the config
 * gives for the skill and level, moves it back to an open one where it can, and binds the button
 * to it. Taking the jump clears m_isActive, after which neither button does anything.
 */
#include "features/characters/skills/AdvanceMtSkipLayer.h"

#include "battle/world/files/StageInfo.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/StageInfoConfigManager.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "player/items/ItemBoxWithText.h"
#include "record/GameRecord.h"
#include "record/types/RoleHistoryStageData.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {
namespace {

// Empty when the player doesn't own the character.
std::vector<RoleHistoryStageData> getStory(int charInstanceId) {
    const GameRecord& record = *GameRecord::getInstance();
    const CharacterData* character = findRecord(record.m_characterDataMap, charInstanceId);
    return character ? record.getRoleHistoryStageDataList(character->m_infoId)
                     : std::vector<RoleHistoryStageData>();
}

// All stages of a story give the material: where this one is missing or closed, an earlier one does.
int chooseOpenStage(const std::vector<RoleHistoryStageData>& story, int index) {
    // First cut to the last entry, then stepped back while the unlock level is above the player's.
    // With unlock levels 10, 20 and 30 and a player at 25, index 5 becomes 2 and then 1. The loop
    // stops at 0 without testing that stage, and an empty story gives -1.
    int chosen = std::min(index, static_cast<int>(story.size()) - 1);
    while (chosen > 0 && story[chosen].unlockLevel > GameRecord::getUserLevel()) --chosen;
    return chosen;
}

}  // namespace

bool AdvanceMtSkipLayer::init(const std::string& materialId, const std::string& skillId, int charInstanceId,
                              int level) {
    ItemBoxWithText* box = nullptr;
    OrvantaRichLabel* count = nullptr;
    const auto close = [this] {
        if (m_isActive) closeIfOnTop();
    };
    if (!initWithLayout("UI/SkillUI/advanceMtSkipLayer.csb",
                        {bind("mtBox", box), bind("numLabel", count), onTap("closeBtn", close)}))
        return false;
    showAdvanceMaterial(*box, materialId);
    count->setString(localized("id_own_num_%d", GameRecord::getInstance()->getItemInfoItemCount(materialId)));
    offerStage(charInstanceId,
               ConfigDataManager::getInstance()->getStageIdxWithCurSkillLevel(skillId, level));
    return true;
}

void AdvanceMtSkipLayer::offerStage(int charInstanceId, int wantedStage) {
    const ChildBinder children(m_rootNode);
    const std::vector<RoleHistoryStageData> story = getStory(charInstanceId);
    const int stageIndex = chooseOpenStage(story, wantedStage);
    const RoleHistoryStageData* entry = findRecordAt(story, stageIndex);
    const StageInfo* stage =
        entry ? StageInfoConfigManager::getInstance()->getStageInfoByStageName(entry->stageId) : nullptr;
    // Without a stage the window still shows the material and its count, and the method ends
    // before a tap is bound.
    children.g<Node*>("skipBtn1")->setVisible(stage != nullptr);
    if (!stage) return;
    children.g<OrvantaRichLabel*>("skipLabel")
        ->setString(localized("id_advanceMt_goStage_%s", localized(stage->simpleInfo.stageTitle)));
    // The exchange lets the first tap through and no later one.
    bindChildren(m_rootNode, {onTap("skipBtn1", [this, charInstanceId, stageIndex] {
                     if (std::exchange(m_isActive, false))
                         MainTownScene::showRoleHistoryUIAndOpenPerfight(charInstanceId, stageIndex);
                 })});
}

// SkillAdvanceLayer fills its own box through this too.
void showAdvanceMaterial(ItemBoxWithText& box, const std::string& materialId) {
    const ItemDataInfo& item = *ConfigDataManager::getInstance()->getItemDataByName(materialId);
    box.setName(materialId);
    box.setIconWithFile(item.SrcName);
    box.setItemName(localized(item.ItemName));
    box.setColorLevelByRarity(item.Rarity);
    box.setNameLabelToRight();
}

}  // namespace Orvanta
