#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/base/Value.h"
#include "record/json/Json.h"

namespace Orvanta {

struct ActivityInfo;
struct FortScoreRankData;
struct FriendData;
struct GachaItemInfo;
struct GuessRecordData;
struct GuildMemberData;
struct GuildMiniData;
struct LeaderBoardData;
struct LoginUIInfo;
struct MailData;
struct MatchRecordData;
struct OfflineOppEntData;
struct OnlineFakePlayerInfo;
struct OnlineLeaderBoardOnlineData;
struct PropSlotData;
struct PubBossBoardData;
struct PvpBoardData;
struct PvpLogData;
struct PvpOppProfileData;
struct PvpResultData;
struct RaidTeammateData;
struct RandomSoldData;
struct RepairErrorInfo;
struct ScheduleData;
struct ShenqiData;
struct ShopSellData;
struct StoreProductData;
struct TalentOnlineData;
struct TowerFloorReward;
struct WorldMatchInfo;

// What a reward was: its name and how much of it.
using RewardSummary = std::map<std::string, int>;

// One draw of the lucky gacha: its number, and what it gave.
struct LuckyGachaResult {
    int index = 0;
    RewardSummary rewards;
};

// Applies the server's replies to the player's record and to the managers. What a window wants to know comes
// back through references, which keep their values where the reply has none. A broken reply changes nothing.
class JsonParser {
public:
    // The whole record (JsonParserRecord.cpp).

    // What it doesn't name stays.
    static void coverRecord(const std::string& body);
    // Nor does the game keep what the player has no longer.
    static void replaceRecord(const std::string& body);
    // When that was, on the server's clock.
    static std::int64_t getRecordTime();
    static void coverRecordImp(JsonValue& record, JsonAllocator& allocator);
    static void coverSectionRecord(const JsonValue& record);
    static void parsePolicyProps(const JsonValue& value);
    static void loadServerInfoData(const JsonValue& value);
    // Before a new login.
    static void resetLoginState();
    static void checkRecordError(const std::string& body, std::vector<RepairErrorInfo>& errors);

    // Login, stages, rewards and notifications (JsonParserStages.cpp).

    static void parseLoginUIInfo(const std::string& body, LoginUIInfo& info);
    static void parseStageEnterRet(const std::string& body);
    static void parseStageSuccess(const std::string& body);
    // Whole seconds since 1970.
    static void parseTime(const std::string& body, std::int64_t& time);
    static void parseNewGoldAndCopperData(const std::string& body);
    static RewardSummary mergeReward(const JsonValue& value);
    static RewardSummary parseRewardGet(const std::string& body);
    // Rides on any reply.
    static void parseNotifyInfoMap(const std::string& body);
    static void parseSystemBroadcast(const std::string& text);
    // Takes the server's time from a reply that was asked for at most five seconds ago.
    static void parseCheckNetTime(const JsonValue& value);

    // Shops, energy, copper and VIP (JsonParserShop.cpp).

    static void getRandomSoldDataVec(const std::string& body, std::vector<RandomSoldData>& sold,
                                     std::vector<ShopSellData>& terms);
    static void getRefreshRandomSoldDataVec(const std::string& body, std::vector<RandomSoldData>& sold,
                                            std::vector<ShopSellData>& terms, int& leftTime, int& needTime,
                                            int& leftRefreshTimes, int& maxRefreshTimes);
    static void getRandomBuyDataVec(const std::string& body, int& leftBuyTimes, int& maxBuyTimes);
    static void getLastShopRefreshTime(const std::string& body, int& leftTime, int& needTime,
                                       int& leftRefreshTimes, int& maxRefreshTimes);
    static void getShopSellDataVec(const std::string& body, std::vector<StoreProductData>& products);
    static void getSellPrice(const std::string& body, int& totalPrice);
    static void getPayVerifyData(const std::string& body, int& addCoin);
    static void getCurEnergy(const std::string& body, int& curEnergy, int& leftTime);
    static void parseBuyEnergyRet(const std::string& body, int& leftTime, int& curEnergy, int& gold,
                                  int& curTimes, int& maxTimes);
    static void getCurEnergyBuyTimes(const std::string& body, int& curTimes, int& maxTimes);
    static void parseBuyCopperRet(const std::string& body, int& copper, int& gold, int& curTimes,
                                  int& maxTimes);
    static void getCurCopperBuyTimes(const std::string& body, int& curTimes, int& maxTimes);
    static void parseVipLevUpTimes(const std::string& body);
    static void parseSendVipRet(const std::string& body);

    // Draws, characters and items (JsonParserGacha.cpp).

    static void getCardData(const std::string& body, std::vector<GachaItemInfo>& items,
                            int& leftNormalFreeTime, int& leftRareFreeTime, int& mustGetTimes);
    static void getNormalCardData(const std::string& body, std::vector<GachaItemInfo>& items,
                                  int& nextFreeTime, int& leftFreeTimes, int& maxFreeTimes);
    static void getTimeLimitedCharCardData(const std::string& body, std::vector<GachaItemInfo>& items,
                                           int& nextFreeTime);
    static void getTLItemUsedata(const std::string& body, int& times, std::string& effectId, float& value,
                                 int& count);
    static void getSPAddData(const std::string& body, int& energy, int& count);
    static void getExpAddData(const std::string& body, int& level, int& exp, int& count);
    static void getOneKyeSign(const std::string& body, std::string& account, std::string& password);
    static void parseCharPropsAndPower(const std::string& body);
    static void parseNewRoleData(const std::string& body, const char* key);
    static void parseNewRoleData(const JsonValue& value, const char* key);
    static void parseNewRoleData(const JsonValue& value);
    // Gives the player what was drawn.
    static void addGachaItem(const JsonValue& value, const GachaItemInfo& item);

    // Revivals (JsonParserRevival.cpp).

    static void getRebornData(const std::string& body, bool& state, int& gold);
    static void getRebornCastData(const std::string& body, bool& isGold, int& cost);
    static void getFreeRebornTimes(const std::string& body, int& curTimes, int& maxTimes);

    // Forge (JsonParserForge.cpp).

    static void getForgeState(const std::string& body, std::string& forgeEntId, int& time, int& state,
                              int& consume);
    static void getForgeResult(const std::string& body, std::string& forgeEntId, int& equipInstanceId);
    static void getEquipBreakdownResult(const std::string& body, bool& isOk, int& copper);

    // Tower (JsonParserTower.cpp).

    static void parseTowerFightSuccess(const std::string& body, int& floorIdx, bool& hasNext,
                                       TowerFloorReward& reward);
    static void parseTowerFightFailed(const std::string& body, int& roleSn);
    static void parseTowerSweepStart(const std::string& body, int& startFloor, int& endFloor,
                                     int& timePerFloor, std::vector<TowerFloorReward>& rewards);
    static void parseTowerSweepResult(const std::string& body);
    static void parseTowerReset(const std::string& body);

    // Rankings, friends and mails (JsonParserSocial.cpp).

    static void parseSelfRank(const std::string& body, int& rank, int& score);
    static void parseLeaderBoardData(const std::string& body, std::vector<LeaderBoardData>& rows);
    static void parseOnlineLeaderBoardGetRankResult(const std::string& body,
                                                    OnlineLeaderBoardOnlineData& page);
    static void parseThumbUpData(const std::string& body, std::vector<LeaderBoardData>& rows);
    static void parseGetFriendsResult(const std::string& body, std::map<std::string, FriendData>& friends);
    static void parseAddFriendResult(const std::string& body, FriendData& newFriend);
    static void parseGetGiftEnergyResult(const std::string& body, int& curEnergy, int& claimEnergy);
    static void parseGetFriendAllEnergyResult(const std::string& body, int& curEnergy,
                                              std::vector<std::string>& ids, int& claimEnergy);
    static void getMailDataMap(const std::string& body, std::map<std::string, MailData>& mails);

    // Arena (JsonParserArena.cpp).

    static void getPvpOppDataVec(const std::string& body, std::vector<PvpOppProfileData>& opponents);
    static void getPvpOppCharMap(const std::string& body, std::map<int, OfflineOppEntData>& characters);
    static void getPvpOppCharMap(const JsonValue& value, const char* key,
                                 std::map<int, OfflineOppEntData>& characters);
    static void parsePvpResultData(const std::string& body, PvpResultData& result);
    static void parsePvpSelfRank(const std::string& body, PvpBoardData& row);
    static void parsePvpBoardData(const std::string& body, std::vector<PvpBoardData>& rows);
    static void getPvpLogDataMap(const std::string& body, std::map<std::string, PvpLogData>& log);
    static void getClearPvpCDData(const std::string& body);
    static void parseGetFakePlayerDetailResult(const std::string& body, OnlineFakePlayerInfo& player);

    // Guild, raids, public bosses and free draws (JsonParserGuild.cpp).

    static void parseGuildMiniDataVec(const std::string& body, std::vector<GuildMiniData>& guilds);
    static void parseGetGuildInfoResult(const std::string& body);
    static void parseGuildInfo(const JsonValue& value);
    static void parseGuildMemberData(const std::string& body, GuildMemberData& member);
    static void parseUpgradeBuildResult(const std::string& body, const std::string& building);
    static void parseGuildDonateResult(const std::string& body);
    static void parseGetGuildDonateLogResult(const std::string& body);
    static void parseHangupTaskResult(const std::string& body);
    static void parseRaidTeammateData(const std::string& body, RaidTeammateData& teammate);
    static void parseRaidStageNameMap(const std::string& body);
    static void parseEnterTimesData(const std::string& body, int& curTimes, int& maxTimes,
                                    int& freeTeamTimes);
    static void parsePubBossStatusResult(int bossType, const std::string& body);
    static void parsePubBossRankeResult(const std::string& body, std::vector<PubBossBoardData>& rows);
    static void getGachaTimeInfo(const std::string& body, int& leftNormalFreeTime, int& leftRareFreeTime,
                                 int& leftRareFreeTime2, int& leftFreeTimes, int& maxFreeTimes,
                                 int& mustGetTimes, int& mustGetTimes2);

    // The online configuration (JsonParserConfig.cpp).

    static void parseNetworkConfigData(const std::string& text);

    // Its tables, in the order in which they are applied (JsonParserTables.cpp). What a table doesn't find
    // leaves it as it was.

    static void parseStageConfigData(const JsonValue& config);
    static void parseSectionConfigData(const JsonValue& config);
    static void parseItemInfoConfigData(const JsonValue& config);
    static void parseMagicItemConfigData(const JsonValue& config);
    static void parseTeamExpConfigData(const JsonValue& config);
    static void parseVipExpConfigData(const JsonValue& config);
    static void parseDropConfigData(const JsonValue& config);
    static void parseCommonFloatConfigData(const JsonValue& config);
    static void parseCommonStringConfigData(const JsonValue& config);
    static void parseEquipSetInfoConfigData(const JsonValue& config);
    static void parseLocaleInfoData(const JsonValue& config);
    static void parseCharInfoData(const JsonValue& config);
    static void parseNpcInfoData(const JsonValue& config);
    static void parsePolicyEntInfoData(const JsonValue& config);
    static void parseAidEntInfoData(const JsonValue& config);
    static void parseEquipInfoData(const JsonValue& config);
    static void parseSkillCompositeInfoData(const JsonValue& config);
    static void parseSkillInfoData(const JsonValue& config);
    static void parseFragmentInfoData(const JsonValue& config);
    static void parseVitalityPayData(const JsonValue& config);
    static void parseGachaScoreRewardData(const JsonValue& config);
    static void parseGachaLimitCharRewardData(const JsonValue& config);
    static void parsePvpRankActivityRewardData(const JsonValue& config);
    static void parseGuildBossRewardData(const JsonValue& config);
    static void parseWorldBossRewardData(const JsonValue& config);
    static void parsePvpRewardData(const JsonValue& config);
    static void parseGuildInfoData(const JsonValue& config);
    static void parseGiftInfoData(const JsonValue& config);
    static void parseRewardInfoData(const JsonValue& config);
    static void parseSignDaysInfo(const JsonValue& config);
    static void parseSignRewardInfo(const JsonValue& config);
    static void parseVipInfo(const JsonValue& config);
    static void parseSignInVipGifts(const JsonValue& config);
    static void parseFuncUnlockData(const JsonValue& config);
    static void parseWorldMatchRewardData(const JsonValue& config);
    static void parseTowerFightRewardData(const JsonValue& config);
    static void parseGoldGetWayInfoData(const JsonValue& config);
    static void parseSkillAdvanceInfoData(const JsonValue& config);
    static void parseFortInfoData(const JsonValue& config);
    static void parseShopInfoData(const JsonValue& config);

    // Custom messages (JsonParserCustom.cpp).

    static void parseCustomResult(const std::string& text, engine::Value& out);
    // What the player has now, of such a result: coins, energy, counts of items. May be read again.
    static void parseTotals(const std::string& text);
    static void parseCustomDict(const std::string& text, engine::ValueMap& out);
    static void parseCustomDict(const JsonValue& value, engine::ValueMap& out);
    static void parseTalentOnlineData(const std::string& text, TalentOnlineData& talent,
                                      engine::ValueMap& extra);
    static void parseAndApplyDhammaData(const std::string& text);

    // Currencies, raids and skills (JsonParserGrowth.cpp).

    static void parseUnlockRoleResult(const std::string& text);
    static void parseInstanceIdFromJsonStr(const std::string& text, int& id);
    static void parseCurGoldCoinResult(const std::string& text);
    static void parseOneKeyDoneExpRaidResult(const std::string& text);
    static void parseOneKeyDoneCoinRaidResult(const std::string& text, int& coin);
    static void parseBuySkillPointData(const std::string& text);
    static void parseAdvanceSkillData(const std::string& text);
    static void parseLevUpSkillData(const std::string& text);
    static void parseCharSkillJson(const std::string& text);
    static void parseNewMaterialMapData(const std::string& text);
    static void parseBuyTeamTicketData(const std::string& text);

    // Activities, charges and offers (JsonParserActivities.cpp).

    static void readActivityInfo(const JsonValue& value, ActivityInfo& activity);
    // The activity as it stands now counts as told by its id.
    static void parseActivityResult(const std::string& text);
    static void parseLuckyGachaActivityResult(const std::string& text,
                                              std::vector<LuckyGachaResult>& results);
    static void parsePaySuccessResult(const std::string& text, const std::string& productId);
    static void parseFirstChargeRewardData(const std::string& text, std::vector<std::string>& rewardIds);
    static void parseFuliRewardData(bool isFirst, const std::string& text,
                                    std::vector<std::string>& rewardIds);
    static void parseCarnivalRewardData(const std::string& type, int index, const std::string& text,
                                        std::vector<std::string>& rewardIds);
    static void parseCarnivalRewardFinalData(const std::string& text, std::vector<std::string>& rewardIds);
    static void parseCarnivalInfoData(const std::string& text);
    static void parseGetVipTequanResult(const std::string& text, std::string& rewardIds);
    static void parseOnlineRewardData(const std::string& text, std::string& rewardIds);
    static void parseOfflineRewardData(const std::string& text);
    static void parseOpenSevenDayTargetData(const std::string& text);
    static void parseGetSevenDayTargetRewardData(const std::string& text, int day, int index,
                                                 std::string& rewardId);
    static void parseGetSevenDayFinalRewardData(const std::string& text, std::string& rewardId);

    // Pets (JsonParserPets.cpp).

    static void parsePetData(const std::string& text);
    static void parsePetExp(const std::string& text);
    static void parsePetGemData(const std::string& text);
    static void parseComposeResultData(const std::string& text, std::string& resultInfoId);

    // Boss duel, study room, wanted missions, artifacts, forts, travels, boxes and the world match
    // (JsonParserModes.cpp).

    static void parseResetPveDuel(const std::string& text);
    static void parsePveDuelLose(const std::string& text);
    static void parsePveDuelWin(const std::string& text);
    static void parseStudyRoomDataResult(const std::string& text);
    static void parseStudyRoomResult(const std::string& text, int& consumablesExp, int& getPetExpNum);
    static void parseWantedDataMap(const std::string& text);
    static void parseWantedResultData(const std::string& text);
    static void parseSevenDaySignResultData(const std::string& text, int& index);
    static void parseUpgradeShenqiResult(const std::string& text, ShenqiData& shenqiData,
                                         int& unlockSlotIndex, bool& isUp, bool& unlockNewShenqi);
    static void parseXilianShenqiResult(const std::string& text, PropSlotData& slot);
    static void parseXilianShenqiTenResult(const std::string& text, std::vector<float>& propList);
    static void parseXinlianReplaceResult(const std::string& text, PropSlotData& slot);
    static void parseEnterFortModuleInfo(const std::string& text);
    static void parseFortInspireInfo(const std::string& text);
    static void parseFortPreFightInfo(const std::string& text, int& selfRank,
                                      std::vector<FortScoreRankData>& rankList);
    static void parseGetFortRewardResult(const std::string& text, std::string& getRewardIds);
    static void parseEnterFortStage(const std::string& text);
    static void parseReportFortStageResult(const std::string& text);
    static void parseFortRankData(const std::string& text, int& selfRank,
                                  std::vector<FortScoreRankData>& rankList);
    static void parseEnterTravelData(const std::string& text, int& freshTime, int& points, int& buyTimes);
    static void parseTravelOneData(const std::string& text, int& copper, int& teamExp, int& copperCriRatio,
                                   int& expCriRatio, int& freshTime, int& points, std::string& rewardIds);
    static void parseOpenTreasureBoxData(const std::string& text, std::vector<std::string>& totalRewardList);
    static void parseWorldMatchInfo(const std::string& text, WorldMatchInfo& info);
    static void parseWorldMatchScheduleData(const std::string& text, ScheduleData& schedule,
                                            MatchRecordData& record, MatchRecordData& selfRecord);
    static void parseWorldMatchRecordData(const std::string& text, MatchRecordData& record);
    static void parseWorldMatchGuessRecordData(const std::string& text,
                                               std::vector<GuessRecordData>& guesses);
};

}  // namespace Orvanta
