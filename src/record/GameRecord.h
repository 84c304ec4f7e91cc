#pragma once

#include <array>
#include <list>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "config/FuncUIType.h"
#include "config/StageType.h"
#include "core/base/Singleton.h"
#include "record/types/AidEntData.h"
#include "record/types/CarnivalData.h"
#include "record/types/CharacterData.h"
#include "record/types/EquipData.h"
#include "record/types/FirstChargeData.h"
#include "record/types/ForgeEntData.h"
#include "record/types/FulikaData.h"
#include "record/types/IDataIO.h"
#include "record/types/MailData.h"
#include "record/types/PolicyChartData.h"
#include "record/types/PolicyEntData.h"
#include "record/types/Property.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/ServerCardData.h"
#include "record/types/StudyRoomData.h"
#include "record/types/SystemBroadcastData.h"
#include "record/types/WantedData.h"

namespace Orvanta {

class CloudStorage;
class TowerParam;
struct FortHoldGuildInfoData;
struct PetData;
struct PolicyEntInfo;
struct PropSlotData;
struct PveDuelBossData;
struct PvpOppProfileData;
struct RaidTeammateData;
struct RoleHistoryStageData;
struct SevenDaySignData;
struct SevenDayTargetData;
struct ShenqiData;
struct VipInfo;

// Everything that the game knows about its player. The server owns it: its replies patch this copy.
// Look-ups answer a pointer into the record, valid until the next reply, or null.
class GameRecord : public IDataIO, public Singleton<GameRecord> {
public:
    static constexpr int s_majorVersion = 0;
    static constexpr int s_minorVersion = 1;
    // What CurSkillUnlockIdx is in debug mode.
    static constexpr int kAllSkillsUnlocked = 5;
    // No offline save was loaded yet.
    static inline bool s_isFirst = true;
    // The game server that the player entered.
    static inline int s_curServerId = -1;
    // What the player takes along into fights.
    static inline std::string s_curItemId;

    GameRecord();
    ~GameRecord() override;
    // Forgets the player: the next use of the record and of what belongs to it starts anew.
    static void clearAll();

    void loadFromeRecord(IStreamIO& stream, int major, int minor) override;
    void saveToRecord(IStreamIO& stream) override;

    // Money, counts and energy (GameRecordWealth.cpp).

    void addGoldCoin(int count);
    void addCopperCoin(int count);
    void setGoldCoin(int count);
    void setCopperCoin(int count);
    void addDuelCoin(int count);
    void setPvpCoin(int count);
    int getPvpCoin() const { return m_PvpCoin; }
    void setPveDuelCoin(int count);
    int getPveDuelCoin() const { return m_PveDuelCoin; }

    void addItems(const std::string& id, int count);
    void addMaterials(const std::string& id, int count);
    void setMaterialCount(const std::string& id, int count);
    void addFragments(const std::string& id, int count);
    void addTreasureBoxs(const std::string& id, int count);
    void setTreasureBoxCount(const std::string& id, int count);
    void addPetGems(const std::string& id, int count);
    void addOwnPetExp(int count);
    // Of any kind.
    int getItemInfoItemCount(const std::string& id) const;
    int getSweepCount() const;
    void addSweep(int count);
    int getExpScrollCount() const;
    void addExpScroll(int count);

    static int getMaxEnergyNum();
    // Seconds.
    static int getEnergyTimePerOneEnergy();
    int getEnergyNum() const;
    int updateEnergyNum() const;
    void setEnergyNum(int count);
    void addEnergy(int count);
    void setEnergyLeftTime(int seconds);

    // Levels and what they allow (GameRecordLevels.cpp).

    static int getUserLevel();
    int getNeedTeamExp(int level) const;
    int getNeedTeamExpToLevelUp() const;
    // 1 is a full bar.
    float getTeamLevelExpPercentage() const;
    // These two return the levels gained.
    int addTeamExp(int count);
    int addVipExp(int count);
    void setTeamLevel(int level);

    // What the current VIP level allows.
    const VipInfo* getCurVipInfo() const;
    int getCopperBuyTimes() const;
    int getEnergyBuyTimes() const;
    int getJYEnterTimes() const;
    int getJYResetTimes() const;
    int getShopRefreshFreeTimes() const;
    int getTTEnterTimes() const;
    int getMaxTowerFightCnt() const;
    int getTTResetTimes() const;
    int getFreeRebornTimes() const;
    int getPvpEnterTimes() const;

    bool upgradeCharStarLevelByInstanceId(int charInstanceId);
    void setFuncIsUnlock(FuncUIType function);
    bool getFuncIsUnlock(FuncUIType function) const;
    void checkLevelFuncUnlock();

    // Rewards, by their references (GameRecordRewards.cpp).

    std::string getFragmentInfoIdByPlayerInfoId(const std::string& infoId) const;
    void getARewards(const std::string& reward, int times);
    void getAFormatRewards(const std::string& reward, int times);
    // Into the pending changes.
    void getACacheRewards(const std::string& reward, int times);

    // Lineups, aids and the team's strength (GameRecordTeam.cpp).

    // A negative slot takes the character's own, the first empty or the first one.
    void setCurRoleId(int charInstanceId, StageType stage, int slot);
    int getCurRoleId(StageType stage, int slot) const;
    const std::vector<int>& getCurRoleIds(StageType stage) const;
    CharacterData* getCurRoleData(StageType stage, int slot);
    int getCurRoleDataIdx(const CharacterData* character, StageType stage) const;

    void setCurAidId(int aidInstanceId, int slot);
    int getCurAidId(int slot) const;
    int getChooseAidCount() const;
    int getChooseAidIndex(int aidInstanceId) const;
    bool unequipAidByInstanceId(int aidInstanceId);
    // The character itself enters the lineup.
    bool unequipAidByRelatedId(int charInstanceId);
    void changeCurChooseAidRole(const std::string& infoId);
    std::string getAidHeadIconByAidIdx(int aidInstanceId) const;

    void setTmpCurPolicyCenterRoleId(int charInstanceId);
    int getTmpCurPolicyCenterRoleId() const { return m_tmpCurPolicyCenterRoleId; }
    int getTmpCurPolicyCenterPolicyRoleId() const { return m_tmpCurPolicyCenterPolicyRoleId; }

    int getVisualBattlePoint(bool updateMax);
    int clientFakeVisualBattlePoint();
    void updateMaxCharPower(int power);

    // What the player owns by instance id (GameRecordEntities.cpp). An id that is there already keeps its
    // entity.

    void addCharDataToMap(const CharacterData& character);
    void addAidEntDataToMap(const AidEntData& aid);
    void addPolicyEntDataToMap(const PolicyEntData& entity);
    void addForgeEntDataToMap(const ForgeEntData& smith);
    void addEquipDataToMap(const EquipData& equip);
    void addPolicyDataToMap(const PolicyChartData& chart);
    // With all that belongs to it.
    void removeCharDataFromMapByInstanceId(int charInstanceId);
    void removeEquipDataFromMapByInstanceId(int equipInstanceId);
    EquipData* getEquipDataByInstanceId(int equipInstanceId);
    PolicyEntData* getPolicyEntDataByInstanceId(int instanceId);
    const PolicyEntInfo* getPolicyEntInfoByInstanceId(int instanceId) const;
    bool isRepeatPlayerRole(const std::string& infoId) const;
    bool isRepeatAidRole(const std::string& infoId) const;
    bool isRepeatPolicyRole(const std::string& infoId) const;
    bool isRepeatPolicyData(const std::string& infoId) const;

    // What single features remember (GameRecordFeatures.cpp).

    void registerToGuideMap(const std::string& guideId, const std::string& widgetId);
    std::string getWidgetIdByGuideId(const std::string& guideId) const;
    void setGuideStatus(const std::string& guideId, bool isCompleted);
    bool getIsCompletedByGuideId(const std::string& guideId) const;

    bool getTodayIsSign() const;
    void getTodaySignReward();
    // A flag that was set once stays, whatever its value.
    void setWeekSignInStatus(int day, bool status);
    bool getIsWeekSignIn(int day) const;
    void clearWeekSignInStatus();
    void setGetVipStatus(int level, bool status);
    bool getIsGetSendVip(int level) const;
    // By so many signed days. The calendar's next month takes none away.
    bool hasEarnedSendVip(int day) const;
    void setVipTequanStatus(int level, bool status);
    bool getIsGetVipTequan(int level) const;
    void setShopPromotionTypeStatus(const std::string& type, bool status);
    bool getShopPromotionIsDone(const std::string& type) const;

    void setServerCardData(const std::string& id, const ServerCardData& card);
    ServerCardData* getServerCardDataById(const std::string& id);
    ServerCardData* getServerCardDataByType(int type);
    ServerCardData* getServerCardDataByIdOrType(const std::string& id, int type);
    int getDiscountChargeLeftTime() const;
    int getLimitTimeChargeLeftTime() const;
    const FirstChargeData& getFirstChargeDataByType(int type) const;
    // Some tier has not been taken yet.
    bool isFirstChargeOffered() const;
    void setFirstChargeData(const std::string& id, const FirstChargeData& data);
    const CarnivalInfoData* getCarnivalDataByType(const std::string& type) const;
    void setCarnivalInfoData(const std::string& type, int index, const CarnivalTaskData& task);
    const FulikaData* getFulikaDataByType(int type) const;
    void setFulikaData(int type, const FulikaData& data);

    void removeMailDataFromMap(const std::string& id);
    void setMailDataStatus(const std::string& id, bool hasRead, bool hasDelete);
    void setMailDataRewardHasGot(const std::string& id);
    void setAllMailDataRewardHasGot();

    void setSevenDayTargetData(int day, int index, const SevenDayTargetData& data);
    // An unknown kind of target leaves the progress as it is.
    bool checkSevenDayTargetStatus(int day, int index, int& progress);
    bool checkCurDayTargetDone(int day) const;
    int getDoneDayTargetNum() const;
    bool haveNewSevenDaySignCanGet() const;

    std::string getWebserverNotifyInfoByType(const std::string& type) const;
    // The first text of a type stays until it is removed.
    void setWebserverNotifyInfo(const std::string& type, const std::string& info) {
        m_webserverNotifyInfoMap.emplace(type, info);
    }
    void removeNotifyByType(const std::string& type);

    // Companions and the modes of play (GameRecordModes.cpp). Only what is there already takes new values,
    // but for wanted missions.

    const PetData* getPetDataByInfoId(const std::string& infoId) const;
    const ShenqiData* getShenqiDataByInfoId(const std::string& infoId) const;
    void setShenqiData(int index, const ShenqiData& data);
    void setShenqiSlotData(int index, int slot, const PropSlotData& data);

    const StudyRoomData* getStudyRoomDataByIdx(int roomIdx) const;
    void setNewStudyRoomData(const StudyRoomData& data);
    const WantedData* getWantedDataById(const std::string& id) const;
    void setNewWantedData(const WantedData& data);
    const std::vector<RoleHistoryStageData>& getRoleHistoryStageDataList(const std::string& charInfoId) const;
    void setRoleHistoryStageCurEnterTimes(const std::string& charInfoId, int index, int times);

    // Null when there is none.
    TowerParam* getCurTowerParam();
    // The new floor, or -1 on the last one.
    int goToNextTowerFloor(float hpPercent);
    void resetCurTower();

    PveDuelStageData* getPveDuelStageDataByLevel(int level);
    PveDuelStageData* getCurLevPveDuelStageData();
    PveDuelCharData* getPveDuelCharDataByInstanceId(int charInstanceId);
    PveDuelCharData* getCurPveDuelCharData();
    // The last one.
    PveDuelBossData getPveDuelBossDataByLevel(int level) const;

    // Local files (GameRecordLoading.cpp).

    // The offline game's save, from its storage or as it was read there. Online there is nothing to load.
    void load();
    void load(const std::string& save);
    // Of the save, what the player has not seen yet.
    void loadOnlineLocalStorage();
    static CloudStorage& getCloudStorage();
    // The game's save point: writes the device's settings.
    void save();
    // On this device, for this account and server.
    bool isFirstInGame() const;
    void alreadyPassPrologue();
    void initFirstData();

    // Identity and appearance.
    PROPERTY(int, FirstRoleId, -1)
    PROPERTY(std::string, PlayerName, {})
    PROPERTY(int, ChangedPlayerName, 0)
    PROPERTY(int, PlayerHeadIconIdx, 0)
    std::set<std::string> m_usedRandomNames;

    // Windows of the older main menu.
    bool m_charWindowLoaded = false;
    bool m_forgeWindowBuilt = false;
    bool m_policyWindowBuilt = false;
    bool m_bagWindowBuilt = false;
    bool m_needUploadPvpTeam = true;

    // For the next upload. The values are totals: the newer one replaces the older.
    void setTmpCacheStatisticsMap(const std::string& name, int value);
    std::map<std::string, MailData> m_mailDataMap;
    std::map<std::string, std::string> m_raidStageNameMap;
    int m_nextPvpCanEnterTime = 0;
    // The next stage is played with m_changeRoleCharId.
    PROPERTY(bool, IsInChangeRoleIdMode, false)
    int m_lastForgeTime = 0;

    int statistics_maxCharPower = 0;
    int statistics_maxCharLevel = 1;
    int statistics_perfectPassStageTime = 0;
    int statistics_forgeSuccessTimes = 0;
    int statistics_reinforceTimes = 0;
    int statistics_reinforceMaxLevel = 0;
    int statistics_totalCostCopper = 0;
    int statistics_totalCostGold = 0;
    int statistics_killEnemyNum = 0;
    int statistics_findTreasureTimes = 0;
    int statistics_deadTimes = 0;
    int statistics_rebornTimes = 0;
    int statistics_policyColorMaxTimes = 0;
    int statistics_normalGatyaTimes = 0;
    int statistics_rareGatyaTimes = 0;
    int statistics_chargeTimes = 0;
    int statistics_duelPassedTimes = 0;
    int statistics_worldBossKillTimes = 0;
    float statistics_latestGatyaQuality = -1;
    float statistics_latestGatyaLuck = -1;

    // Currencies, energy, team and aids.
    std::array<std::list<std::string>, 3> m_saveCurActiveSetIds;
    int m_saveEnergy = 30;
    // Start of the current energy point.
    long m_lastUpdateEnergyTime;
    int m_saveGold = 0;
    int m_saveCopper = 0;
    int m_teamExp = 0;
    int m_teamLevel = 1;
    int m_reportedTeamLevel = -1;
    int m_demoCharId = -1;
    int m_changeRoleCharId = -1;
    std::array<int, 3> m_curAidId{-1, -1, -1};
    // Aids that left their slots because their characters fight themselves.
    std::array<int, 3> m_displacedAidId{-1, -1, -1};
    int m_curForgeEntId = -1;
    std::map<StageType, std::vector<int>> m_curRoleIdMap;

    // What the player owns, by instance id, each with the id that the next one gets.
    std::map<int, CharacterData> m_characterDataMap;
    PROPERTY(int, SaveCharacterDataInstanceSn, 0)
    std::map<int, AidEntData> m_aidEntDataMap;
    PROPERTY(int, SaveAidEntDataInstanceSn, 0)
    std::map<int, PolicyEntData> m_policyEntDataMap;
    PROPERTY(int, SavePolicyEntDataInstanceSn, 0)
    std::map<int, ForgeEntData> m_forgeEntDataMap;
    PROPERTY(int, SaveForgeEntDataInstanceSn, 0)
    std::map<int, EquipData> m_equipDataMap;
    PROPERTY(int, SaveEquipDataInstanceSn, 0)
    std::map<int, PolicyChartData> m_policyDataMap;
    PROPERTY(int, SavePolicyDataInstanceSn, 0)

    // Counts by id; none below 1 is kept.
    std::map<std::string, int> firstAttr_ownMaterialMap;
    std::map<std::string, int> firstAttr_ownFragmentMap;
    std::map<std::string, int> firstAttr_ownItemMap;
    std::map<std::string, int> m_ownTreasureBoxMap;

    // The tutorial: where a step points, and which are done.
    std::map<std::string, std::string> m_guideWidgetMap;
    std::map<std::string, bool> m_guideStatusMap;

    std::map<std::string, ServerCardData> m_serverCardDataMap;
    std::map<std::string, FirstChargeData> m_firstChargeDataMap;
    std::map<std::string, CarnivalInfoData> m_carnivalInfoDataMap;
    CarnivalFinalRewardData m_carnivalFinalRewardData;
    PROPERTY(int, CarnivalEndTime, 0)
    PROPERTY(bool, CanGetCarnivalReward, false)
    std::map<int, FulikaData> m_fulikaDataMap;

    std::map<int, CharacterData> m_pvpCharMap;
    int m_PvpCoin = 0;
    PROPERTY(int, PvpContinueWin, 0)
    std::vector<PvpOppProfileData> m_pvpOppList;

    int m_tmpCurPolicyCenterPolicyRoleId = 0;
    int m_tmpCurPolicyCenterRoleId = 0;
    // Picked for a fort or a public boss, by slot from 1.
    std::map<int, CharacterData> m_slotTeamCharMap;

    PROPERTY(int, VipLev, 0)
    PROPERTY(int, VipExp, 0)
    // Midnight of that day.
    long m_lastSignUpTime = 0;
    PROPERTY(int, SignInRewardsId, 0)
    PROPERTY(int, SaveSignInDays, 0)
    bool m_hasSignedAMonth = false;
    PROPERTY(bool, IsGetGift2, false)
    PROPERTY(bool, IsGetGift3, false)
    PROPERTY(bool, IsGetGift4, false)
    PROPERTY(bool, IsFirstInItemShop, false)
    PROPERTY(bool, IsFirstInShop, true)
    PROPERTY(int, RateGapCount, 0)
    PROPERTY(long, FirstLoginTime, 0)
    PROPERTY(int, CurSkillUnlockIdx, -1)
    PROPERTY(bool, IsForgeUnlock, false)
    PROPERTY(bool, IsPolicyUnlock, false)
    PROPERTY(bool, IsGatyaUnlock, false)
    PROPERTY(bool, IsAchUnlock, false)

    // Tower runs; the current one is at CurTowerIdx.
    std::vector<TowerParam> m_curTowerParams;
    PROPERTY(int, CurTowerIdx, 0)
    PROPERTY(int, MaxPassedFloorIdx, 0)
    PROPERTY(int, TowerFightCnt, 0)

    // A key that is present is done.
    std::map<int, bool> m_weekSignInStatusMap;
    std::map<int, bool> m_getSendVipStatusMap;
    std::map<int, bool> m_vipTequanStatusMap;
    std::map<std::string, bool> m_shopPromotionStatusMap;
    std::map<FuncUIType, bool> m_funcUnlockStatusMap;

    // The boss duel: stages by level, characters by instance id.
    std::map<int, PveDuelStageData> m_pveDuelStageDataMap;
    std::map<int, PveDuelCharData> m_pveDuelCharDataMap;
    int m_PveDuelCoin = 0;
    PROPERTY(int, CurPveDuelResetTimes, 0)
    PROPERTY(int, CurDuelLevel, 0)
    PROPERTY(int, CurDuelCharInstanceId, 0)

    PROPERTY(int, OwnPetExp, 0)
    std::map<std::string, int> m_petGemMap;
    std::vector<PetData> m_petDataVec;
    std::vector<ShenqiData> m_shenqiDataVec;

    // By day.
    std::map<int, std::vector<SevenDayTargetData>> m_sevenDayTargetStatusMap;
    int m_sevenDayTargetEndTime = -1;
    std::string m_sevenDayFinalReward;
    bool m_hasGetFinalReward = false;

    PROPERTY(int, LastGetSkillPointTime, -1)
    // The stories, by character info id.
    std::map<std::string, std::vector<RoleHistoryStageData>> m_roleHistoryDataMap;
    PROPERTY(std::string, CurRoleHistoryInfoId, {})
    PROPERTY(int, CurTravelTimes, 0)
    int m_curDayShopBuyTimes = 0;
    int m_curDayEnergyBuyTimes = 0;

    PROPERTY(int, FortOpenTime, -1)
    PROPERTY(int, FortCloseTime, -1)
    PROPERTY(bool, IsFortOpen, false)
    PROPERTY(int, CurSelfFortInspireTimes, 0)
    PROPERTY(int, CurGuildFortInspireTimes, 0)
    std::vector<FortHoldGuildInfoData> m_fortHoldGuildInfoVec;

    std::map<int, StudyRoomData> m_studyRoomDataMap;
    std::map<std::string, WantedData> m_wantedDataMap;
    PROPERTY(int, SevenDaySignNextTime, 0)
    std::vector<SevenDaySignData> m_sevenDaySignDataVec;
    // Texts that came with replies, by type.
    std::map<std::string, std::string> m_webserverNotifyInfoMap;
    std::map<int, SystemBroadcastData> m_systemBroadcastDataMap;

    PROPERTY(int, SavePvpWinCount, 0)
    PROPERTY(int, SavePvpLoseCount, 0)
    // Kinds of fragments that suffice for a whole.
    PROPERTY(int, FragmentSynthesizableCount, 0)
    PROPERTY(int, ServerUserChargeCount, 0)
    PROPERTY(int, DiscountChargeEntTime, 0)
    PROPERTY(bool, HaveLimitTimeCharge, false)
    PROPERTY(int, LimitTimeChargeEndTime, 0)
    PROPERTY(std::string, LimitTimeChargeDesc, {})
    PROPERTY(std::string, LimitTimeChargeRewards, {})
    PROPERTY(std::string, FirstChargeRewardIds, {})
    PROPERTY(int, OnlineRewardEndTime, -1)
    PROPERTY(std::string, OnlineRewardIds, {})
    PROPERTY(int, OfflineCopperNum, 0)
    PROPERTY(int, OfflineExpNum, 0)
    PROPERTY(int, OfflineDoubleCopperNum, 0)
    PROPERTY(int, OfflineDoubleExpNum, 0)
    PROPERTY(int, OfflineGetDoubleCopperCost, 0)
    PROPERTY(int, OfflineGetDoubleExpCost, 0)
    PROPERTY(bool, IsForbidChat, false)

    // Today's uses and limits, as the server last sent them. JY are the elite stages, TT is the tower.
    PROPERTY(int, SC_CurCoinStageEnterTimes, 0)
    PROPERTY(int, SC_MaxCoinStageEnterTimes, 0)
    PROPERTY(int, SC_CurJYStageEnterTimes, 0)
    PROPERTY(int, SC_MaxJYStageEnterTimes, 0)
    PROPERTY(int, SC_CurJYStageResetTimes, 0)
    PROPERTY(int, SC_MaxJYStageResetTimes, 0)
    PROPERTY(int, SC_CurCoinStageResetTimes, 0)
    PROPERTY(int, SC_MaxCoinStageResetTimes, 0)
    PROPERTY(int, SC_CurTTStageResetTimes, 0)
    PROPERTY(int, SC_MaxTTStageResetTimes, 0)
    PROPERTY(int, SC_CurTeamRaidEnterTimes, 0)
    PROPERTY(int, SC_MaxTeamRaidEnterTimes, 0)
    PROPERTY(int, SC_CurCoinRaidEnterTimes, 0)
    PROPERTY(int, SC_MaxCoinRaidEnterTimes, 0)
    PROPERTY(int, SC_CurExpRaidEnterTimes, 0)
    PROPERTY(int, SC_MaxExpRaidEnterTimes, 0)
    PROPERTY(int, SC_CurRandomShopRefreshTimes, 0)
    PROPERTY(int, SC_MaxRandomShopRefreshTimes, 0)
    PROPERTY(int, SC_CurPVPShopRefreshTimes, 0)
    PROPERTY(int, SC_MaxPVPShopRefreshTimes, 0)
    PROPERTY(int, SC_CurGuildShopRefreshTimes, 0)
    PROPERTY(int, SC_MaxGuildShopRefreshTimes, 0)
    PROPERTY(int, SC_CurPVEDuelShopRefreshTimes, 0)
    PROPERTY(int, SC_MaxPVEDuelShopRefreshTimes, 0)
    PROPERTY(int, SC_CurFreeRebornTimes, 0)
    PROPERTY(int, SC_MaxFreeRebornTimes, 0)
    PROPERTY(int, SC_CurCopperBuyTimes, 0)
    PROPERTY(int, SC_MaxCopperBuyTimes, 0)
    PROPERTY(int, SC_CurEnergyBuyTimes, 0)
    PROPERTY(int, SC_MaxEnergyBuyTimes, 0)
    PROPERTY(int, SC_CurPvpEnterTimes, 0)
    PROPERTY(int, SC_MaxPvpEnterTimes, 0)
    PROPERTY(int, SC_CurStudyTimes, 0)
    PROPERTY(int, SC_MaxStudyTimes, 0)
    PROPERTY(int, SC_CurSkillPoint, 0)
    PROPERTY(int, SC_MaxSkillPoint, 0)
    PROPERTY(int, SC_CurSkillPointBuyTimes, 0)
    PROPERTY(int, SC_MaxSkillPointBuyTimes, 0)
    PROPERTY(int, SC_CurEnterFortTimes, 0)
    PROPERTY(int, SC_MaxEnterFortTimes, 0)

    // Server times.
    PROPERTY(int, NextCoinRaidEnterTime, 0)
    PROPERTY(int, NextExpRaidEnterTime, 0)
    PROPERTY(int, CurRankHighestLev, 30)
    // Who got today's thumbs-up.
    PROPERTY(std::string, CurUserFavorRecordId, {})
    PROPERTY(std::string, CurGuildFavorRecordId, {})
    PROPERTY(int, RDShopDiscountEndTime, 0)
    PROPERTY(int, CashBackChargeNum, 0)
    PROPERTY(int, CashBackReturnNum, 0)
    PROPERTY(std::string, CashBackTimeStr, {})
    PROPERTY(bool, IsOpenAntiAddiction, true)
    PROPERTY(bool, ShouldCheckAddiction, true)
    PROPERTY(int, TotalPlayTimeOneDay, 0)
    PROPERTY(int, ChargeTotalPrice, 0)
    PROPERTY(int, ChargeDayPrice, 0)
    PROPERTY(int, ChargeMonthPrice, 0)
    const std::vector<RaidTeammateData>& getRaidTeammateDataVec() const { return m_RaidTeammateDataVec; }
    void setRaidTeammateDataVec(const std::vector<RaidTeammateData>& teammates);
    std::vector<RaidTeammateData> m_RaidTeammateDataVec;
    PROPERTY(int, GrowthMoney, 0)

private:
    int getTargetProgress(int targetType, int unknown);
};

// Who wears it, or -1.
int getEquipEquipedCharInstance(int equipInstanceId);

// Repairs what a reload of characters brings: the fixed skill stands last, worn equipment knows its wearer.
void localFixedRecord();

}  // namespace Orvanta
