#pragma once

#include <string>
#include "battle/actors/ai/IAIAgent.h"
#include "battle/actors/entity/EntityTypes.h"

namespace Orvanta {

// Whether a move ends when the entity meets another.
enum class Bumps { stop, ignore };
// Whether a wait begins by standing still, or leaves the body to what it does.
enum class WaitPose { standBy, keep };

// Starts single actions: as the sub-agent of an agent, or as an entity's only agent. Null does nothing.
namespace AIHelper {

// `LogicDir::None` draws a side.
void moveBy(IAIAgent* agent, float distance, EntityMoveType type, LogicDir dir, Bumps bumps);
void moveBy(EntityObject* entity, float distance, EntityMoveType type, LogicDir dir, Bumps bumps);
// The target may be null.
void AttackTarget(IAIAgent* agent, EntityObject* target, const std::string& skillId);
void AttackTarget(EntityObject* entity, EntityObject* target, const std::string& skillId);
void waitWithTime(IAIAgent* agent, float seconds, WaitPose pose);
void waitWithTime(EntityObject* entity, float seconds, WaitPose pose);
// A bout against the nearest target.
void EnemyFight(IAIAgent* agent, int attackTimes, const AIDataInfo& aiData);
// "fromRadom" and a group's name is one of that group's lines; a key with "talkSound_" is heard, too.
void talk(IAIAgent* agent, EntityObject* entity, std::string text, float waitTime);

}  // namespace AIHelper

// Evenly between two bounds, in either order.
float drawBetween(float one, float other);
int drawWholeBetween(float one, float other);

}  // namespace Orvanta
