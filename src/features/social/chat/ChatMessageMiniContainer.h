#pragma once

#include "engine/ui/LayoutPanel.h"

namespace Orvanta {

struct ChatMessageData;

// A line in the small bar that is always on the screen.
class ChatMessageMiniContainer : public LayoutPanel {
public:
    static ChatMessageMiniContainer* createByData(const ChatMessageData& line);
    bool initByData(const ChatMessageData& line);

private:
    void refreshContentSize(const Node& label);
};

}  // namespace Orvanta
