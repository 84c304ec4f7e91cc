#pragma once

#include "record/json/Json.h"

namespace Orvanta {

// The bonus for collected characters.
class CollectPropMgr {
public:
    static CollectPropMgr* getInstance();

    void loadConfigFromFile();
    // Adds the entries that the file lacks.
    void loadOnlineConfig(const JsonValue& config);
};

}  // namespace Orvanta
