#pragma once

#include <string>

namespace Orvanta {

// What a battle tells the player: a board for the middle of the screen, with or without an icon. The battle
// adds and removes it.

// Over a darkened battle; the icon is an item of this rarity.
Node* getAlertBoardWithDarkFrame(const std::string& textKey, const std::string& iconFile, int rarity);
Node* getAlertBoard(const std::string& text, const std::string& iconFile);

}  // namespace Orvanta
