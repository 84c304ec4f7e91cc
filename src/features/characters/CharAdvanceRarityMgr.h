#pragma once

namespace Orvanta {

class CharacterData;

// Raises the rarity of characters.
class CharAdvanceRarityMgr {
public:
    static CharAdvanceRarityMgr* getInstance();

    // The spots to fill before the next advance.
    int getAdvanceSpotNum(const CharacterData& character) const;
};

}  // namespace Orvanta
