#pragma once

namespace engine {
class Node;
}

namespace Orvanta {

// "+N gold" (or copper), which rises from this place and fades.
void showCoinGetLabel(Node* parent, int amount, int x, int y, bool gold);

}  // namespace Orvanta
