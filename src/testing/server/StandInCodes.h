#pragma once

// Refusals that only the stand-in has. The game knows no more of them than their texts.
namespace Orvanta::StandInCodes {

inline constexpr char kUnknownCode[] = "1150";
inline constexpr char kClaimedAlready[] = "1151";
inline constexpr char kNotPassed[] = "1152";
inline constexpr char kTooEarly[] = "1153";
inline constexpr char kMineEmptied[] = "1154";
inline constexpr char kFortLost[] = "1155";
inline constexpr char kNoAcquaintance[] = "1156";

}  // namespace Orvanta::StandInCodes
