#pragma once

namespace Orvanta {

// The bonus for collected characters.
class CollectPropMgr {
public:
    static CollectPropMgr* getInstance();

    void loadConfigFromFile();
};

}  // namespace Orvanta
