#include "town/TopFrameNode.h"

namespace Orvanta {

void TopFrameNode::refreshCoinNum() {
    NOT_BUILT("TopFrameNode::refreshCoinNum");
}

}  // namespace Orvanta
