#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "config/FuncUIType.h"
#include "config/GameTypes.h"
#include "config/StageType.h"
#include "engine/base/Value.h"
#include "record/json/Json.h"

namespace Orvanta {

class CharacterData;
struct MailData;
struct Mission;
struct OperInfo;
struct PvpEndData;
struct RepairErrorInfo;

// The body of each request to the server. Nothing is checked here.
class JsonCreator {
public:
    static std::string getStringFromJson(const JsonValue& value);

    // Accounts, login and the first character (JsonCreatorLogin.cpp).

    static std::string getRegistCccountJson(const std::string& account, const std::string& password);
    static std::string getLoginJson(const std::string& account, const std::string& password);
    static std::string getEnterGameJson(const std::string& account, const std::string& password, int serverId,
                                        const std::string& serverLocation);
    // Empty when nothing waits.
    static std::string getCacheWebserversJson(const std::vector<OperInfo>& waiting);
    static std::string getRepairErrorInfoListJson(const std::vector<RepairErrorInfo>& errors);
    static std::string getUploadFirstRoleJson(int roleInstanceId, const std::string& infoId);
    static std::string getCharDataJson(int charInstanceId);

    // Stages (JsonCreatorStages.cpp).

    static std::string getEnterStageJson(const std::string& stageName, const std::string& stageType,
                                         bool isTeamFight);
    static std::string getEnterStageTimesInfoJson(const std::string& stageTypeId,
                                                  const std::string& stageName);
    static std::string getJsonOfReborn(int charInstanceId, const std::string& stageId, int count);
    static std::string getStageRebornJson(int gold);
    static std::string getStagePreWinReportJson();
    // Takes the pending gold and copper.
    static std::string getStageWinReportJson(int stars);
    // Of an earlier battle, for the record that the game has now. Progress goes by itself.
    static std::string getLateReportJson(const std::string& report, bool isThreeStarPassKnown);
    static std::string setProgress(const std::string& report, const std::map<std::string, int>& counters,
                                   const std::map<std::string, bool>& guides);
    static std::string getStageLoseReportJson();
    static std::string getStageSuccessJson(int energy);
    static std::string getClaimSectionStarRewardJson(int sectionIdx, int boxIdx);
    static std::string getSweepStageJson(const std::string& stageName, int sweepTimes, int energy,
                                         const std::map<std::string, int>& rewards, int copper);
    static std::string getWantedResultJson(const std::string& wantedId);
    static std::string getPveDuelWinJson();
    static std::string getPveDuelLoseJson();
    static std::string getEnterTowerFightJson();
    static std::string getTowerFightSuccessJson(float hpPercent);
    static std::string getReportFortStageResultJson(int fortIndex, int damage);

    // Characters, equipment, items and shops (JsonCreatorGrowth.cpp).

    static std::string getChangeEquipJson(int charInstanceId,
                                          const std::map<CharacterEquipType, int>& equips);
    static std::string getCharLevAndExpJson(int charInstanceId, int level, float exp);
    static std::string getCharSkillJson(int charInstanceId,
                                        const std::vector<std::pair<std::string, int>>& skills);
    static std::string getCharInstanceIdVecJson(const std::vector<int>& charInstanceIds);
    static std::string getSkillLevUpOperParmJson(int charInstanceId, const std::string& skillId);
    static std::string getSkillLevUpJson(int charInstanceId, const std::string& skillId);
    static std::string getSkillAdvanceJson(int charInstanceId, const std::string& skillId);
    static std::string getUseExpItemJson(const std::string& itemId, int charInstanceId, int count);
    static std::string getJsonOfReinforce(const std::map<std::string, int>& materials, int equipInstanceId);
    static std::string getJsonOfStartForge(const std::string& forgeEntId, int heat, int equipType,
                                           int jobType, const std::vector<std::string>& materials,
                                           int qualityBonus, float costBonus, bool isFirstForge);
    static std::string getForgeResultCostJson(int cost);
    static std::string getEquipBreakdownJson(int equipInstanceId, const std::vector<std::string>& materials);
    static std::string getSellEquipJson(int equipInstanceId);
    static std::string getDhammaKindJson(int kind);
    static std::string getDhammaKindSlotJson(int kind, int slot);
    static std::string getUnlockPolicyJson();
    static std::string getPolicyMapDataJson(const CharacterData& character);
    static std::string getPolicyMapDataJsonV3(StageType stage);
    static std::string getSellItemJson(const std::string& id, int count);
    static std::string getSellMaterialJson(const std::string& id, int count);
    static std::string getJsonOfIdStrAndCount(const std::string& itemId, int count);
    static std::string getFragmentIdJson(const std::string& fragmentId);
    static std::string getFragmentInstanceIdJson(const std::string& fragmentId, int instanceId);
    static std::string getOpenTreasureDataJson(const std::string& boxId, int count);
    static std::string getNormalCardJson(int times);
    static std::string getRareCardJson(int times);
    static std::string getJsonOfShopChannelId(const std::string& channelId);
    static std::string getPayVerifyJson(int payType, const std::string& data);
    static std::string getCheckPayJson(const std::string& userId, int serverId, const std::string& orderId);
    static std::string getPayDemoJson(const std::string& userId, int serverId, const std::string& productId);
    static std::string getSoldOutIdJson(const std::string& itemId);
    static std::string getBuyItemIdJson(const std::string& itemId);
    static std::string getIdItemIdJson(const std::string& shopId, const std::string& itemId);
    static std::string getBuyCopperNumberJson(int count);

    // Progress, social features and play modes (JsonCreatorProgress.cpp).

    static std::string getAchMapJson(const std::map<int, Mission>& achievements);
    static std::string getAchIdJson(int type);
    static std::string getStatisticsMapJson(const std::map<std::string, int>& statistics);
    static std::string getDayMissionJson(const std::map<std::string, Mission>& missions);
    static std::string getDaymissionIdJson(const std::string& id);
    static std::string getDayMissionChestIndexJson(int index);
    static std::string getGuideStatusMapJson(const std::map<std::string, bool>& guides);
    static std::string getUnlockFuncStatusMapJson(const std::map<FuncUIType, bool>& functions);
    static std::string getclaimActivityReward(const std::string& activityId, int step);
    static std::string getSignDayRewardJson(const std::string& rewardId, int rewardNumRate);
    static std::string getSignWeekRewardJson(const std::vector<std::string>& rewardIds);
    static std::string getRewardListJson(const std::vector<std::string>& rewardIds, int rate);
    static std::string getAddEnergyJson(int energy, int energyFromCharge);
    static std::string getSendVipJson(int day);
    static std::string getVipTequanJson(int level);
    static std::string getSevenDayTargetRewardJson(int dayIndex, int dataIndex, bool isLimit);
    static std::string getOfflineRewardJson(const std::string& type, bool isDouble);
    static std::string getCarnivalRewardDataJson(const std::string& type, int index);
    static std::string getReportScoreJson(const std::string& leaderBoardId, int score);
    static std::string getSelfRankJson(const std::string& leaderBoardId);
    static std::string getLeaderBoardDataJson(const std::string& leaderBoardId, int start, int length);
    static std::string getLeaderBoardDataJsonForOY(const std::string& boardId, int start, int end);
    static std::string getSetRecordNameJson(const std::string& recordName);
    static std::string getThumbUpDataJson(const std::string& tp, const std::string& tg);
    static std::string getAddFriendJson(const std::string& account);
    static std::string getDelFriendJson(const std::string& account);
    static std::string getToAcJson(const std::string& account);
    static std::string getPvpEndJson(const PvpEndData& result);
    static std::string getPvpBoardDataJson(int start, int length);
    static std::string getPvpRecordIdJson(const std::string& recordId);
    static std::string getCharDataMapJson(const std::map<int, CharacterData>& characters);
    static std::string getMailDataMapJson(const std::map<std::string, MailData>& mails);
    static std::string getGuessWorldMatchDataJson(int phase, const std::string& recordId,
                                                  const std::string& name, int iconIndex, int index);
    static std::string getAddPetExpJson(const std::string& petId, int times);
    static std::string getComposeGemJson(const std::string& gemId);
    static std::string getSetPetGemJson(const std::string& petInfoId, const std::map<int, std::string>& gems);
    static std::string getStartStudyJson(int roomIdx, int charInstanceId);
    static std::string getXilianShenqiJson(int shenqiIndex, int slotIndex, const std::vector<int>& changes);
    static std::string getXilianShenqiTenJson(int shenqiIndex, int slotIndex, int changeIndex);
    static std::string getXilianReplaceJson(int shenqiIndex, int slotIndex);
    static std::string getFortRankDataJson(int fortIndex, int start, int length);

    // Plain values and custom messages (JsonCreatorCustom.cpp).

    static std::string getIdJson(const std::string& id);
    static std::string getIndexJson(int index);
    static std::string getIntTypeJson(int type);
    static std::string getTypeJson(int type);
    static std::string getGoldJson(int gold);
    static std::string getIndexCountJson(int index, int count);
    static std::string getTypeHitJson(int type, int hit);
    static std::string getTypeIndexCount(int type, int index, int count);
    static std::string getIndexEntJson(int index, const std::vector<std::string>& entities);
    static std::string getIdMsgJson(const std::string& id, const std::string& message);
    static std::string getIdRoleJson(const std::string& id, const std::string& role);
    static std::string getBBSIsOutJson(const std::string& text, int isOut);
    static std::string getIdIconJson(const std::string& name, const std::string& icon);
    static std::string getOneStringJson(const char* key, const std::string& value);
    static std::string getOneIntJson(const char* key, int value);
    static std::string getOneBoolJson(const char* key, bool value);
    static std::string getCustomMsgJson(const char* messageId, const engine::Value& value);
    static std::string getCustomDictJson(const engine::ValueMap& values);
};

}  // namespace Orvanta
