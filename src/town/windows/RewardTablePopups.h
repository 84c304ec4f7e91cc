#pragma once

namespace Orvanta {

class ModuleUI;

// What each range of ranks wins: in the arena, in its activity, and in the timed character gacha.
ModuleUI* showPvpRoleUI();
ModuleUI* showPvpRankActivityRewardsUI();
ModuleUI* showTimeLimitGachaCharRewardsUI();

}  // namespace Orvanta
