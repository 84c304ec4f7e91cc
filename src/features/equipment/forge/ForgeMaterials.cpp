#include "features/equipment/forge/ForgeMaterials.h"

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "features/equipment/EquipLookups.h"
#include "record/GameRecord.h"
#include "record/MaterialsInForge.h"
#include "record/UnsentChoice.h"

namespace Orvanta {
namespace {

constexpr std::size_t kMostSlots = 6;

const ItemDataInfo* findMaterial(const std::string& id) {
    const MaterialDataInfo* material = ConfigDataManager::getInstance()->getMaterialInfoByName(id);
    return material ? material->itemData : nullptr;
}

void takeFromStock(const std::string& itemId) {
    ++MaterialsInForge::getInstance()->counts[itemId];
    GameRecord::getInstance()->addMaterials(itemId, -1);
}

// They lie in the new stock, too.
const UnsentChoice kInForge([] {
    return [chosen = MaterialsInForge::getInstance()->counts](const FormerIds&) {
        const auto isThere = [](const auto& entry) {
            return countOwnedMaterial(entry.first) >= entry.second;
        };
        if (!std::ranges::all_of(chosen, isThere)) return;
        for (const auto& [itemId, count] : chosen) GameRecord::getInstance()->addMaterials(itemId, -count);
        MaterialsInForge::getInstance()->counts = chosen;
    };
});

// False when a new stock has it already.
bool takeOutOfForge(const std::string& itemId) {
    int* count = findRecord(MaterialsInForge::getInstance()->counts, itemId);
    return count && *count > 0 && (*count)-- > 0;
}

void returnToStock(const std::string& itemId) {
    if (takeOutOfForge(itemId)) GameRecord::getInstance()->addMaterials(itemId, 1);
}

}  // namespace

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
        returnToStock(former->ItemID);
    takeFromStock(materialId);
    return true;
}

void ForgeMaterials::giveBack() {
    for (const auto& [slot, material] : std::exchange(m_putMaterials, {})) returnToStock(material->ItemID);
}

void ForgeMaterials::consume() {
    for (const auto& [slot, material] : std::exchange(m_putMaterials, {})) takeOutOfForge(material->ItemID);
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
    return !m_putMaterials.empty() && MaterialsInForge::getInstance()->counts.empty();
}

bool isFirstForge() {
    return GameRecord::getInstance()->statistics_forgeSuccessTimes == 0;
}

}  // namespace Orvanta
