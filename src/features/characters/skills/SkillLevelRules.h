#pragma once

#include <string>

namespace Orvanta {

// On a record that is older than the purchase, which is queued and counted already. False when the level
// can't be bought there.
bool buySkillLevelAgain(int charInstanceId, const std::string& skillId);

}  // namespace Orvanta
