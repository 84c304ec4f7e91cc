#pragma once

#include <string>

#include "core/base/SecondsOfDay.h"
#include "core/widgets/CoinIcon.h"
#include "testing/server/ServerCall.h"
#include "testing/server/rules/today.h"

namespace Orvanta {

// What the functions of shops, gachas and offers share.

// What a draw brings in the place of somebody who is there already.
inline constexpr int kLettersOfHero = 10;

int serverTime();
// All rows of a JSON file of the package.
ValueList readRows(const std::string& file);
// Those of "stand-in/tables/NAME.json", which only the servers have.
ValueList readOwnRows(const std::string& name);

// Of what a week of tasks ends with.
std::string findFinalChest(const std::string& week);

// From 0 to below `count`. The numbers in the record's "rolls" come first, for tests.
int roll(Value& player, int count);
// The first of its type, or null.
Value* findActivityOfType(Value& player, int type);

// As `grant`, but the reply stays as it is. Answers what `grant` would have told.
Value grantAside(ServerCall& call, const std::string& rewards);
// For the game to add: the gains under "merge_rewards", and the new totals of money.
void grantToMerge(ServerCall& call, const std::string& rewards);
void tellMoney(ServerCall& call);

void addVipPoints(Value& player, int points);
// What the level allows each day.
void tellVipLimits(ServerCall& call);
// Of a `CoinType`.
Value& purseOf(Value& player, int priceType);
// Refuses with "1099" when there is too little of that currency.
void payPrice(Value& player, int priceType, int price);

// What a merchant pays for one, given its row of "data/common/Item.json". A piece of equipment is paid by the
// rarity that it has itself.
int getSellingPrice(Value item);
int getSellingPrice(Value item, int rarity);
CoinType getSellingCoin(Value item);

}  // namespace Orvanta
