#pragma once

// What a stage's task asks for. The numbers are data.
namespace Orvanta::StageTaskType {

inline constexpr int kNoAid = 100001;
inline constexpr int kAllMaps = 100002;
inline constexpr int kAllTreasures = 100003;
inline constexpr int kKills = 100004;
inline constexpr int kNoDebuff = 100005;
inline constexpr int kNoHit = 100006;
inline constexpr int kCombo = 100007;
inline constexpr int kHealthLeft = 100008;
inline constexpr int kNoRevival = 100009;
inline constexpr int kJob = 100010;
inline constexpr int kTime = 100011;
inline constexpr int kNothingBroken = 100012;
inline constexpr int kNoItem = 100013;
inline constexpr int kNoBurst = 100014;
inline constexpr int kPass = 100099;

}  // namespace Orvanta::StageTaskType
