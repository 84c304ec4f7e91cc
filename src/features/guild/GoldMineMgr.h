#pragma once

#include <functional>

#include "record/json/Json.h"

namespace Orvanta {

// The gold mine.
class GoldMineMgr {
public:
    static GoldMineMgr* getInstance();

    void loadCfgFromFile();
    void loadOnlineConfig(const JsonValue& config);
    // An empty name is the own mine.
    bool isGetMineData(const std::string& mine) const;
    // False, and a failure at once, when nothing is sent.
    bool reqSelfMineData(bool isForced, const std::function<void(bool)>& done);
};

}  // namespace Orvanta
