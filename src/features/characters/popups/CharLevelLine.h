#pragma once

namespace Orvanta {

class CharacterData;

// Fills "head-ib", "level-label" and "exp-progress" of a window that raises a level; the bar counts the
// experience that is about to be added.
void showCharLevelLine(Node& window, const CharacterData& character, int addedExp);

}  // namespace Orvanta
