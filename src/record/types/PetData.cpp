#include "record/types/PetData.h"

namespace Orvanta {

void PetData::setGemIdToGemMap(int slot, const std::string& gemId) {
    const auto gem = gemMap.find(slot);
    if (gem != gemMap.end()) gem->second = gemId;
}

}  // namespace Orvanta
