#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>

#include "engine/net/gzip.h"
#include "record/types/LoginUIInfo.h"
#include "record/types/Property.h"
#include "record/types/ServerInfo.h"
#include "server/transport/Done.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {

struct MailData;

// Who plays on which server, and what waits for it.
class ServerSession : public ReturnCodes {
public:
    using MailMap = std::map<std::string, MailData>;

    ServerSession();

    static std::string getCompressString(const std::string& text) { return engine::packGzip(text); }
    static std::string getDecompressString(const std::string& packed) { return engine::unpackGzip(packed); }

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

    // Accounts (ServerSessionAccount.cpp).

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

    // Entering a game server, and the whole record (ServerSessionRecord.cpp).

    void enterGame(int serverId, const Done<>& done);
    // Has the server mend what contradicts itself in a record that it sent; `done` gets the sound one.
    static void checkRecordError(const std::string& record, const Done<const std::string&>& done);
    static void loadRecord(const Done<>& done);
    // Each login has its own: a late answer to whoever played before can't bring back that one's session.
    static void beginCookies();
    // Back to the login, or out: nobody waits for what was asked, and nothing of it is sent again.
    static void leaveGame();
    // Grows with that.
    static int getVisit();
    // At the title, and on during a login until it has brought the record.
    static bool isAway();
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

    // Waiting changes, mails and wanted missions (ServerSessionProgress.cpp).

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

private:
    void finishEntering(const std::string& record);
    void useVariantFiles();

    std::string m_account;
    std::string m_passwordDigest;
    int m_currentServerId = -1;
    // Host and port.
    std::string m_currentServerAddress;
    int m_visit = 0;
    bool m_isAway = false;
    std::string m_recordId;
    std::string m_variantPath;
};

// Of the one `WebServers`.
ServerSession& serverSession();

std::string getPaymentUrl(const std::string& functionName);
// Record ids as friends and rankings carry them; what has a "_" is one already.
std::string getOriRecordIdByOriAccount(const std::string& account);
std::string getZipRecordIdByOriAccount(const std::string& account);
// What the servers know of a password.
std::string getPasswordDigest(const std::string& account, const std::string& password);

}  // namespace Orvanta
