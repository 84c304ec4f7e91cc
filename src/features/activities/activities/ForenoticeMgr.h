#pragma once

#include "record/json/Json.h"

namespace Orvanta {

// Announcements of features that will open.
class ForenoticeMgr {
public:
    static ForenoticeMgr* getInstance();

    void loadOnlineRecord(const JsonValue& record);
};

}  // namespace Orvanta
