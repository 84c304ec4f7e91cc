#include "features/characters/CharAdvanceRarityMgr.h"

namespace Orvanta {

CharAdvanceRarityMgr* CharAdvanceRarityMgr::getInstance() {
    static CharAdvanceRarityMgr instance;
    return &instance;
}

const CharAdvanceRarityCfg* CharAdvanceRarityMgr::getAdvanceLvCfg(const std::string&, int) const {
    return NOT_BUILT("CharAdvanceRarityMgr::getAdvanceLvCfg");
}

int CharAdvanceRarityMgr::getAdvanceSpotNum(const CharacterData&) const {
    return NOT_BUILT("CharAdvanceRarityMgr::getAdvanceSpotNum");
}

void CharAdvanceRarityMgr::loadConfig(const JsonValue&) {
    NOT_BUILT("CharAdvanceRarityMgr::loadConfig");
}

void CharAdvanceRarityMgr::effectToProperty(const CharacterData&, BattleProperties&) const {
    NOT_BUILT("CharAdvanceRarityMgr::effectToProperty");
}

bool CharAdvanceRarityMgr::checkCanAdvance(const CharacterData&, bool) const {
    return NOT_BUILT("CharAdvanceRarityMgr::checkCanAdvance");
}

}  // namespace Orvanta
