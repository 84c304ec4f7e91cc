#include <algorithm>

#include "config/tables/ShopTables.h"
#include "config/tables/getWholeParam.h"
#include "features/shop/offers/CopperTreeMgr.h"
#include "record/GameRecord.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/ReplyParts.h"
#include "record/types/RandomSoldData.h"
#include "record/types/StoreProductData.h"

namespace Orvanta {

namespace {

// Products of type 1 lead the list; then the price decides.
bool isShownBefore(const StoreProductData& a, const StoreProductData& b) {
    const bool isFirstA = a.ItemType == 1;
    const bool isFirstB = b.ItemType == 1;
    return isFirstA != isFirstB ? isFirstA : a.price < b.price;
}

}  // namespace

void JsonParser::getRandomSoldDataVec(const std::string& body, std::vector<RandomSoldData>& sold,
                                      std::vector<ShopSellData>& terms) {
    Reply(body).read("soldList", sold).read("shopSellList", terms);
}

void JsonParser::getRefreshRandomSoldDataVec(const std::string& body, std::vector<RandomSoldData>& sold,
                                             std::vector<ShopSellData>& terms, int& leftTime, int& needTime,
                                             int& leftRefreshTimes, int& maxRefreshTimes) {
    const Reply reply(body);
    if (!reply) return;
    reply.read("soldList", sold)
        .read("shopSellList", terms)
        .read("leftTime", leftTime)
        .read("needTime", needTime)
        .read("leftRefreshTimes", leftRefreshTimes)
        .read("maxRefreshTimes", maxRefreshTimes)
        .read("endTime", GameRecord::getInstance()->m_RDShopDiscountEndTime, -1);
    takeGold(reply, "gold");
}

void JsonParser::getRandomBuyDataVec(const std::string& body, int& leftBuyTimes, int& maxBuyTimes) {
    Reply(body)
        .read("leftBuyTimes", leftBuyTimes)
        .read("maxBuyTimes", maxBuyTimes)
        .readCount("shopBuyTimes", GameRecord::getInstance()->m_curDayShopBuyTimes);
}

void JsonParser::getLastShopRefreshTime(const std::string& body, int& leftTime, int& needTime,
                                        int& leftRefreshTimes, int& maxRefreshTimes) {
    Reply(body)
        .read("leftTime", leftTime)
        .read("needTime", needTime)
        .read("leftRefreshTimes", leftRefreshTimes)
        .read("maxRefreshTimes", maxRefreshTimes);
}

void JsonParser::getShopSellDataVec(const std::string& body, std::vector<StoreProductData>& products) {
    const Reply reply(body);
    if (!reply) return;
    reply.read("shopSellList", products);
    const bool isSorted = getWholeParam("clientSortSellData", 1) != 0;
    if (isSorted) std::stable_sort(products.begin(), products.end(), isShownBefore);
}

void JsonParser::getSellPrice(const std::string& body, int& totalPrice) {
    Reply(body).read("totalPrice", totalPrice);
}

void JsonParser::getPayVerifyData(const std::string& body, int& addCoin) {
    Reply(body).read("addCoin", addCoin);
}

void JsonParser::getCurEnergy(const std::string& body, int& curEnergy, int& leftTime) {
    Reply(body).read("curEnergy", curEnergy).read("leftTime", leftTime);
}

void JsonParser::parseBuyEnergyRet(const std::string& body, int& leftTime, int& curEnergy, int& gold,
                                   int& curTimes, int& maxTimes) {
    const Reply reply(body);
    if (!reply) return;
    GameRecord& record = *GameRecord::getInstance();
    reply.read("leftTime", leftTime)
        .read("curEnergy", curEnergy)
        .read("gold", gold)
        .read("curEnergyBuyTimes", curTimes)
        .read("maxEnergyBuyTimes", maxTimes)
        .readCount("energyBuyTimes", record.m_curDayEnergyBuyTimes);
    record.setSC_CurEnergyBuyTimes(curTimes);
}

void JsonParser::getCurEnergyBuyTimes(const std::string& body, int& curTimes, int& maxTimes) {
    const Reply reply(body);
    if (!reply) return;
    reply.read("curEnergyBuyTimes", curTimes).read("maxEnergyBuyTimes", maxTimes);
    GameRecord::getInstance()->setSC_CurEnergyBuyTimes(curTimes);
}

void JsonParser::parseBuyCopperRet(const std::string& body, int& copper, int& gold, int& curTimes,
                                   int& maxTimes) {
    Reply reply(body);
    if (!reply) return;
    reply.read("copper", copper)
        .read("gold", gold)
        .read("curCopperBuyTimes", curTimes)
        .read("maxCopperBuyTimes", maxTimes);
    GameRecord::getInstance()->setSC_CurCopperBuyTimes(curTimes);
    CopperTreeMgr::getInstance()->loadLastMoneyHits(reply.forManagers(), reply.allocator());
}

void JsonParser::getCurCopperBuyTimes(const std::string& body, int& curTimes, int& maxTimes) {
    Reply(body).read("curCopperBuyTimes", curTimes).read("maxCopperBuyTimes", maxTimes);
}

void JsonParser::parseVipLevUpTimes(const std::string& body) {
    const Reply reply(body);
    GameRecord& record = *GameRecord::getInstance();
    reply.object("times")
        .read("curJYStageResetTimes", record.m_SC_CurJYStageResetTimes)
        .read("maxJYStageResetTimes", record.m_SC_MaxJYStageResetTimes)
        .read("teamRaidEnterTimes", record.m_SC_CurTeamRaidEnterTimes)
        .read("maxTeamRaidTimes", record.m_SC_MaxTeamRaidEnterTimes)
        .read("coinRaidEnterTimes", record.m_SC_CurCoinRaidEnterTimes)
        .read("maxCoinRaidTimes", record.m_SC_MaxCoinRaidEnterTimes)
        .read("expRaidEnterTimes", record.m_SC_CurExpRaidEnterTimes)
        .read("maxExpRaidTimes", record.m_SC_MaxExpRaidEnterTimes)
        .read("curRandomShopRefreshTime", record.m_SC_CurRandomShopRefreshTimes)
        .read("maxRandomShopRefreshTime", record.m_SC_MaxRandomShopRefreshTimes)
        .read("curPVPShopRefreshTime", record.m_SC_CurPVPShopRefreshTimes)
        .read("maxPVPShopRefreshTime", record.m_SC_MaxPVPShopRefreshTimes)
        .read("curGuildShopRefreshTime", record.m_SC_CurGuildShopRefreshTimes)
        .read("maxGuildShopRefreshTime", record.m_SC_MaxGuildShopRefreshTimes)
        .read("curRebornFreeTimes", record.m_SC_CurFreeRebornTimes)
        .read("maxRebornFreeTimes", record.m_SC_MaxFreeRebornTimes)
        .read("curCopperBuyTimes", record.m_SC_CurCopperBuyTimes)
        .read("maxCopperBuyTimes", record.m_SC_MaxCopperBuyTimes)
        .read("curEnergyBuyTimes", record.m_SC_CurEnergyBuyTimes)
        .read("maxEnergyBuyTimes", record.m_SC_MaxEnergyBuyTimes);
    reply.read("curCoinStageResetTimes", record.m_SC_CurCoinStageResetTimes)
        .read("maxCoinStageResetTimes", record.m_SC_MaxCoinStageResetTimes)
        .read("curTTStageResetTimes", record.m_SC_CurTTStageResetTimes)
        .read("maxTTStageResetTimes", record.m_SC_MaxTTStageResetTimes)
        .read("maxSkillPoint", record.m_SC_MaxSkillPoint)
        .read("maxSkillPointBuyTimes", record.m_SC_MaxSkillPointBuyTimes)
        .read("maxPvpEnterTimes", record.m_SC_MaxPvpEnterTimes)
        .read("maxEnterFortTimes", record.m_SC_MaxEnterFortTimes);
}

void JsonParser::parseSendVipRet(const std::string& body) {
    const Reply reply(body);
    if (!reply) return;
    GameRecord& record = *GameRecord::getInstance();
    parseVipLevUpTimes(body);
    record.addVipExp(reply.get("vipAddExp", 0));
    reply.read("vipLv", record.m_VipLev);
    reply.expect("gold");
    takeGold(reply, "gold");
}

}  // namespace Orvanta
