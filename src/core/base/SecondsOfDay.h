#pragma once

namespace Orvanta {

inline constexpr int kSecondsOfDay = 24 * 60 * 60;

}  // namespace Orvanta
