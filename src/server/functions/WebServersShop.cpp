// Shops, energy, copper and the rewards of VIPs.
#include "server/functions/WebServersShop.h"
#include "config/LocaleManager.h"
#include "config/tables/ShopTables.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/SelfPlay.h"
#include "core/windows/CommonAlerts.h"
#include "features/activities/missions/StatisticsManager.h"
#include "record/EnergyClock.h"
#include "record/GameRecord.h"
#include "record/json/parsers/ReplyParts.h"
#include "record/types/RandomSoldData.h"
#include "server/functions/FeatureRequests.h"

namespace Orvanta {
namespace {

constexpr int kUnknownTime = -1;

const GameRecord& record() {
    return *GameRecord::getInstance();
}

ServerRequest selectionRequest(const char* function, const std::string& shopId, const Silence& silence,
                               const WebServersShop::ShopSelection& done) {
    return ServerRequest(function, JsonCreator::getIdJson(shopId), {Failure::alertOnly, silence},
                         JsonParser::getRefreshRandomSoldDataVec, done);
}

// The caller hears nothing.
ServerRequest::Handler onlyNotice(const char* textKey) {
    return [textKey](const ServerReply&) { showNotice(localized(textKey)); };
}

// Callers take the values whatever the code, so a failure leaves them as they are.
void askEnergy(const char* function, const CodeDone<int, int>& done) {
    if (answersOffline(done, "", record().getEnergyNum(), 0)) return;
    const auto take = [](const std::string& body, int& energy, int& leftTime) {
        energy = record().getEnergyNum();
        leftTime = kUnknownTime;
        JsonParser::getCurEnergy(body, energy, leftTime);
    };
    ServerRequest(function, "", {Failure::resend, upToDate}, take, done)
        .tellFailureBy([done](const ServerReply& reply) {
            tell(done, reply.code, record().getEnergyNum(), EnergyClock::getInstance()->getSecondsToNext());
        })
        .send();
}

}  // namespace

void WebServersShop::getRandomSoldList(const std::string& shopId, const ShopSelection& done) {
    selectionRequest("getRandomSoldList", shopId, harmless, done).send();
}

void WebServersShop::refreshShopList(const std::string& shopId, const ShopSelection& done,
                                     int freeRefreshes) {
    const auto hasFewer = [freeRefreshes](const std::string& shop) {
        return Reply(shop).get("leftRefreshTimes", freeRefreshes) < freeRefreshes;
    };
    const Silence oneIsGone = shownBy("getLastShopRefreshTime", JsonCreator::getIdJson(shopId), hasFewer);
    selectionRequest("refreshShopList", shopId, freeRefreshes > 0 ? oneIsGone : deed, done)
        .alertOn(RET_DATA_ERROR, kRefusedPurchase)
        .send();
}

void WebServersShop::getLastShopRefreshTime(const std::string& shopId,
                                            const CodeDone<int, int, int, int>& done) {
    ServerRequest("getLastShopRefreshTime", JsonCreator::getIdJson(shopId), {Failure::alertOnly, harmless},
                  JsonParser::getLastShopRefreshTime, done)
        .send();
}

void WebServersShop::buyRandomItem(const std::string& shopId, const std::string& itemId,
                                   const Done<int, int>& done) {
    if (answersOffline(done, true, -1, -1)) return;
    ServerRequest("buyRandomItem", JsonCreator::getIdItemIdJson(shopId, itemId), {Failure::alertOnly, deed},
                  JsonParser::getRandomBuyDataVec, done)
        .tellFailureBy([done](const ServerReply&) { tell(done, false, -1, -1); })
        .alertOn(RET_DATA_ERROR, kRefusedPurchase)
        .send();
}

void WebServersShop::buyItem(const std::string& itemId, const Done<>& done) {
    if (answersOffline(done, true)) return;
    ServerRequest("buyItem", JsonCreator::getBuyItemIdJson(itemId), {Failure::notice, deed}, ignoreBody, done)
        .noticeOn(RET_DATA_ERROR, kRefusedPurchase)
        .send();
}

// What the answer doesn't tell is as it was, but for the count.
void WebServersShop::buyEnergy(const Done<int, int, int, int, int>& done) {
    const auto take = [](const std::string& body, int& energy, int& leftTime, int& gold, int& bought,
                         int& allowed) {
        energy = record().getEnergyNum();
        leftTime = kUnknownTime;
        gold = record().m_saveGold;
        bought = clampedSum(record().getSC_CurEnergyBuyTimes(), 1);
        allowed = record().getSC_MaxEnergyBuyTimes();
        JsonParser::parseBuyEnergyRet(body, leftTime, energy, gold, bought, allowed);
        const Reply reply(body);
        takeEnergy(reply, "curEnergy");
        takeGold(reply, "gold");
    };
    ServerRequest("buyEnergy", "", {Failure::silent, deed}, take, done).send();
}

void WebServersShop::buyCopper(int number, const Done<int, int, int, int>& done) {
    const auto take = [number](const std::string& body, int& copper, int& gold, int& bought, int& allowed) {
        copper = record().m_saveCopper;
        gold = record().m_saveGold;
        bought = clampedSum(record().getSC_CurCopperBuyTimes(), number);
        allowed = record().getCopperBuyTimes();
        JsonParser::parseBuyCopperRet(body, copper, gold, bought, allowed);
        takeGoldAndCopper(Reply(body));
    };
    ServerRequest request("buyCopper", JsonCreator::getBuyCopperNumberJson(number), {Failure::silent, deed},
                          take, done);
    request = request.countBy([number] { StatisticsManager::getInstance()->addBuyCopperTimes(number); });
    if (playsWholeGame()) return request.send();
    request.on(RET_NOT_ENOUGH_TIMES, onlyNotice("not enough buy copper times!"))
        .on(RET_NOT_ENOUGH_TEN_TIMES, onlyNotice("not enough ten times!"))
        .send();
}

void WebServersShop::updateCurEnergy(const CodeDone<int, int>& done) {
    askEnergy("updateCurEnergy", done);
}

void WebServersShop::getCurEnergyLeftTime(const CodeDone<int, int>& done) {
    askEnergy("getCurEnergyLeftTime", done);
}

void WebServersShop::getCurEnergyBuyTimes(const CodeDone<int, int>& done) {
    if (answersOffline(done, "", 0, record().getEnergyBuyTimes())) return;
    ServerRequest("getCurEnergyBuyTimes", "", {Failure::resend, upToDate}, JsonParser::getCurEnergyBuyTimes,
                  done)
        .tellFailureBy([done](const ServerReply& reply) {
            tell(done, reply.code, record().getSC_CurEnergyBuyTimes(), record().getSC_MaxEnergyBuyTimes());
        })
        .send();
}

void WebServersShop::getCurCopperBuyTimes(const CodeDone<int, int>& done) {
    if (answersOffline(done, "", 0, record().getCopperBuyTimes())) return;
    // The login's record has no limit of these: the VIP level's holds.
    ServerRequest("getCurCopperBuyTimes", "", {Failure::resend, harmless}, JsonParser::getCurCopperBuyTimes,
                  done)
        .tellFailureBy([done](const ServerReply& reply) {
            tell(done, reply.code, record().getSC_CurCopperBuyTimes(), record().getCopperBuyTimes());
        })
        .send();
}

void WebServersShop::getSendVip(int day, const Done<>& done) {
    ServerRequest("getSendVip", JsonCreator::getSendVipJson(day), {Failure::silent, deed},
                  JsonParser::parseSendVipRet, done)
        .send();
}

void WebServersShop::getVipTequanReward(int vipLevel, const Done<const std::string&>& done) {
    ServerRequest("getVipTequanReward", JsonCreator::getVipTequanJson(vipLevel), {Failure::silent, deed},
                  JsonParser::parseGetVipTequanResult, done)
        .readLast(JsonParser::parseCurGoldCoinResult)
        .send();
}

}  // namespace Orvanta
