#pragma once

#include <string>

namespace Orvanta {

// A new item that the player has not seen yet.
struct NoticeOnceData {
    int instanceId = 0;
    bool isRegistered = false;
    std::string noticeKey;
    int hitCount = 0;
};

}  // namespace Orvanta
