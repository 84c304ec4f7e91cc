#pragma once

namespace Orvanta {

// The burst skill under way. The characters' table may give other numbers; they are plain bursts.
enum class BurstSkillMode : int { None = -1, Plain = 0, ChooseTargets = 2 };

}  // namespace Orvanta
