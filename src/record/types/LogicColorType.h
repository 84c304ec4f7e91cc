#pragma once

namespace Orvanta {

// The colour on a side of a formation piece.
enum class LogicColorType : int { None = 0, Red = 1, Yellow = 2, Blue = 3, Green = 4 };

}  // namespace Orvanta
