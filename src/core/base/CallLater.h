#pragma once

#include <functional>

namespace engine {
class Action;
class Node;
}  // namespace engine

namespace Orvanta {

// Calls once after this time, whatever happens to the scene. Any number may wait side by side.
void callLater(float seconds, const std::function<void()>& call);
// A step on the node's own clock: it waits while the node is paused or off stage, and goes with it.
Action* runAfter(Node& node, float seconds, std::function<void()> step);

}  // namespace Orvanta
