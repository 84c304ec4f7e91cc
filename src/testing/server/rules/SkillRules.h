#pragma once

#include <string>

#include "engine/base/Value.h"

namespace Orvanta::SkillRules {

// By skill, then by the level at which it must be advanced.
engine::Value readAdvanceSteps();
// "id:count,..."; empty when the skill needs no advance at this level.
std::string findAdvanceMaterials(const std::string& skillId, int level);

int getMostPoints(engine::Value& player);
// The points that the player has now; they come back from this moment on.
void setPoints(engine::Value& player, int count);

// Null when the player has no such character, or that no such skill.
engine::Value* findLevel(engine::Value& player, const std::string& characterId, const std::string& skillId);
// One level for copper and a point. Answers null, or the code that says why nothing has changed.
const char* raise(engine::Value& player, const std::string& characterId, const std::string& skillId);

}  // namespace Orvanta::SkillRules
