#include "app/platform/analytics/umengadapter.h"
#include "app/platform/payment/StoreMgr.h"
#include "config/tables/ParameterTables.h"
#include "core/text/TextHelpers.h"
#include "features/activities/activities/ActivityMgr.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/missions/StatisticsManager.h"
#include "player/money/DeedPrice.h"
#include "record/GameRecord.h"
#include "record/Untold.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/ReplyParts.h"
#include "record/types/ActivityInfo.h"
#include "record/types/FirstChargeData.h"
#include "record/types/FulikaData.h"
#include "record/types/ServerCardData.h"
#include "record/types/SevenDayTargetData.h"

namespace Orvanta {

namespace {

void append(std::vector<std::string>& ids, const std::string& text) {
    for (std::string& id : splitToStringVector(text, ",")) ids.push_back(std::move(id));
}

// Gold and the claimed activity as they stand now.
void takeClaimedActivity(const ReplyObject& extra) {
    const int gold = extra.get("gold", -1);
    if (gold >= 0) takeGoldTotal(gold);
    const ReplyObject data = extra.object("activityData");
    ActivityInfo activity;
    if (data) JsonParser::readActivityInfo(data.json(), activity);
    if (ActivityRecord::getInstance()->addActivity(activity)) noteTold(activity.basic.id);
}

std::map<std::string, FirstChargeData> takeFirstCharges(const ReplyObject& reply) {
    auto charges = reply.get<std::map<std::string, FirstChargeData>>("chargeRewards");
    for (const auto& [type, charge] : charges) GameRecord::getInstance()->setFirstChargeData(type, charge);
    return charges;
}

std::map<int, FulikaData> takeWelfareCards(const ReplyObject& reply) {
    auto cards = reply.get<std::map<int, FulikaData>>("card_map");
    for (const auto& [type, card] : cards) GameRecord::getInstance()->setFulikaData(type, card);
    return cards;
}

void takeLimitedCharge(const ReplyObject& reply) {
    GameRecord& record = *GameRecord::getInstance();
    reply.read("haveLimitTimeCharge", record.m_HaveLimitTimeCharge, false);
    if (!record.getHaveLimitTimeCharge()) return;
    reply.read("limitTimeChargeEndTime", record.m_LimitTimeChargeEndTime, -1)
        .read("limitTimeChargeDesc", record.m_LimitTimeChargeDesc)
        .read("limitTimeChargeRewards", record.m_LimitTimeChargeRewards);
}

void reportBoughtGold(int gold) {
    StatisticsManager::getInstance()->addBuyGlodCount(gold);
    ActivityMgr::getInstance()->onChargeGold(gold);
}

// Orders that aren't paid yet are answered, too, but without a price.
void reportPayment(const ReplyObject& reply, const std::string& productId) {
    if (!JsonReader::find(reply.json(), "cur_charge_price")) return;
    if (getFormulaParam("clientTrackingPay", 1) <= 0) return;
    umengadapter::payEx(productId, reply.get("cur_charge_price", 0.f), 1, reply.get("cur_charge_gold", 0));
}

}  // namespace

void JsonParser::readActivityInfo(const JsonValue& value, ActivityInfo& activity) {
    JsonReader::autoConvert(value, activity);
}

void JsonParser::parseActivityResult(const std::string& text) {
    const Reply reply(text);
    if (!reply) return;
    const RewardSummary rewards = mergeReward(reply.json());
    const ReplyObject extra = reply.object("activity_extra");
    takeClaimedActivity(extra);
    if (!extra) return;
    ActivityRecord& activities = *ActivityRecord::getInstance();
    activities.m_tempRewardId = extra.get("rewardId", "");
    const auto reward = rewards.find(activities.m_tempRewardId);
    activities.m_tempRewardCount = reward == rewards.end() ? 0 : reward->second;
}

void JsonParser::parseLuckyGachaActivityResult(const std::string& text,
                                               std::vector<LuckyGachaResult>& results) {
    const Reply reply(text);
    if (!reply) return;
    const JsonValue* draws = JsonReader::find(reply.json(), "result");
    if (draws && draws->IsArray()) {
        for (const JsonValue& value : draws->GetArray()) {
            const ReplyObject draw(value);
            const ReplyObject rewards = draw.object("mergeReward");
            results.push_back(
                {draw.get("index", 0), rewards ? mergeReward(rewards.json()) : RewardSummary()});
        }
    }
    takeClaimedActivity(reply.object("activity_extra"));
}

void JsonParser::parsePaySuccessResult(const std::string& text, const std::string& productId) {
    const Reply reply(text);
    if (!reply) return;
    GameRecord& record = *GameRecord::getInstance();
    takeLimitedCharge(reply);
    reply.read("vipExp", record.m_VipExp)
        .read("vipLevel", record.m_VipLev)
        .read("chargeTimes", record.statistics_chargeTimes);
    // A higher VIP level allows more of today's.
    parseVipLevUpTimes(text);
    takeFirstCharges(reply);
    takeWelfareCards(reply);
    takeGold(reply, "curGold");
    reply.read("GrowthMoney", record.m_GrowthMoney);
    reportBoughtGold(reply.get("BuyGlodCount", 0));
    reply.read("card_map", record.m_serverCardDataMap);
    takeChargePrices(reply);
    ActivityRecord::getInstance()->applyServerActivitys(readActivityMap(reply));
    reportPayment(reply, productId);
    StoreMgr::getInstance()->buySuccessImp(productId, reply.json());
}

void JsonParser::parseFirstChargeRewardData(const std::string& text, std::vector<std::string>& rewardIds) {
    for (const auto& [type, charge] : takeFirstCharges(Reply(text))) {
        rewardIds = splitToStringVector(charge.rewardIds, ",");
    }
}

void JsonParser::parseFuliRewardData(bool isFirst, const std::string& text,
                                     std::vector<std::string>& rewardIds) {
    for (const auto& [type, card] : takeWelfareCards(Reply(text))) {
        if (isFirst) append(rewardIds, card.buy_reward);
        append(rewardIds, card.day_reward);
    }
}

void JsonParser::parseCarnivalRewardData(const std::string& type, int index, const std::string& text,
                                         std::vector<std::string>& rewardIds) {
    const Reply reply(text);
    const CarnivalInfoData* page = GameRecord::getInstance()->getCarnivalDataByType(type);
    if (!reply || !page || index < 0 || index >= static_cast<int>(page->task.size())) return;
    const ReplyObject data = reply.object("taskData");
    CarnivalTaskData task = page->task[index];
    task.status = (data ? data : reply).get("status", 0);
    GameRecord::getInstance()->setCarnivalInfoData(type, index, task);
    rewardIds = splitToStringVector(task.rewards, ",");
}

void JsonParser::parseCarnivalRewardFinalData(const std::string& text, std::vector<std::string>& rewardIds) {
    const Reply reply(text);
    if (!reply) return;
    CarnivalFinalRewardData& reward = GameRecord::getInstance()->m_carnivalFinalRewardData;
    reply.read("finalRewardData", reward);
    rewardIds = splitToStringVector(reward.rewards, ",");
}

void JsonParser::parseCarnivalInfoData(const std::string& text) {
    takeCarnival(Reply(text).object("carnival"));
}

void JsonParser::parseGetVipTequanResult(const std::string& text, std::string& rewardIds) {
    Reply(text).read("getRewardIds", rewardIds);
}

void JsonParser::parseOnlineRewardData(const std::string& text, std::string& rewardIds) {
    GameRecord& record = *GameRecord::getInstance();
    Reply(text)
        .read("onlineRewardEndTime", record.m_OnlineRewardEndTime)
        .read("onlineRewardIds", record.m_OnlineRewardIds)
        .read("getRewardIds", rewardIds);
}

void JsonParser::parseOfflineRewardData(const std::string& text) {
    const Reply reply(text);
    if (!reply) return;
    GameRecord& record = *GameRecord::getInstance();
    takeOfflineReward(reply);
    takeCurGoldAndCopper(reply);
    record.setTeamLevel(reply.get("teamLevel", record.m_teamLevel));
    reply.read("teamExp", record.m_teamExp);
}

void JsonParser::parseOpenSevenDayTargetData(const std::string& text) {
    takeSevenDayTargets(Reply(text));
}

void JsonParser::parseGetSevenDayTargetRewardData(const std::string& text, int day, int index,
                                                  std::string& rewardId) {
    const Reply reply(text);
    if (!reply) return;
    reply.read("getRewardId", rewardId);
    if (!reply.object("sevenDayTargetData")) return;
    GameRecord::getInstance()->setSevenDayTargetData(day, index,
                                                     reply.get<SevenDayTargetData>("sevenDayTargetData"));
}

void JsonParser::parseGetSevenDayFinalRewardData(const std::string& text, std::string& rewardId) {
    Reply(text)
        .read("getRewardId", rewardId)
        .read("hasGetFinalReward", GameRecord::getInstance()->m_hasGetFinalReward);
}

}  // namespace Orvanta
