// The ways out of a battle.
#pragma once

namespace Orvanta {

enum class BattleExit {
    chapterMap,
    town,
    equipWindow,
    dhammaWindow,
    petWindow,
    policyWindow,
    guildWindow,
    towerTab,
    trialsTab,
    wantedTab,
    teamRaidHub,
    duel,
    roleHistory,
    fort,
    arena,
};

// When the whole game plays itself every way leads to the town, where it waits.
void goTo(BattleExit exit);
// The chapter map; the game that plays itself starts again from the older main menu.
void goToMapAfterResult();

// Shows the loading screen's picture above the host for a moment, then leaves.
void leaveBehindLoadingScreen(Node& host, std::function<void()> leave);
// For a battle that is lost or given up: the server never hears of what was dropped in it.
void forfeitYield();
// Stops all sounds and lets go of the files that the battle has loaded.
void silenceBattle();
// The same, and for analytics the player is back at the choice of stages.
void closeBattle();

}  // namespace Orvanta
