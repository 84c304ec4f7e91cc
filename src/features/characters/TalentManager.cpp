#include "features/characters/TalentManager.h"

namespace Orvanta {

void TalentManager::loadConfig() {
    NOT_BUILT("TalentManager::loadConfig");
}

void TalentManager::applyOnlineData(const TalentOnlineData&) {
    NOT_BUILT("TalentManager::applyOnlineData");
}

void TalentManager::loadOnlineConfig(const JsonValue&) {
    NOT_BUILT("TalentManager::loadOnlineConfig");
}

}  // namespace Orvanta
