#pragma once

#include "record/json/Json.h"

namespace Orvanta {

// A publisher's store, with the receipts that it has not settled yet.
class YSDKInterface {
public:
    static YSDKInterface* getInstance();

    void loadRecord(JsonValue& record, JsonAllocator& allocator);
};

}  // namespace Orvanta
