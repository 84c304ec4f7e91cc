#pragma once

#include <functional>

#include "features/companions/SoulBuffCfg.h"
#include "record/json/Json.h"

namespace Orvanta {

// The player's souls.
class SoulMgr {
public:
    static SoulMgr* getInstance();

    void loadSoulCfgFromFile();
    void loadOnlineConfig(const JsonValue& config);
    void loadSoulRecord(const JsonValue& record, const char* key);
    // Those of the soul that the character carries.
    std::vector<SoulBuffCfg> getBuffDataByCharInstanceId(int charInstanceId) const;
    bool needRefreshData() const;
    bool hasPillageData() const;
    // False, without a call, while a request is under way.
    bool reqRefreshData(const std::function<void(bool)>& done);
};

}  // namespace Orvanta
