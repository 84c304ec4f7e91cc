#pragma once

#include <string>

#include "battle/actors/CampType.h"

namespace Orvanta {

class LogicObject;
struct ConsumablesDataInfo;

enum class CampRelation : int { Same = 0, Hostile = 1, Neutral = 2 };
CampRelation getRalationTypeByCampType(CampType one, CampType other);

// The gap between their hit boxes: negative when `one` stands to the left, 0 when they touch.
float getTwoLogicObjDistance(LogicObject* one, LogicObject* other);

// The ids of those that one use of the item gives.
std::vector<int> chooseEffects(const ConsumablesDataInfo& item);

// The player's fighter takes a consumable.
void useMagicItem(const std::string& itemId);

// A battle or its result.
bool isBattleScene(const Node* scene);
// It is decided, and its report is about to go out.
bool isBattleOver();

}  // namespace Orvanta
