#pragma once

#include "testing/server/PropertySource.h"

namespace Orvanta {

// What the board of its place in the main team gives a character that has these properties without it: the
// pieces' values, and the percentages of the matched lines.
PropertySource::Adds getFormationBonus(const Value& player, const Value& character,
                                       PropertySource::Adds properties);
// The four sides of a character: those of the formation piece that stands for it.
Value getSideColors(const std::string& characterInfoId);
// -1 when it isn't in the main team.
int findTeamPosition(const Value& player, const Value& character);
// The entry of a team position in one of the lists under "policy"; none when there is none.
Value getOfPosition(const Value& player, const char* list, int position);

}  // namespace Orvanta
