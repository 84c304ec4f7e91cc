#include "server/NetWorkTime.h"

#include "core/text/TimeTexts.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "server/ServerSession.h"

namespace Orvanta {
namespace {

std::int64_t deviceNow() {
    return static_cast<std::int64_t>(now());
}

}  // namespace

void NetWorkTime::initDiffTime(const std::function<void(bool)>& done) {
    serverSession().getTime([done](bool ok, std::int64_t serverTime) {
        onInitDiffTime(ok, serverTime);
        if (done) done(ok);
    });
}

void NetWorkTime::onInitDiffTime(bool ok, std::int64_t serverTime) {
    if (ok) {
        m_localSubWeb = deviceNow() - serverTime;
        m_syncTimes = 0;
        m_isSyncSuccess = true;
        return;
    }
    constexpr int kLongestWait = 6;  // as a power of two: 64 s
    ++m_syncTimes;
    const auto delay = static_cast<float>(1 << std::min(m_syncTimes, kLongestWait));
    Director::instance().scheduler().schedule([](float) { initDiffTime(nullptr); }, getInstance(), 0, 0,
                                              delay, false, "initDiffTime");
}

std::int64_t NetWorkTime::getTime() {
    return getTime(deviceNow());
}
std::int64_t NetWorkTime::getTime(std::int64_t deviceTime) {
    return deviceTime - m_localSubWeb;
}

std::int64_t getNetworkTimeAtTotay(int hour, int minute, int second) {
    return getTimeOfDay(NetWorkTime::getTime(), hour, minute, second);
}

int getServerDay() {
    return static_cast<int>(getNetworkTimeAtTotay(0, 0, 0));
}

}  // namespace Orvanta
