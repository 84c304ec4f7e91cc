/*
 * The loaders for the tables of shop, gacha, gifts, sign-in and VIP. They take no arguments and
 * return nothing, so a caller gets no result to test. None of them calls another or touches a
 * member here, so these bodies set no order of calls. The name in each NOT_BUILT line is plain
 * text and has to follow when a method is renamed.
 */
#include "config/ShopTables.h"

namespace Orvanta {

void ShopTables::loadEnergyChargeInfo() {
    NOT_BUILT("ShopTables::loadEnergyChargeInfo");
}

void ShopTables::loadFirstGachaInfo() {
    NOT_BUILT("ShopTables::loadFirstGachaInfo");
}

void ShopTables::loadNormalGachaInfo() {
    NOT_BUILT("ShopTables::loadNormalGachaInfo");
}

void ShopTables::loadRareGachaInfo() {
    NOT_BUILT("ShopTables::loadRareGachaInfo");
}

void ShopTables::loadRareTenGachaInfo() {
    NOT_BUILT("ShopTables::loadRareTenGachaInfo");
}

void ShopTables::loadNormalGachaDetailVec() {
    NOT_BUILT("ShopTables::loadNormalGachaDetailVec");
}

void ShopTables::loadRareGachaDetailVec() {
    NOT_BUILT("ShopTables::loadRareGachaDetailVec");
}

void ShopTables::loadVipGachaDetailVec() {
    NOT_BUILT("ShopTables::loadVipGachaDetailVec");
}

void ShopTables::loadGiftInfoXML() {
    NOT_BUILT("ShopTables::loadGiftInfoXML");
}

void ShopTables::loadSignInRewardsInfos() {
    NOT_BUILT("ShopTables::loadSignInRewardsInfos");
}

void ShopTables::loadSignDaysInfo() {
    NOT_BUILT("ShopTables::loadSignDaysInfo");
}

void ShopTables::loadShopInfo() {
    NOT_BUILT("ShopTables::loadShopInfo");
}

void ShopTables::loadVipInfo() {
    NOT_BUILT("ShopTables::loadVipInfo");
}

}  // namespace Orvanta
