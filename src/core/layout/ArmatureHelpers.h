#pragma once

#include <functional>
#include <string>

namespace engine {
class Armature;
class Node;
}  // namespace engine

namespace Orvanta {

// Calls whenever a movement that doesn't loop comes to its end. Takes the armature's movement handler, as the
// next two do.
void onMovementEnd(Armature& armature, std::function<void()> ended);
// Plays the movement, or the first one when the name is empty; then the armature goes and `ended` runs.
void playOnceAndRemove(Armature& armature, const std::string& movement = {},
                       std::function<void()> ended = {});
// Plays one movement to its end, and the next from then on.
void playThen(Armature& armature, const std::string& first, const std::string& next);
// In the place of the bone's first display. False when there is no such bone.
bool showOnBone(Armature& armature, const std::string& bone, Node* display);

}  // namespace Orvanta
