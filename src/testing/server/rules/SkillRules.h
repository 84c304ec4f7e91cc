#pragma once

#include <string>

#include "engine/base/Value.h"

namespace Orvanta::SkillRules {

// By skill, then by the level at which it must be advanced.
engine::Value readAdvanceSteps();
// "id:count,..."; empty when the skill needs no advance at this level.
std::string findAdvanceMaterials(const std::string& skillId, int level);

int getMostPoints(engine::Value& player);
// Adds the points that have come back with time.
void refreshPoints(engine::Value& player);
// The points that the player has now; the next one is a whole period away.
void setPoints(engine::Value& player, int count);

// Null when the player has no such character, or that no such skill.
engine::Value* findLevel(engine::Value& player, const std::string& characterId, const std::string& skillId);
// One level for copper and a point. Answers null, or the code that says why nothing has changed. The game
// says since when it was counting to the next point: so both count alike, however late they speak of it.
const char* raise(engine::Value& player, const std::string& characterId, const std::string& skillId,
                  int countedSince);

}  // namespace Orvanta::SkillRules
