#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/scene/Node.h"

namespace Orvanta {

// Shows the seconds left until a time of the server: at once, and then whenever they change. 0 comes once.
// The time is asked for anew, so a later one begins another countdown by itself. Nothing is lowered: after
// the phone has slept it shows what is left then.
void countDown(Node& node, std::function<std::int64_t()> endTime, std::function<void(int secondsLeft)> show,
               const std::string& key = "countDown");

}  // namespace Orvanta
