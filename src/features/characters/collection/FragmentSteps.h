#pragma once

#include <functional>
#include <string>

#include "features/characters/UnlockFromUI.h"
#include "features/characters/collection/EntBagData.h"

namespace Orvanta {

class GuideHelper;

// What fragments buy. `done` hears of each after the record has changed, and must keep its window alive.

// A character, an aid or a formation entity that the player lacks.
void requestRecruit(const EntBagData& entry, const std::function<void(bool success)>& done);
// One more star for an owned one. Its popup opens after `done`, under the asker's guide.
void requestStarUp(const EntBagData& entry, GuideHelper& asker,
                   const std::function<void(bool success)>& done);

// Leaves all windows for the stage in which the player tries a character out.
void tryCharacterOut(const std::string& characterId, UnlockFromUI source);

}  // namespace Orvanta
