#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "app/platform/payment/PayParams.h"
#include "core/base/Singleton.h"
#include "engine/base/Value.h"
#include "record/json/Json.h"
#include "record/types/Property.h"
#include "server/LoginUIInfo.h"
#include "server/ServerInfo.h"
#include "server/pending/CacheOperUploads.h"
#include "server/pending/DayMissionUploads.h"
#include "server/transport/ReturnCodes.h"
#include "stages/StageType.h"

namespace Orvanta {

struct GachaItemInfo;
struct MailData;
struct Mission;
struct StoreProductData;

// What a request calls back with: whether it succeeded, or the server's return code, and what it learned.
template <class... Values>
using Done = std::function<void(bool isOk, Values...)>;
template <class... Values>
using CodeDone = std::function<void(const std::string& code, Values...)>;

// The game's side of the servers: one operation for each server function, grouped by source file. A reply may
// come after the window that asked has closed.
class WebServers : public Singleton<WebServers>, public ReturnCodes {
public:
    using MailMap = std::map<std::string, MailData>;
    using Gacha = std::vector<GachaItemInfo>;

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

    // True once the server has everything that waits in `CacheWebserversData`.
    void uploadCacheWebserversOper(const Done<>& done);
    // The same when the game ends: calls back in any case. What the server didn't take waits on the device.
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
    // After a failure it calls back five seconds later; the next upload brings what this one carried.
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

    // What windows ask for already (features/WebServersShop.cpp).

    // Takes the price itself: the energy, the seconds to its next point, the gold left, today's purchases and
    // how many are allowed.
    static void buyEnergy(const Done<int, int, int, int, int>& done);
    // The code, today's purchases and how many are allowed.
    static void getCurEnergyBuyTimes(const CodeDone<int, int>& done);
    static void getRaidStageNameMap(const Done<>& done);

private:
    void finishEntering(const std::string& record);
    void useVariantFiles();

    std::string m_account;
    std::string m_passwordDigest;
    int m_currentServerId = -1;
    // Host and port.
    std::string m_currentServerAddress;
    std::string m_recordId;
    CacheOperUploads m_uploads;
    DayMissionUploads m_dayMissionUploads;
    std::string m_variantPath;
};

std::string getPaymentUrl(const std::string& functionName);
// Record ids as friends and rankings carry them; what has a "_" is one already.
std::string getOriRecordIdByOriAccount(const std::string& account);
std::string getZipRecordIdByOriAccount(const std::string& account);
// What the servers know of a password.
std::string getPasswordDigest(const std::string& account, const std::string& password);

}  // namespace Orvanta
