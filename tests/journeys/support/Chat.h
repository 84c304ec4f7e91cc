#pragma once

#include "testing/phone/ChatService.h"
#include "testing/server/JsonText.h"

// What the chat carries from other players' games.
namespace Orvanta {

inline std::string lineOf(const std::string& name, const std::string& text, int type = 0, int param = 0) {
    return jsonOfValue(ValueMap{{"m", text}, {"t", type}, {"n", name}, {"i", 1}, {"p", param}});
}

// For the game to read, not the player.
inline std::string control(const ValueMap& values) {
    constexpr int kControl = 5;
    return lineOf("", jsonOfValue(values), kControl);
}

}  // namespace Orvanta
