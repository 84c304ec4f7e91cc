/*
 * Answers questions about pets and gems from the player's record and the gem table, without
 * changing either. Unlocking decides which pets count towards the totals, and findPetSlot gathers
 * a slot's scattered data into one value that the gem choosers then compare with the owned stock.
 */
#include "features/companions/pets/PetRules.h"

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "record/GameRecord.h"
#include "record/types/PetData.h"

namespace Orvanta {

namespace {

const std::map<std::string, int>& ownedGems() {
    return GameRecord::getInstance()->m_petGemMap;
}

const PetGemInfo* findBestOwnedGem(int gemType) {
    const PetGemInfo* best = nullptr;
    for (const auto& [gemId, count] : ownedGems()) {
        const PetGemInfo* gem = count > 0 ? findPetGem(gemId) : nullptr;
        // The strict comparison, together with the map's id order, is what makes the lowest id win
        // a tie.
        if (gem && gem->gemType == gemType && (!best || gem->gemLevel > best->gemLevel)) best = gem;
    }
    return best;
}

}  // namespace

// A level of -1 marks a pet that needs no unlocking.
bool isPetUnlocked(const PetData& pet) {
    return pet.isUnlocked || pet.unlock_level == -1;
}

BaseAdds getPetTotals(const PetData& pet) {
    BaseAdds totals{pet.atk, pet.def, pet.hp, pet.skill};
    // An id that the table lacks adds nothing.
    for (const auto& [slot, gemId] : pet.gemMap)
        if (const PetGemInfo* gem = findPetGem(gemId))
            addTo(totals, {gem->atk, gem->def, gem->hp, gem->skill});
    return totals;
}

BaseAdds sumUnlockedPets() {
    BaseAdds sums{};
    for (const PetData& pet : GameRecord::getInstance()->m_petDataVec)
        if (isPetUnlocked(pet)) addTo(sums, getPetTotals(pet));
    return sums;
}

// Health 100, attack 10, defence 5 and skill 3 make 50 + 40 + 5 + 3 = 98.
int getPetPower(const BaseAdds& totals) {
    const auto [attack, defence, health, skill] = totals;
    return Value(health * 0.5 + attack * 4.0 + defence + skill).asInt();
}

std::optional<PetSlot> findPetSlot(const PetData& pet, int slot) {
    const std::string* gemId = findRecord(pet.gemMap, slot);
    const int* level = findRecordAt(pet.slot_unlock, slot);
    const int* type = findRecord(pet.gemTypeMap, slot);
    if (!gemId || !level || !type) return {};
    // The needed level itself is enough: at 10 of 10 the slot is open.
    return PetSlot{pet.curLevel >= *level, *level, *type, *gemId};
}

const PetGemInfo* findPetGem(const std::string& gemId) {
    return findRecord(ConfigDataManager::getInstance()->m_petGemInfoMap, gemId);
}

const PetGemInfo* findBetterGem(const PetSlot& slot) {
    const PetGemInfo* fitted = findPetGem(slot.gemId);
    // A gem of the wrong type counts as level 0, so a level 1 gem of the right type beats a fitted
    // level 5 gem of another.
    const int level = fitted && fitted->gemType == slot.gemType ? fitted->gemLevel : 0;
    const PetGemInfo* best = findBestOwnedGem(slot.gemType);
    return best && best->gemLevel > level ? best : nullptr;
}

bool hasGemToOffer(const PetSlot& slot) {
    const PetGemInfo* fitted = findPetGem(slot.gemId);
    const PetGemInfo* best = findBestOwnedGem(slot.gemType);
    // For an empty slot any level will do, even 0, which findBetterGem would refuse.
    return best && (!fitted || best->gemLevel > fitted->gemLevel);
}

bool ownsGemOfSubType(int gemType) {
    return std::ranges::any_of(ownedGems(), [subType = std::to_string(gemType)](const auto& gem) {
        return gem.second > 0 &&
               ConfigDataManager::getInstance()->getItemDataByName(gem.first)->SubType == subType;
    });
}

int countOwnedGems(const std::string& gemId) {
    const int* count = findRecord(ownedGems(), gemId);
    return count ? *count : 0;
}

std::map<std::string, int> countFittedGems() {
    std::map<std::string, int> gems;
    for (const PetData& pet : GameRecord::getInstance()->m_petDataVec)
        for (const auto& [slot, gemId] : pet.gemMap)
            if (!gemId.empty()) ++gems[gemId];
    return gems;
}

}  // namespace Orvanta
