/*
 * Tests the server clock, kept as an offset to the device clock, and the retries after a failed
 * request. Answers are fed straight into onInitDiffTime, and the scheduler shows whether a retry
 * is pending.
 */
#include "core/NetWorkTime.h"

#include "engine/director/Scheduler.h"
#include "support/EngineTest.h"

using namespace Orvanta;

class NetWorkTimeTest : public EngineTest {
protected:
    ~NetWorkTimeTest() override {
        // These values are static and would outlast the test.
        NetWorkTime::m_localSubWeb = 0;
        NetWorkTime::m_syncTimes = 0;
        NetWorkTime::m_isSyncSuccess = false;
    }

    static bool isRetryScheduled() {
        return director().scheduler().isScheduled("initDiffTime", NetWorkTime::getInstance());
    }
    // The next attempt comes after this many seconds.
    void expectRetryAfter(float seconds) {
        NetWorkTime::onInitDiffTime(false, 0);
        // For 2 seconds the checks fall at 1.5, still pending, and at 2.5, already fired.
        step(1, seconds - 0.5f);
        EXPECT_TRUE(isRetryScheduled()) << seconds;
        step(1, 1);
        EXPECT_FALSE(isRetryScheduled()) << seconds;
    }
};

TEST_F(NetWorkTimeTest, FollowsTheServersClock) {
    const auto deviceTime = static_cast<std::int64_t>(kStartTime);
    EXPECT_FALSE(NetWorkTime::isTimeOk());
    EXPECT_EQ(NetWorkTime::getTime(), deviceTime);
    NetWorkTime::onInitDiffTime(true, deviceTime + 100);
    EXPECT_TRUE(NetWorkTime::isTimeOk());
    EXPECT_EQ(NetWorkTime::getTime(), deviceTime + 100);
    // A given device time is shifted by the same offset: 5 + 100.
    EXPECT_EQ(NetWorkTime::getTime(5), 105);
}

TEST_F(NetWorkTimeTest, TriesAgainAtGrowingDistances) {
    for (const float seconds : {2, 4, 8, 16, 32, 64, 64}) expectRetryAfter(seconds);
    // A success brings the delay back to 2 seconds.
    NetWorkTime::onInitDiffTime(true, 1);
    expectRetryAfter(2);
}
