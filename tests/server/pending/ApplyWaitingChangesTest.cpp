#include "features/activities/missions/DayMissionManager.h"
#include "features/activities/missions/MissionManager.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/types/PetData.h"
#include "server/pending/CacheWebserversData.h"
#include "server/pending/WaitingBattles.h"
#include "server/pending/WaitingChanges.h"
#include "server/pending/WaitingProgress.h"
#include "server/pending/WaitingUploads.h"
#include "support/ServerTest.h"

namespace Orvanta {
namespace {

// What waits on this phone, while the player has gone on with another one.
class ApplyWaitingChangesTest : public ServerTest {
protected:
    void TearDown() override {
        CacheWebserversData::deleteInstance();
        ServerTest::TearDown();
    }
    static CacheWebserversData& waiting() { return *CacheWebserversData::getInstance(); }
    static GameRecord& player() { return *GameRecord::getInstance(); }

    void takeRecord(const std::string& record) {
        replies["getAllRecord"] = "1000" + record;
        WebServers::loadRecord(nullptr);
        waitForReplies();
    }
    static std::string kindsThatWait() {
        std::string kinds;
        for (const OperInfo& change : WaitingChanges::getInstance()->list()) kinds += change.type + " ";
        return kinds;
    }
};

Mission progress(int count, bool isClaimed = false) {
    Mission mission;
    mission.processCount = count;
    mission.m_isClaimed = isClaimed;
    return mission;
}

}  // namespace

TEST_F(ApplyWaitingChangesTest, ProgressOnlyGoesForward) {
    WaitingProgress& progress = WaitingProgress::change();
    progress.m_tmpCacheAchMap = {{1, Orvanta::progress(11)}, {2, Orvanta::progress(60)}};
    progress.m_tmpCacheStatisticsMap = {{"statistics_maxCharLevel", 2}, {"statistics_maxCharPower", 9}};
    takeRecord(R"({"gold": 1, "statistics_maxCharLevel": 5, "statistics_maxCharPower": 5,
        "achMap": {"1": {"processCount": 50, "isClaimed": true}, "2": {"processCount": 50}}})");

    const auto& achievements = MissionManager::getInstance()->m_allAchievementMap;
    EXPECT_EQ(achievements.at(1).processCount, 50);
    EXPECT_TRUE(achievements.at(1).m_isClaimed);
    EXPECT_EQ(achievements.at(2).processCount, 60);
    EXPECT_EQ(player().statistics_maxCharLevel, 5);
    EXPECT_EQ(player().statistics_maxCharPower, 9);
    // The next upload must not set the server back either.
    EXPECT_EQ(progress.m_tmpCacheAchMap.at(1).processCount, 50);
    EXPECT_EQ(progress.m_tmpCacheStatisticsMap.at("statistics_maxCharLevel"), 5);
}

TEST_F(ApplyWaitingChangesTest, AchievementsThatAnEarlierBuildHasKeptWaitOn) {
    waiting().insertOper(OPTYPE_UPLOAD_ACH, R"({"achMap": {"2300": {"processCount": 2}}})", false);
    takeRecord(R"({"gold": 1})");
    EXPECT_EQ(WaitingProgress::getInstance()->m_tmpCacheAchMap.at(2300).processCount, 2);
    EXPECT_EQ(kindsThatWait(), "");
}

// Each has counted on from the same record. An upload that seems to have arrived unheard counts once.
TEST_F(ApplyWaitingChangesTest, WhatTwoPhonesHaveCountedAddsUp) {
    constexpr char kFormer[] = R"("statistics_deadTimes": 10, "daymission_fresh_time": 99,
        "dayMissionMap": {"draws": {"processCount": 1}}})";
    constexpr char kPresent[] = R"("statistics_deadTimes": 15, "daymission_fresh_time": 99,
        "dayMissionMap": {"draws": {"processCount": 3, "isComplete": true}}})";
    for (const auto& [unheard, deaths, draws] :
         {std::tuple("", 17, 4), {"uploadStatisticsData", 15, 4}, {"uploadAchForDM", 15, 3}}) {
        SCOPED_TRACE(unheard);
        WaitingProgress::change() = {};
        takeRecord(std::string("{") + kFormer);
        WaitingProgress& progress = WaitingProgress::change();
        progress.m_tmpCacheStatisticsMap = {{"statistics_deadTimes", 12}};
        progress.m_dayMissions.noteAdvance("draws", Orvanta::progress(2), 99);
        replies[unheard] = "";
        if (*unheard) WebServers::getInstance()->uploadCacheWebserversOper([](bool) {});
        waitForReplies();
        replies.erase(unheard);
        takeRecord(std::string("{") + kPresent);
        EXPECT_EQ(player().statistics_deadTimes, deaths);
        const Mission& mission = DayMissionManager::getInstance()->m_dayMissions.at("draws");
        EXPECT_EQ(mission.processCount, draws);
        EXPECT_TRUE(mission.isComplete());
    }
}

TEST_F(ApplyWaitingChangesTest, WhatAKilledGameHasUploadedCountsOnce) {
    waiting().load();
    takeRecord(R"({"statistics_deadTimes": 10})");
    WaitingProgress::change().m_tmpCacheStatisticsMap = {{"statistics_deadTimes", 12}};
    step(1);
    replies["uploadStatisticsData"] = "";
    WaitingUploads::getInstance()->send(WaitingUploads::Part::counters, nullptr);
    ASSERT_EQ(sent.back().function, "uploadStatisticsData");
    CacheWebserversData::deleteInstance();
    waiting().load();
    takeRecord(R"({"statistics_deadTimes": 12})");
    EXPECT_EQ(player().statistics_deadTimes, 12);
}

TEST_F(ApplyWaitingChangesTest, ThePlayTimeOfTheDayOnlyGrows) {
    for (const auto& [played, expected] : {std::pair(600, 900), {1200, 1200}}) {
        waiting().setOper(OPTYPE_ANTI_ADDICTION, std::to_string(played), false);
        takeRecord(R"({"curTotalPlayTime": 900})");
        EXPECT_EQ(player().getTotalPlayTimeOneDay(), expected);
        EXPECT_EQ(WaitingChanges::getInstance()->list().empty(), played < expected);
    }
}

TEST_F(ApplyWaitingChangesTest, WhatNoLongerFitsIsDropped) {
    const std::string others = R"("characterEntMap": {"1": {"instanceId": 1, "equipMap": {"0": 5}},
        "2": {"instanceId": 2, "equipMap": {"0": 6}}},
        "petDataList": [{"infoId": "cat", "gemMap": {"1": "ruby"}}], "ownPetGemMap": {)";
    for (const auto& [pieces, gems, kinds] : std::vector<std::tuple<const char*, const char*, const char*>>{
             {R"("7": {"id": 7, "chId": -1})", R"("opal": 1)", "equipChange petGemSet "},
             {R"("8": {"id": 8, "infoId": "other", "chId": -1})", R"("opal": 1)", "petGemSet "},
             {R"("7": {"id": 7, "chId": 2})", R"("opal": 0)", "equipChange "}}) {
        SCOPED_TRACE(kinds);
        WaitingChanges::deleteInstance();
        waiting().insertOper(OPTYPE_EQUIP_CHANGE, R"({"id": "1", "equipMap": {"0": 7}})", false);
        waiting().insertOper(OPTYPE_PET_GEM_SET, R"({"petInfoId": "cat", "gemSetmap": {"1": "opal"}})",
                             false);
        takeRecord("{" + others + gems + R"(}, "equipMap": {"5": {"id": 5, "chId": 1},
            "6": {"id": 6, "chId": 2}, )" +
                   pieces + "}}");
        EXPECT_EQ(kindsThatWait(), kinds);
        const bool isWorn = std::string(kinds).starts_with("equip");
        EXPECT_EQ(player().m_characterDataMap.at(1).m_saveEquipInstanceIdMap.begin()->second, isWorn ? 7 : 5);
        const bool isFitted = std::string(kinds).ends_with("petGemSet ");
        EXPECT_EQ(player().m_petDataVec.front().gemMap.at(1), isFitted ? "opal" : "ruby");
        EXPECT_EQ(player().m_petGemMap["ruby"], isFitted ? 1 : 0);
    }
}

TEST_F(ApplyWaitingChangesTest, OneLatePieceLeavesTheRestOfANewerOutfit) {
    waiting().insertOper(OPTYPE_EQUIP_CHANGE, R"({"id": "1", "equipMap": {"0": 7}})", false);
    takeRecord(R"({"characterEntMap": {"1": {"id": 1, "equipMap": {"0": 5, "1": 9}}},
        "equipMap": {"5": {"id": 5, "chId": 1}, "7": {"id": 7, "chId": -1}, "9": {"id": 9, "chId": 1}}})");
    EXPECT_EQ(player().m_equipDataMap.at(5).m_equipCharInstanceId, -1);
    EXPECT_EQ(player().m_equipDataMap.at(9).m_equipCharInstanceId, 1);
    WebServers::getInstance()->uploadCacheWebserversOper([](bool) {});
    waitForReplies();
    EXPECT_NE(sent.back().body.find(R"(\"equipMap\":{\"0\":7,\"1\":9})"), std::string::npos)
        << sent.back().body;
}

TEST_F(ApplyWaitingChangesTest, TheStarsOfAWinThatWaitsStayUntilTheServerHasIt) {
    BattleReport won{.function = "stage/success", .body = "{}", .stage = "stage3", .stars = 2};
    won.opened = R"({"maxStageIdx": 3, "recordInfos": {"stage3": {"stageName": "stage3", "passLevel": 2},
        "stage4": {"stageName": "stage4", "passLevel": -1}, "stage9": {"stageName": "stage9", "passLevel": -1}},
        "maxHardSectionIdx": -1})";
    WaitingBattles::getInstance()->keep(won);
    const auto& stages = StageRecordManager::getInstance()->m_stageRecordInfos;
    takeRecord(R"({"maxStageIdx": 2, "maxHardSectionIdx": 1, "recordInfos":
        {"stage3": {"stageName": "stage3", "passLevel": -1}, "stage9": {"stageName": "stage9", "passLevel": 3}}})");
    EXPECT_EQ(stages.at("stage3").passLevel, 2);
    EXPECT_TRUE(stages.contains("stage4"));
    EXPECT_EQ(stages.at("stage9").passLevel, 3) << "won with the other phone";
    EXPECT_EQ(StageRecordManager::getInstance()->getMaxHardUnlockSectionIdx(), 1);
    EXPECT_EQ(StageRecordManager::getInstance()->getMaxUnlockStageIdx(), 3);
    takeRecord(R"({"maxStageIdx": 8, "recordInfos": {"stage3": {"stageName": "stage3", "passLevel": 3}}})");
    EXPECT_EQ(stages.at("stage3").passLevel, 3);
    EXPECT_EQ(StageRecordManager::getInstance()->getMaxUnlockStageIdx(), 8);
}

}  // namespace Orvanta
