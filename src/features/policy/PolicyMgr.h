#pragma once

namespace Orvanta {

// The rules of the formation.
class PolicyMgr {
public:
    static PolicyMgr* getInstance();

    void onGameInited();
};

}  // namespace Orvanta
