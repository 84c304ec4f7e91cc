#pragma once

#include <cstdint>
#include <string>

// The player's skill points come back one by one. The record says how many there are, and since when the next
// one is on its way; the server counts by the same rule.
namespace Orvanta::SkillPoints {

// Adds those that have come by now. False when there are none.
bool takeDue();
void spendOne();
// The next one is a whole period away.
void restart();

// Of the server; 0 while none is missing.
std::int64_t getNextTime();
std::string describe();

}  // namespace Orvanta::SkillPoints
