#pragma once

namespace Orvanta {

// It may be the second one on what has just opened a window: none that was meant to close it.
bool isHastyTap();

}  // namespace Orvanta
