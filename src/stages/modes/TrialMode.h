#pragma once

#include <string>

#include "config/StageType.h"

namespace Orvanta {

class GameRecord;

// What tells the two daily trials apart.
struct TrialMode {
    static constexpr int kSlots = 4;
    // In the order of their tabs.
    static const TrialMode kCoin;
    static const TrialMode kExp;

    int entriesLeft() const;
    int entriesPerDay() const;
    // Negative once the next entry is allowed.
    int coolDownSeconds() const;
    // None when the parameter's list is too short.
    std::optional<int> levelOf(int slot) const;
    // One of those that the server has named for the slot; empty when it has named none.
    std::string drawStage(int slot) const;
    static int oneKeyCost();

    // False when none is left; the player is told.
    bool checkEntryIsLeft() const;
    // Into the battle, once the server agrees.
    void enter(const std::string& stageName) const;
    // Without a battle; what it brings, or what is missing, is shown. Calls back after a success.
    void finishForGold(const std::string& stageName, const std::function<void()>& done) const;

    StageType type;
    const char* stageKey;
    const char* levelsParam;
    const char* oneKeyText;
    const char* coolDownCaption;
    const char* coolDownText;
    const char* purchase;
    int GameRecord::*enteredToday;
    int GameRecord::*allowedToday;
    int GameRecord::*nextEntryTime;
};

}  // namespace Orvanta
