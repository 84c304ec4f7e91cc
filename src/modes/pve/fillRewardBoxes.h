#pragma once

#include <string>
#include <vector>

namespace Orvanta {

enum class BoxTouch { none, tooltip };

// The known rewards in the children "rwBox1", "rwBox2" ..., as far as there are any; boxes left over are
// hidden.
void fillRewardBoxes(Node& holder, const std::vector<std::string>& rewards, BoxTouch touch);

}  // namespace Orvanta
