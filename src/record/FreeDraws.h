#pragma once

#include <array>
#include <cstdint>

#include "config/GachaType.h"
#include "core/base/Singleton.h"

namespace Orvanta {

// When the player's next draws are free, and what else the server counts for the tavern.
class FreeDraws : public Singleton<FreeDraws> {
public:
    // On the server's clock.
    std::int64_t getTime(GachaType type) const { return m_times[static_cast<int>(type)]; }
    int getWait(GachaType type) const;
    void setWait(GachaType type, int seconds);
    // Only the normal gacha has a limit for the day.
    bool isFree(GachaType type) const {
        return getWait(type) == 0 && (type != GachaType::Normal || left > 0);
    }

    // When the limited gacha is free again, on that clock, too.
    int FreeGachaCoolDownTime = 0;
    // Free normal draws: left today, and of each day.
    int left = 0;
    int most = 0;
    // Draws that count for the guarantee, by kind.
    std::array<int, 3> counted{};
    // The server has answered when it was asked last.
    bool isHeard = true;

private:
    std::array<std::int64_t, 3> m_times{};
};

}  // namespace Orvanta
