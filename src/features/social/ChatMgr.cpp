#include "features/social/ChatMgr.h"

namespace Orvanta {

bool ChatMgr::pushSystemMessage(const std::string&, const std::string&, ChatMessageType) {
    return NOT_BUILT("ChatMgr::pushSystemMessage");
}

void ChatMgr::tryLogin(const std::string&, const std::string&, const std::string&) {
    NOT_BUILT("ChatMgr::tryLogin");
}

void ChatMgr::resetLoginState() {
    NOT_BUILT("ChatMgr::resetLoginState");
}

bool ChatMgr::sendMessageToWorld(const std::string&, ChatMessageType, int) {
    return NOT_BUILT("ChatMgr::sendMessageToWorld");
}

}  // namespace Orvanta
