#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "config/FuncUIType.h"
#include "journeys/weeks/DailyPlayer.h"

namespace Orvanta {

// Something that a player does day by day, once a function of the town is open.
struct Errand {
    // None for what is always open.
    std::optional<FuncUIType> function;
    // Answers whether anything came of it.
    std::function<bool(DailyPlayer& player)> run;
};

// On today's cell of the calendar.
bool signIn(DailyPlayer& player);
// By the gifts of the first days on which he signs in.
bool becomeVip(DailyPlayer& player);
bool goShopping(DailyPlayer& player);
bool drawTheLimitedOne(DailyPlayer& player);
// Into its yard, after joining one that takes everybody.
void enterGuild(DailyPlayer& player);
bool joinTheWorldMatch(DailyPlayer& player);
bool hitTheWorldBoss(DailyPlayer& player);
bool hitTheGuildBoss(DailyPlayer& player);
// From where he stands, or until somebody there is too strong. Answers whether he has won a floor.
bool climbTheTower(DailyPlayer& player, int mostFloors);

extern const std::vector<Errand> kGifts;
extern const std::vector<Errand> kPaid;
extern const std::vector<Errand> kFights;
extern const std::vector<Errand> kTown;
extern const std::vector<Errand> kGrowth;

}  // namespace Orvanta
