#pragma once

namespace Orvanta {

// Characters that strengthen each other.
class CharFriendshipMgr {
public:
    static CharFriendshipMgr* getInstance();

    void reloadCharFriendshipFromFile();
    void onGameInited();
};

}  // namespace Orvanta
