#pragma once

#include <functional>
#include <string>

namespace engine {
class Action;
class Armature;
class Node;
}  // namespace engine

namespace Orvanta {

// An armature whose file stays loaded until the battle ends; null when either is missing.
Armature* createBattleArmature(const std::string& file, const std::string& name);
// Calls whenever a movement that doesn't loop comes to its end. Takes the armature's movement handler.
void onMovementEnd(Armature& armature, std::function<void()> ended);
// Plays the movement, or the first one when the name is empty; then the armature goes and `ended` runs.
void playOnceAndRemove(Armature& armature, const std::string& movement = {},
                       std::function<void()> ended = {});
// A step on the node's own clock: it waits while the node is paused or off stage, and goes with it.
Action* runAfter(Node& node, float seconds, std::function<void()> step);

}  // namespace Orvanta
