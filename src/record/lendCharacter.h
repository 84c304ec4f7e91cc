#pragma once

#include <string>

namespace Orvanta {

// For one battle, in the place of whoever was lent before. Answers the guest's id.
int lendCharacter(const std::string& infoId);

}  // namespace Orvanta
