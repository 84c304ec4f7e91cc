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

const StageInfo* findStoryStage(int charInstanceId, int stageIndex) {
    const GameRecord& record = *GameRecord::getInstance();
    const CharacterData* character = findRecord(record.m_characterDataMap, charInstanceId);
    const RoleHistoryStageData* stage =
        character ? findRecordAt(record.getRoleHistoryStageDataList(character->m_infoId), stageIndex)
                  : nullptr;
    return stage ? StageInfoConfigManager::getInstance()->getStageInfoByStageName(stage->stageId) : nullptr;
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

void AdvanceMtSkipLayer::offerStage(int charInstanceId, int stageIndex) {
    const ChildBinder children(m_rootNode);
    const StageInfo* stage = findStoryStage(charInstanceId, stageIndex);
    children.g<Node*>("skipBtn1")->setVisible(stage != nullptr);
    if (!stage) return;
    children.g<OrvantaRichLabel*>("skipLabel")
        ->setString(localized("id_advanceMt_goStage_%s", localized(stage->simpleInfo.stageTitle)));
    bindChildren(m_rootNode, {onTap("skipBtn1", [this, charInstanceId, stageIndex] {
                     if (std::exchange(m_isActive, false))
                         MainTownScene::showRoleHistoryUIAndOpenPerfight(charInstanceId, stageIndex);
                 })});
}

void showAdvanceMaterial(ItemBoxWithText& box, const std::string& materialId) {
    const ItemDataInfo& item = *ConfigDataManager::getInstance()->getItemDataByName(materialId);
    box.setName(materialId);
    box.setIconWithFile(item.SrcName);
    box.setItemName(localized(item.ItemName));
    box.setColorLevelByRarity(item.Rarity);
    box.setNameLabelToRight();
}

}  // namespace Orvanta
