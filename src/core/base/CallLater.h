#pragma once

#include <functional>

namespace Orvanta {

// Calls once after this time, whatever happens to the scene. Any number may wait side by side.
void callLater(float seconds, const std::function<void()>& call);

}  // namespace Orvanta
