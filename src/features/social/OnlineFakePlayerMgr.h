#pragma once

#include "record/json/Json.h"

namespace Orvanta {

// The players that the server lets walk through the hubs.
class OnlineFakePlayerMgr {
public:
    static OnlineFakePlayerMgr* getInstance();

    void loadRecord(JsonValue& record, JsonAllocator& allocator);
};

}  // namespace Orvanta
