#pragma once

#include <string>

#include "features/characters/UnlockFromUI.h"

namespace Orvanta {

struct CharacterEntInfo;

// The player tries out a character before recruiting it.
void enterDemoStage(const std::string& characterId, UnlockFromUI source);
bool isInDemoStage();

// The character that a stage puts in the player's place, or null. An empty name is the current stage.
CharacterEntInfo* getStageSetPlayerInfo(const std::string& stageName);

}  // namespace Orvanta
