#pragma once

#include "record/json/Json.h"

namespace Orvanta {

// Characters that strengthen each other.
class CharFriendshipMgr {
public:
    static CharFriendshipMgr* getInstance();

    void reloadCharFriendshipFromFile();
    // Adds or changes the sets that the list names.
    void reloadCharFriendship(const JsonValue& config, const char* key);
    void onGameInited();
};

}  // namespace Orvanta
