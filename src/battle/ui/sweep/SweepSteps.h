#pragma once

#include <string>
#include <vector>

#include "battle/ui/sweep/FightSweepUI.h"
#include "player/money/DeedPrice.h"

namespace Orvanta {

struct SimpleInfo;
struct SweepRules;

// What the sweeps of the chapters and of the stories have in common.

// How an activity multiplies the drops.
struct DropFactor {
    static DropFactor of(bool isHard);
    // The server hears of double drops only.
    void addTo(ValueMap& request) const;

    int factor = 1;
    std::string activityId;
};

std::vector<std::string> listStageDrops(const SimpleInfo& stage);
// False when so many rounds can't be swept; the player is told what is missing.
bool admitSweep(const SweepRules& rules, int rounds);
std::vector<FightSweepUI::DataOneParam> readSweptRounds(const ValueList& rounds);

// The energy that a sweep takes, and the experience that it brings: the answer may leave both to the game.
class SweepPrice {
public:
    // As the request goes out.
    explicit SweepPrice(int energyPerRound);
    // Once the answer is read.
    void take(const std::vector<FightSweepUI::DataOneParam>& rounds) const;

private:
    DeedEnergy m_energy;
    Untold m_isExperienceUntold;
};

// To activities, statistics and analytics.
void reportSweep(const std::string& stageName, bool isHard, const FightSweepUI::DataParam& result);

}  // namespace Orvanta
