#include <rapidjson/document.h>

#include "config/tables/ShopTables.h"
#include "core/files/ResourceFiles.h"
#include "engine/io/FileUtils.h"
#include "features/policy/PolicyMgr.h"
#include "record/GameRecord.h"
#include "server/RequestsTest.h"
#include "server/pending/WaitingProgress.h"

namespace Orvanta {
namespace {

const std::string kStage = "stage1";
const std::vector<std::string> kMaterials = {"ore"};
const std::map<std::string, int> kCounts = {{"scroll", 2}};

const std::vector<Request> kStageRequests = {
    {[](auto& done) { WebServers::getCurStageEnterTimes("hard", kStage, done); }, "getCurStageEnterTimes",
     R"("stageTypeId":"hard")", R"({"curTimes":1,"maxTimes":3,"freeTeamTimes":2})", "true 1 3 2",
     Failure::alertOnly},
    {[](auto& done) { WebServers::resetCurStageEnterTimes("hard", kStage, done); }, "resetCurStageEnterTimes",
     R"("stageTypeId":"hard")", R"({"maxTimes":3})", "true 0 3 0", Failure::alertOnly},
    {[](auto& done) { WebServers::enterStage(kStage, "normal", done, true); }, "stage/enter",
     R"("isTeamFight":true)", "{}", "true", Failure::alert, "false"},
    {[](auto& done) { WebServers::sweepStage(kStage, 2, 12, {}, 50, done); }, "sweepStage",
     R"("sweepTimes":2)", "{}", "true", Failure::silent, "false"},
    {[](auto& done) { WebServers::stageSuccess(6, done); }, "stageSuccess", R"("energy":6)", "{}", "true",
     Failure::alertOnly},
    {[](auto& done) { WebServers::claimSectionStarRewards(2, 1, done); }, "claimSectionStarReward",
     R"("box_idx":1)", "{}", "true ''", Failure::silent, "false 'why'"},
    {[](auto& done) { WebServers::getPreSuccessCharPropsData(1, done); }, "stage/successPre", "{", "no JSON",
     "true", Failure::alertToldOnTap, "false"},
};

const std::vector<Request> kGrowthRequests = {
    {[](auto& done) { WebServers::reborn(7, kStage, 1, done); }, "reborn", R"("characterId":"7")",
     R"({"state":true,"gold":90})", "'1000' true 90", Failure::alertOnly},
    {[](auto& done) { WebServers::getFreeRebornTimes(done); }, "getFreeRebornTimes", "",
     R"({"curFreeRebornTimes":1,"maxFreeRebornTimes":2})", "'1000' 1 2", Failure::resend, "'1001' 0 0"},
    {[](auto& done) { WebServers::updateCharLevAndExp(7, 3, 5, done); }, "updateCharLevAndExp",
     R"("level":3)", "", "true", Failure::alertOnly},
    {[](auto& done) { WebServers::uploadRole(7, "hero", done); }, "uploadFirstRole", R"("infoId":"hero")",
     "{}", "true", Failure::alertOnly},
    {[](auto& done) { WebServers::unlockPolicy("chart", done); }, "unlockPolicy", R"("policySn")", "", "true",
     Failure::alertOnly},
    {[](auto& done) { WebServers::updateCharPolicyMapData(done); }, "updateCharPolicyMapData",
     R"("policyContentMaps")", "", "true", Failure::alertOnly},
    {[](auto& done) { WebServers::updateCharPolicyMapDataV3(StageType::Normal, done); },
     "updateCharPolicyMapDataV3", R"("roleIdType":"0")", "", "true", Failure::alertOnly},
};

const std::vector<Request> kItemRequests = {
    {[](auto& done) { WebServers::useSPAddItem("bun", 2, done); }, "useSPAddItem", R"("id":"bun")",
     R"({"energy":60,"num":2})", "'1000' 60 2", Failure::silent, "'1001' 0 0"},
    {[](auto& done) { WebServers::useExpAddItem("scroll", 7, 2, done); }, "useExpAddItem",
     R"("characterId":7)", R"({"level":3,"exp":40,"num":2})", "'1000' 3 40 2", Failure::silent,
     "'1001' 0 0 0"},
    {[](auto& done) { WebServers::useExpAddItemEx(kCounts, 7, done); }, "useExpAddItemEx",
     R"("equipInstanceId":7)", R"({"level":3,"exp":40})", "true 2 values", Failure::silent, "false 0 values"},
    {[](auto& done) { WebServers::useTLItem("lamp", 1, done); }, "useTLItem", R"("id":"lamp")",
     R"({"times":1,"effectId":"glow","val":0.5,"num":1})", "'1000' 1 'glow' 0.5 1", Failure::silent,
     "'1001' 0 '' 0 0"},
    {[](auto& done) { WebServers::sellItem("bun", 2, done); }, "sellItem", R"("objId":"bun")",
     R"({"totalPrice":30})", "'1000' 30", Failure::alertOnly},
    {[](auto& done) { WebServers::sellEquip(9, done); }, "sellEquip", R"("equipId":9)", "{}", "'1000' 0",
     Failure::alertOnly},
    {[](auto& done) { WebServers::sellMaterial("ore", 2, done); }, "sellMaterial", R"("objId":"ore")",
     R"({"totalPrice":30})", "'1000' 30", Failure::alertOnly},
    {[](auto& done) { WebServers::sellFragment("half", 2, done); }, "sellFragment", R"("objId":"half")",
     R"({"totalPrice":30})", "'1000' 30", Failure::alertOnly},
    {[](auto& done) { WebServers::getForgeState(done); }, "getForgeState", "",
     R"({"forgeEntId":"smith","time":9,"state":1,"consume":5})", "'1000' 'smith' 9 1 5", Failure::alertOnly},
    {[](auto& done) { WebServers::startForge("smith", 1, 2, 3, kMaterials, 0, 0, true, done); }, "startForge",
     R"("forgeEntId":"smith")", R"({"forgeEntId":"smith","time":9,"state":1,"consume":5})", "'1000' '' 9 1 5",
     Failure::alertOnly},
    {[](auto& done) { WebServers::getForgeResult(done); }, "getForgeData", "", R"({"forgeEntId":"smith"})",
     "'1000' 'smith' -1", Failure::alertOnly},
    {[](auto& done) { WebServers::cancelForge(done); }, "cancelForge", "", "", "'1000'", Failure::silent,
     "'1001'"},
    {[](auto& done) { WebServers::equipBreakdown(9, kMaterials, done); }, "equipBreakdown",
     R"("equipInstanceId":9)", "no JSON", "true 0 rewards", Failure::silent, "false 0 rewards"},
    {[](auto& done) { WebServers::reinForceEquip(kCounts, 9, done); }, "reinforceEquip",
     R"("equipInstanceId":9)", "{}", "'1000'", Failure::alertOnly},
};

const std::vector<Request> kActivityRequests = {
    {[](auto& done) { WebServers::claimActivityReward("feast", 1, done); }, "claimActivityReward",
     R"("id":"feast")", R"({"activity_extra":{"gold":5}})", "true ''", Failure::silent, "false '操作失败。'"},
    {[](auto& done) { WebServers::getGachaFreeTimeInfo(done); }, "getGachaFreeTimeInfo", "",
     R"({"leftNormalFreeTime":1,"leftRareFreeTime":2,"leftRareFreeTime2":3,"leftFreeTimes":4,)"
     R"("maxFreeTimes":5,"mustGetTimes":6,"mustGetTimes2":7})",
     "true 1 2 3 4 5 6 7", Failure::alertOnly},
    {[](auto& done) { WebServers::getNormalCard(10, done); }, "gachaNormal", R"("times":10)",
     R"({"nextFreeTime":1,"leftFreeTimes":2,"maxFreeTimes":3})", "'1000' 0 cards 1 2 3",
     Failure::alertToldAtOnce, "'1001' 0 cards 0 0 0"},
    {[](auto& done) { WebServers::getRareCard(10, done); }, "gachaSpecial", R"("times":10)",
     R"({"leftNormalFreeTime":1,"leftRareFreeTime":2,"mustGetTimes":3})", "'1000' 0 cards 1 2 3",
     Failure::alertToldAtOnce, "'1001' 0 cards 0 0 0"},
    {[](auto& done) { WebServers::getVipCard(1, done); }, "gachaVip", R"("times":1)", R"({"mustGetTimes":3})",
     "'1000' 0 cards 0 0 3", Failure::alertToldAtOnce, "'1001' 0 cards 0 0 0"},
    {[](auto& done) {
         WebServers::timeLimitedCharGacha({{"times", Value(1)}}, done);
     },
     "timeLimitGacha", R"("times":1)", "{}", "true 0 cards 0", Failure::alertFirst, "false 0 cards -1"},
    {[](auto& done) {
         WebServers::uploadAchievement({{1001, Mission()}}, done);
     },
     "uploadAch", R"("1001")", "", "true", Failure::alertOnly},
    {[](auto& done) { WebServers::getAchievementReward(1001, done); }, "getAchReward", R"("type":1001)", "{}",
     "'1000'", Failure::retryAlways},
    {[](auto& done) {
         WaitingProgress::change().m_tmpCacheStatisticsMap = {{"draws", 3}};
         WebServers::uploadStatisticsData(done);
     },
     "uploadStatisticsData", R"("draws":3)", "", "true", Failure::silent, "false"},
    {[](auto& done) { WebServers::getDayMissionReward("daily1", done); }, "getAchRewardForDM",
     R"("id":"daily1")", "{}", "'1000'", Failure::silent, "'1001'"},
    {[](auto& done) { WebServers::getDayMissionChest(2, done); }, "claimChestForDM", R"("index":2)", "{}",
     "true", Failure::silent, "false"},
    {[](auto& done) { WebServers::getSevenDaySignReward(done); }, "get7DaySignReward", "", R"({"index":4})",
     "true 4", Failure::alertToldOnTap, "false 0"},
    {[](auto& done) { WebServers::buyTeamTicket(done); }, "stage/buyTeamTicket", "", "{}", "true",
     Failure::alertToldOnTap, "false"},
    {[](auto& done) { WebServers::enterTravel(done); }, "enterTravel", "", R"({"points":5,"buy_times":1})",
     "true -1 5 1", Failure::alertToldOnTap, "false -1 0 0"},
    {[](auto& done) { WebServers::travelOne(done); }, "startTravel", "", "{}", "true 0 0 1 1 -1 0 ''",
     Failure::alertToldOnTap, "false 0 0 1 1 -1 0 ''"},
    {[](auto& done) { WebServers::buyTravelPoints(done); }, "buyTravelPoints", "",
     R"({"fresh_time":9,"points":5,"buy_times":1})", "true 9 5 1", Failure::alertToldOnTap, "false -1 0 0"},
};

class FeatureRepliesTest : public RequestsTest {
protected:
    // Progress of a mission that the server doesn't know yet.
    static void progress(const std::string& missionId, int count) {
        WaitingProgress::change().m_dayMissions.noteAdvance(missionId, {.processCount = count}, 0);
    }
    void uploadMissions(const std::string& reply) {
        replies["uploadAchForDM"] = reply;
        WebServers::uploadDayMission(listener());
    }
    // "a1 b2": the missions with their progress, as the last upload had them.
    std::string sentMissions() const {
        std::string missions;
        JsonDocument body;
        body.Parse(sent.back().body);
        for (const auto& entry : body["dayMissionMap"].GetObject())
            missions += entry.name.GetString() + std::to_string(entry.value["processCount"].GetInt()) + " ";
        return missions;
    }
};

}  // namespace

INSTANTIATE_TEST_SUITE_P(Stages, RequestTableTest, testing::Values(kStageRequests));
INSTANTIATE_TEST_SUITE_P(Growth, RequestTableTest, testing::Values(kGrowthRequests));
INSTANTIATE_TEST_SUITE_P(Items, RequestTableTest, testing::Values(kItemRequests));
INSTANTIATE_TEST_SUITE_P(Activities, RequestTableTest, testing::Values(kActivityRequests));

TEST_F(FeatureRepliesTest, ShortagesCorrectTheRecord) {
    for (const bool isForge : {true, false}) {
        const auto ask = [&](const std::string& reply) {
            heard.clear();
            replies["startForge"] = replies["reinforceEquip"] = reply;
            if (isForge)
                WebServers::startForge("smith", 1, 2, 3, kMaterials, 0, 0, true, listener());
            else
                WebServers::reinForceEquip(kCounts, 9, listener());
            waitForReplies();
            EXPECT_EQ(heard, Lines{"'" + reply.substr(0, 4) + (isForge ? "' '' 0 0 0" : "'")});
            EXPECT_EQ(openAlert(), nullptr);
        };
        record().firstAttr_ownMaterialMap = {{"ore", 9}};
        ask(R"(1026{"gold": 5, "copper": 6})");
        EXPECT_EQ(record().m_saveGold, 5);
        ask(R"(1111{"materialMap": {"ore": 1}})");
        EXPECT_EQ(record().firstAttr_ownMaterialMap["ore"], 1);
        ask("1112");
        EXPECT_TRUE(record().firstAttr_ownMaterialMap.empty());
    }
}

TEST_F(FeatureRepliesTest, RefusedForWrongDataIsNotRepeated) {
    replies["gachaNormal"] = replies["timeLimitGacha"] = replies["resetCurStageEnterTimes"] = "1099";
    const std::vector<std::pair<std::function<void(const Heard&)>, const char*>> requests = {
        {[](auto& done) { WebServers::getNormalCard(1, done); }, "'1099' 0 cards 0 0 0"},
        {[](auto& done) { WebServers::timeLimitedCharGacha({}, done); }, "false 0 cards -1"},
        {[](auto& done) { WebServers::resetCurStageEnterTimes("hard", kStage, done); }, "false 0 0 0"},
    };
    for (const auto& [ask, refusal] : requests) {
        heard.clear();
        ask(listener());
        waitForReplies();
        EXPECT_FALSE(heardBeforeAlert);
        tapConfirm();
        EXPECT_EQ(heard, Lines{refusal});
    }
}

TEST_F(FeatureRepliesTest, SweepsPayAndReward) {
    record().m_saveCopper = 100;
    replies["sweepStage"] = R"(1000{"energy": 33})";
    WebServers::sweepStage(kStage, 2, 12, {{"ore:3", 2}}, 50, listener());
    waitForReplies();
    EXPECT_EQ(record().m_saveCopper, 150);
    EXPECT_EQ(record().getEnergyNum(), 33);
}

// The server may still refuse the win.
TEST_F(FeatureRepliesTest, WhatAWinWouldGiveIsSeenOnlyWhileItIsForetold) {
    record().m_characterDataMap[7].m_power = 10;
    replies["stage/successPre"] =
        R"(1000{"charPropsMap": {"7": {"power": 99}}, "policyProps": [{"atk": 5}], "curEnergy": 80})";
    const auto state = [] {
        return std::tuple(record().m_characterDataMap[7].m_power, record().getEnergyNum(),
                          PolicyMgr::getInstance()->m_policyProps[0].atk);
    };
    const auto before = state();
    auto foretold = before;
    WebServers::getPreSuccessCharPropsData(1, [&](bool) { foretold = state(); });
    waitForReplies();
    EXPECT_EQ(foretold, std::tuple(99, 80, 5));
    EXPECT_EQ(state(), before);
}

TEST_F(FeatureRepliesTest, ARefusedCharacterMayHaveCost) {
    replies["uploadFirstRole"] = R"(1001{"curGold": 5, "curCopper": 6})";
    WebServers::uploadRole(7, "hero", nullptr);
    waitForReplies();
    EXPECT_EQ(record().m_saveGold, 5);
    EXPECT_EQ(record().m_saveCopper, 6);
}

TEST_F(FeatureRepliesTest, MissionsGoUpUntilTheServerHasThem) {
    WebServers::uploadDayMission(listener());
    EXPECT_TRUE(sent.empty());
    EXPECT_EQ(heard, Lines{"true"});

    progress("a", 1);
    progress("b", 1);
    uploadMissions("1001");
    waitForReplies();
    EXPECT_EQ(heard.size(), 1u);
    run(5);
    EXPECT_EQ(heard, (Lines{"true", "false"}));
    EXPECT_EQ(openAlert(), nullptr);

    progress("b", 2);
    uploadMissions("1000");
    EXPECT_EQ(sentMissions(), "a1 b2 ");
    waitForReplies();
    progress("c", 1);
    uploadMissions("1000");
    EXPECT_EQ(sentMissions(), "c1 ");
}

// The first upload's success says nothing about what only the second one carries.
TEST_F(FeatureRepliesTest, UploadsUnderWayKeepTheirMissions) {
    progress("a", 1);
    uploadMissions("1000");
    progress("a", 2);
    progress("b", 1);
    uploadMissions("1001");
    waitForReplies();
    progress("c", 1);
    uploadMissions("1000");
    EXPECT_EQ(sentMissions(), "a2 b1 c1 ");
}

TEST_F(FeatureRepliesTest, TheOfflineGameAnswersItself) {
    FileUtils::instance().writeFile("offlineMode.txt", "yes");
    const std::vector<std::pair<std::function<void(const Heard&)>, const char*>> requests = {
        {[](auto& done) { WebServers::getCurStageEnterTimes("hard", kStage, done); }, "true 0 5 0"},
        {[](auto& done) { WebServers::sweepStage(kStage, 1, 6, {}, 50, done); }, "true"},
        {[](auto& done) { WebServers::stageSuccess(6, done); }, "true"},
        {[](auto& done) { WebServers::uploadRole(7, "hero", done); }, "true"},
        {[](auto& done) { WebServers::unlockPolicy("chart", done); }, "true"},
        {[](auto& done) { WebServers::claimActivityReward("feast", 1, done); }, "true ''"},
        {[](auto& done) { WebServers::getGachaFreeTimeInfo(done); }, "true 0 0 0 0 0 10 10"},
        {[](auto& done) { WebServers::reinForceEquip(kCounts, 9, done); }, "'1000'"},
        {[](auto& done) { WebServers::getAchievementReward(1001, done); }, "'1000'"},
        {[](auto& done) { WebServers::updateNetworkConfigData(done); }, "true"},
    };
    for (const auto& [ask, answer] : requests) {
        heard.clear();
        ask(listener());
        EXPECT_EQ(heard, Lines{answer});
    }
    EXPECT_TRUE(sent.empty());
    // The game remembers the last mark.
    FileUtils::instance().writeFile("offlineMode.txt", "no");
    EXPECT_FALSE(isOfflineVer());
}

}  // namespace Orvanta
