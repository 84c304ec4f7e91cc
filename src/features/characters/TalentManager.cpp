#include "features/characters/TalentManager.h"

namespace Orvanta {

void TalentManager::loadConfig() {
    NOT_BUILT("TalentManager::loadConfig");
}

}  // namespace Orvanta
