#pragma once

#include <string>

namespace Orvanta {

class AidEntData;
class CharacterData;
class PolicyEntData;

// The player's first one of this kind, or null; valid until the next reply.
CharacterData* findOwnedCharacter(const std::string& infoId);
AidEntData* findOwnedAid(const std::string& infoId);
PolicyEntData* findOwnedPolicyEnt(const std::string& infoId);

// Not the twins of the try-out, and not the one who stands in for the first character.
bool isCollectableCharacter(const std::string& infoId);
// The item of which enough recruit it, or give it a star.
std::string getFragmentIdOf(const std::string& infoId);

}  // namespace Orvanta
