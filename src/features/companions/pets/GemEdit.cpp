#include "features/companions/pets/GemEdit.h"

#include "core/base/FindRecord.h"
#include "features/companions/pets/PetRules.h"
#include "record/GameRecord.h"
#include "record/json/JsonCreator.h"
#include "record/types/PetData.h"
#include "server/pending/CacheWebserversData.h"

namespace Orvanta {

GemEdit::GemEdit(const std::string& petId) {
    std::vector<PetData>& pets = GameRecord::getInstance()->m_petDataVec;
    if (const auto pet = std::ranges::find(pets, petId, &PetData::infoId); pet != pets.end()) m_pet = &*pet;
}

bool GemEdit::put(int slot, const std::string& gemId) {
    const std::string* fitted = m_pet ? findRecord(m_pet->gemMap, slot) : nullptr;
    if (!fitted) return false;
    if (!gemId.empty() && (!findPetGem(gemId) || countOwnedGems(gemId) < 1)) return false;
    GameRecord& record = *GameRecord::getInstance();
    if (!fitted->empty()) record.addPetGems(*fitted, 1);
    if (!gemId.empty()) record.addPetGems(gemId, -1);
    m_pet->setGemIdToGemMap(slot, gemId);
    m_changes[slot] = gemId;
    return true;
}

void GemEdit::queue() const {
    if (!m_pet) return;
    CacheWebserversData::getInstance()->insertOper(
        OPTYPE_PET_GEM_SET, JsonCreator::getSetPetGemJson(m_pet->infoId, m_changes), true);
}

}  // namespace Orvanta
