#pragma once

#include "features/policy/PolicySlotCfg.h"
#include "player/money/Payment.h"

namespace Orvanta {

// Tell how a closed slot opens. They stand above the formation window, and their jumps close that too.
namespace slot_prompts {

void offerPurchase(const PolicySlotCfg& rule, CoinType coin, const std::function<void()>& buy);
void tellStage(const PolicySlotCfg& rule);
void tellTeamLevel(const PolicySlotCfg& rule);
void tellVipLevel(const PolicySlotCfg& rule);
void tellRoleCount(const PolicySlotCfg& rule);

// Names the stage by the first number in its id.
std::string describeStage(std::string stageId);

}  // namespace slot_prompts

}  // namespace Orvanta
