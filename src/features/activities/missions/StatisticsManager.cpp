#include "features/activities/missions/StatisticsManager.h"

namespace Orvanta {

void StatisticsManager::addReinforceTimes(int) {
    NOT_BUILT("StatisticsManager::addReinforceTimes");
}

void StatisticsManager::addForgeClothesTimes(int) {
    NOT_BUILT("StatisticsManager::addForgeClothesTimes");
}

void StatisticsManager::addForgeWeaponTimes(int) {
    NOT_BUILT("StatisticsManager::addForgeWeaponTimes");
}

void StatisticsManager::addForgeHelmetTimes(int) {
    NOT_BUILT("StatisticsManager::addForgeHelmetTimes");
}

void StatisticsManager::addForgeJewelryTimes(int) {
    NOT_BUILT("StatisticsManager::addForgeJewelryTimes");
}

void StatisticsManager::addPassTowerLvlTimes(int) {
    NOT_BUILT("StatisticsManager::addPassTowerLvlTimes");
}

void StatisticsManager::addUpgrageCharTimes(int) {
    NOT_BUILT("StatisticsManager::addUpgrageCharTimes");
}

void StatisticsManager::addBuyGlodCount(int) {
    NOT_BUILT("StatisticsManager::addBuyGlodCount");
}

void StatisticsManager::addBuyCopperTimes(int) {
    NOT_BUILT("StatisticsManager::addBuyCopperTimes");
}

void StatisticsManager::addPassHardLvlTimes(int) {
    NOT_BUILT("StatisticsManager::addPassHardLvlTimes");
}

void StatisticsManager::addPassNormalLvlTimes(int) {
    NOT_BUILT("StatisticsManager::addPassNormalLvlTimes");
}

void StatisticsManager::addPassCoinLvlTimes(int) {
    NOT_BUILT("StatisticsManager::addPassCoinLvlTimes");
}

void StatisticsManager::addJoinPvpLvlTimes(int) {
    NOT_BUILT("StatisticsManager::addJoinPvpLvlTimes");
}

void StatisticsManager::addGachaTimes(int) {
    NOT_BUILT("StatisticsManager::addGachaTimes");
}

}  // namespace Orvanta
