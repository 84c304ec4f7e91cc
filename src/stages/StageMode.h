#pragma once

#include <optional>
#include <string_view>

#include "config/StageType.h"

namespace Orvanta {

enum class BattleExit;

// What sets the battles of one kind of stage apart from those of the chapters. The rows in `StageMode.cpp`
// name no more than that.
struct StageMode {
    // Whose victories the record remembers: their stars, and the stages that they open.
    enum class Remembers { always, afterScript, never };
    // What the window of a victory gives.
    enum class Prize { rewards, copper, experience };

    bool remembersVictory(bool hasScript) const {
        return remembers == Remembers::always || (remembers == Remembers::afterScript && hasScript);
    }

    StageType type;

    // These five name the modes with rules of their own (`TowerRules`, `ModeRules`).
    // Floor follows on floor until the player falls.
    bool hasFloors = false;
    // The fighters need nobody: there are no controls, bursts, dramas and clocks.
    bool isOnlyWatched = false;
    // Two devices show the same fight, and tell each other of each step.
    bool isLive = false;
    // Many players wear down one boss, and their damage is ranked.
    bool hasSharedBoss = false;
    // Both sides go into the next attempt as this one leaves them.
    bool keepsWounds = false;

    bool hasAids = true;
    bool hasItems = true;
    bool hasAutoFight = true;
    bool showsCoolDowns = true;
    bool showsCopper = true;
    bool hasPause = true;
    // With the stage's tasks.
    bool hasFullPauseWindow = false;
    bool canBeGivenUp = true;
    // The movement of the banner that holds the fight at its start.
    const char* startBanner = nullptr;
    // The part that loading the files takes on the loading screen's bar.
    float shareOfFiles = 0.1f;

    // First clears and activities raise its drops, and its victory waits for the last of them.
    bool isOfChapters = false;
    // The player picks up as much copper as the stage allows.
    bool isCoinHunt = false;
    // The player fights with a borrowed character: who falls gets up again, and nothing of it counts.
    bool isPrologue = false;
    bool isHub = false;

    // A defeat has neither script nor revival.
    bool isLostAtOnce = false;
    Remembers remembers = Remembers::always;
    Prize prize = Prize::rewards;
    // Null: the window of the stages.
    void (*showVictory)() = nullptr;
    // Where its battles are begun, and where they lead back to.
    std::optional<BattleExit> home;
    // The player's, in the play-test driver's log.
    const char* nameOfDeath = nullptr;
    // The server's word for it. The chapters have a second one on the hard difficulty.
    std::string_view reportedAs = "normal";
};

const StageMode& modeOf(StageType type);
// The chapters' for a word that no row has.
const StageMode& modeReportedAs(std::string_view word);

}  // namespace Orvanta
