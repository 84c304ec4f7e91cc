#pragma once

#include <functional>

namespace Orvanta {

// Calls a second later, unless the scene changes before. In a tutorial, or when forced; otherwise never.
void DelayCallFunc(const std::function<void()>& call, bool force);

}  // namespace Orvanta
