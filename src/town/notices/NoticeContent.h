#pragma once

#include "engine/base/Geometry.h"

namespace engine {
class Node;
}

namespace Orvanta {

// A red dot of the main scene: it shows on its node while notices are pending.
struct NoticeContent {
    // Not owned: the window detaches it before it goes.
    engine::Node* node = nullptr;
    int count = 0;
    engine::Vec2 anchor{1, 1};
};

}  // namespace Orvanta
