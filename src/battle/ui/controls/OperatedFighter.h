// What the controls ask of the fighter that they drive.
#pragma once

namespace Orvanta {

class EntityObject;
struct CharacterEntInfo;

// The stage's preset character, else the fighter's own; null when it is unknown.
const CharacterEntInfo* getOperatedCharacter(const EntityObject& fighter);
// Entry 0 is the normal attack, 1 to 3 are the skills of the buttons. Null when the list is shorter.
const std::string* getListedSkill(const EntityObject& fighter, int entry);

// Frozen or dizzy.
bool isStunned(const EntityObject& fighter);
// From 0 to 1.
float getHpShare(const EntityObject& fighter);

}  // namespace Orvanta
