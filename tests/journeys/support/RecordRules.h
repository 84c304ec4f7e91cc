#pragma once

#include <string>

#include "testing/server/ServerCall.h"

namespace Orvanta {

// What no request may do to a player's record. Fails the test where one does, and names rule, function and
// difference.
void judgeChange(const ServerCall& call, const std::string& account, const Value& before, const Value& after);

}  // namespace Orvanta
