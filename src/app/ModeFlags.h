#pragma once

namespace Orvanta {

// Cleared at the start unless the file "debugMode.txt" says yes.
inline bool isDebugMode = true;

}  // namespace Orvanta
