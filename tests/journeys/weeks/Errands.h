#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "config/FuncUIType.h"
#include "journeys/weeks/FreePlayer.h"

namespace Orvanta {

// Something that a player does day by day, once a function of the town is open.
struct Errand {
    // None for what is always open.
    std::optional<FuncUIType> function;
    // Answers whether anything came of it.
    std::function<bool(FreePlayer& player)> run;
};

// From where he stands, or until somebody there is too strong. Answers whether he has won a floor.
bool climbTheTower(FreePlayer& player, int mostFloors);

extern const std::vector<Errand> kGifts;
extern const std::vector<Errand> kFights;
extern const std::vector<Errand> kTown;
extern const std::vector<Errand> kGrowth;

}  // namespace Orvanta
