#include "core/text/TimeTexts.h"

#include <ctime>

#include "config/LocaleManager.h"
#include "server/NetWorkTime.h"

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
    LocaleManager::getInstance()->setNwStringMap("%02d%s%02d%s%02d%s", "%02d%s %02d%s %02d%s");
    EXPECT_EQ(getCommonTimeDescAsDMS(90061), "01day 01hour 01min");
}

TEST_F(TimeTextsTest, TimesOfTodayHoldAllDayInEveryZone) {
    constexpr int kHour = 3600;
    constexpr std::int64_t kMidnight = 1704067200;  // UTC, 1 January 2024
    constexpr int kDeviceIsSlowBy = 600;
    for (const auto& [zone, hoursEast] : {std::pair{"UTC0", 0}, {"CST-8", 8}, {"EST5", -5}}) {
        setZone(zone);
        const std::int64_t midnight = kMidnight - hoursEast * kHour;
        for (const int hour : {0, 7, 12, 19, 23}) {
            clock_control::stopAt(static_cast<double>(midnight + hour * kHour), 0);
            NetWorkTime::m_localSubWeb = 0;
            EXPECT_EQ(getTimeAtTotay(18, 30, 5), midnight + 18 * kHour + 1805) << zone << " " << hour;

            clock_control::setNow(static_cast<double>(midnight + hour * kHour - kDeviceIsSlowBy));
            NetWorkTime::m_localSubWeb = -kDeviceIsSlowBy;
            EXPECT_EQ(getNetworkTimeAtTotay(18, 30, 5), midnight + 18 * kHour + 1805) << zone << " " << hour;
        }
    }
}

// As in Havana. What the system was asked before must not matter.
TEST_F(TimeTextsTest, TheFirstOfTwoMidnightsBeginsTheDay) {
    constexpr int kHour = 3600;
    constexpr std::int64_t kMidnight = 1825560000;  // 7 November 2027, 0:00 in summer time
    constexpr std::int64_t kTwoMonths = 60 * 24 * kHour;
    setZone("CST5CDT,M3.2.0/0,M11.1.0/1");
    for (const std::int64_t askedBefore : {kMidnight - kTwoMonths, kMidnight + kTwoMonths}) {
        for (const int hours : {0, 1, 2, 24}) {
            getTimeOfDay(askedBefore, 12, 0, 0);
            EXPECT_EQ(getTimeOfDay(kMidnight + hours * kHour, 0, 0, 0), kMidnight) << hours;
        }
        getTimeOfDay(askedBefore, 12, 0, 0);
        EXPECT_EQ(getTimeOfDay(kMidnight - kHour, 24, 0, 0), kMidnight);
        EXPECT_EQ(getTimeOfDay(kMidnight, 24, 0, 0), kMidnight + 25 * kHour);
    }
}
