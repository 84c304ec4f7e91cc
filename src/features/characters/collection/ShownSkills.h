#pragma once

#include <vector>

namespace Orvanta {

struct CharacterEntInfo;
struct SkillCompositeInfo;

// Those that the player presses: not the plain attacks at both ends of the list; the burst skill is the last.
std::vector<const SkillCompositeInfo*> getShownSkills(const CharacterEntInfo& character);
// In the children "skill-1-node" to "skill-4-node", each with "icon-sprite", "name-label" and "frame-sprite".
void showSkillCells(Node& parent, const CharacterEntInfo& character);

}  // namespace Orvanta
