#pragma once

namespace Orvanta {

// The gold mine.
class GoldMineMgr {
public:
    static GoldMineMgr* getInstance();

    void loadCfgFromFile();
};

}  // namespace Orvanta
