// What the requests of the features do besides asking and telling.
#include "app/start/ModeFlags.h"
#include "battle/world/drama/DramaManager.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "engine/io/FileUtils.h"
#include "features/activities/missions/DayMissionManager.h"
#include "features/characters/growth/TalentManager.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "record/RecordHelper.h"
#include "record/json/parsers/Reply.h"
#include "record/types/FortRankData.h"
#include "record/types/MailData.h"
#include "record/types/PvpOppProfileData.h"
#include "record/types/RaidTeammateData.h"
#include "record/types/RandomSoldData.h"
#include "record/types/ShenqiData.h"
#include "record/types/TowerParam.h"
#include "server/RequestsTest.h"
#include "server/pending/CacheWebserversData.h"
#include "server/pending/WaitingChanges.h"

namespace Orvanta {
namespace {

class FeatureEffectsTest : public RequestsTest {
protected:
    void SetUp() override {
        RequestsTest::SetUp();
        CacheWebserversData::deleteInstance();
    }
    void TearDown() override {
        ConfigDataManager::deleteInstance();
        RequestsTest::TearDown();
    }

    static CacheWebserversData& waiting() { return *CacheWebserversData::getInstance(); }
    // As the device's file has them.
    static Lines storedOperations() {
        waiting().load();
        Lines operations;
        for (const OperInfo& operation : WaitingChanges::getInstance()->list())
            operations.push_back(operation.type + " " + operation.param);
        return operations;
    }
};

}  // namespace

TEST_F(FeatureEffectsTest, SomeCodesAreAnswersOfTheirOwn) {
    struct Case {
        void (*ask)(const Heard&);
        const char* function;
        const char* code;
        Lines heard;
        const char* noticeKey;
    };
    const std::vector<Case> cases{
        {[](auto& done) { WebServers::addPetExp("cat", 1, done); },
         "addPetExp",
         R"(1228{"petExp":40})",
         {"false"},
         "pet exp not enough!"},
        {[](auto& done) { WebServers::reportFortStageResult(1, 9, done); },
         "reportFortStageResult",
         R"(1401{"selfRank":2})",
         {"false"},
         nullptr},
        {[](auto& done) { WebServers::buyItem("ore", done); },
         "buyItem",
         "1099",
         {"false"},
         "Data is abnormal,Buy Failed!"},
        {[](auto& done) { WebServers::buyCopper(1, done); },
         "buyCopper",
         "1100",
         {},
         "not enough buy copper times!"},
        {[](auto& done) { WebServers::buyCopper(10, done); },
         "buyCopper",
         "1103",
         {},
         "not enough ten times!"},
        {[](auto& done) { WebServers::rankThumpUp("b", "r", done); },
         "thumbUp",
         "1280",
         {"false 'b' [0]"},
         "id_already_thumb"},
        {[](auto& done) { WebServers::soulPillage(1, "u", done); },
         "soulPillage",
         "1240",
         {"false [0]"},
         "id_pvp_opp_is_fighting"},
        {[](auto& done) { WebServers::getRaidTeammateData(done); },
         "getRaidTeammateData",
         "1102",
         {"false ''"},
         nullptr},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.code);
        heard.clear();
        replies[one.function] = one.code;
        one.ask(listener());
        waitForReplies();
        EXPECT_EQ(heard, one.heard);
        EXPECT_EQ(openAlert(), nullptr);
        EXPECT_TRUE(!one.noticeKey || shows(localized(one.noticeKey)));
    }
    EXPECT_EQ(record().getOwnPetExp(), 40);
    EXPECT_EQ(PubBossMgr::getInstance()->getFortSelfGuildRank(), 3);
}

TEST_F(FeatureEffectsTest, ARandomShopTellsOfWrongDataBehindAnAlert) {
    replies["buyRandomItem"] = replies["refreshShopList"] = "1099";
    WebServers::buyRandomItem("pvp", "ore", listener());
    waitForReplies();
    tapConfirm();
    WebServers::refreshShopList("pvp", listener());
    waitForReplies();
    tapConfirm();
    EXPECT_EQ(heard, (Lines{"false -1 -1", "false [0] [0] 0 0 0 0"}));
}

TEST_F(FeatureEffectsTest, AWinThatIsSentAgainCarriesItsMoneyOnce) {
    RecordHelper::getInstance()->changeGold(5);
    replies["getAllRecord"] = R"(1000{"gold": 0})";
    WebServers::loadRecord(nullptr);
    waitForReplies();
    replies["stage/success"] = "";
    WebServers::reportStageWin(3, listener());
    run(1.5f);
    tapConfirm();
    run(2.5f);
    replies["stage/success"] = "1000{}";
    tapConfirm();
    run(2);
    EXPECT_EQ(std::ranges::count(sent, "stage/success", &Sent::function), 3);
    EXPECT_EQ(Reply(sent.back().body).get("gold", 0), 5);
    EXPECT_EQ(RecordHelper::getInstance()->m_tmpGold, 0);
    EXPECT_EQ(heard, Lines{"true"});
}

TEST_F(FeatureEffectsTest, WhatWaitsGoesBeforeARequestWhoseReplyWouldUndoIt) {
    const std::vector<void (*)()> requests{[] { WebServers::skillLevUpOnce(7, "cut", nullptr); },
                                           [] { WebServers::buySkillPoint(nullptr); },
                                           [] { WebServers::skillAdvance(7, "cut", nullptr); },
                                           [] { WebServers::activeTalent(nullptr); },
                                           [] { WebServers::addPetExp("cat", 1, nullptr); },
                                           [] { WebServers::composeGem("ruby", nullptr); }};
    for (const auto& ask : requests) {
        sent.clear();
        waiting().insertOper(OPTYPE_EQUIP_CHANGE, "{}", true);
        replies["uploadCacheWebserversOper"] = "1001";
        ask();
        waitForReplies();
        EXPECT_EQ(sent.size(), 1u) << "refused with what waits";

        replies.clear();
        ask();
        waitForReplies();
        ASSERT_EQ(sent.size(), 3u);
        EXPECT_EQ(sent[1].function, "uploadCacheWebserversOper");
        EXPECT_EQ(storedOperations(), Lines{});
        if (openAlert()) tapConfirm();
    }
}

TEST_F(FeatureEffectsTest, TutorialStepsSurviveTheirUploadAndItsFailure) {
    record().m_guideStatusMap = {{"bag", false}};
    WebServers::uploadGuideStatusMap(nullptr);
    record().m_guideStatusMap["bag"] = true;
    waitForReplies();
    EXPECT_TRUE(record().m_guideStatusMap["bag"]);
    EXPECT_EQ(storedOperations(), Lines{});

    replies["uploadGuideStatus"] = "";
    WebServers::uploadGuideStatusMap(nullptr);
    waitForReplies();
    EXPECT_EQ(storedOperations(), Lines{R"(guideMap {"guideStatusMap":{"bag":true}})"});
}

TEST_F(FeatureEffectsTest, OnlySomeRefusalsOfGrowthAreRead) {
    const std::vector<std::tuple<void (*)(), const char*, bool>> cases{
        {[] { WebServers::activeTalent(nullptr); }, "activeTalent", true},
        {[] { WebServers::upgradeDhammaLevel(1, nullptr); }, "dhammaUpgradeLevel", true},
        {[] { WebServers::forgeDhamma(1, nullptr); }, "dhammaForge", true},
        {[] { WebServers::equipDhammaSlot(1, 1, nullptr); }, "dhammaEquipSlot", false},
        {[] { WebServers::combineMaterial("ore", nullptr); }, "dhammaCombineMaterial", false},
    };
    for (const auto& [send, function, isRead] : cases) {
        record().m_saveEnergy = 30;
        replies[function] = R"(1001{"curEnergy":9})";
        send();
        waitForReplies();
        EXPECT_EQ(record().getEnergyNum(), isRead ? 9 : 30) << function;
    }
}

TEST_F(FeatureEffectsTest, ASuccessThatTellsNoTalentsLeavesTheTree) {
    TalentManager& talents = *TalentManager::getInstance();
    talents.applyOnlineData({.points = 2, .atk = 7, .index = 3});
    for (const char* reply : {"1000", R"(1000{"extra":{}})", "1000{unreadable"}) {
        replies["activeTalent"] = reply;
        WebServers::activeTalent(nullptr);
        waitForReplies();
        EXPECT_EQ(talents.getCurNodeIndex(), 3) << reply;
        EXPECT_EQ(talents.getAtk(), 7) << reply;
    }
}

TEST_F(FeatureEffectsTest, AQueryThatGivesUpTellsWhatTheRecordHolds) {
    record().setSC_CurEnergyBuyTimes(2);
    record().setSC_MaxEnergyBuyTimes(3);
    replies["getCurEnergyBuyTimes"] = "1001";
    WebServers::getCurEnergyBuyTimes(listener());
    run(7);
    EXPECT_EQ(heard, Lines{"'1001' 2 3"});
}

TEST_F(FeatureEffectsTest, GoldComesBeforeTheCallerHearsButForVipPrivileges) {
    std::vector<int> seen;
    const auto look = [&seen](auto...) { seen.push_back(record().m_saveGold); };
    replies["chargeGacha"] = R"(1000{"get_gold":5})";
    replies["getVipTequanReward"] = R"(1000{"curGold":50})";
    WebServers::chargeActivityGacha({}, look);
    WebServers::getVipTequanReward(1, look);
    waitForReplies();
    EXPECT_EQ(seen, (std::vector{5, 5}));
    EXPECT_EQ(record().m_saveGold, 50);
}

TEST_F(FeatureEffectsTest, AFriendsGiftSetsTheEnergyOnlyWhenTheReplyHasATotal) {
    for (const auto& [body, energy] : std::vector<std::pair<std::string, int>>{
             {R"({"claimEnergy":2})", 30}, {R"({"curEnergy":-155})", 30}, {R"({"curEnergy":0})", 0}}) {
        replies["getFriendEnergy"] = "1000" + body;
        WebServers::getFriendEnergy("bo", nullptr);
        waitForReplies();
        EXPECT_EQ(record().getEnergyNum(), energy) << body;
    }
}

TEST_F(FeatureEffectsTest, WhatNeedsNoServerIsAnsweredAtOnce) {
    replies["getOppList"] = R"(1000{"oppList":[{},{}]})";
    WebServers::getPvpOppList(nullptr, 0);
    waitForReplies();
    WebServers::getPvpOppList(listener(), 0);
    WebServers::updateMailDataMap(listener());
    WebServers::getRaidEnterTimesInfo(3, listener());
    EXPECT_EQ(heard, (Lines{"true [2]", "true", "false 0 0 0"}));
    EXPECT_EQ(sent.size(), 1u);
}

TEST_F(FeatureEffectsTest, ThePowerBoardGetsTheHighestPowerEverReached) {
    record().statistics_maxCharPower = 1500;
    WebServers::reportScore("totalFight", 1200, nullptr);
    WebServers::reportScore("tower", 1200, nullptr);
    waitForReplies();
    EXPECT_TRUE(sent.at(0).body.ends_with(":1500}"));
    EXPECT_TRUE(sent.at(1).body.ends_with(":1200}"));
}

TEST_F(FeatureEffectsTest, AResetStartsTheRunAtTheFirstFloor) {
    record().m_curTowerParams.assign(1, TowerParam{.curFloorIdx = 4});
    WebServers::resetTower(nullptr);
    waitForReplies();
    EXPECT_EQ(record().getCurTowerParam()->curFloorIdx, 0);
}

TEST_F(FeatureEffectsTest, TheOfflineGameClimbsItsOwnTower) {
    goOffline();
    auto& floors = ConfigDataManager::getInstance()->m_towerRewardConfigMap;
    floors = {{0, {.rewardIds = {"a", "b"}}}, {1, {}}};
    record().m_curTowerParams.assign(1, {});
    TowerParam& run = *record().getCurTowerParam();
    run.setRoleIdx(0, 7);
    run.setRoleIdx(1, 8);

    WebServers::enterTowerFight(nullptr);
    EXPECT_FALSE(run.isCanChooseRole(0));
    WebServers::towerFightSuccess(1.7f, listener());
    EXPECT_EQ(run.curFloorIdx, 1);
    EXPECT_EQ(run.getCurRoleHp(), 1);
    WebServers::towerFightFailed(listener());
    WebServers::towerFightSuccess(0.5f, listener());
    EXPECT_EQ(run.curFloorIdx, 0);

    record().m_curTowerParams.clear();
    WebServers::towerFightSuccess(1, listener());
    WebServers::towerFightFailed(listener());
    EXPECT_EQ(heard, (Lines{"true 0 true [2]0", "'' 8", "true 1 false [0]0", "false 0 false [0]0", "'' -1"}));

    constexpr int kTowerMission = 800003;
    auto& missions = DayMissionManager::getInstance()->m_dayMissions;
    missions = {{"tower", {.id = "tower", .m_type = kTowerMission, .m_countTarget = 1}}};
    WebServers::towerSweepStart(nullptr);
    EXPECT_TRUE(missions.at("tower").isComplete());
}

TEST_F(FeatureEffectsTest, InATutorialARetryTellsHowThingsAreByThen) {
    isDebugMode = false;
    FileUtils::instance().writeFile("guide_test.txt", R"(dramaManager.setDramaEvent("a") holdOn:600)");
    DramaManager::getGlobalDramaManager()->startPlayWorldDrama("guide_test.txt");
    DramaManager::getGlobalDramaManager()->removeWaitUI();
    ASSERT_TRUE(DramaManager::getGlobalDramaManager()->isPlayingGuideDrama());
    const auto retried = [this](const char* function, const std::function<void()>& send,
                                const std::function<void()>& change) {
        replies[function] = "1001";
        send();
        waitForReplies();
        change();
        replies.erase(function);
        sent.clear();
        tapConfirm();
        run(2);
        return sent.empty() ? "" : sent[0].function + " " + sent[0].body;
    };
    using testing::HasSubstr;
    EXPECT_THAT(retried(
                    "buySkillPoint", [] { WebServers::buySkillPoint(nullptr); },
                    [] { waiting().insertOper("skillLevUp", "cut", false); }),
                HasSubstr("cut"));
    record().m_mailDataMap["m"].id = "m";
    EXPECT_THAT(retried(
                    "updateMailDataMap", [] { WebServers::updateMailDataMap(nullptr); },
                    [] { record().m_mailDataMap["m"].hasRead = true; }),
                HasSubstr(R"("hasRead":true)"));
    EXPECT_THAT(retried(
                    "uploadPvpCharMap", [] { WebServers::uploadPvpCharMap(nullptr); },
                    [] { record().m_pvpCharMap[2]; }),
                HasSubstr(R"({"2":)"));
    EXPECT_EQ(retried(
                  "congressBetting", [this] { WebServers::guessWorldMatch(1, "r", "Bo", 0, 1, listener()); },
                  [] {}),
              "congressBettingLog ");
    EXPECT_EQ(heard, Lines{"true [0]"});
    DramaManager::getGlobalDramaManager()->stopPlayWorldDrama();
    isDebugMode = true;
}

}  // namespace Orvanta
