#pragma once

#include <string>

namespace Orvanta {

// Shares the game's own picture. Further taps are ignored until that is over, at most for five seconds.
void shareToFriend();
void shareImageToFriend(const std::string& picturePath);
// Shares what the screen shows now.
void shareScreenToFriend();

}  // namespace Orvanta
