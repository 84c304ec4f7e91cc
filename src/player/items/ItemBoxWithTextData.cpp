#include "app/start/BuildSwitches.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/isRoleKind.h"
#include "config/tables/belongsToSet.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "engine/text/Label.h"
#include "features/characters/growth/CharAdvanceRarityMgr.h"
#include "features/companions/pets/PetRules.h"
#include "player/items/ItemBoxWithText.h"
#include "player/rules/AppointConfigId.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

bool isCounted(ItemType type) {
    return type == ItemType::Consumables || type == ItemType::Material || type == ItemType::Fragment ||
           type == ItemType::PetGem || type == ItemType::Extra || type == ItemType::TreasureBox;
}

int findUnwornEquip(const std::string& itemId) {
    for (auto& [instanceId, equip] : GameRecord::getInstance()->m_equipDataMap)
        if (equip.m_infoId == itemId && equip.getEquipCharInstanceId() < 0) return instanceId;
    return -1;
}

bool isSetPiece(const std::string& equipId) {
    const EquipBaseDataInfo* equip = ConfigDataManager::getInstance()->getEquipDataInfoById(equipId);
    return belongsToSet(equip);
}

}  // namespace

void ItemBoxWithText::setData(const CellItemDataInfo& cell) {
    m_cellData = cell;
    initWithCellkData(cell);
}

void ItemBoxWithText::initWithCellkData(const CellItemDataInfo& cell) {
    hideMarks();
    if (cell.cellConfig) setIconInfo(*cell.cellConfig);
    const ItemDataInfo* item = cell.getItemData();
    if (!item) return;
    const std::string& id = cell.kindData ? cell.kindData->id : item->ItemID;
    const bool isExpScroll = id == AppointConfigId::getExpScrollItemId();
    setInnerNum(isExpScroll ? clampedProduct(cell.count, getExpScrollExp()) : cell.count);
    if (item->Type == ItemType::Equip) {
        showEquip(*item, id, cell.equipInstanceId);
    } else if (item->Type == ItemType::Fragment) {
        showFragment(*item, id);
    } else if (isRoleKind(item->Type)) {
        setIconZOrderUp(true);
        showTypeIcon(item->Type);
    } else {
        setColorLevelByRarity(item->Rarity);
    }
    setItemName(localized(item->ItemName));
}

void ItemBoxWithText::showEquip(const ItemDataInfo& item, const std::string& id, int instanceId) {
    EquipData* equip = GameRecord::getInstance()->getEquipDataByInstanceId(instanceId);
    const int rarity = equip && equip->m_rarity > 0 ? equip->m_rarity : item.Rarity;
    setColorLevelByRarity(rarity, ItemBoxFrameType::item, true, ItemType::Equip);
    setIsTZ(isSetPiece(equip ? equip->m_infoId : id));
    if (!equip) return;
    setIsEquiped(equip->getEquipCharInstanceId() >= 0);
    if (equip->m_strengtheningLv > 0) setLvString("LV" + std::to_string(equip->m_strengtheningLv));
}

// The stamp tells whether there are enough of them.
void ItemBoxWithText::showFragment(const ItemDataInfo& item, const std::string& id) {
    setColorLevelByRarity(item.Rarity);
    const FragmentDataInfo* fragment = ConfigDataManager::getInstance()->getFragmentInfoByName(id);
    const bool isEnough =
        fragment && GameRecord::getInstance()->getItemInfoItemCount(id) >= fragment->requiredCount;
    showFragmentStamp(isEnough ? "Idel2" : "Idel1");
    if (fragment) showTypeIcon(fragment->type);
}

void ItemBoxWithText::refreshById(const std::string& itemId, int equipInstanceId) {
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    GameRecord& record = *GameRecord::getInstance();
    CellItemDataInfo cell;
    cell.kindData = tables.getPackDataItemByName(itemId);
    cell.equipInstanceId = equipInstanceId;
    const ItemDataInfo& item = *cell.getItemData();
    if (isCounted(item.Type)) {
        cell.count = record.getItemInfoItemCount(itemId);
        // As the bag lists them: with those that pets wear.
        if (item.Type == ItemType::PetGem) cell.count = clampedSum(cell.count, countFittedGems()[itemId]);
    } else {
        if (equipInstanceId < 0) cell.equipInstanceId = findUnwornEquip(itemId);
        cell.count = record.getEquipDataByInstanceId(cell.equipInstanceId) ? 1 : 0;
    }
    if (cell.count == 0) return setInnerNum(0);
    cell.cellConfig = tables.getCellConfigInfo(item.SrcName);
    setData(cell);
}

void ItemBoxWithText::setItemName(const std::string& name, int plusLevel, bool withTitle) {
    if (!m_nameLabel) return;
    std::string text = name;
    const ItemDataInfo* item = m_cellData.kindData ? m_cellData.kindData->itemData : nullptr;
    if (item && item->Type == ItemType::Equip && !name.empty()) {
        const EquipData* equip =
            GameRecord::getInstance()->getEquipDataByInstanceId(m_cellData.equipInstanceId);
        if (equip && equip->m_level > 0) text += "+" + std::to_string(equip->m_level);
        if (equip && withTitle && !equip->m_titleA.empty()) text = equip->m_titleA + " " + text;
    }
    if (plusLevel > 0) text = "[]" + text + "[fontColor=255#255#255]+" + std::to_string(plusLevel);
    m_nameLabel->setDefaultFontColor(getColorByLevel(-1));
    TTFLabelHelper::setShrinkString(m_nameLabel, text, frameWidth());
    m_name = std::move(text);
}

void ItemBoxWithText::setCharAdvanceLev(const std::string& characterId, int advanceLevel,
                                        ItemBoxFrameType frame, bool highlight, ItemType type) {
    const CharAdvanceRarityCfg* stage =
        CharAdvanceRarityMgr::getInstance()->getAdvanceLvCfg(characterId, advanceLevel);
    if (!stage) return;
    setColorLevelByRarity(stage->rarity, frame, highlight, type);
    setCharAdvanceLevSpotNum(stage->spotNum);
}

void ItemBoxWithText::setCharAdvanceLev(const CharacterData& character, ItemBoxFrameType frame,
                                        bool highlight, ItemType type) {
    setCharAdvanceLev(character.m_infoId, character.m_advanceLv, frame, highlight, type);
}

}  // namespace Orvanta
