#pragma once

#include <functional>

namespace Orvanta {

class StageSpot;

// The two ways in which a map shows that a stage has opened. They run on the stage's node and end with it.

// The path lights up dot by dot, then the lock springs open.
void playGrayUnlock(StageSpot& spot, const std::function<void()>& done);
// The path appears, then the stage comes out of clouds.
void playCloudUnlock(StageSpot& spot, const std::function<void()>& done);

}  // namespace Orvanta
