#include "features/characters/CharAdvanceRarityMgr.h"

namespace Orvanta {

CharAdvanceRarityMgr* CharAdvanceRarityMgr::getInstance() {
    static CharAdvanceRarityMgr instance;
    return &instance;
}

int CharAdvanceRarityMgr::getAdvanceSpotNum(const CharacterData&) const {
    return NOT_BUILT("CharAdvanceRarityMgr::getAdvanceSpotNum");
}

}  // namespace Orvanta
