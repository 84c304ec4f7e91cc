#pragma once

#include <limits>
#include <vector>
#include "battle/actors/CampType.h"

namespace Orvanta {

class EntityObject;
enum class LogicDir : int;

// The distance to what isn't there.
inline constexpr float kNoTarget = std::numeric_limits<float>::max();

// Targets are hostile, alive, visible and allowed by the map; distances are gaps between hit boxes.
// A monster often prefers a player to a nearer target.
EntityObject* getNearestTarget(EntityObject* entity);
// Without a target `dir` stays.
float getNearestTargetDistance(EntityObject* entity, LogicDir& dir);
// Adds the targets on the screen that are nearer than half of it.
void getAroundTargetNum(EntityObject* entity, int& left, int& right);
// Also false for null.
bool isWorthFighting(const EntityObject* target);
bool isDetectEnemy(EntityObject* entity);
bool isDetectEnemyByScreenRange(EntityObject* entity);
bool checkTargetNameIsFilterOut(EntityObject* entity, EntityObject* candidate);
bool checkTargetTypeIsFilterOut(EntityObject* entity, EntityObject* candidate);

// All of that camp, alive or not.
std::vector<EntityObject*> getTargetsWithRange(CampType camp, float x, float range);
// Positive when the entity stands to the right of the player; 0 without one.
float getDisWithPlayer(EntityObject* entity);
// Positive when the door lies to the right.
float findNearestDoorDis(EntityObject* entity);

}  // namespace Orvanta
