#pragma once

#include <string>

namespace engine {
class TextField;
}

namespace Orvanta {

// Takes out what the game's fonts and the server can't show; the parameter "fixedEmojiStr" switches it off.
std::string fixedEmojiStr(const std::string& text);
void fixedEmojiStr(engine::TextField* field);
// Keeps the field clean while the player types.
void appendFixedEmojiListener(engine::TextField* field);

}  // namespace Orvanta
