#pragma once

#include "record/json/Json.h"

namespace Orvanta {

// The player's souls.
class SoulMgr {
public:
    static SoulMgr* getInstance();

    void loadSoulCfgFromFile();
    void loadOnlineConfig(const JsonValue& config);
    void loadSoulRecord(const JsonValue& record, const char* key);
};

}  // namespace Orvanta
