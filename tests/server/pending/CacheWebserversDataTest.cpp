#include "server/pending/CacheWebserversData.h"

#include "engine/io/FileUtils.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/parsers/Reply.h"
#include "server/pending/OpenOrders.h"
#include "server/pending/WaitingChanges.h"
#include "server/pending/WaitingProgress.h"
#include "support/FullDisk.h"
#include "support/ServerTest.h"

namespace Orvanta {
namespace {

class CacheWebserversDataTest : public ServerTest {
protected:
    void TearDown() override {
        CacheWebserversData::deleteInstance();
        ServerTest::TearDown();
    }
    static CacheWebserversData& waiting() { return *CacheWebserversData::getInstance(); }
    // Everything that waits, as the player's file has it.
    static std::string stored(const std::string& account) {
        WebServers::getInstance()->saveACCache(account, "", false);
        waiting().load();
        std::string changes;
        for (const OperInfo& operation : WaitingChanges::getInstance()->list())
            changes += operation.type + operation.param + " ";
        return changes;
    }
};

}  // namespace

TEST_F(CacheWebserversDataTest, KeepsTheLatestOfAKindOrAll) {
    waiting().insertOper("equip", "1", false);
    waiting().insertOper("guide", "1", false);
    waiting().insertOper("guide", "2", false);
    waiting().setOper("guide", "3", false);
    waiting().setOper("time", "4", true);
    EXPECT_EQ(stored(""), "equip1 guide3 guide2 time4 ");
}

TEST_F(CacheWebserversDataTest, EachPlayerHasAFile) {
    for (const char* account : {"an", "../an/x"}) {
        EXPECT_EQ(stored(account), "");
        waiting().insertOper("equip", account, true);
    }
    EXPECT_EQ(stored("an"), "equipan ");
    EXPECT_EQ(stored("../an/x"), "equip../an/x ");
    EXPECT_TRUE(FileUtils::instance().fileExists("rd_-1_ancacheWebservers.rd"));
}

TEST_F(CacheWebserversDataTest, ALateChangeGoesToWhoMadeIt) {
    stored("an");
    WebServers::getInstance()->setAccountName("ben");
    waiting().insertOper("equip", "1", true);
    EXPECT_EQ(stored("ben"), "");
    EXPECT_EQ(stored("an"), "equip1 ");
}

// Whatever became of the request that carried them.
TEST_F(CacheWebserversDataTest, AKilledGameLosesNothing) {
    constexpr int kDayEnd = 99;
    stored("an");
    waiting().insertOper("equip", "1", true);
    WaitingChanges::getInstance()->take();
    WaitingProgress& progress = WaitingProgress::change();
    progress.m_tmpCacheAchMap[2300].processCount = 2;
    progress.m_tmpCacheStatisticsMap["statistics_deadTimes"] = 3;
    progress.m_dayMissions.countForNextDay(800001, 5, kDayEnd);
    progress.m_dayMissions.noteAdvance("stages", {.processCount = 4}, kDayEnd);
    OpenOrders::getInstance()->load(
        Reply(R"({"orders": {"A2": {"product": "fund", "time": 7, "isPaid": true, "lateSince": 99}}})"));
    step(1);

    CacheWebserversData::deleteInstance();
    EXPECT_EQ(stored("an"), "equip1 ");
    WaitingProgress& kept = *WaitingProgress::getInstance();
    EXPECT_EQ(kept.m_tmpCacheAchMap.at(2300).processCount, 2);
    EXPECT_EQ(kept.m_tmpCacheStatisticsMap.at("statistics_deadTimes"), 3);
    WaitingDayMissions::Missions missions{{"stages", {}}};
    kept.m_dayMissions.takeRecord({}, missions, kDayEnd);
    EXPECT_EQ(missions.at("stages").processCount, 4);
    EXPECT_EQ(kept.m_dayMissions.takeCountsFor(kDayEnd + 24 * 3600).at(800001), 5);
    const KeptOrder& order = OpenOrders::getInstance()->list().at("A2");
    EXPECT_EQ(std::tuple(order.productId, order.time, order.isPaid, order.lateSince),
              std::tuple("fund", 7, true, 99));

    EXPECT_EQ(stored("ben"), "");
    EXPECT_TRUE(WaitingProgress::getInstance()->m_tmpCacheStatisticsMap.empty());
    EXPECT_TRUE(OpenOrders::getInstance()->list().empty());
}

// Files of earlier builds lie on the devices.
TEST_F(CacheWebserversDataTest, ProgressKeepsItsFormInTheFile) {
    const std::string file =
        R"({"progress":{"achMap":{},"statisMap":{"statistics_deadTimes":3},)"
        R"("counters":{"heard":{"statistics_deadTimes":1},"sent":{}},)"
        R"("marks":{"phone":"guide_reportOf_1","last":2},"sentMark":1,)"
        R"("dayMissionMap":{"stages":{"type":800001,"percent":0.5,"processCount":4,"isComplete":false,)"
        R"("isClaimed":false}},"dayCounts":{"heard":{"stages":1},"sent":{"stages":2}},"dayEnd":99,)"
        R"("nextDay":{"800001":5},"nextDaySince":100}})";
    WaitingProgress::getInstance()->load(Reply(file));
    RequestBody saved;
    WaitingProgress::getInstance()->save(saved);
    EXPECT_EQ(saved.text(), file);
}

TEST_F(CacheWebserversDataTest, YesterdaysPlayTimeIsNotTheNewDays) {
    stored("an");
    waiting().insertOper("equip", "1", true);
    waiting().setOper(OPTYPE_ANTI_ADDICTION, "600", true);
    EXPECT_EQ(stored("an"), "equip1 antiAddictionTime600 ");
    clock_control::advance(24 * 3600);
    EXPECT_EQ(stored("an"), "equip1 ");
}

TEST_F(CacheWebserversDataTest, WhatAFullDiskHasNoRoomForStaysInTheMemoryUntilItHas) {
    stored("an");
    waiting().insertOper("equip", "1", true);
    {
        const FullDisk disk;
        waiting().insertOper("equip", "2", true);
        OpenOrders::getInstance()->awaitAnswer({0, {{"ItemId", "gold60"}, {"orderId", "A1"}}});
        EXPECT_EQ(stored("ben"), "");
        EXPECT_EQ(stored("an"), "equip1 equip2 ");
        EXPECT_EQ(OpenOrders::getInstance()->list().size(), 1u);
        stored("ben");
    }
    waiting().save();
    CacheWebserversData::deleteInstance();
    EXPECT_EQ(stored("an"), "equip1 equip2 ");
    EXPECT_EQ(OpenOrders::getInstance()->list().size(), 1u);
}

TEST_F(CacheWebserversDataTest, ADamagedFileGivesWhatIsWhole) {
    OctetsStream file;
    file << 3;
    for (const char* text : {"equip", "1", "equip", "2", "equip"}) file << std::string(text);
    file.writeToFile(writablePath() + "rd_-1_ancacheWebservers.rd");
    EXPECT_EQ(stored("an"), "equip1 equip2 ");
}

TEST_F(CacheWebserversDataTest, TheTwoFilesOfEarlierBuildsBecomeOne) {
    OctetsStream changes, rest;
    changes << 1 << std::string("equip") << std::string("1");
    changes.writeToFile(writablePath() + "rd_-1_ancacheWebservers.rd");
    rest = OctetsStream(Octets(R"({"orders": {"A2": {"product": "fund", "time": 7}}})"));
    rest.writeToFile(writablePath() + "rd_-1_anwaiting.rd");
    for (int login = 0; login < 2; ++login) {
        CacheWebserversData::deleteInstance();
        EXPECT_EQ(stored("an"), "equip1 ");
        EXPECT_EQ(OpenOrders::getInstance()->list().size(), 1u);
        EXPECT_FALSE(FileUtils::instance().fileExists("rd_-1_anwaiting.rd"));
    }
}

}  // namespace Orvanta
