#pragma once

#include "features/activities/activities/ActivityRecord.h"
#include "record/json/parsers/Reply.h"

namespace Orvanta {

// What the replies of many functions carry, brought into the player's record and its displays.

// The money that is left now. A reply without it leaves the price to `DeedPrice`.
void takeGold(const ReplyObject& reply, const char* key);
void takeCopper(const ReplyObject& reply, const char* key);
void takeGoldAndCopper(const ReplyObject& reply);
// The same under "curGold" and "curCopper".
void takeCurGold(const ReplyObject& reply);
void takeCurGoldAndCopper(const ReplyObject& reply);
// Without it, the energy is left to `DeedEnergy`.
void takeEnergy(const ReplyObject& reply, const char* key);
// Seconds to the next point of energy, unless they are counted down already.
void takeEnergyLeftTime(const ReplyObject& reply);
void takeCharPropsMap(const ReplyObject& reply);
void takeCharPropsAndPower(const ReplyObject& reply);
// Replaces all materials.
void takeMaterialMap(const ReplyObject& reply);
void takeMaterialTotal(const std::string& id, int count);
// They are a material.
void takeTeamTickets(const ReplyObject& reply);
void takeRoleHistoryTimes(const ReplyObject& reply);
void takeOfflineReward(const ReplyObject& reply);
void takeSevenDayTargets(const ReplyObject& reply);
void takeSevenDaySigns(const ReplyObject& reply);
void takeChargePrices(const ReplyObject& reply);
void takeCarnival(const ReplyObject& reply);

ActivityRecord::Activities readActivityMap(const ReplyObject& reply);

}  // namespace Orvanta
