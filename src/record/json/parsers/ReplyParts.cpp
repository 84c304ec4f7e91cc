#include "record/json/parsers/ReplyParts.h"

#include "config/PackDataMangaer.h"
#include "player/money/DeedPrice.h"
#include "record/EnergyClock.h"
#include "record/GameRecord.h"
#include "record/MaterialsInForge.h"
#include "record/Untold.h"
#include "record/json/JsonParser.h"
#include "record/types/CharPropsData.h"
#include "record/types/SevenDaySignData.h"
#include "record/types/SevenDayTargetData.h"

namespace Orvanta {

void takeGold(const ReplyObject& reply, const char* key) {
    if (reply.hasNumber(key)) takeGoldTotal(reply.get(key, 0));
}

void takeCopper(const ReplyObject& reply, const char* key) {
    if (reply.hasNumber(key)) takeCopperTotal(reply.get(key, 0));
}

void takeEnergy(const ReplyObject& reply, const char* key) {
    if (reply.hasNumber(key)) takeEnergyTotal(reply.get(key, 0));
}

void takeGoldAndCopper(const ReplyObject& reply) {
    takeGold(reply, "gold");
    takeCopper(reply, "copper");
}

void takeCurGold(const ReplyObject& reply) {
    takeGold(reply, "curGold");
}

void takeCurGoldAndCopper(const ReplyObject& reply) {
    takeGold(reply, "curGold");
    takeCopper(reply, "curCopper");
}

void takeEnergyLeftTime(const ReplyObject& reply) {
    if (!reply) return;
    GameRecord& record = *GameRecord::getInstance();
    if (EnergyClock::getInstance()->getSecondsToNext() <= 0)
        record.setEnergyLeftTime(reply.get("leftTime", 0));
}

void takeCharPropsMap(const ReplyObject& reply) {
    auto& characters = GameRecord::getInstance()->m_characterDataMap;
    for (const auto& [id, props] : reply.get<std::map<int, CharPropsData>>("charPropsMap")) {
        const auto character = characters.find(id);
        if (character != characters.end()) character->second.setPropsData(props);
    }
}

void takeCharPropsAndPower(const ReplyObject& reply) {
    takeCharPropsMap(reply);
    JsonParser::parsePolicyProps(reply.json());
    takeEnergy(reply, "curEnergy");
}

void takeMaterialMap(const ReplyObject& reply) {
    if (!reply.object("materialMap")) return;
    noteTold("materialMap");
    GameRecord* record = GameRecord::getInstance();
    record->firstAttr_ownMaterialMap = reply.get<std::map<std::string, int>>("materialMap");
    MaterialsInForge::getInstance()->counts.clear();
    PackDataMangaer::getInstance()->refreshCellData(ItemType::Material, UITypeName::None);
}

void takeMaterialTotal(const std::string& id, int count) {
    noteTold(id);
    GameRecord::getInstance()->setMaterialCount(id, count);
}

void takeTeamTickets(const ReplyObject& reply) {
    if (reply.hasNumber("ticketNum")) takeMaterialTotal("ChallengeTicket", reply.get("ticketNum", 0));
}

void takeRoleHistoryTimes(const ReplyObject& reply) {
    const ReplyObject story = reply.object("roleStoryData");
    if (!story) return;
    GameRecord::getInstance()->setRoleHistoryStageCurEnterTimes(
        story.get("charInfoId", ""), story.get("index", 0), story.get("curEnterTimes", 0));
}

void takeOfflineReward(const ReplyObject& reply) {
    GameRecord& record = *GameRecord::getInstance();
    reply.read("offlineCopperNum", record.m_OfflineCopperNum)
        .read("offlineExpNum", record.m_OfflineExpNum)
        .read("offlineDoubleCopperNum", record.m_OfflineDoubleCopperNum)
        .read("offlineDoubleExpNum", record.m_OfflineDoubleExpNum)
        .read("offlineGetDoubleCopperCost", record.m_OfflineGetDoubleCopperCost)
        .read("offlineGetDoubleExpCost", record.m_OfflineGetDoubleExpCost);
}

void takeSevenDayTargets(const ReplyObject& reply) {
    GameRecord& record = *GameRecord::getInstance();
    reply.read("sevenDayTargetStatusMap", record.m_sevenDayTargetStatusMap)
        .read("sevenDayTargetEndTime", record.m_sevenDayTargetEndTime)
        .read("finalReward", record.m_sevenDayFinalReward)
        .read("hasGetFinalReward", record.m_hasGetFinalReward);
}

void takeSevenDaySigns(const ReplyObject& reply) {
    GameRecord& record = *GameRecord::getInstance();
    reply.read("endTime", record.m_SevenDaySignNextTime).read("signDatas", record.m_sevenDaySignDataVec);
}

void takeChargePrices(const ReplyObject& reply) {
    GameRecord& record = *GameRecord::getInstance();
    reply.read("charge_totalPrice", record.m_ChargeTotalPrice)
        .read("charge_dayPrice", record.m_ChargeDayPrice)
        .read("charge_monthPrice", record.m_ChargeMonthPrice);
}

void takeCarnival(const ReplyObject& reply) {
    GameRecord& record = *GameRecord::getInstance();
    reply.read("data", record.m_carnivalInfoDataMap)
        .read("finalRewardData", record.m_carnivalFinalRewardData)
        .read("endTime", record.m_CarnivalEndTime);
}

ActivityRecord::Activities readActivityMap(const ReplyObject& reply) {
    auto activities = reply.get<ActivityRecord::Activities>("activityMap");
    for (auto& [id, activity] : activities) {
        if (activity.basic.id.empty()) activity.basic.id = id;
    }
    return activities;
}

}  // namespace Orvanta
