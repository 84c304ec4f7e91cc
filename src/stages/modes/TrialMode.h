#pragma once

#include <string>

#include "stages/StageType.h"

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

    StageType type;
    const char* stageKey;
    const char* levelsParam;
    const char* oneKeyText;
    const char* coolDownText;
    const char* purchase;
    int GameRecord::* enteredToday;
    int GameRecord::* allowedToday;
    int GameRecord::* nextEntryTime;
};

}  // namespace Orvanta
