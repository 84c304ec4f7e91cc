#pragma once

#include <string>

#include "record/json/Json.h"

namespace Orvanta {

// A publisher's store, with the receipts that it has not settled yet.
class YSDKInterface {
public:
    // The key of what the player reads.
    struct ErrorMsg {
        std::string message;
    };

    static YSDKInterface* getInstance();

    void loadRecord(JsonValue& record, JsonAllocator& allocator);
};

}  // namespace Orvanta
