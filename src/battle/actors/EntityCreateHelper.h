#pragma once

#include <string>

namespace Orvanta {

class CharacterData;
class EntityObject;

// Makes every fighter. Null for an unknown character.
class EntityCreateHelper {
public:
    // One of the player's own characters. A small one has the armature for screens beside the battle.
    static EntityObject* createPlayerByRoleData(const CharacterData* character, const std::string& nodeName,
                                                bool isSmall);
    // A character as its record has it, whatever the player owns.
    static EntityObject* createSetInfoIdPlayer(const std::string& characterId, const std::string& nodeName,
                                               int level);
};

}  // namespace Orvanta
