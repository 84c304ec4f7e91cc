#pragma once

#include <string>

#include "battle/actors/entity/EntityProperty.h"
#include "record/json/Json.h"

namespace Orvanta {

class CharacterData;

// What a character has at one advance level.
struct CharAdvanceRarityCfg {
    int spotNum = 0;
    // For the colour only.
    int rarity = 0;
};

// Raises the rarity of characters.
class CharAdvanceRarityMgr {
public:
    static CharAdvanceRarityMgr* getInstance();

    // Replaces what the advances cost.
    void loadConfig(const JsonValue& config);
    // A negative level is the one that the character's record begins with.
    const CharAdvanceRarityCfg* getAdvanceLvCfg(const std::string& characterId, int advanceLevel) const;
    // The spots to fill before the next advance.
    int getAdvanceSpotNum(const CharacterData& character) const;
    // Adds what the character's advance level gives.
    void effectToProperty(const CharacterData& character, BattleProperties& properties) const;
    bool checkCanAdvance(const CharacterData& character, bool checksCost) const;
};

}  // namespace Orvanta
