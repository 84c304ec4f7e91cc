#pragma once

#include <functional>

namespace engine {
class Node;
}

namespace Orvanta {

// After a failure that the player has read about: the game asks by itself while the node is on stage, and
// nobody waits for it.
void askAgainSoon(Node& node, std::function<void()> ask);

}  // namespace Orvanta
