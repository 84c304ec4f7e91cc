#include "features/equipment/forge/ForgeMaterials.h"

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "core/player/GlobalObservableCenter.h"
#include "features/equipment/EquipLookups.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

constexpr std::size_t kMostSlots = 6;

const ItemDataInfo* findMaterial(const std::string& id) {
    const MaterialDataInfo* material = ConfigDataManager::getInstance()->getMaterialInfoByName(id);
    return material ? material->itemData : nullptr;
}

}  // namespace

ForgeMaterials::ForgeMaterials() {
    GlobalObservableCenter::getInstance()->AddObserver(this);
}

ForgeMaterials::~ForgeMaterials() {
    if (GlobalObservableCenter* center = GlobalObservableCenter::m_self) center->RemoveObserver(this);
}

void ForgeMaterials::setType(const std::string& typeName) {
    giveBack();
    m_kinds.clear();
    for (const ForgeItemTableInfo& slot :
         ConfigDataManager::getInstance()->getForgeItemTableInfoMapByName(typeName))
        if (m_kinds.size() < kMostSlots) m_kinds.push_back(slot.materialType);
}

bool ForgeMaterials::put(int slot, const std::string& materialId) {
    const ItemDataInfo* material = findMaterial(materialId);
    if (!material || !findRecordAt(m_kinds, slot) || countOwnedMaterial(materialId) < 1) return false;
    if (const ItemDataInfo* former = std::exchange(m_putMaterials[slot], material))
        changeStock(former->ItemID, 1);
    changeStock(materialId, -1);
    return true;
}

void ForgeMaterials::giveBack() {
    if (!isStockReplaced())
        for (const ItemDataInfo* material : getAll()) changeStock(material->ItemID, 1);
    consume();
}

void ForgeMaterials::consume() {
    m_putMaterials.clear();
    m_seenCounts.clear();
}

const ItemDataInfo* ForgeMaterials::get(int slot) const {
    const auto* material = findRecord(m_putMaterials, slot);
    return material ? *material : nullptr;
}

std::vector<const ItemDataInfo*> ForgeMaterials::getAll() const {
    std::vector<const ItemDataInfo*> materials;
    for (const auto& [slot, material] : m_putMaterials) materials.push_back(material);
    return materials;
}

int ForgeMaterials::getRaritySum() const {
    int sum = 0;
    for (const auto& [slot, material] : m_putMaterials) sum += material->Rarity;
    return sum;
}

bool ForgeMaterials::ownsKind(const std::string& kind) {
    return findBest(kind) != nullptr;
}

bool ForgeMaterials::ownsEveryKind() const {
    for (int slot = 0; slot < std::ssize(m_kinds); ++slot)
        if (!get(slot) && !ownsKind(m_kinds[slot])) return false;
    return true;
}

std::string ForgeMaterials::pickFor(int slot) const {
    const ItemDataInfo* present = get(slot);
    const ItemDataInfo* best = findBest(m_kinds[slot]);
    return best && (!present || best->Rarity > present->Rarity) ? best->ItemID : "";
}

const ItemDataInfo* ForgeMaterials::findBest(const std::string& kind) {
    const ItemDataInfo* best = nullptr;
    for (const auto& [id, count] : GameRecord::getInstance()->firstAttr_ownMaterialMap) {
        const ItemDataInfo* material = findMaterial(id);
        if (count < 1 || !material || material->SubType != kind) continue;
        if (!best || isFirstForge() || material->Rarity > best->Rarity) best = material;
    }
    return best;
}

bool ForgeMaterials::isStockReplaced() const {
    return std::ranges::any_of(
        m_seenCounts, [](const auto& seen) { return countOwnedMaterial(seen.first) != seen.second; });
}

void ForgeMaterials::OBS_materialChanged(const std::string& itemId) {
    if (int* seen = findRecord(m_seenCounts, itemId)) *seen = countOwnedMaterial(itemId);
}

void ForgeMaterials::changeStock(const std::string& itemId, int count) {
    GameRecord::getInstance()->addMaterials(itemId, count);
    m_seenCounts[itemId] = countOwnedMaterial(itemId);
}

bool isFirstForge() {
    return GameRecord::getInstance()->statistics_forgeSuccessTimes == 0;
}

}  // namespace Orvanta
