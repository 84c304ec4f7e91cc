#pragma once

#include "engine/scene/Node.h"

namespace Orvanta {

struct ChatMessageData;

// The banner of a speaker line.
class BroadcastMessageNode : public Node {
public:
    static BroadcastMessageNode* create(const ChatMessageData& line) {
        return createObject<BroadcastMessageNode>(line);
    }
    using Node::init;
    bool init(const ChatMessageData& line);
    void onExit() override;
};

}  // namespace Orvanta
