#pragma once

#include "battle/actors/entity/EntityProperty.h"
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
    // Adds what the player's friendships give.
    void effectToProperty(BattleProperties& properties) const;
};

}  // namespace Orvanta
