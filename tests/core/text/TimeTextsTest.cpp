#include "core/text/TimeTexts.h"

#include <ctime>

#include "config/LocaleManager.h"
#include "core/player/NetWorkTime.h"

using namespace Orvanta;

class TimeTextsTest : public testing::Test {
protected:
    TimeTextsTest() { LocaleManager::deleteInstance(); }
    ~TimeTextsTest() override {
        LocaleManager::deleteInstance();
        clock_control::useSystem();
        NetWorkTime::m_localSubWeb = 0;
        setZone("UTC0");
    }

    static void setZone(const char* zone) {
        setenv("TZ", zone, 1);
        tzset();
    }
};

TEST_F(TimeTextsTest, Clocks) {
    EXPECT_EQ(getCommonTimeStrHMS(3725), "01:02:05");
    EXPECT_EQ(getCommonTimeStrHMS(90000), "25:00:00");
    EXPECT_EQ(getCommonTimeStrHM(3725), "01:02");
    EXPECT_EQ(getCommonTimeStrMS(3725), "02:05");
    EXPECT_EQ(getCommonTimeStrHMSwithAt(3725), "at_01:02:05");

    LocaleManager::getInstance()->setNwStringMap("%02d:%02d:%02d", "%dh%dm%ds%s");
    EXPECT_EQ(getCommonTimeStrHMS(3725), "1h2m5s%s");
    EXPECT_EQ(getCommonTimeStrHMSwithDot(3725), "01:02:05");
}

TEST_F(TimeTextsTest, RoughTimes) {
    for (const auto& [seconds, text] : std::vector<std::pair<int, const char*>>{{59, "59sec"},
                                                                                {-5, "1sec"},
                                                                                {60, "1min"},
                                                                                {7200, "2hour"},
                                                                                {86400, "1day"},
                                                                                {2592000, "1month"},
                                                                                {31104000, "1year"}}) {
        EXPECT_EQ(getAboutTime(seconds), text);
    }
    EXPECT_EQ(getCommonTimeDescAsDMS(86399.9f), "23hour59min59sec");
    EXPECT_EQ(getCommonTimeDescAsDMS(90061), "01day01hour01min");
}

TEST_F(TimeTextsTest, TimesOfTodayEastOfGreenwich) {
    setZone("CST-8");
    clock_control::stopAt(1457312702, 0);  // 01:05:02 UTC and 09:05:02 here, on 7 March 2016
    EXPECT_EQ(getTimeAtTotay(9, 5, 2), 1457312702);
    EXPECT_EQ(getNetworkTimeAtTotay(9, 5, 2), 1457312702);
    NetWorkTime::m_localSubWeb = 100;
    EXPECT_EQ(getNetworkTimeAtTotay(9, 5, 2), 1457312602);

    clock_control::setNow(1457312702 - 2 * 3600);  // still 6 March in UTC
    EXPECT_EQ(getTimeAtTotay(9, 5, 2), 1457312702);
    EXPECT_EQ(getNetworkTimeAtTotay(9, 5, 2), 1457312602 - 86400);
}
