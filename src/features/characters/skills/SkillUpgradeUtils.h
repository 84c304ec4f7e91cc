#pragma once

#include <string>
#include <vector>

namespace Orvanta {

class CharacterData;

// The numbers are data.
enum class SkillUpgradeVerdict : int {
    Blocked = 0,
    Possible = 1,
    NoCopper = 2,
    AtTeamLevel = 3,
    AtAdvanceStep = 4,
    NoSkillPoint = 5,
};

// How skills are raised with copper and skill points. A row is a skill's place among the character's own.
namespace SkillUpgradeUtils {

// The one whose first skills the story unlocks.
inline constexpr char kLeadCharacterId[] = "ASSA_1";
inline constexpr int kRowCount = 4;

// Copper, to leave this level.
int getSkillLevelUpCost(int level);
bool isSkillLocked(const CharacterData& character, const std::string& skillId, int row);

SkillUpgradeVerdict canAutoUpgradeSkillImp(const CharacterData* character, const std::string& skillId,
                                           int row);
// For any of the character's skills.
SkillUpgradeVerdict canAutoUpgradeSkillImp(const CharacterData* character);

// These pay and raise in the record, and queue each level for the next upload.
bool autoUpgradeSkillImp(const CharacterData* character, const std::string& skillId, int row);
// All rows, as evenly as can be. The levels that each gained; empty when none did.
std::vector<int> autoUpgradeSkillImp(const CharacterData* character);

}  // namespace SkillUpgradeUtils

}  // namespace Orvanta
