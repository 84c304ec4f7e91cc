#include "config/rewardOf.h"
#include "core/base/ClampedNumbers.h"
#include "core/text/TextHelpers.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "player/money/DeedPrice.h"
#include "record/GameRecord.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/ReplyParts.h"
#include "record/types/FortRankData.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/ShenqiData.h"
#include "record/types/StudyRoomData.h"
#include "record/types/WantedData.h"
#include "record/types/WorldMatchInfo.h"

namespace Orvanta {

namespace {

// The ladder begins anew: whoever the reply says nothing of is unhurt.
void healAllDuelists() {
    GameRecord& record = *GameRecord::getInstance();
    for (auto& [level, stage] : record.m_pveDuelStageDataMap)
        for (PveDuelBossData& boss : stage.bossDataList) boss.bossLeftHp = boss.BossLevel = -1;
    for (auto& [id, duelist] : record.m_pveDuelCharDataMap) duelist.leftHp = -1;
}

const ReplyObject& takeDuelMaps(const ReplyObject& reply) {
    GameRecord& record = *GameRecord::getInstance();
    return reply.read("pveDuelStageDataMap", record.m_pveDuelStageDataMap)
        .read("pveDuelCharDataMap", record.m_pveDuelCharDataMap)
        .read("curDuelCharInstanceId", record.m_CurDuelCharInstanceId);
}

void takeStudyRoom(const ReplyObject& reply) {
    if (!reply.object("studyRoomData")) return;
    GameRecord::getInstance()->setNewStudyRoomData(reply.get<StudyRoomData>("studyRoomData"));
}

// The mission names it. The reply has the new totals of money.
void takeWantedReward(const WantedData& mission, const ReplyObject& reply) {
    GameRecord& record = *GameRecord::getInstance();
    for (const std::string& reference : splitToStringVector(mission.rewardId, ",")) {
        const std::string& id = rewardOf(reference).ItemId;
        const char* total = id == "Gold_Coin" ? "gold" : id == "Copper_Coin" ? "copper" : nullptr;
        if (!total || !JsonReader::find(reply.json(), total)) record.getARewards(reference, 1);
    }
}

const ReplyObject& takeFortInspireTimes(const ReplyObject& reply) {
    GameRecord& record = *GameRecord::getInstance();
    return reply.read("curSelfFortInspireTimes", record.m_CurSelfFortInspireTimes)
        .read("curGuildFortInspireTimes", record.m_CurGuildFortInspireTimes);
}

}  // namespace

void JsonParser::parseResetPveDuel(const std::string& text) {
    const Reply reply(text);
    if (!reply) return;
    healAllDuelists();
    GameRecord& record = *GameRecord::getInstance();
    takeDuelMaps(reply)
        .read("curPveDuelResetTimes", record.m_CurPveDuelResetTimes)
        .read("curDuelLevel", record.m_CurDuelLevel);
}

void JsonParser::parsePveDuelLose(const std::string& text) {
    const Reply reply(text);
    if (!reply) return;
    takeDuelMaps(reply);
    GameRecord* record = GameRecord::getInstance();
    record->setCurRoleId(record->getCurDuelCharInstanceId(), StageType::PveDuel, 0);
}

void JsonParser::parsePveDuelWin(const std::string& text) {
    takeDuelMaps(Reply(text)).read("curDuelLevel", GameRecord::getInstance()->m_CurDuelLevel);
}

void JsonParser::parseStudyRoomDataResult(const std::string& text) {
    const Reply reply(text);
    if (!reply) return;
    GameRecord& record = *GameRecord::getInstance();
    takeStudyRoom(reply);
    reply.read("curStudyTimes", record.m_SC_CurStudyTimes).read("maxStudyTimes", record.m_SC_MaxStudyTimes);
    takeMaterialMap(reply);
    takeGoldAndCopper(reply);
}

void JsonParser::parseStudyRoomResult(const std::string& text, int& consumablesExp, int& getPetExpNum) {
    const Reply reply(text);
    if (!reply) return;
    GameRecord& record = *GameRecord::getInstance();
    takeStudyRoom(reply);
    reply.read("consumablesExp", consumablesExp)
        .read("getPetExpNum", getPetExpNum)
        .read("ownPetExp", record.m_OwnPetExp, clampedSum(record.m_OwnPetExp, getPetExpNum));
    // Which scrolls they are, only the counts tell.
    consumablesExp > 0 ? reply.readNews("itemMap", record.firstAttr_ownItemMap)
                       : reply.read("itemMap", record.firstAttr_ownItemMap);
    takeGold(reply, "gold");
}

void JsonParser::parseWantedDataMap(const std::string& text) {
    auto& missions = GameRecord::getInstance()->m_wantedDataMap;
    const Reply reply(text);
    reply.read("wantedDataMap", missions, {});
    for (auto& [id, mission] : missions) mission.id = id;
}

void JsonParser::parseWantedResultData(const std::string& text) {
    const Reply reply(text);
    if (!reply) return;
    takeGoldAndCopper(reply);
    const ReplyObject passed = reply.object("wantedData");
    const std::string passedId = passed.get("wantedId", "");
    for (auto& [id, mission] : GameRecord::getInstance()->m_wantedDataMap) {
        if (mission.id != passedId) continue;
        passed.read("endTime", mission.endTime);
        takeWantedReward(mission, reply);
    }
}

void JsonParser::parseSevenDaySignResultData(const std::string& text, int& index) {
    const Reply reply(text);
    reply.read("index", index);
    takeSevenDaySigns(reply.object("sevenDaySignData"));
}

void JsonParser::parseUpgradeShenqiResult(const std::string& text, ShenqiData& shenqiData,
                                          int& unlockSlotIndex, bool& isUp, bool& unlockNewShenqi) {
    const Reply reply(text);
    if (!reply) return;
    reply.read("shenqiData", shenqiData)
        .read("unlockSlotIndex", unlockSlotIndex)
        .read("isUp", isUp)
        .read("unlockNewShenqi", unlockNewShenqi);
    takeCurGoldAndCopper(reply);
    const std::string material = reply.get("mtId", "");
    if (!material.empty()) takeMaterialTotal(material, reply.get("mtNum", 0));
}

void JsonParser::parseXilianShenqiResult(const std::string& text, PropSlotData& slot) {
    const Reply reply(text);
    if (!reply) return;
    reply.read("propSlotData", slot);
    takeCurGold(reply);
}

void JsonParser::parseXilianShenqiTenResult(const std::string& text, std::vector<float>& propList) {
    const Reply reply(text);
    if (!reply) return;
    reply.read("propList", propList);
    takeCurGold(reply);
}

void JsonParser::parseXinlianReplaceResult(const std::string& text, PropSlotData& slot) {
    Reply(text).readInto(slot);
}

void JsonParser::parseEnterFortModuleInfo(const std::string& text) {
    GameRecord& record = *GameRecord::getInstance();
    Reply(text)
        .read("FortHoldGuildInfoList", record.m_fortHoldGuildInfoVec)
        .read("curEnterFortTimes", record.m_SC_CurEnterFortTimes)
        .read("maxEnterFortTimes", record.m_SC_MaxEnterFortTimes);
}

void JsonParser::parseFortInspireInfo(const std::string& text) {
    const Reply reply(text);
    if (!reply) return;
    takeFortInspireTimes(reply);
    takeGold(reply, "curGold");
}

void JsonParser::parseFortPreFightInfo(const std::string& text, int& selfRank,
                                       std::vector<FortScoreRankData>& rankList) {
    takeFortInspireTimes(Reply(text)).read("rankList", rankList).read("selfRank", selfRank);
}

void JsonParser::parseGetFortRewardResult(const std::string& text, std::string& getRewardIds) {
    Reply(text)
        .read("FortHoldGuildInfoList", GameRecord::getInstance()->m_fortHoldGuildInfoVec)
        .read("getRewardIds", getRewardIds);
}

void JsonParser::parseEnterFortStage(const std::string& text) {
    Reply(text).read("curEnterFortTimes", GameRecord::getInstance()->m_SC_CurEnterFortTimes);
}

void JsonParser::parseReportFortStageResult(const std::string& text) {
    const Reply reply(text);
    if (!reply) return;
    GameRecord& record = *GameRecord::getInstance();
    PubBossMgr::getInstance()->setFortSelfGuildRank(clampedSum(reply.get("selfRank", -1), 1));
    reply.read("curEnterFortTimes", record.m_SC_CurEnterFortTimes)
        .read("fortOpenTime", record.m_FortOpenTime)
        .read("fortCloseTime", record.m_FortCloseTime)
        .read("isFortOpen", record.m_IsFortOpen);
}

void JsonParser::parseFortRankData(const std::string& text, int& selfRank,
                                   std::vector<FortScoreRankData>& rankList) {
    Reply(text).read("rankList", rankList).read("selfRank", selfRank);
}

void JsonParser::parseEnterTravelData(const std::string& text, int& freshTime, int& points, int& buyTimes) {
    const Reply reply(text);
    if (!reply) return;
    reply.read("fresh_time", freshTime, -1).read("points", points, 0).read("buy_times", buyTimes, 0);
    takeGold(reply, "gold");
}

void JsonParser::parseTravelOneData(const std::string& text, int& copper, int& teamExp, int& copperCriRatio,
                                    int& expCriRatio, int& freshTime, int& points, std::string& rewardIds) {
    const Reply reply(text);
    if (!reply) return;
    reply.read("copper", copper, 0)
        .read("TeamExp", teamExp, 0)
        .read("copperCriRatio", copperCriRatio, 1)
        .read("expCriRatio", expCriRatio, 1)
        .read("fresh_time", freshTime, -1)
        .read("points", points, 0)
        .read("rewardIds", rewardIds, "");
    const DeedPrice found(clampedDifference(0, clampedProduct(copper, copperCriRatio)), CoinType::Copper);
    takeCopper(reply, "curCopper");
    found.take();
    takeCharPropsAndPower(reply);
}

void JsonParser::parseOpenTreasureBoxData(const std::string& text,
                                          std::vector<std::string>& totalRewardList) {
    const Reply reply(text);
    if (!reply) return;
    reply.read("totalRewardList", totalRewardList);
    const std::string boxId = reply.get("boxId", "");
    if (boxId.empty()) return;
    // The total counts those that lay in the boxes, too, and the caller adds them.
    int found = 0;
    for (const std::string& rewards : totalRewardList)
        for (const std::string& reward : splitToStringVector(rewards, ","))
            if (const auto info = ConfigDataManager::getInstance()->getFormatRewardInfo(reward);
                info.ItemId == boxId)
                found += info.RewardNum;
    GameRecord::getInstance()->setTreasureBoxCount(boxId, std::max(reply.get("boxNum", 0) - found, 0));
}

void JsonParser::parseWorldMatchInfo(const std::string& text, WorldMatchInfo& info) {
    Reply(text).readInto(info);
}

void JsonParser::parseWorldMatchScheduleData(const std::string& text, ScheduleData& schedule,
                                             MatchRecordData& record, MatchRecordData& selfRecord) {
    Reply(text)
        .read("ScheduleData", schedule)
        .read("MatchRecordData", record)
        .read("SelfMatchRecordData", selfRecord);
}

void JsonParser::parseWorldMatchRecordData(const std::string& text, MatchRecordData& record) {
    Reply(text).read("MatchRecordData", record);
}

void JsonParser::parseWorldMatchGuessRecordData(const std::string& text,
                                                std::vector<GuessRecordData>& guesses) {
    const Reply reply(text);
    if (!reply) return;
    reply.read("GuessRecordDataVec", guesses);
    takeCopper(reply, "curCopper");
}

}  // namespace Orvanta
