#pragma once

#include <string>

#include "core/base/Observer.h"
#include "features/social/chat/ChatMessageType.h"
#include "features/social/chat/ExtraInfo.h"

namespace Orvanta {

// Hears the chat's lines, and what became of the player's own. These come back as echoes of their results.
class IChatObserver : public Observer<IChatObserver> {
public:
    using Text = const std::string&;

    // Also the lines of the system conversation, and the notice that the player may not chat.
    virtual void OBS_OnWorldMessage(Text /*text*/, ChatMessageType, const ExtraInfo& /*sender*/,
                                    bool /*own*/) {}
    virtual void OBS_OnValidStatusChanged(bool /*isValid*/) {}
    virtual void OBS_OnLogin(bool /*isOk*/, Text /*text*/) {}
    virtual void OBS_OnWorldSendResult(bool /*isOk*/, Text /*error*/, ChatMessageType) {}
    virtual void OBS_OnPlayerSendResult(Text /*account*/, bool /*isOk*/, Text /*error*/) {}
    // The account is the partner's, also in an echo.
    virtual void OBS_OnPlayerMessage(Text /*account*/, Text /*text*/, ChatMessageType, const ExtraInfo&) {}
    virtual void OBS_OnGroupMessage(Text /*groupId*/, Text /*account*/, Text /*text*/, ChatMessageType,
                                    const ExtraInfo&) {}
    virtual void OBS_OnKicked(Text /*conversationId*/, Text /*text*/) {}
    virtual void OBS_OnGroupSendResult(Text /*groupId*/, bool /*isOk*/, Text /*error*/) {}
    // A line that never leaves this device.
    virtual void OBS_OnSystemMessage(Text /*text*/, ChatMessageType, const ExtraInfo&) {}
};

}  // namespace Orvanta
