#pragma once

namespace Orvanta {

// Cleared at the start unless the file "debugMode.txt" says yes.
inline bool isDebugMode = true;
// The edition of the game, from the file "xw_mode.txt".
inline int g_titleIndex = 0;

}  // namespace Orvanta
