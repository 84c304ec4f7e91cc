#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "app/platform/payment/PayParams.h"
#include "config/StageType.h"
#include "core/base/Singleton.h"
#include "engine/base/Value.h"
#include "record/json/Json.h"
#include "record/types/LoginUIInfo.h"
#include "record/types/Property.h"
#include "record/types/ServerInfo.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {

struct FortScoreRankData;
struct FriendData;
struct GachaItemInfo;
struct GuessRecordData;
struct GuildMemberData;
struct GuildMiniData;
struct LeaderBoardData;
struct LuckyGachaResult;
struct MailData;
struct MatchRecordData;
struct Mission;
struct OfflineOppEntData;
struct OnlineFakePlayerInfo;
struct OnlineLeaderBoardOnlineData;
struct PropSlotData;
struct PubBossBoardData;
struct PvpBoardData;
struct PvpEndData;
struct PvpLogData;
struct PvpOppProfileData;
struct PvpResultData;
struct RaidTeammateData;
struct RandomSoldData;
struct ScheduleData;
struct ShenqiData;
struct ShopSellData;
struct StoreProductData;
struct TowerFloorReward;
struct WorldMatchInfo;

// What a request calls back with: whether it succeeded, or the server's return code, and what it learned.
template <class... Values>
using Done = std::function<void(bool isOk, Values...)>;
template <class... Values>
using CodeDone = std::function<void(const std::string& code, Values...)>;
// The message is the body of a failed reply, and empty after a success.
template <class... Values>
using StatusDone = Done<const std::string& /*message*/, Values...>;

// The game's side of the servers: one operation for each server function, grouped by source file. A reply may
// come after the window that asked has closed.
class WebServers : public Singleton<WebServers>, public ReturnCodes {
public:
    using MailMap = std::map<std::string, MailData>;
    using Gacha = std::vector<GachaItemInfo>;
    using Texts = std::vector<std::string>;

    WebServers();

    static bool checkRetCodeIsOk(const std::string& code) { return code == RET_OK; }
    // What the player reads for a code; alerts know a repeated login by its code.
    static std::string getErrorCodeDesc(const std::string& code, const std::string& extra = "");

    // As gzip, and back from gzip or zlib; empty when it can't be done.
    static std::string getCompressString(const std::string& text);
    static std::string getDecompressString(const std::string& packed);

    // On the server that the player has entered.
    std::string getHttpsURL(const std::string& functionName) const;
    static std::string getAccountServerURL(const std::string& functionName);

    // -1 until the player has entered a game server.
    int getCurrentServerId() const { return m_currentServerId; }
    // Null while that server is not in the list.
    const ServerInfo* getCurrentServerInfo() const;

    // What the account server told at the last login.
    LoginUIInfo m_loginInfo;

    // What replies tell about the servers.
    PROPERTY(std::string, Bulletin, {})
    PROPERTY(int, Coding, 0)
    PROPERTY(int, CreateRecordTime, 0)
    PROPERTY(std::string, WebBulletinURL, {})
    // Names the folder of the player's variant of the files.
    PROPERTY(std::string, DataAb, {})

    // Accounts (WebServersAccount.cpp).

    // The name that the player logs in with; empty before. Requests carry it as the user's id, too.
    const std::string& getAccountName() const { return m_account; }
    // The publisher knows who plays.
    void setAccountName(const std::string& account) { m_account = account; }
    // Its MD5 digest, as file names carry it.
    std::string getAccount() const;
    // The device remembers the last account, with a digest of its password.
    void loadACCache();
    // The password is its digest already, or empty to keep the old one.
    void saveACCache(const std::string& account, const std::string& password, bool isDigest);
    void registAccount(const std::string& account, const std::string& password, const CodeDone<>& done);
    // The server thinks up an account and its password.
    void registOneKeyAccount(const CodeDone<const std::string&, const std::string&>& done);
    void login(const std::string& account, const std::string& password, const CodeDone<>& done);

    // The login sends the remembered digest and no typed password.
    static inline bool s_isUseCachePW = false;

    // Entering a game server, and the whole record (WebServersRecord.cpp).

    void enterGame(int serverId, const Done<>& done);
    // Has the server mend what contradicts itself in a record that it sent.
    static void checkRecordError(const std::string& record, const Done<>& done);
    static void loadRecord(const Done<>& done);
    // Seconds since 1970 on the server's clock; fails at once while no server is chosen.
    static void getTime(const Done<std::int64_t>& done);
    // Whether the device's clock is WRONG, by more than an hour.
    static void checkTimeIsOk(const Done<>& done);
    // Today's uses of the modes; their windows hear of changes.
    static void refreshCurCoinRaidTimes();
    static void refreshCurExpRaidTimes();
    static void refreshCurHistoryStageEnterTimes();
    static void refreshDuelResetTimes();
    static void refreshTowerResetTimes();
    // Names the player among the players of all servers.
    std::string getCurrentRecordId() const;
    static std::string parseAccountIdFromRecordId(const std::string& recordId);
    void loadRecordIdFromRecordId(const std::string& recordId);

    // Waiting changes, mails and wanted missions (WebServersProgress.cpp).

    // Sends all that waits in `CacheWebserversData`. Calls back once the server has the changes among it.
    void uploadCacheWebserversOper(const Done<>& done);
    // The same when the game ends: calls back in any case, after ten seconds at the latest.
    void uploadBeforeQuit(const std::function<void()>& done);
    // Fails silently for the caller: the player may try again from the alert.
    static void getMailData(const Done<const MailMap&>& done);
    // For the login, which goes on without mails: always calls back.
    static void getMailDataForLogin(const Done<const MailMap&>& done);
    static void getWantedDataMap(const Done<>& done);
    static void enterWantedStage(const std::string& wantedId, const Done<>& done);
    static void reportWantedStage(const std::string& wantedId, const Done<>& done);

    // Stages (WebServersStages.cpp). Enter counts: today's, how many are allowed, free ones of teams.

    static void getCurStageEnterTimes(const std::string& stageType, const std::string& stageName,
                                      const Done<int, int, int>& done);
    static void resetCurStageEnterTimes(const std::string& stageType, const std::string& stageName,
                                        const Done<int, int, int>& done);
    static void enterStage(const std::string& stageName, const std::string& stageType, const Done<>& done,
                           bool isTeamFight);
    static void sweepStage(const std::string& stageName, int sweepTimes, int energy,
                           const std::map<std::string, int>& rewards, int copper, const Done<>& done);
    static void stageSuccess(int energy, const Done<>& done);
    static void claimSectionStarRewards(int sectionIdx, int boxIdx, const Done<const std::string&>& done);
    static void getPreSuccessCharPropsData(int value, const Done<>& done);

    // Characters and their formation (WebServersGrowth.cpp).

    static void reborn(int charInstanceId, const std::string& stageId, int count,
                       const CodeDone<bool, int>& done);
    static void getFreeRebornTimes(const CodeDone<int, int>& done);
    static void updateCharLevAndExp(int charInstanceId, int level, float exp, const Done<>& done);
    static void uploadRole(int charInstanceId, const std::string& infoId, const Done<>& done);
    static void unlockPolicy(const std::string& chartId, const Done<>& done);
    static void updateCharPolicyMapData(const Done<>& done);
    static void updateCharPolicyMapDataV3(StageType stage, const Done<>& done);

    // Items, equipment and the forge (WebServersItems.cpp).

    static void useSPAddItem(const std::string& itemId, int count, const CodeDone<int, int>& done);
    static void useExpAddItem(const std::string& itemId, int charInstanceId, int count,
                              const CodeDone<int, int, int>& done);
    static void useExpAddItemEx(const std::map<std::string, int>& items, int charInstanceId,
                                const Done<const ValueMap&>& done);
    static void useTLItem(const std::string& itemId, int count,
                          const CodeDone<int, const std::string&, float, int>& done);
    // The total price.
    static void sellItem(const std::string& itemId, int count, const CodeDone<int>& done);
    static void sellEquip(int equipInstanceId, const CodeDone<int>& done);
    static void sellMaterial(const std::string& materialId, int count, const CodeDone<int>& done);
    static void sellFragment(const std::string& fragmentId, int count, const CodeDone<int>& done);
    // The smith, then time, state and consumption.
    static void getForgeState(const CodeDone<const std::string&, int, int, int>& done);
    static void startForge(const std::string& forgeEntId, int heat, int equipType, int jobType,
                           const std::vector<std::string>& materials, int qualityBonus, float costBonus,
                           bool isFirstForge, const CodeDone<const std::string&, int, int, int>& done);
    static void getForgeResult(const CodeDone<const std::string&, int>& done);
    static void cancelForge(const CodeDone<>& done);
    static void equipBreakdown(int equipInstanceId, const std::vector<std::string>& materials,
                               const Done<const std::map<std::string, int>&>& done);
    static void reinForceEquip(const std::map<std::string, int>& materials, int equipInstanceId,
                               const CodeDone<>& done);

    // Draws, missions, activities and travels (WebServersActivities.cpp).

    static void claimActivityReward(const std::string& activityId, int step,
                                    const Done<const std::string&>& done);
    static void getGachaFreeTimeInfo(const Done<int, int, int, int, int, int, int>& done);
    static void getNormalCard(int times, const CodeDone<const Gacha&, int, int, int>& done);
    static void getRareCard(int times, const CodeDone<const Gacha&, int, int, int>& done);
    static void getVipCard(int times, const CodeDone<const Gacha&, int, int, int>& done);
    static void timeLimitedCharGacha(const ValueMap& values, const Done<const Gacha&, int>& done);
    static void uploadAchievement(const std::map<int, Mission>& achievements, const Done<>& done);
    static void getAchievementReward(int type, const CodeDone<>& done);
    static void uploadStatisticsData(const Done<>& done);
    // After a failure it calls back five seconds later.
    static void uploadDayMission(const Done<>& done);
    static void getDayMissionReward(const std::string& missionId, const CodeDone<>& done);
    static void getDayMissionChest(int index, const Done<>& done);
    static void getSevenDaySignReward(const Done<int>& done);
    static void buyTeamTicket(const Done<>& done);
    static void enterTravel(const Done<int, int, int>& done);
    static void travelOne(const Done<int, int, int, int, int, int, const std::string&>& done);
    static void buyTravelPoints(const Done<int, int, int>& done);

    // Server functions by their name (features/WebServersCustom.cpp).

    using CustomHook =
        std::function<void(const std::string& name, const Value& value, const std::string& messageId)>;
    // One at a time. What its reply carries besides the result goes to the hooks.
    static void sendCustomMsg(const std::string& messageId, const Value& value,
                              const Done<const Value&>& done);
    static void sendCustomMsg(const std::string& functionName, const ValueMap& values,
                              const Done<const Value&>& done, bool usesPaymentServer = false);
    // The whole reply and its code. With the flag a failure is shown, to be sent again.
    static void reqManualEx(const std::string& functionName, const ValueMap& values,
                            const Done<const JsonDocument&, const std::string&>& done, bool isRetrying);
    static void reqManual(const std::string& functionName, const ValueMap& values,
                          const Done<const JsonValue&, const std::string&>& done, bool isRetrying);
    // Called for each entry of this name; answers what removes the hook. Safe before `main`.
    static int addCustomHook(const std::string& name, const CustomHook& hook);
    static void removeCustomHook(const std::string& name, int id);

    // The online configuration and characters (features/WebServersConfig.cpp).

    static void updateNetworkConfigData(const Done<>& done);
    static void uploadFuncUnlockStatusMap(const Done<>& done);
    static void total_uploadRoleData(int charInstanceId, const Done<>& done);
    static void unlockRole(const std::string& infoId, const std::function<void(int instanceId)>& done);

    // Payments (features/WebServersPayments.cpp).

    static void uploadIOSIapPayResult(const ValueMap& values, const std::function<void(int status)>& done);
    static void queryYSDKPayResult(const ValueMap& values, const Done<const ValueMap&>& done);
    static void queryYSDKPayPreCheck(const ValueMap& values, const Done<const ValueMap&>& done);
    static void queryYSDKPayCheckMoney(const ValueMap& values, const Done<const ValueMap&>& done);
    static void getShopSellInfo(const std::string& channelId,
                                const Done<const std::vector<StoreProductData>&>& done);
    static void pay(const PayParams& order, const PaySuccess& onPaid, const PayFailure& onFailed);
    static void checkPay(PayCheckInfo order);
    static void checkPayIsOk(const std::string& orderId, const Done<>& done);
    static void payVerify(int payType, const std::string& receipt, const CodeDone<int>& done);

    // The ends of battles (features/WebServersReports.cpp).

    // Carries what waits in `RecordHelper`; the caller applies and clears that afterwards.
    static void reportStageWin(int stars, const Done<>& done);
    static void reportStageLose(const Done<>& done);
    static void resetPveDuelData(const Done<>& done);
    static void reportPveDuelLose(const Done<>& done);
    static void reportPveDuelWin(const Done<>& done);

    // Rewards to claim (features/WebServersRewards.cpp). Those that come as texts are for the caller to add.

    static void claimRedeemCodeReward(const std::string& name, const std::string& code, bool showsObtained,
                                      const Done<const std::map<std::string, int>&>& done);
    static void claimFirstBloodReward(const std::string& stageName, const std::string& stageType,
                                      bool showsObtained, const Done<>& done);
    static void getSignDayReward(const std::string& rewardId, int rewardNumRate, const Done<>& done);
    static void getSignWeekRewards(int index, const Done<>& done);
    static void openTreasureBox(const std::string& boxId, int openNum, const Done<const Texts&>& done);
    static void getOnlineReward(const Done<const std::string&>& done);
    static void getOfflineReward(const std::string& type, bool isDouble, const Done<>& done);

    // Offers and events (features/WebServersOffers.cpp). The texts name rewards.

    static void luckyActivityGacha(int times, const Done<const std::vector<LuckyGachaResult>&>& done);
    static void chargeActivityGacha(const ValueMap& values, const Done<const ValueMap&>& done);
    static void openSevenDayTarget(const Done<>& done);
    static void getSevenDayTargetReward(int dayIndex, int dataIndex, bool isLimit,
                                        const Done<const std::string&>& done);
    static void getSevenDayFinalReward(const Done<const std::string&>& done);
    static void getFirstChargeReward(const std::string& giftId, const Done<const Texts&>& done);
    static void getFulikaReward(bool withBuyReward, int type, const Done<const Texts&>& done);
    static void getCarnivalInfo(const Done<>& done);
    static void getCarnivalReward(const std::string& type, int index, const Done<const Texts&>& done);
    static void getCarnivalFinalReward(const Done<const Texts&>& done);

    // Pets and artifacts (features/WebServersCompanions.cpp). The caller stores the artifact or its slot.

    static void addPetExp(const std::string& petId, int times, const Done<>& done);
    // The gem that was made.
    static void composeGem(const std::string& gemId, const Done<const std::string&>& done);
    // The artifact, the slot that has opened, whether its level rose, whether another artifact is unlocked.
    static void upgradeShenqi(int index, const Done<const ShenqiData&, int, bool, bool>& done);
    // `changes` has a flag for each property: "1,0,0,1".
    static void xilianShenqi(int shenqiIndex, int slotIndex, const std::string& changes,
                             const Done<const PropSlotData&>& done);
    static void xilianShenqiTen(int shenqiIndex, int slotIndex, int changeIndex,
                                const Done<const std::vector<float>&>& done);
    static void xilianReplace(int shenqiIndex, int slotIndex, const Done<const PropSlotData&>& done);
    static void xilianReplaceTen(int selectIndex, const Done<>& done);

    // The study room (features/WebServersStudyRoom.cpp).

    static void unlockNewStudyRoom(int roomIdx, const Done<>& done);
    static void startStudy(int roomIdx, int charInstanceId, const Done<>& done);
    // The experience in items, and that for pets.
    static void getStudyResult(int roomIdx, const Done<int, int>& done);

    // Skills, talents, dhamma and fragments (features/WebServersSkills.cpp).

    static void buySkillPoint(const Done<>& done);
    static void skillAdvance(int charInstanceId, const std::string& skillId, const Done<>& done);
    static void skillLevUpOnce(int charInstanceId, const std::string& skillId, const Done<>& done);
    static void activeTalent(const Done<const ValueMap&>& done);
    static void autoActiveTalent(const Done<const ValueMap&>& done);
    static void upgradeDhammaLevel(int kind, const Done<const ValueMap&>& done);
    static void autoUpgradeDhammaLevel(const Done<const ValueMap&>& done);
    static void equipDhammaSlot(int kind, int slot, const Done<>& done);
    static void forgeDhamma(int kind, const Done<>& done);
    static void combineMaterial(const std::string& id, const Done<>& done);
    static void makeItemByFragmentId(const std::string& fragmentId, const Done<>& done);
    static void upgradeEntStarLevelByFragmentId(const std::string& id, int instanceId, const Done<>& done);

    // Forts and public bosses (features/WebServersBosses.cpp).

    // The own guild's place and a page of the ranking.
    using FortRanking = Done<int, const std::vector<FortScoreRankData>&>;
    static void getEnterFortModuleInfo(const Done<>& done);
    // Places count from 1 here, from 0 in the second.
    static void getFortPreFightInfo(int fortIndex, int start, int length, const FortRanking& done);
    static void getFortRankBoardData(int fortIndex, int start, int length, const FortRanking& done);
    static void getFortReward(int fortIndex, const Done<const std::string&>& done);
    static void fortInspire(const Done<>& done);
    static void enterFortStage(const Done<>& done);
    static void reportFortStageResult(int fortIndex, int damage, const Done<>& done);
    static void pubBossStartHit(int type, const StatusDone<>& done);
    static void pubBossHit(int type, int hit, const StatusDone<>& done);
    static void pubBossGetStatus(int type, const StatusDone<>& done);
    static void pubBossGetRank(int type, int index, int count,
                               const StatusDone<const std::vector<PubBossBoardData>&>& done);

    // The world match (features/WebServersWorldMatch.cpp).

    static void getWorldMatchData(const Done<const WorldMatchInfo&>& done);
    // With the log of all fights and that of the player's.
    static void getWorldMatchScheduleData(
        const Done<const ScheduleData&, const MatchRecordData&, const MatchRecordData&>& done);
    static void getWorldMatchMatchRecordData(const Done<const MatchRecordData&>& done);
    static void getWorldMatchGuessRecordData(const Done<const std::vector<GuessRecordData>&>& done);
    static void joinWorldMatch(const CodeDone<>& done);
    // `index` is the stake's place among those offered, from 1.
    static void guessWorldMatch(int curPhase, const std::string& recordId, const std::string& name,
                                int iconIndex, int index,
                                const Done<const std::vector<GuessRecordData>&>& done);

    // The guild and its hang-up tasks (features/WebServersGuild.cpp).

    static void queryGuildGlobalRank(int index, int count,
                                     const StatusDone<const std::vector<GuildMiniData>&>& done);
    static void queryGuildByName(const std::string& guildId,
                                 const StatusDone<const std::vector<GuildMiniData>&>& done);
    static void createGuild(const std::string& name, const std::string& icon, const StatusDone<>& done);
    static void requestJoinGuild(const std::string& guildId, const std::string& message,
                                 const StatusDone<>& done);
    static void acceptJoinGuild(const std::string& playerId, const StatusDone<const GuildMemberData&>& done);
    static void rejectJoinGuild(const std::string& playerId, const StatusDone<>& done);
    static void kickGuildMember(const std::string& memberId, const StatusDone<>& done);
    static void exitGuild(const StatusDone<>& done);
    static void changeGuildMemberRole(const std::string& memberId, const std::string& role,
                                      const StatusDone<>& done);
    static void changeBuildBBS(const std::string& notice, bool isOut, const StatusDone<>& done);
    static void upgradeGuildBuilding(const std::string& buildingId, const StatusDone<>& done);
    static void getMyGuildInfo(const StatusDone<>& done);
    static void guildDonate(int type, const StatusDone<>& done);
    static void getGuildDonateLog(const StatusDone<>& done);
    static void getHangupTask(const StatusDone<>& done);
    static void refreshHangupTask(int gold, const StatusDone<>& done);
    static void takeHangupTask(int index, const Texts& characters, const StatusDone<>& done);
    static void claimHangupTask(int index, const StatusDone<>& done);

    // The player's name, tutorial and mails (features/WebServersPlayer.cpp). The caller changes the mails.

    static void setRecordName(const std::string& name, const Done<>& done);
    // What fails waits in `CacheWebserversData`.
    static void uploadGuideStatusMap(const Done<>& done);
    static void getOneMailReward(const std::string& mailId, const Done<>& done);
    static void getAllMailReward(const Done<>& done);
    static void updateMailDataMap(const Done<>& done);

    // Shops, energy, copper and VIP (features/WebServersShop.cpp). The caller sets what a purchase tells.

    // The goods and their terms; time left and needed for a new selection, refreshes left and allowed.
    using ShopSelection =
        Done<const std::vector<RandomSoldData>&, const std::vector<ShopSellData>&, int, int, int, int>;
    static void getRandomSoldList(const std::string& shopId, const ShopSelection& done);
    static void refreshShopList(const std::string& shopId, const ShopSelection& done);
    // The four numbers of a selection.
    static void getLastShopRefreshTime(const std::string& shopId, const CodeDone<int, int, int, int>& done);
    // Purchases left and allowed.
    static void buyRandomItem(const std::string& shopId, const std::string& itemId,
                              const Done<int, int>& done);
    static void buyItem(const std::string& itemId, const Done<>& done);
    // The energy, the seconds to its next point, the gold left, today's purchases and how many are allowed.
    static void buyEnergy(const Done<int, int, int, int, int>& done);
    // Copper, gold, today's purchases and how many are allowed. Beyond the limit it shows a notice only.
    static void buyCopper(int number, const Done<int, int, int, int>& done);
    // The energy and the seconds to its next point. These four tell the record's values with a failing code.
    static void updateCurEnergy(const CodeDone<int, int>& done);
    static void getCurEnergyLeftTime(const CodeDone<int, int>& done);
    // Today's purchases and how many are allowed.
    static void getCurEnergyBuyTimes(const CodeDone<int, int>& done);
    static void getCurCopperBuyTimes(const CodeDone<int, int>& done);
    static void getSendVip(int day, const Done<>& done);
    static void getVipTequanReward(int vipLevel, const Done<const std::string&>& done);

    // The tower (features/WebServersTower.cpp).

    static void enterTowerFight(const CodeDone<>& done);
    // The floor, whether another follows, and its reward.
    static void towerFightSuccess(float hpPer, const Done<int, bool, const TowerFloorReward&>& done);
    // The role that goes on, or -1.
    static void towerFightFailed(const CodeDone<int>& done);
    static void resetTower(const Done<>& done);
    // The first floor and the last, the seconds for all, and their rewards.
    static void towerSweepStart(const Done<int, int, int, const std::vector<TowerFloorReward>&>& done);
    static void towerSweepEnd(const Done<>& done);
    static void towerSweepImmed(const Done<>& done);

    // Leaderboards (features/WebServersRanks.cpp).

    // The board's id and its rows.
    using BoardRows = Done<const std::string&, const std::vector<LeaderBoardData>&>;
    static void reportScore(const std::string& boardId, int score, const Done<>& done);
    // The rank, or -1, and the score.
    static void getSelfRank(const std::string& boardId, const CodeDone<int, int>& done);
    static void getSelfGuildRank(const std::string& boardId, const CodeDone<int, int>& done);
    static void getLeaderBoardData(const std::string& boardId, int start, int length, const BoardRows& done);
    static void getLeaderBoardDataForOY(const std::string& boardId, int start, int length,
                                        const Done<const OnlineLeaderBoardOnlineData&>& done);
    static void rankThumpUp(const std::string& boardId, const std::string& targetRecordId,
                            const BoardRows& done);

    // Friends (features/WebServersFriends.cpp). A text that comes with a failure is its reply's body.

    using FriendMap = std::map<std::string, FriendData>;
    static void getFriendList(const Done<const FriendMap&>& done);
    static void getSuggestFriendList(const Done<const FriendMap&>& done);
    static void addFriend(const std::string& account, const StatusDone<const FriendData&>& done);
    static void delFriend(const std::string& account, const StatusDone<>& done);
    static void giftFriendEnergy(const std::string& account, const StatusDone<>& done);
    static void giftFriendAllEnergy(const Done<>& done);
    // How much was claimed.
    static void getFriendEnergy(const std::string& account, const Done<int, const std::string&>& done);
    // From whom, and how much.
    static void getFriendAllEnergy(const StatusDone<const Texts&, int>& done);

    // The arena and other players' teams (features/WebServersArena.cpp).

    using OppTeam = std::map<int, OfflineOppEntData>;
    // Asks only while the record has no opponents: who wants others empties that list first.
    static void getPvpOppList(const Done<const std::vector<PvpOppProfileData>&>& done, int refreshKind);
    static void getOppCharMap(const std::string& recordId, const Done<const OppTeam&>& done);
    static void uploadPvpCharMap(const Done<>& done);
    static void commitPvpEndResult(const PvpEndData& end, const Done<const PvpResultData&>& done);
    // These two never tell of a failed request.
    static void getSelfPvpRank(const Done<const PvpBoardData&>& done);
    static void getPvpBoardDataVec(int start, int length, const Done<const std::vector<PvpBoardData>&>& done);
    static void getPvpLogDataMap(const Done<const std::map<std::string, PvpLogData>&>& done);
    static void clearPvpEnterCD(const Done<>& done);
    static void soulPillage(int soulId, const std::string& userId, const Done<const OppTeam&>& done);
    static void requestFakePlayerDetailInfo(const std::string& recordId,
                                            const Done<const OnlineFakePlayerInfo&>& done);

    // Raids (features/WebServersRaids.cpp).

    static void getRaidStageNameMap(const Done<>& done);
    static void getRaidTeammateData(const Done<const RaidTeammateData&>& done);
    // Of kind 0 (team), 1 (experience) or 2 (coins): today's entries, how many are allowed, free ones of
    // teams.
    static void getRaidEnterTimesInfo(int raidKind, const Done<int, int, int>& done);
    static void enterCoinRaid(const Done<>& done);
    static void enterExpRaid(const Done<>& done);
    // The copper gained, which the caller adds. The server sweeps once, whatever the count.
    static void oneKeyDoneCoinRaid(const std::string& stageId, int count, const Done<int>& done);
    static void oneKeyDoneExpRaid(const std::string& stageId, const Done<>& done);

private:
    void finishEntering(const std::string& record);
    void useVariantFiles();

    std::string m_account;
    std::string m_passwordDigest;
    int m_currentServerId = -1;
    // Host and port.
    std::string m_currentServerAddress;
    std::string m_recordId;
    std::string m_variantPath;
};

std::string getPaymentUrl(const std::string& functionName);
// Record ids as friends and rankings carry them; what has a "_" is one already.
std::string getOriRecordIdByOriAccount(const std::string& account);
std::string getZipRecordIdByOriAccount(const std::string& account);
// What the servers know of a password.
std::string getPasswordDigest(const std::string& account, const std::string& password);

}  // namespace Orvanta
