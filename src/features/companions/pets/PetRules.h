#pragma once

#include <map>
#include <optional>
#include <string>

#include "features/characters/BaseAdds.h"

namespace Orvanta {

struct PetData;
struct PetGemInfo;

// What holds for pets and their gems, in windows, red dots and battle properties alike.

bool isPetUnlocked(const PetData& pet);
// Its own four values and those of its gems.
BaseAdds getPetTotals(const PetData& pet);
BaseAdds sumUnlockedPets();
int getPetPower(const BaseAdds& totals);

struct PetSlot {
    // Whether the pet itself is unlocked plays no part.
    bool isOpen = false;
    int neededLevel = 0;
    int gemType = 0;
    // Empty for none.
    std::string gemId;
};

// None for a slot that the pet lacks, or that has no level or no type.
std::optional<PetSlot> findPetSlot(const PetData& pet, int slot);
// Null when the table lacks it.
const PetGemInfo* findPetGem(const std::string& gemId);
// The player's gem of the highest level for that slot, the lowest id first; null when none beats the fitted
// one.
const PetGemInfo* findBetterGem(const PetSlot& slot);
// Whether the slot deserves its hint: some gem of its type when it is empty, else one of a higher level.
bool hasGemToOffer(const PetSlot& slot);
// As the list of gems sees it: by the items' "SubType".
bool ownsGemOfSubType(int gemType);
int countOwnedGems(const std::string& gemId);
// Those that pets wear, by gem.
std::map<std::string, int> countFittedGems();

}  // namespace Orvanta
