#pragma once

namespace Orvanta {

// Cleared at the start unless the file "debugMode.txt" says yes.
inline bool isDebugMode = true;
// From "showDebugInfo.txt".
inline bool isDisplayFPS = false;
inline bool isDisplayCustomDebugInfo = false;
// No real money is taken.
inline bool isDisablePay = false;
// The edition of the game, from the file "xw_mode.txt".
inline int g_titleIndex = 0;
// The first edition's title moves.
inline bool isUseDorvelTitle = false;

}  // namespace Orvanta
