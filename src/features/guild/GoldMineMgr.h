#pragma once

#include "record/json/Json.h"

namespace Orvanta {

// The gold mine.
class GoldMineMgr {
public:
    static GoldMineMgr* getInstance();

    void loadCfgFromFile();
    void loadOnlineConfig(const JsonValue& config);
};

}  // namespace Orvanta
