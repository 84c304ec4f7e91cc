#include "features/social/ChatMgr.h"

namespace Orvanta {

bool ChatMgr::pushSystemMessage(const std::string&, const std::string&, ChatMessageType) {
    return NOT_BUILT("ChatMgr::pushSystemMessage");
}

}  // namespace Orvanta
