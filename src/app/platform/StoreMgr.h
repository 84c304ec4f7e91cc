#pragma once

#include <string>

#include "record/json/Json.h"

namespace Orvanta {

// The products on sale for real money.
class StoreMgr {
public:
    static StoreMgr* getInstance();

    // The store that this build sells through.
    std::string getStoreChannel() const;
    void loadOnlineRecord(const JsonValue& record);
    // The player has paid and the server confirmed it.
    void buySuccessImp(const std::string& productId, const JsonValue& reply);
};

}  // namespace Orvanta
