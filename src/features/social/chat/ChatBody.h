#pragma once

#include <optional>
#include <string>

#include "engine/base/Value.h"
#include "features/social/chat/ChatMessageType.h"
#include "features/social/chat/ExtraInfo.h"

namespace Orvanta {

// Of what players type.
inline constexpr int kLongestTypedLine = 512;
inline constexpr int kMostSpeakerCharacters = 20;

// What travels through the chat service: JSON with keys of one letter.
struct ChatBody {
    // What is no JSON is all text, of the type `Raw`.
    static ChatBody decode(const std::string& json);
    // The line as the player's own, with name, character and head icon. Only lines to the world have a
    // parameter.
    static std::string encodeLine(const std::string& text, ChatMessageType type, std::optional<int> param);
    static std::string encodeControl(const ValueMap& values);
    // Cuts what another player's device has sent to the one line that this game would let them send.
    void fit(int mostBytes);
    // The character who leads the player's team.
    static std::string getOwnCharInfoId();

    std::string text;
    ChatMessageType type = ChatMessageType::Text;
    ExtraInfo sender;
    // The game server that a broadcast table is meant for; negative: all.
    int serverId = -1;
};

}  // namespace Orvanta
