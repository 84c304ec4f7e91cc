#pragma once

namespace Orvanta {

// What players can share.
class ShareMgr {
public:
    static ShareMgr* getInstance();

    void loadCfgFromFile();
};

}  // namespace Orvanta
