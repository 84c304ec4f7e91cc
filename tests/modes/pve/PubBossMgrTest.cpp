#include <cstdlib>

#include "core/text/TimeTexts.h"
#include "engine/base/Clock.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "record/GameRecord.h"
#include "server/NetWorkTime.h"
#include "support/ServerTest.h"

namespace Orvanta {

namespace {

class PubBossMgrTest : public ServerTest, public IPubBossObserver {
protected:
    PubBossMgrTest() {
        setenv("TZ", "UTC", 1);
        tzset();
        bosses().AddObserver(this);
    }
    ~PubBossMgrTest() override {
        PubBossMgr::deleteInstance();
        unsetenv("TZ");
        tzset();
    }

    static PubBossMgr& bosses() { return *PubBossMgr::getInstance(); }
    static void configure(const std::string& json) {
        JsonDocument config;
        ASSERT_TRUE(parseJson(json, config));
        bosses().loadOnlineCfg(config);
    }
    static void setClock(int secondOfDay) {
        clock_control::setNow(static_cast<double>(getTimeAtTotay(0, 0, secondOfDay)));
    }
    static std::string rows(int first, int count) {
        std::string list;
        for (int i = first; i < first + count; ++i)
            list += (list.empty() ? "" : ",") + (R"({"id":"p)" + std::to_string(i) + "\"}");
        return "1000[" + list + "]";
    }

    void OBS_OnHit(int, bool isOk, const std::string& error) override {
        m_heard.push_back(isOk ? "hit" : error);
    }
    void OBS_OnBroadcastDamage(const HitDamageBroadcastMsg& hit) override {
        m_heard.push_back(hit.senderName);
    }

    std::vector<std::string> m_heard;
};

TEST_F(PubBossMgrTest, TheHoursTellWhenTheBossComesAndGoes) {
    struct Case {
        const char* hours;
        int clock;
        bool isActive;
        int nextStart;
        int left;
    };
    const char* twice = "12:00-12:30,broken,1-2,20:00-20:30";
    for (const Case& row : {Case{twice, 3600, false, 43200, 39600}, Case{twice, 43200, true, -1, 1800},
                            Case{twice, 45000, true, -1, 0}, Case{twice, 54000, false, 72000, 18000},
                            Case{twice, 75600, false, 43200, 54000}, Case{"", 86000, false, -1, 400}}) {
        SCOPED_TRACE(row.clock);
        configure(R"({"worldBossList":[{"Id":0,"Time":")" + std::string(row.hours) + "\"}]}");
        setClock(row.clock);
        const PubBossConfigData& boss = bosses().getCfg(kWorldBoss);
        EXPECT_EQ(boss.isActive(), row.isActive);
        EXPECT_EQ(boss.getNextStartTime(), row.nextStart);
        EXPECT_EQ(boss.getLeftTime(), row.left);
    }
}

TEST_F(PubBossMgrTest, APriceGoesByTheCountOfFightsAndHoldsDuringTheCoolDown) {
    configure(
        R"({"worldBossRefreshList":[{"Number":0,"Cost":1},{"Number":5,"Cost":50},{"Number":-1,"Cost":9},{"Number":2000000000}]})");
    configure(R"({"worldBossList":[{"Id":0}]})");
    PubBossStatusData& status = bosses().getStatusCache(kWorldBoss);
    for (const auto& [times, rest, cost, isPaid] : std::vector<std::tuple<int, int, int, bool>>{
             {-3, 3, 1, true}, {3, 3, 0, false}, {99, -4, 50, true}, {5, -5, 50, false}}) {
        status.times = times;
        status.next_time = static_cast<int>(NetWorkTime::getTime()) + rest;
        EXPECT_EQ(bosses().getForceFightCost(kWorldBoss), cost) << times;
        EXPECT_EQ(bosses().isForceFight(kWorldBoss), isPaid) << times;
    }
    bosses().getStatusCache(kGuildBoss).next_time = INT_MAX;
    EXPECT_FALSE(bosses().isForceFight(kGuildBoss));
}

TEST_F(PubBossMgrTest, TwentyHitsOfOthersCountInASecond) {
    bosses().getStatusCache(kWorldBoss).cur_hp = 2050;
    const auto tell = [](bool isEcho) {
        bosses().OBS_OnWorldMessage(R"({"d":100})", ChatMessageType::PubBossHit, {.senderName = "Mira"},
                                    isEcho);
    };
    tell(true);
    for (int hits = 0; hits < 25; ++hits) tell(false);
    EXPECT_EQ(m_heard.size(), 20u);
    EXPECT_EQ(bosses().getStatusCache(kWorldBoss).cur_hp, 50);
    run(1.1f);
    tell(false);
    EXPECT_EQ(bosses().getStatusCache(kWorldBoss).cur_hp, 0);
}

TEST_F(PubBossMgrTest, TheRankingComesInPagesAndListsNobodyTwice) {
    WebServers::getInstance()->setAccountName("p22");
    replies["getPubBossHitRank"] = rows(0, 20);
    ASSERT_TRUE(bosses().getRank(kWorldBoss, 50));
    run(1);
    EXPECT_FALSE(bosses().getRank(kGuildBoss, 10));
    replies["getPubBossHitRank"] = rows(19, 7);
    run(8);
    EXPECT_EQ(sent.size(), 2u);
    EXPECT_EQ(bosses().getRankCache(kWorldBoss).size(), 26u);
    EXPECT_EQ(bosses().getStatusCache(kWorldBoss).rank, 22);
}

TEST_F(PubBossMgrTest, ASecondReportIsRefusedWhileTheFirstIsUnderWay) {
    replies["hitPubBoss"] = "1000{}";
    EXPECT_TRUE(bosses().hit(kGuildBoss, 0));
    EXPECT_FALSE(bosses().hit(kGuildBoss, 0));
    run(1);
    EXPECT_EQ(m_heard, (std::vector<std::string>{"ing", "hit"}));
}

}  // namespace

}  // namespace Orvanta
