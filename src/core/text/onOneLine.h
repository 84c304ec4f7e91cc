#pragma once

#include <string>

namespace Orvanta {

// Of a player's name, in bytes, with some to spare for those without one of their own.
inline constexpr int kLongestPlayerName = 64;

// For what came from another device: without line breaks, cut to about `bytes` bytes.
std::string onOneLine(std::string text, int bytes);

}  // namespace Orvanta
