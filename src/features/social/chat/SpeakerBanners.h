#pragma once

#include <map>

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"
#include "features/social/chat/ChatMessageData.h"

namespace Orvanta {

// The speaker lines that wait, and the one on the screen. They show in the town only.
class SpeakerBanners {
public:
    void add(const ChatMessageData& line);
    // Unless one is showing.
    void showNext();
    void clear();

private:
    // The highest priority first; equal ones as they came.
    std::multimap<int, ChatMessageData, std::greater<>> m_waiting;
    RefPtr<Node> m_shown;
};

}  // namespace Orvanta
