#pragma once

#include <functional>
#include <string>

namespace engine {
class Armature;
class Node;
}  // namespace engine

namespace Orvanta {

// For all who wait for a movement: it plays once, also when it was drawn to loop, and one that is missing is
// over in a moment. The first one when the name is empty. Takes the armature's movement handler, as the
// others do.
void playToEnd(Armature& armature, const std::string& movement, std::function<void()> ended);
void playToEnd(Armature& armature, int movement, std::function<void()> ended);
// And for who waits for an event in it, which comes at the end when the movement lacks it.
void playToEvent(Armature& armature, const std::string& movement, const std::string& event,
                 std::function<void()> reached);
// Then the armature goes and `ended` runs.
void playOnceAndRemove(Armature& armature, const std::string& movement = {},
                       std::function<void()> ended = {});
// Plays one movement to its end, and the next from then on.
void playThen(Armature& armature, const std::string& first, const std::string& next);
// In the place of the bone's first display. False when there is no such bone.
bool showOnBone(Armature& armature, const std::string& bone, Node* display);

}  // namespace Orvanta
