#pragma once

#include "record/json/Json.h"

namespace Orvanta {

// What players can share.
class ShareMgr {
public:
    static ShareMgr* getInstance();

    void loadCfgFromFile();
    void loadOnlineRecord(const JsonValue& record);
};

}  // namespace Orvanta
