#pragma once

#include <functional>

namespace Orvanta {

// Once the player stands in the town: it closes all windows and notices as it comes. Who goes elsewhere
// instead is never called.
void callInTown(const std::function<void()>& call);

}  // namespace Orvanta
