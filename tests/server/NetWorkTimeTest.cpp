#include "server/NetWorkTime.h"

#include "support/EngineTest.h"

using namespace Orvanta;

class NetWorkTimeTest : public EngineTest {
protected:
    ~NetWorkTimeTest() override {
        NetWorkTime::m_localSubWeb = 0;
        NetWorkTime::m_syncTimes = 0;
        NetWorkTime::m_isSyncSuccess = false;
    }
};

TEST_F(NetWorkTimeTest, FollowsTheServersClock) {
    const auto deviceTime = static_cast<std::int64_t>(kStartTime);
    EXPECT_FALSE(NetWorkTime::isTimeOk());
    EXPECT_EQ(NetWorkTime::getTime(), deviceTime);
    NetWorkTime::onInitDiffTime(true, deviceTime + 100);
    EXPECT_TRUE(NetWorkTime::isTimeOk());
    EXPECT_EQ(NetWorkTime::getTime(), deviceTime + 100);
    EXPECT_EQ(NetWorkTime::getTime(5), 105);
}

// No server is chosen, so that every attempt fails at once.
TEST_F(NetWorkTimeTest, TriesAgainAtGrowingDistances) {
    NetWorkTime::initDiffTime(nullptr);
    int failures = 1;
    for (const float seconds : {2, 4, 8, 16, 32, 64, 64}) {
        step(1, seconds - 0.5f);
        EXPECT_EQ(NetWorkTime::m_syncTimes, failures) << seconds;
        step(1, 1);
        EXPECT_EQ(NetWorkTime::m_syncTimes, ++failures) << seconds;
    }
    NetWorkTime::onInitDiffTime(true, 1);
    EXPECT_EQ(NetWorkTime::m_syncTimes, 0);
}
