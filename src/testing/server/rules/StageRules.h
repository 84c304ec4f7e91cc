#pragma once

#include <string>

#include "testing/server/ServerCall.h"

namespace Orvanta {

// What fights, sweeps and the chapters' rewards have in common. A record id is the stage's name, with a mark
// on the hard difficulty; it names the stage's file, too.

std::string recordIdOf(const std::string& stageName, bool isHard);
bool isHardRecord(const std::string& recordId);
// Negative before the first win.
int starsIn(const Value& player, const std::string& recordId);

// How often the player has won there today; the count belongs to the record.
Value& entersToday(Value& player, const std::string& stageType, const std::string& stageName);
int entersPerDay(Value& player, const std::string& stageType);
// Only hard, coin and story stages have a limit.
void refuseWithoutEnters(Value& player, const std::string& stageType, const std::string& stageName,
                         int times);
int energyCostOf(const std::string& recordId);
// Returns the seconds until the next point comes back.
int payEnergy(Value& player, int cost);

// As `grant`, for the functions whose replies name totals: the gains stand under "merge_rewards".
void grantMerged(ServerCall& call, const std::string& rewards);

}  // namespace Orvanta
