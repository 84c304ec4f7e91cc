#pragma once

namespace Orvanta {

// Of a chapter: its hard stages have files and records of their own.
enum class SectionDifficulty : int { Normal = 0, Hard = 1 };

}  // namespace Orvanta
