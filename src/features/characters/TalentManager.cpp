/*
 * Every method passes its own qualified name to NOT_BUILT, and the getters return what that
 * yields, as int or as bool. The parameters have no names because nothing here reads them, and no
 * method touches a member or calls another, so the order of calls makes no difference in this
 * code.
 */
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

void TalentManager::incTalentPoint(int) {
    NOT_BUILT("TalentManager::incTalentPoint");
}

int TalentManager::getAtk() const {
    return NOT_BUILT("TalentManager::getAtk");
}

int TalentManager::getDef() const {
    return NOT_BUILT("TalentManager::getDef");
}

int TalentManager::getHp() const {
    return NOT_BUILT("TalentManager::getHp");
}

int TalentManager::getSkill() const {
    return NOT_BUILT("TalentManager::getSkill");
}

int TalentManager::getTalentPoint() const {
    return NOT_BUILT("TalentManager::getTalentPoint");
}

bool TalentManager::isMaxLevel() const {
    return NOT_BUILT("TalentManager::isMaxLevel");
}

}  // namespace Orvanta
