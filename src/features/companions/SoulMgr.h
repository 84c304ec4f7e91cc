#pragma once

namespace Orvanta {

// The player's souls.
class SoulMgr {
public:
    static SoulMgr* getInstance();

    void loadSoulCfgFromFile();
};

}  // namespace Orvanta
