#include "record/json/JsonCreator.h"
#include "record/json/bodies/RequestBody.h"
#include "record/types/CharacterData.h"
#include "record/types/MailData.h"
#include "record/types/Mission.h"
#include "record/types/PvpResultData.h"

namespace Orvanta {

std::string JsonCreator::getAchMapJson(const std::map<int, Mission>& achievements) {
    return requestBody("achMap", achievements);
}

std::string JsonCreator::getAchIdJson(int type) {
    return requestBody("type", type);
}

std::string JsonCreator::getStatisticsMapJson(const std::map<std::string, int>& statistics) {
    return requestBody("statisMap", statistics);
}

std::string JsonCreator::getDayMissionJson(const std::map<std::string, Mission>& missions) {
    return requestBody("dayMissionMap", missions);
}

std::string JsonCreator::getDaymissionIdJson(const std::string& id) {
    return requestBody("id", id);
}

std::string JsonCreator::getDayMissionChestIndexJson(int index) {
    return requestBody("index", index);
}

std::string JsonCreator::getGuideStatusMapJson(const std::map<std::string, bool>& guides) {
    return requestBody("guideStatusMap", guides);
}

std::string JsonCreator::getUnlockFuncStatusMapJson(const std::map<FuncUIType, bool>& functions) {
    return requestBody("funcUnlockStatusMap", functions);
}

std::string JsonCreator::getclaimActivityReward(const std::string& activityId, int step) {
    return requestBody("id", activityId, "step", step);
}

std::string JsonCreator::getSignDayRewardJson(const std::string& rewardId, int rewardNumRate) {
    return requestBody("rewardId", rewardId, "rewardNumRate", rewardNumRate);
}

std::string JsonCreator::getSignWeekRewardJson(const std::vector<std::string>& rewardIds) {
    return requestBody("rewardIds", rewardIds);
}

std::string JsonCreator::getRewardListJson(const std::vector<std::string>& rewardIds, int rate) {
    return requestBody("rewardIds", rewardIds, "rateNum", rate);
}

std::string JsonCreator::getAddEnergyJson(int energy, int energyFromCharge) {
    return requestBody("energy", energy, "energyFromCharge", energyFromCharge);
}

std::string JsonCreator::getSendVipJson(int day) {
    return requestBody("day", day);
}

std::string JsonCreator::getVipTequanJson(int level) {
    return requestBody("level", level);
}

std::string JsonCreator::getSevenDayTargetRewardJson(int dayIndex, int dataIndex, bool isLimit) {
    return requestBody("dayIndex", dayIndex, "dataIndex", dataIndex, "isLimit", isLimit);
}

std::string JsonCreator::getOfflineRewardJson(const std::string& type, bool isDouble) {
    return requestBody("type", type, "isDouble", isDouble);
}

std::string JsonCreator::getCarnivalRewardDataJson(const std::string& type, int index) {
    return requestBody("type", type, "index", index);
}

std::string JsonCreator::getReportScoreJson(const std::string& leaderBoardId, int score) {
    return requestBody("leaderBoardId", leaderBoardId, "score", score);
}

std::string JsonCreator::getSelfRankJson(const std::string& leaderBoardId) {
    return requestBody("leaderBoardId", leaderBoardId);
}

std::string JsonCreator::getLeaderBoardDataJson(const std::string& leaderBoardId, int start, int length) {
    return requestBody("leaderBoardId", leaderBoardId, "start", start, "length", length);
}

std::string JsonCreator::getLeaderBoardDataJsonForOY(const std::string& boardId, int start, int end) {
    return requestBody("boardId", boardId, "start", start, "end", end);
}

std::string JsonCreator::getSetRecordNameJson(const std::string& recordName) {
    return requestBody("recordName", recordName);
}

std::string JsonCreator::getThumbUpDataJson(const std::string& tp, const std::string& tg) {
    return requestBody("tp", tp, "tg", tg);
}

std::string JsonCreator::getAddFriendJson(const std::string& account) {
    return requestBody("to_ac", account);
}

std::string JsonCreator::getDelFriendJson(const std::string& account) {
    return requestBody("to_ac", account);
}

std::string JsonCreator::getToAcJson(const std::string& account) {
    return requestBody("to_ac", account);
}

std::string JsonCreator::getPvpEndJson(const PvpEndData& result) {
    return requestBody("oppRecordId", result.oppRecordId, "selfScore", result.selfScore, "oppScore",
                       result.oppScore);
}

std::string JsonCreator::getPvpBoardDataJson(int start, int length) {
    return requestBody("start", start, "length", length);
}

std::string JsonCreator::getPvpRecordIdJson(const std::string& recordId) {
    return requestBody("recordId", recordId);
}

std::string JsonCreator::getCharDataMapJson(const std::map<int, CharacterData>& characters) {
    return requestBody("pvpCharMap", characters);
}

std::string JsonCreator::getMailDataMapJson(const std::map<std::string, MailData>& mails) {
    return requestBody("mailDataMap", mails);
}

std::string JsonCreator::getGuessWorldMatchDataJson(int phase, const std::string& recordId,
                                                    const std::string& name, int iconIndex, int index) {
    return requestBody("curPhase", phase, "recordId", recordId, "name", name, "iconIndex", iconIndex, "index",
                       index);
}

std::string JsonCreator::getAddPetExpJson(const std::string& petId, int times) {
    return requestBody("petId", petId, "times", times);
}

std::string JsonCreator::getComposeGemJson(const std::string& gemId) {
    return requestBody("gemId", gemId);
}

std::string JsonCreator::getSetPetGemJson(const std::string& petInfoId,
                                          const std::map<int, std::string>& gems) {
    return requestBody("petInfoId", petInfoId, "gemSetmap", gems);
}

std::string JsonCreator::getStartStudyJson(int roomIdx, int charInstanceId) {
    return requestBody("roomIdx", roomIdx, "charInstanceId", charInstanceId);
}

std::string JsonCreator::getXilianShenqiJson(int shenqiIndex, int slotIndex,
                                             const std::vector<int>& changes) {
    return requestBody("shenqiIndex", shenqiIndex, "slotIndex", slotIndex, "changes", changes);
}

std::string JsonCreator::getXilianShenqiTenJson(int shenqiIndex, int slotIndex, int changeIndex) {
    return requestBody("shenqiIndex", shenqiIndex, "slotIndex", slotIndex, "changeIndex", changeIndex);
}

std::string JsonCreator::getXilianReplaceJson(int shenqiIndex, int slotIndex) {
    return requestBody("shenqiIndex", shenqiIndex, "slotIndex", slotIndex);
}

std::string JsonCreator::getFortRankDataJson(int fortIndex, int start, int length) {
    return requestBody("fortIndex", fortIndex, "start", start, "length", length);
}

}  // namespace Orvanta
