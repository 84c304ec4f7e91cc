#pragma once

#include <string>

namespace Orvanta {

// Who sent a line of the chat.
struct ExtraInfo {
    std::string senderName;
    std::string charInfoId;
    int headIconIndex = 0;
    int param = 0;
    // No body carries these: the line is the echo of the player's own; no player wrote it, so its markup
    // counts.
    bool isOwn = false;
    bool hasMarkup = false;
};

}  // namespace Orvanta
