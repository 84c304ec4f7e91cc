#pragma once

#include <cstdint>
#include <functional>

#include "core/base/Singleton.h"

namespace Orvanta {

// The server's clock, kept as its difference from the device's. Times are seconds since 1970.
class NetWorkTime : public Singleton<NetWorkTime> {
public:
    // Asks the server; after a failure again and again, at growing distances.
    static void initDiffTime(const std::function<void(bool)>& done);
    static void onInitDiffTime(bool ok, std::int64_t serverTime);

    // The device's time until the server has answered once.
    static std::int64_t getTime();
    static std::int64_t getTime(std::int64_t deviceTime);
    static bool isTimeOk() { return m_isSyncSuccess; }

    static inline std::int64_t m_localSubWeb = 0;
    static inline int m_syncTimes = 0;  // failures since the last success
    static inline bool m_isSyncSuccess = false;
};

// Time stamp of a time of day today, on the server's clock.
std::int64_t getNetworkTimeAtTotay(int hour, int minute, int second);
// When the server's day has begun.
int getServerDay();

}  // namespace Orvanta
