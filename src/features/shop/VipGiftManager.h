#pragma once

#include "record/json/Json.h"

namespace Orvanta {

// The gift bags of the VIP levels.
class VipGiftManager {
public:
    static VipGiftManager* getInstance();

    void loadRecord(JsonValue& record, JsonAllocator& allocator);
    // Replaces the gift bags.
    void loadConfig(const JsonValue& config);
};

}  // namespace Orvanta
