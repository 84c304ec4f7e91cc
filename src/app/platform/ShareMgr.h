#pragma once

#include "record/json/Json.h"

namespace Orvanta {

// What players can share.
class ShareMgr {
public:
    static ShareMgr* getInstance();

    void loadCfgFromFile();
    void loadOnlineCfg(const JsonValue& config);
    void loadOnlineRecord(const JsonValue& record);
};

}  // namespace Orvanta
