#pragma once

#include <functional>
#include <string>

namespace engine {
class Armature;
}

namespace Orvanta {

// Global z-orders above the world: what belongs to the controls, and what covers them.
inline constexpr float kBoardZ = 1000;
inline constexpr float kCoverZ = 1500;

Vec2 screenCentre();

// Null, a picture or an armature that the package lacks, adds nothing.
void addAt(Node& parent, Node* node, const Vec2& position, float globalZOrder);

// Plays one movement and goes; then `done` runs, at once when there is no such armature or movement.
void playOnceAt(Node& parent, Armature* armature, int movementIndex, const Vec2& position, float globalZOrder,
                const std::function<void()>& done = nullptr);

// The armature of that name in the battle's own folder of animations; null when it is missing.
Armature* createFightArmature(const std::string& name);

// The first "%s" of a story's line becomes the nickname of the player's fighter; the result is localised.
std::string localizedLine(std::string line);

}  // namespace Orvanta
