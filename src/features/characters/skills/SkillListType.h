#pragma once

namespace Orvanta {

// The window that a list of skills stands in.
enum class SkillListType : int { SkillWindow = 1, CharacterWindow = 2 };

}  // namespace Orvanta
