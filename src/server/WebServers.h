#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "core/Singleton.h"
#include "record/Property.h"

namespace Orvanta {

struct ServerInfo;

// The game's side of the servers: one operation for each server function.
class WebServers : public Singleton<WebServers> {
public:
    // What a reply may begin with.
    static inline const std::string RET_FORBIDDEN_PLAY = "0004";
    static inline const std::string RET_REPEAT_LOGIN = "1053";

    // What the player reads for a code; alerts know a repeated login by its code.
    static std::string getErrorCodeDesc(const std::string& code, const std::string& extra = "");

    // Seconds since 1970 on the server's clock; fails at once while no server is chosen.
    void getTime(const std::function<void(bool, std::int64_t)>& done);

    // Takes the price itself: the energy, the seconds to its next point, the gold left, today's purchases and
    // how many are allowed.
    void buyEnergy(const std::function<void(bool, int, int, int, int, int)>& done);
    // The code, today's purchases and how many are allowed.
    void getCurEnergyBuyTimes(const std::function<void(const std::string&, int, int)>& done);
    void getRaidStageNameMap(const std::function<void(bool)>& done);

    // Of the logged-in player; empty before.
    const std::string& getUserId() const { return m_userId; }
    // The name that the player logs in with; empty before.
    const std::string& getAccountName() const { return m_accountName; }
    // Its MD5 digest, as file names carry it.
    std::string getAccount() const;
    // -1 until the player has entered a game server.
    int getCurrentServerId() const { return m_currentServerId; }
    // Null while that server is not in the list.
    const ServerInfo* getCurrentServerInfo() const;
    void loadRecordIdFromRecordId(const std::string& recordId);

    // What replies tell about the servers.
    PROPERTY(std::string, Bulletin, {})
    PROPERTY(int, Coding, 0)
    PROPERTY(int, CreateRecordTime, 0)
    PROPERTY(std::string, WebBulletinURL, {})
    // Names the folder of the player's variant of the files.
    PROPERTY(std::string, DataAb, {})

private:
    std::string m_userId;
    std::string m_accountName;
    int m_currentServerId = -1;
};

}  // namespace Orvanta
