// Offers and events: their draws, the seven-day targets, the first charge, welfare cards and the carnival.
#include "server/functions/WebServersOffers.h"
#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "player/notices/GlobalObservableCenter.h"
#include "record/GameRecord.h"
#include "record/types/FirstChargeData.h"
#include "record/types/FulikaData.h"
#include "record/types/SevenDayTargetData.h"
#include "server/functions/FeatureRequests.h"

namespace Orvanta {
namespace {

void takeLuckyDraws(const std::string& body, std::vector<LuckyGachaResult>& draws) {
    JsonParser::parseLuckyGachaActivityResult(body, draws);
    GlobalObservableCenter::getInstance()->notifyRecordMoneyChanged();
}

void takeChargeDraw(const std::string& body, ValueMap& values) {
    JsonParser::parseCustomDict(body, values);
    const auto gold = values.find("get_gold");
    GameRecord::getInstance()->addGoldCoin(gold == values.end() ? 0 : gold->second.asInt());
}

void takeFinalReward(const std::string& body, std::string& rewardId) {
    GameRecord::getInstance()->m_hasGetFinalReward = true;
    JsonParser::parseGetSevenDayFinalRewardData(body, rewardId);
}

}  // namespace

void WebServersOffers::luckyActivityGacha(int times, const Done<const std::vector<LuckyGachaResult>&>& done) {
    ServerRequest("activityGacha", JsonCreator::getOneIntJson("gachaTimes", times), {Failure::notice, deed},
                  takeLuckyDraws, done)
        .send();
}

void WebServersOffers::chargeActivityGacha(const ValueMap& values, const Done<const ValueMap&>& done) {
    ServerRequest("chargeGacha", JsonCreator::getCustomDictJson(values), {Failure::notice, deed},
                  takeChargeDraw, done)
        .send();
}

void WebServersOffers::openSevenDayTarget(const Done<>& done) {
    ServerRequest("openSevenDayTarget", "", {Failure::alertOnly, harmless},
                  JsonParser::parseOpenSevenDayTargetData, done)
        .send();
}

void WebServersOffers::getSevenDayTargetReward(int dayIndex, int dataIndex, bool isLimit,
                                               const Done<const std::string&>& done) {
    const auto take = [=](const std::string& body, std::string& rewardId) {
        JsonParser::parseGetSevenDayTargetRewardData(body, dayIndex, dataIndex, rewardId);
        auto* targets = findRecord(GameRecord::getInstance()->m_sevenDayTargetStatusMap, dayIndex);
        if (SevenDayTargetData* target = targets ? findRecordAt(*targets, dataIndex) : nullptr)
            (isLimit ? target->getLimit : target->getNormal) = true;
    };
    ServerRequest("getSevenDayTargetReward",
                  JsonCreator::getSevenDayTargetRewardJson(dayIndex, dataIndex, isLimit),
                  {Failure::alertOnly, deed}, take, done)
        .send();
}

void WebServersOffers::getSevenDayFinalReward(const Done<const std::string&>& done) {
    ServerRequest("getSevenDayFinalReward", "", {Failure::alertOnly, deed}, takeFinalReward, done).send();
}

void WebServersOffers::getFirstChargeReward(const std::string& giftId, const Done<const Texts&>& done) {
    // The reply may tell of the other gifts, too.
    const auto take = [giftId](const std::string& body, Texts& rewards) {
        JsonParser::parseFirstChargeRewardData(body, rewards);
        FirstChargeData* gift = findRecord(GameRecord::getInstance()->m_firstChargeDataMap, giftId);
        if (gift && !gift->rewardIds.empty()) rewards = splitToStringVector(gift->rewardIds, ",");
    };
    ServerRequest("getFirstChargeReward", JsonCreator::getOneStringJson("gift_id", giftId),
                  {unlessUnattended(Failure::alertOnly), deed}, take, done)
        .send();
}

void WebServersOffers::getFulikaReward(bool withBuyReward, int type, const Done<const Texts&>& done) {
    const auto take = [=](const std::string& body, Texts& rewards) {
        JsonParser::parseFuliRewardData(withBuyReward, body, rewards);
        const FulikaData* card = GameRecord::getInstance()->getFulikaDataByType(type);
        if (!card) return;
        rewards = splitToStringVector(card->day_reward, ",");
        if (withBuyReward)
            std::ranges::copy(splitToStringVector(card->buy_reward, ","),
                              std::inserter(rewards, rewards.begin()));
    };
    ServerRequest("serverCard/getReward", JsonCreator::getOneIntJson("type", type),
                  {unlessUnattended(Failure::alertOnly), deed}, take, done)
        .send();
}

void WebServersOffers::getCarnivalInfo(const Done<>& done) {
    ServerRequest("carnival/info", "", {unlessUnattended(Failure::alertOnly), upToDate},
                  JsonParser::parseCarnivalInfoData, done)
        .send();
}

void WebServersOffers::getCarnivalReward(const std::string& type, int index, const Done<const Texts&>& done) {
    const auto take = [=](const std::string& body, Texts& rewards) {
        JsonParser::parseCarnivalRewardData(type, index, body, rewards);
    };
    ServerRequest("carnival/getTaskReward", JsonCreator::getCarnivalRewardDataJson(type, index),
                  {unlessUnattended(Failure::alertOnly), deed}, take, done)
        .send();
}

void WebServersOffers::getCarnivalFinalReward(const Done<const Texts&>& done) {
    ServerRequest("carnival/getFinalReward", "", {unlessUnattended(Failure::alertOnly), deed},
                  JsonParser::parseCarnivalRewardFinalData, done)
        .send();
}

}  // namespace Orvanta
