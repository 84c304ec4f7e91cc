#pragma once

#include <string>
#include <vector>

namespace Orvanta {

struct CharacterEntInfo;
struct NPCEntInfo;

// One line for each movement that a fighter's record or skills name and its armature lacks, and for each
// that loops although the game waits for its end.
std::vector<std::string> findFighterFaults(const CharacterEntInfo& character);
std::vector<std::string> findFighterFaults(const NPCEntInfo& npc);

}  // namespace Orvanta
