#pragma once

#include <string>

namespace engine {
class Armature;
}

namespace Orvanta {

// An armature whose file stays loaded until the battle ends; null when either is missing.
Armature* createBattleArmature(const std::string& file, const std::string& name);

}  // namespace Orvanta
