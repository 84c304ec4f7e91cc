#pragma once

#include "config/FuncUIType.h"

namespace Orvanta {

// The town's functions that only the server's record opens.
inline constexpr FuncUIType kOpenedByServer[]{FuncUIType::Hero, FuncUIType::Forge, FuncUIType::TeamRaid,
                                              FuncUIType::StudyRoom};
// Whoever meets the condition of one of them asks for the record.
void askForDueFunctions();

}  // namespace Orvanta
