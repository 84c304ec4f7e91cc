/*
 * Keeps the levels, stages and slot marks of the manuals, and derives from them, the owned
 * materials, the copper and the stage records what can be done next. The checks change no manual;
 * equipSlot, takeSlotMaterial and combineMaterial do the booking. Reading a record resets each
 * manual it contains before filling it. Drop stages and the obtainable mark are cached in the
 * shared item records, not in the manager, so both places are cleared together.
 */
#include "features/equipment/dhamma/DhammaManager.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/base/FindRecord.h"
#include "features/equipment/EquipLookups.h"
#include "features/items/StageDirectData.h"
#include "player/money/Payment.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/StageRecordManager.h"
#include "record/json/DescribeRecord.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

constexpr int kLevelCap = 99999;
constexpr int kStarsToSweep = 3;

// Deleting the manager is not enough: the item records belong to the config and would keep the
// marks worked out from the former stage records.
const PlayerScoped kForget([] {
    DhammaManager::deleteInstance();
    for (auto& [id, item] : ConfigDataManager::getInstance()->m_itemInfoMap) {
        item.isObtainable = false;
        item.dropStageIds.clear();
    }
});

int ownedCopper() {
    return GameRecord::getInstance()->m_saveCopper;
}

bool isLacking(const MaterialCombineParam& ingredient) {
    return countOwnedMaterial(ingredient.materialId) < ingredient.count;
}

// Looks the stages up on first use and keeps their ids in the item. An item without any stays
// empty and is looked up again next time.
const std::vector<std::string>& dropStagesOf(ItemDataInfo& item) {
    if (item.dropStageIds.empty())
        for (const StageDirectData& drop : findStageDirectDataByItemId(item.ItemID))
            item.dropStageIds.push_back(drop.stageId);
    return item.dropStageIds;
}

const StageRecordInfo* findStageRecord(const std::string& stageId) {
    return StageRecordManager::getInstance()->getStageRecodeInfoByStageIdWithDif(stageId,
                                                                                 SectionDifficulty::Normal);
}

// Stops at the first stage with fewer than three stars or without a record. Stages before it have
// already marked the item as obtainable: with 3 and 1 stars the mark is set, yet the answer is
// false.
bool canSweepAllStagesOf(ItemDataInfo& item) {
    for (const std::string& stageId : dropStagesOf(item)) {
        const StageRecordInfo* stage = findStageRecord(stageId);
        if (!stage || stage->passLevel < kStarsToSweep) return false;
        item.isObtainable = true;
    }
    return true;
}

// Complete ingredients win over everything else. Otherwise only the lacking ones count, and every
// one of them must be fit for sweeping; an ingredient without an item record ends the search as
// unobtainable.
DhammaSlotStatus statusOfRecipe(const std::vector<MaterialCombineParam>& recipe) {
    if (std::ranges::none_of(recipe, isLacking)) return DhammaSlotStatus::CanCombine;
    bool canSweep = true;
    for (const MaterialCombineParam& ingredient : recipe) {
        if (!isLacking(ingredient)) continue;
        ItemDataInfo* item = findItemRecord(ingredient.materialId);
        if (!item) return DhammaSlotStatus::Unobtainable;
        // The &= doesn't short-circuit, so the later ingredients are examined, and their marks
        // set, even after one has failed.
        canSweep &= canSweepAllStagesOf(*item);
    }
    return canSweep ? DhammaSlotStatus::CanSweep : DhammaSlotStatus::Unobtainable;
}

// One stage with three stars is enough here, unlike for an ingredient of a recipe. If there is
// none, a stage record with an enter count of 0 or more still gives CanGet.
DhammaSlotStatus statusOfDrop(ItemDataInfo& item) {
    bool isSeen = false;
    for (const std::string& stageId : dropStagesOf(item)) {
        const StageRecordInfo* stage = findStageRecord(stageId);
        // Only ever adds the mark, so an item once obtainable stays so until the records are
        // cleared.
        item.isObtainable |= stage && stage->passLevel >= kStarsToSweep;
        isSeen |= stage && stage->enterCount >= 0;
    }
    if (item.isObtainable) return DhammaSlotStatus::CanSweep;
    return isSeen ? DhammaSlotStatus::CanGet : DhammaSlotStatus::Unobtainable;
}

// Unlike in other lists, numbers may come as fractions or texts here.
void readMarks(const JsonValue& object, Dhamma& manual) {
    const JsonValue* marks = JsonReader::find(object, "curSlotEquipped");
    if (!marks || !marks->IsArray()) return;
    // Stops at the shorter of the two lengths. Surplus entries are ignored, and slots without an
    // entry keep their mark.
    for (rapidjson::SizeType i = 0; i < marks->Size() && i < kDhammaSlotCount; ++i) {
        Value mark;
        JsonReader::getCustomValue((*marks)[i], mark);
        manual.curSlotEquipped[i] = mark.asInt();
    }
}

void readManuals(const JsonValue& object, DhammaManager& manager) {
    const JsonValue* manuals = JsonReader::find(object, "m_kinds");
    if (!manuals || !manuals->IsArray()) return;
    // Each manual is reset before it is filled, so a field missing from its object gets the
    // default, such as 500 for forgeCost. Manuals beyond the end of the array keep their state.
    for (rapidjson::SizeType i = 0; i < manuals->Size() && i < kDhammaKindCount; ++i)
        JsonReader::autoConvert((*manuals)[i], manager.m_kinds[i] = Dhamma());
}

}  // namespace

template <>
RecordFields<Dhamma> describe() {
    // The marks are written with the other fields but read by readMarks afterwards, which converts
    // each entry separately.
    return RecordFields<Dhamma>{
        {"curLevel", &Dhamma::curLevel},
        {"curForge", &Dhamma::curForge},
        {"curSlotEquipped", &Dhamma::curSlotEquipped, onlyWritten},
        {"atk", &Dhamma::atk},
        {"def", &Dhamma::def},
        {"hp", &Dhamma::hp},
        {"skill", &Dhamma::skill},
        {"rarity", &Dhamma::rarity},
        {"lvlCost", &Dhamma::lvlCost},
        {"forgeCost", &Dhamma::forgeCost},
        {"curSlots", &Dhamma::curSlots},
    }
        .then(readMarks);
}

template <>
RecordFields<DhammaManager> describe() {
    return RecordFields<DhammaManager>{
        {"m_kinds", &DhammaManager::m_kinds, onlyWritten},
        {"m_atk", &DhammaManager::m_atk},
        {"m_def", &DhammaManager::m_def},
        {"m_hp", &DhammaManager::m_hp},
        {"m_skill", &DhammaManager::m_skill},
    }
        .then(readManuals);
}

template <>
RecordFields<DhammaMaterialPropConfig> describe() {
    using Props = DhammaMaterialPropConfig;
    return {{"atk", &Props::atk}, {"def", &Props::def}, {"hp", &Props::hp}, {"skill", &Props::skill}};
}

void DhammaManager::loadRecord(JsonValue& record, JsonAllocator&) {
    JsonReader::getObject(record, "DhammaManager", *this);
}

void DhammaManager::saveRecord(JsonValue& record, JsonAllocator& allocator) const {
    addMember("DhammaManager", *this, record, allocator);
}

void DhammaManager::loadConfig(JsonValue& config, JsonAllocator&) {
    // Cleared first, so that no material of an earlier config stays in the table.
    m_materialProps.clear();
    JsonReader::getValueByKey(config, "dhamma_material_props", m_materialProps);
}

int DhammaManager::getUnlockLevel(int kind) {
    return getWholeParam("dhammaUnlock_" + std::to_string(kind + 1), 1);
}

// A manual can rise while its level is below the team's: at team level 30, a manual of level 29
// can and one of level 30 can't. The search over all manuals ignores `kind` and always checks the
// money, whatever `checksMoney` says.
bool DhammaManager::checkCanUpgradeLevel(int kind, int* cost, bool isAnyKind, bool checksMoney) const {
    if (isAnyKind) {
        for (int other = 0; other < kDhammaKindCount; ++other)
            if (checkCanUpgradeLevel(other, cost, false, true)) return true;
        return false;
    }
    const Dhamma& manual = m_kinds[kind];
    if (isMaxLevel(kind) || manual.curLevel >= GameRecord::getUserLevel() || isLockByTeamLevel(kind))
        return false;
    // Set before the money is checked, so the caller learns the price even when the answer is no
    // for lack of copper. If the level forbids the rise, it stays untouched.
    if (cost) *cost = manual.lvlCost;
    return !checksMoney || checkCanPayCost(manual.lvlCost, CoinType::Copper, false);
}

bool DhammaManager::isMaxLevel(int kind) const {
    return m_kinds[kind].lvlCost < 1 || m_kinds[kind].curLevel >= kLevelCap;
}

bool DhammaManager::isLockByTeamLevel(int kind) const {
    return getUnlockLevel(kind) > GameRecord::getUserLevel();
}

bool DhammaManager::isNotOfEnoughMoney(int kind, bool isAnyKind) const {
    // For all manuals together, copper is short only if none is affordable: with 500 copper and
    // prices of 400 and 900 the answer is false.
    const auto isTooDear = [](const Dhamma& manual) { return ownedCopper() < manual.lvlCost; };
    return isAnyKind ? std::ranges::all_of(m_kinds, isTooDear) : isTooDear(m_kinds[kind]);
}

// The slots in use end at the first empty id. Three ids with the marks 1, 0, 1 mean that a
// material is missing.
bool DhammaManager::checkCanForge(int kind, bool* isMaterialMissing) const {
    const Dhamma& manual = m_kinds[kind];
    bool isMissing = false;
    for (int slot = 0; slot < kDhammaSlotCount && !manual.curSlots[slot].empty(); ++slot)
        isMissing |= manual.curSlotEquipped[slot] < 1;
    if (!isMaxForge(kind) && !isMissing && checkCanPayCost(manual.forgeCost, CoinType::Copper, false))
        return true;
    // Written only when forging is refused; the caller must give the flag a value beforehand.
    if (isMaterialMissing) *isMaterialMissing = isMissing;
    return false;
}

bool DhammaManager::isNotOfEnoughMoneyToForge(int kind) const {
    return ownedCopper() < m_kinds[kind].forgeCost;
}

std::string DhammaManager::getSlotMaterialId(int kind, int slot) const {
    const std::string* id = findRecordAt(m_kinds[kind].curSlots, slot);
    // At the top stage every slot gives an empty id, which the status and the equip check both
    // take as no slot.
    return id && !isMaxForge(kind) ? *id : "";
}

// The order decides: a filled slot stays Equipped even if more of the material is owned, and an
// owned piece is offered before its recipe or its stages are considered.
DhammaSlotStatus DhammaManager::getSlotStatus(int kind, int slot) const {
    const std::string id = getSlotMaterialId(kind, slot);
    if (id.empty()) return DhammaSlotStatus::NoSlot;
    if (m_kinds[kind].curSlotEquipped[slot] > 0) return DhammaSlotStatus::Equipped;
    if (countOwnedMaterial(id) > 0) return DhammaSlotStatus::CanEquip;
    ItemDataInfo* item = findItemRecord(id);
    if (!item) return DhammaSlotStatus::Unobtainable;
    return item->combine.empty() ? statusOfDrop(*item) : statusOfRecipe(item->combine);
}

bool DhammaManager::checkCanEquipSlot(int kind, int slot) const {
    const std::string id = getSlotMaterialId(kind, slot);
    return !id.empty() && m_kinds[kind].curSlotEquipped[slot] < 1 && countOwnedMaterial(id) > 0;
}

bool DhammaManager::equipSlot(int kind, int slot) {
    if (!checkCanEquipSlot(kind, slot)) return false;
    takeSlotMaterial(kind, slot, getSlotMaterialId(kind, slot));
    return true;
}

// Checks nothing itself. Setting the mark twice does no harm, but each call takes one piece from
// the stock, so it must run once per accepted material.
void DhammaManager::takeSlotMaterial(int kind, int slot, const std::string& materialId) {
    m_kinds[kind].curSlotEquipped[slot] = 1;
    GameRecord::getInstance()->addMaterials(materialId, -1);
    // Last, so that the notices are worked out from the new mark and the new stock.
    NoticeManager::getInstance()->updateDhammaNotice();
}

bool DhammaManager::canCombineMaterial(const std::string& materialId) const {
    const ItemDataInfo* item = findItemRecord(materialId);
    return item && !item->combine.empty() && std::ranges::none_of(item->combine, isLacking);
}

// The whole recipe is checked before anything is taken, so a refused call leaves the stock as it
// was. The check also guarantees the item record that the loop dereferences. A recipe of 3 and 2
// pieces books -3, -2 and +1.
bool DhammaManager::combineMaterial(const std::string& materialId) {
    if (!canCombineMaterial(materialId)) return false;
    GameRecord& record = *GameRecord::getInstance();
    for (const MaterialCombineParam& ingredient : findItemRecord(materialId)->combine)
        record.addMaterials(ingredient.materialId, -ingredient.count);
    record.addMaterials(materialId, 1);
    return true;
}

std::string DhammaManager::getMaterialPropDesc(const std::string& materialId) const {
    const DhammaMaterialPropConfig* props = findRecord(m_materialProps, materialId);
    if (!props) return "";
    const std::pair<const char*, int> values[] = {
        {"Atk", props->atk}, {"Hp", props->hp}, {"Skill", props->skill}, {"Def", props->def}};
    std::string line;
    // Zero values are left out. Only the parts after the first get a comma, so attack 5 and
    // defence 3 give two parts with one comma between them.
    for (const auto& [key, value] : values)
        if (value != 0)
            line += (line.empty() ? "[]" : "[],") + localized(key) + "[fontColor=30#255#59]+" +
                    std::to_string(value);
    return line;
}

}  // namespace Orvanta
