#pragma once

#include <functional>
#include <string>

namespace engine {
class Armature;
}

namespace Orvanta {

class OrvantaRichLabel;

// Global z-orders above the world: what belongs to the controls, and what covers them.
inline constexpr float kBoardZ = 1000;
inline constexpr float kCoverZ = 1500;

Vec2 screenCentre();

// Null, a picture or an armature that the package lacks, adds nothing.
void addAt(Node& parent, Node* node, const Vec2& position, float globalZOrder);

// Plays one movement and goes; then `done` runs, at once when there is no such armature.
void playOnceAt(Node& parent, Armature* armature, int movementIndex, const Vec2& position, float globalZOrder,
                const std::function<void()>& done = nullptr);

// The armature of that name in the battle's own folder of animations; null when it is missing.
Armature* createFightArmature(const std::string& name);

OrvantaRichLabel* createOutlinedLabel(const std::string& text, float fontSize, float maxWidth,
 const Color3B& color = {255, 255, 255});

// The first "%s" of a story's line becomes the nickname of the player's fighter; the result is localised.
std::string localizedLine(std::string line);

}  // namespace Orvanta
