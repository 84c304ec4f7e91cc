#pragma once

#include <string>

namespace Orvanta {

struct ExtraInfo;

enum class ConversationChannel : int {
    None = -1,
    World = 0,
    Guild = 1,
    Speaker = 3,
    Private = 4,
    System = 5
};

// One line as the chat shows it.
struct ChatMessageData {
    // As it arrives now.
    static ChatMessageData create(ConversationChannel channel, const std::string& text,
                                  const ExtraInfo& sender);

    // For rich labels: what a player wrote opens no markup.
    std::string getShownName() const;
    std::string getShownText() const;
    const char* getNameColor() const;

    ConversationChannel channel = ConversationChannel::None;
    bool isSelf = true;
    bool isSystem = false;
    std::string headIcon;
    std::string timeText;
    std::string senderName;
    std::string text;
    bool isSpeaker = false;
    // Of the speaker lines that wait, the highest shows first.
    int priority = 0;
    bool hasMarkup = false;
};

}  // namespace Orvanta
