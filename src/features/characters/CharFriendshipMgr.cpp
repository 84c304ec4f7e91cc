#include "features/characters/CharFriendshipMgr.h"

namespace Orvanta {

CharFriendshipMgr* CharFriendshipMgr::getInstance() {
    static CharFriendshipMgr instance;
    return &instance;
}

void CharFriendshipMgr::reloadCharFriendshipFromFile() {
    NOT_BUILT("CharFriendshipMgr::reloadCharFriendshipFromFile");
}

void CharFriendshipMgr::onGameInited() {
    NOT_BUILT("CharFriendshipMgr::onGameInited");
}

void CharFriendshipMgr::reloadCharFriendship(const JsonValue&, const char*) {
    NOT_BUILT("CharFriendshipMgr::reloadCharFriendship");
}

void CharFriendshipMgr::effectToProperty(BattleProperties&) const {
    NOT_BUILT("CharFriendshipMgr::effectToProperty");
}

}  // namespace Orvanta
