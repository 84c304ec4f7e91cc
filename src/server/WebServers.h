#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "core/Singleton.h"

namespace Orvanta {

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

private:
    std::string m_userId;
};

}  // namespace Orvanta
