#pragma once

#include <optional>
#include <string>

#include "config/GameTypes.h"

namespace Orvanta {

class AidEntData;
class CharacterData;
class PolicyEntData;

// The player's first one of this kind, or null; valid until the next reply.
CharacterData* findOwnedCharacter(const std::string& infoId);
AidEntData* findOwnedAid(const std::string& infoId);
PolicyEntData* findOwnedPolicyEnt(const std::string& infoId);
// Of any of these three; none while the player lacks it.
std::optional<int> findOwnedStars(ItemType type, const std::string& infoId);
// The power of the one who leads in the chapters; 0 without one.
int getLeaderPower();

// Not the twins of the try-out, and not the one who stands in for the first character.
bool isCollectableCharacter(const std::string& infoId);
// The item of which enough recruit it, or give it a star.
std::string getFragmentIdOf(const std::string& infoId);

}  // namespace Orvanta
