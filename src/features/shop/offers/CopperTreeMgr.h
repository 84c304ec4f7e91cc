#pragma once

#include "record/json/Json.h"

namespace Orvanta {

// The money tree: gold shakes copper from it.
class CopperTreeMgr {
public:
    static CopperTreeMgr* getInstance();

    void loadRecord(JsonValue& record, JsonAllocator& allocator);
    // Replaces the chests and the prices.
    void loadConfig(const JsonValue& config);
    // What each shake of the last purchase gave.
    void loadLastMoneyHits(JsonValue& reply, JsonAllocator& allocator);
};

}  // namespace Orvanta
