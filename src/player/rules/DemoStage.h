#pragma once

#include <optional>
#include <string>

#include "features/characters/UnlockFromUI.h"

namespace Orvanta {

struct CharacterEntInfo;

// The player tries out a character before recruiting it.
void enterDemoStage(const std::string& characterId, UnlockFromUI source);
bool isInDemoStage();
// Whom the player fights with in place of the line-up's leader: the one that is tried out, or a lent one.
std::optional<int> getSubstituteRoleId();

// The character that a stage puts in the player's place, or null. An empty name is the current stage.
CharacterEntInfo* getStageSetPlayerInfo(const std::string& stageName);

}  // namespace Orvanta
