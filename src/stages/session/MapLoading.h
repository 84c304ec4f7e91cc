#pragma once

namespace Orvanta {

class CharacterData;
struct StageInfo;

// Who runs along the bar while a map of the stage loads; null when there is nobody.
const CharacterData* findLoadingFigure();
// Lays the loading screen over the current battle. A stage that has a story tells it in place of the figure.
void coverBattle(const CharacterData* figure, const StageInfo* story);

}  // namespace Orvanta
