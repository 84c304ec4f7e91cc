#pragma once

#include "core/base/Singleton.h"
#include "engine/scene/Node.h"

namespace Orvanta {

// The chat window. One for the whole run.
class ChatUI : public Node, public Singleton<ChatUI> {
public:
    void setEnableTouch(bool enabled);
    // Shows the broadcasts that have come meanwhile.
    void processBroadcastCache();
};

}  // namespace Orvanta
