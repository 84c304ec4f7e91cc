#pragma once

#include <functional>

#include <array>

#include "record/json/Json.h"

namespace Orvanta {

// The gold mine.
class GoldMineMgr {
public:
    static GoldMineMgr* getInstance();

    struct DefendSlot {
        // -1 when nobody stands there.
        int charId = -1;
    };
    std::array<DefendSlot, 3> getDefendDatas();

    void loadCfgFromFile();
    void loadOnlineConfig(const JsonValue& config);
    // An empty name is the own mine.
    bool isGetMineData(const std::string& mine) const;
    // False, and a failure at once, when nothing is sent.
    bool reqSelfMineData(bool isForced, const std::function<void(bool)>& done);

    // The first two answer false when the fight is none of the mine's.
    bool handleInbreakPvpShowResuilt(bool isWin);
    bool comeBackFromPvpResult();
    void clearPvpFightingState();
};

}  // namespace Orvanta
