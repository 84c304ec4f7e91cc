/*
 * Checks the request bodies that JsonCreator writes, mostly against the whole text, so the order
 * of members counts as much as their values. Many of the builders take few arguments and collect
 * the rest from shared objects: GameRecord for what the player owns, RecordHelper for rewards not
 * yet confirmed, WaitingProgress and WaitingChanges for what still has to be sent, and the stage
 * session. Each test fills those objects, calls a builder and compares. The fixture clears shared
 * objects after each test, since a leftover value would turn up as an extra member in the next
 * body.
 */
#include <gtest/gtest.h>

#include "app/platform/channels/ThirdPlugin.h"
#include "app/platform/java/AndroidHelpers.h"
#include "app/platform/payment/StoreMgr.h"
#include "app/platform/payment/StorePackage.h"
#include "features/activities/missions/DayMissionManager.h"
#include "features/policy/PolicyMgr.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "record/StageRecordManager.h"
#include "record/json/JsonCreator.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/TowerParam.h"
#include "server/WebServers.h"
#include "server/pending/WaitingChanges.h"
#include "server/pending/WaitingProgress.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {
namespace {

using Creator = JsonCreator;

// The tutorial waits for the record.
constexpr char kWaiting[] = R"("cacheOperList":[{"type":"unlockMap","param":""}])";

// Gives a fixed channel id, which the bodies show as "channel_id" at login and as "platChannel" in
// the shop.
class TestChannel : public ThirdPlugin {
    std::string getChannelId() override { return "c9"; }
};

// The bodies that carry what the player owns and did.
class RecordBodiesTest : public testing::Test {
protected:
    // The members below are initialised before this body runs, so the record and the pending
    // rewards already exist here. The channel and the package ending are set because the login and
    // shop bodies contain both.
    RecordBodiesTest() {
        ThirdPlugin::setInstance(std::make_unique<TestChannel>());
        setASOPackageEndfix("gold");
    }
    // The references held by the fixture end with these deletions. The next test gets a new
    // fixture, which fetches fresh instances.
    ~RecordBodiesTest() override {
        ThirdPlugin::setInstance(nullptr);
        setASOPackageEndfix("");
        GameRecord::deleteInstance();
        RecordHelper::deleteInstance();
        StageRecordManager::deleteInstance();
        WaitingChanges::deleteInstance();
        DayMissionManager::getInstance()->forgetPlayer();
        *PolicyMgr::getInstance() = {};
    }

    // Leaves two changes waiting, of which only unlockMap is expected in the body, as kWaiting
    // shows. The unsaved guide map is held back.
    void changesWait() {
        WaitingChanges::getInstance()->addUnsaved("guideMap", R"({"guideStatusMap":{}})");
        WaitingChanges::getInstance()->addUnsaved("unlockMap", "");
    }

    // A battle that brought one of each kind.
    void rewardsWait() {
        // The counts run from 1 to 7 from material to pet experience, so a builder that mixes up
        // two kinds shows a wrong number. Skill index 0 is a real index and must be written, not
        // taken for nothing. The forge entry appears in none of the reports below.
        pending.m_tmpGold = 120;
        pending.m_curUnlockSkillIdx = 0;
        pending.m_tmpForgeEntMap[1] = {};
        pending.m_tmpPolicyMap[4].m_infoId = "chart";
        pending.m_tmpPolicySn = 5;
        pending.m_tmpMaterialMap["ore"] = 1;
        pending.m_tmpItemMap["potion"] = 2;
        pending.m_tmpFragmentMap["half"] = 3;
        pending.m_tmpPetGemMap["ruby"] = 4;
        pending.m_tmpExtraItemMap["extra"] = 5;
        pending.m_tmpTreasureItemMap["box"] = 6;
        pending.m_tmpPetExp = 7;
    }

    // The report builders have no stage argument, so type and name must be set here before one is
    // called.
    void fight(StageType type, const std::string& name) {
        session.setStageType(type);
        session.setStageName(name);
    }

    // References to the shared instances, fetched again for each test because the destructor
    // deletes them.
    GameRecord& record = *GameRecord::getInstance();
    RecordHelper& pending = *RecordHelper::getInstance();
    StageGlobalInfoManager session;
};

TEST_F(RecordBodiesTest, loginTellsTheDeviceAndTheWaitingChanges) {
    const std::string client =
        R"("version":3,"aso_endfix":"gold","channel_id":"c9","device_info":")" + getDeviceInfo() + "\"";
    EXPECT_EQ(Creator::getLoginJson("ann", "d1"), R"({"ac":"ann","pw":"d1",)" + client + "}");
    // The closing brace is left off so that the same text can serve with and without the waiting
    // changes.
    const std::string enter = R"({"ac":"ann","pw":"d1","gs_id":12,"gs_location":"host:80",)" + client;
    EXPECT_EQ(Creator::getEnterGameJson("ann", "d1", 12, "host:80"), enter + "}");
    changesWait();
    // This change is waiting too, yet the expected body does not list it.
    WaitingChanges::getInstance()->addUnsaved("skillLevUp", "one more");
    EXPECT_EQ(Creator::getEnterGameJson("ann", "d1", 12, "host:80"), enter + "," + kWaiting + "}");
}

TEST_F(RecordBodiesTest, advancingASkillIsALevelToo) {
    record.setLastGetSkillPointTime(99);
    // The request carries the level-up as a waiting change whose param is itself JSON packed into
    // a string, hence the escaped quotes. Inside it the id is the string "7", while charInstanceId
    // outside is the number 7.
    EXPECT_EQ(Creator::getSkillAdvanceJson(7, "slash"),
              R"({"cacheOperList":[{"type":"skillLevUp",)"
              R"("param":"{\"id\":\"7\",\"skillId\":\"slash\",\"lastGetSkillPointTime\":99}"}],)"
              R"("charInstanceId":7,"skillId":"slash"})");
    EXPECT_EQ(Creator::getSkillLevUpOperParmJson(7, "slash"),
              R"({"id":"7","skillId":"slash","lastGetSkillPointTime":99})");
    // Sent by itself, a level-up uses the numeric charInstanceId and not the string id of the
    // packed form.
    EXPECT_EQ(Creator::getSkillLevUpJson(7, "slash"),
              R"({"charInstanceId":7,"skillId":"slash","lastGetSkillPointTime":99})");
}

TEST_F(RecordBodiesTest, firstCharacterIsUploadedWithAllThatCameWithIt) {
    // Of these three only the forge entry is expected in the upload. The aid entry belongs to
    // another character, and the character does not wear equipment 8.
    pending.m_tmpForgeEntMap[2].m_infoId = "forge_hero";
    pending.m_tmpAidEntMap[3].m_infoId = "aid_other";
    pending.m_tmpEquipMap[8].m_infoId = "spare";
    pending.m_tmpCharacterEntSn = 1;
    pending.m_tmpForgeEntSn = 3;
    // These members are the same whether or not the character is found, so both expectations share
    // them. The serial numbers not set above are sent as -1.
    const std::string others =
        R"(,"equipMap":{},"equipSn":-1,"policyEntMap":{},"policyEntSn":-1,"aidEntMap":{},"aidEntSn":-1)";
    // Without the character in the pending map its entries are left empty, but the serial numbers
    // 1 and 3 are still sent.
    EXPECT_EQ(Creator::getUploadFirstRoleJson(0, "hero"),
              R"({"firstRoleId":0,"infoId":"hero","characterEntMap":{},"characterEntSn":1)" + others +
                  R"(,"forgeEntMap":{},"forgeEntSn":3})")
        << "the character is missing";

    CharacterData& hero = pending.m_tmpCharacterEntMap[0];
    hero.m_infoId = "hero";
    // Two slots name equipment 9, which does not exist yet. The reference is skipped and equipMap
    // stays empty until the equipment is added further down.
    hero.m_saveEquipInstanceIdMap = {{CharacterEquipType(0), 9}, {CharacterEquipType(1), 9}};
    // The body takes firstRoleId from the record, so 4 is sent although the argument is 0. The
    // argument picks the character in the pending map.
    record.setFirstRoleId(4);
    const std::string body = Creator::getUploadFirstRoleJson(0, "hero");
    // Only the beginning is compared, because a whole character brings many more members than
    // matter here.
    EXPECT_EQ(body.find(R"({"firstRoleId":4,"infoId":"hero","characterEntMap":{"0":{"infoId":"hero")"), 0u);
    EXPECT_NE(body.find(others + R"(,"forgeEntMap":{"2":{"infoId":"forge_hero",)"
                                 R"("id":-1,"relatedId":-1,"isChar":false}},"forgeEntSn":3})"),
              std::string::npos)
        << body;

    // Now that equipment 9 exists it is uploaded, while the spare one, number 8, does not come
    // first in the map.
    pending.m_tmpEquipMap[9].m_infoId = "axe";
    EXPECT_NE(Creator::getUploadFirstRoleJson(0, "hero").find(R"("equipMap":{"9":{"infoId":"axe")"),
              std::string::npos);
}

TEST_F(RecordBodiesTest, wholeCharacterIsLeftOutWhenUnknown) {
    // An unknown id must not create an empty character: the body has the id and no charData at
    // all.
    EXPECT_EQ(Creator::getCharDataJson(7), R"({"id":"7"})");
    record.m_characterDataMap[7].m_infoId = "hero";
    EXPECT_EQ(Creator::getCharDataJson(7).find(R"({"id":"7","charData":{"infoId":"hero")"), 0u);
}

TEST_F(RecordBodiesTest, enteringAStageNamesItsLineup) {
    record.m_curAidId = {3, -1, -1};
    // Each kind of stage keeps its own lineup, and places holding -1 are sent as they are.
    record.m_curRoleIdMap[StageType::Normal] = {1, 2, -1};
    record.m_curRoleIdMap[StageType::RoleHistory] = {5, -1, -1};
    record.m_curRoleIdMap[StageType::PveDuel] = {6, 7, 8};
    record.setCurRoleHistoryInfoId("hero");
    session.setPrechooseItemId("potion");
    // A hard stage has no lineup of its own and uses the one for Normal, type "0". The stage name
    // does not matter for that choice.
    EXPECT_EQ(Creator::getEnterStageJson("s1", "hard", false),
              R"({"stageName":"s1","stageType":"hard","isTeamFight":false,"aidId":[3,-1,-1],)"
              R"("roleIdType":"0","roleId":[1,2,-1],"itemId":"potion"})");
    // A history stage sends its own lineup, type "15", and adds the historyRoleId, which the hard
    // stage leaves out although it is set.
    EXPECT_EQ(Creator::getEnterStageJson("h1", "history", true),
              R"({"stageName":"h1","stageType":"history","isTeamFight":true,"aidId":[3,-1,-1],)"
              R"("historyRoleId":"hero","roleIdType":"15","roleId":[5,-1,-1],"itemId":"potion"})");
    EXPECT_NE(Creator::getEnterStageJson("d1", "pveDuel", true).find(R"("roleIdType":"13","roleId":[6,7,8])"),
              std::string::npos);
}

TEST_F(RecordBodiesTest, reportsNameTheKindOfStage) {
    record.setCurRoleHistoryInfoId("hero");
    // The history id is set for the whole table but appears only in the RoleHistory row. The
    // prologue has no name of its own and is reported as normal.
    for (const auto& [type, expected] : std::vector<std::pair<StageType, std::string>>{
             {StageType::Normal, R"({"stageType":"normal","stageName":"s1"})"},
             {StageType::TeamRaid, R"({"stageType":"teamRaid","stageName":"s1"})"},
             {StageType::ExpRaid, R"({"stageType":"expRaid","stageName":"s1"})"},
             {StageType::CoinRaid, R"({"stageType":"coinRaid","stageName":"s1"})"},
             {StageType::CoinStage, R"({"stageType":"coin","stageName":"s1"})"},
             {StageType::Wanted, R"({"stageType":"wanted","stageName":"s1"})"},
             {StageType::RoleHistory, R"({"historyRoleId":"hero","stageType":"history","stageName":"s1"})"},
             {StageType::Prologue, R"({"stageType":"normal","stageName":"s1"})"}}) {
        fight(type, "s1");
        EXPECT_EQ(Creator::getStagePreWinReportJson(), expected);
    }
    // Set after the table, because hard difficulty changes the report of a Normal stage: the type
    // becomes hard and the name gets the ending _Hard.
    StageRecordManager::getInstance()->setCurSectionDif(SectionDifficulty::Hard);
    fight(StageType::Normal, "s1");
    EXPECT_EQ(Creator::getStagePreWinReportJson(), R"({"stageType":"hard","stageName":"s1_Hard"})");
}

// The part that the win, success and wanted reports have in common. It ends with a comma, so
// another member has to follow it.
constexpr char kThings[] =
    R"("policyMap":{"4":{"infoId":"chart","id":-1,"level":1}},"policySn":5,)"
    R"("materialMap":{"ore":1},"itemMap":{"potion":2},"fragmentMap":{"half":3},"ownPetGemMap":{"ruby":4},)";

TEST_F(RecordBodiesTest, winReportTakesThePendingMoney) {
    fight(StageType::Normal, "s1");
    rewardsWait();
    session.m_killEnemyTypeCounts["wolf"] = 3;
    // A first pass with three stars is what puts talent_incPt into the report.
    session.setIsFirstThreeStarPass(true);
    WaitingProgress::change().m_tmpCacheStatisticsMap["deaths"] = 1;
    record.m_guideStatusMap["first"] = true;
    const std::string rest = std::string(R"("curUnlockSkillIdx":0,)") + kThings +
                             R"("ownExtraItemMap":{"extra":5},"ownTreasureBoxMap":{"box":6},"ownPetExp":7,)"
                             R"("stageType":"normal","stageName":"s1","stars":3,"killEnemys":{"wolf":3},)"
                             R"("talent_incPt":1,"statisMap":{"deaths":1},"guideStatusMap":{"first":true}})";
    // Building this report is not a plain read: it writes the 120 gold and sets the pending amount
    // to 0. A second call leaves the gold member out and repeats everything else, so the text must
    // be built once and kept if it is to be sent again.
    EXPECT_EQ(Creator::getStageWinReportJson(3), R"({"gold":120,)" + rest);
    EXPECT_EQ(pending.m_tmpGold, 0);
    EXPECT_EQ(Creator::getStageWinReportJson(3), "{" + rest);
}

TEST_F(RecordBodiesTest, otherResultsKeepThePendingMoney) {
    fight(StageType::Wanted, "s1");
    rewardsWait();
    // An advance of 0 still makes the mission known, so it is reported with a count of 0.
    WaitingProgress::change().m_dayMissions.noteAdvance("dm1", {.m_type = 800001}, 0);
    // The three closing braces end the mission, the mission map and the whole body, so this text
    // must stand last.
    const std::string progress =
        R"("dayMissionMap":{"dm1":{"type":800001,"percent":0.0,"processCount":0,"isComplete":false,)"
        R"("isClaimed":false}}})";
    // The success report writes normal even though a wanted stage is being fought. It also leaves
    // out the treasure boxes, which the win report includes.
    EXPECT_EQ(Creator::getStageSuccessJson(6),
              std::string(R"({"energy":6,"gold":120,"curUnlockSkillIdx":0,)") + kThings +
                  R"("ownPetExp":7,"ownExtraItemMap":{"extra":5},"recordInfos":{},"maxSectionIdx":0,)"
                  R"("maxHardSectionIdx":0,"stageType":"normal","stageName":"s1",)" +
                  progress);
    // The gold is still 120 after the report above, so neither builder takes it.
    EXPECT_EQ(Creator::getWantedResultJson("w1"), std::string(R"({"wantedId":"w1","gold":120,)") + kThings +
                                                      R"("ownExtraItemMap":{"extra":5},"ownPetExp":7,)" +
                                                      progress);
}

TEST_F(RecordBodiesTest, lostAndSweptStages) {
    EXPECT_EQ(Creator::getStageLoseReportJson(), "{}");
    WaitingProgress::change().m_tmpCacheStatisticsMap["deaths"] = 1;
    EXPECT_EQ(Creator::getStageLoseReportJson(), R"({"statisMap":{"deaths":1}})");
    // The sweep sends the energy and copper handed in as arguments. It writes historyRoleId even
    // when that is empty, and leaves out the statistics that are still waiting.
    EXPECT_EQ(Creator::getSweepStageJson("s1", 2, 12, {{"r1", 2}}, 500),
              R"({"energy":12,"stageName":"s1","sweepTimes":2,"rewardIds":{"r1":2},"copper":500,)"
              R"("historyRoleId":""})");
}

TEST_F(RecordBodiesTest, duelAndTower) {
    // The duel level is the key of the stage map, so it must match the entry 2 filled below. The
    // boss is taken from that stage's list.
    record.setCurDuelLevel(2);
    record.setCurDuelCharInstanceId(7);
    record.m_pveDuelCharDataMap[7] = {7, 80, 10};
    PveDuelBossData boss;
    boss.infoId = "boss";
    boss.bossLeftHp = 50;
    boss.BossLevel = 9;
    record.m_pveDuelStageDataMap[2].bossDataList = {boss};
    // Winning and losing send the same body; the result is told by the builder's caller, not by
    // the text.
    const char* duel =
        R"({"BossInfoId":"boss","BossLeftHp":50,"BossLevel":9,)"
        R"("pveDuelCharDataMap":{"7":{"id":7,"leftHp":80,"leftSp":10}},"curDuelCharInstanceId":7})";
    EXPECT_EQ(Creator::getPveDuelWinJson(), duel);
    EXPECT_EQ(Creator::getPveDuelLoseJson(), duel);

    record.m_curTowerParams.resize(1);
    // One floor with one role left at its defaults: role index -1, free to be chosen, and health
    // at 1.0.
    record.m_curTowerParams[0].rolePram.resize(1);
    EXPECT_EQ(Creator::getEnterTowerFightJson(),
              R"({"rcTowerParam":[{"tpFloorIdx":0,"tpRoleIdx":0,"tpRoleParam":)"
              R"([{"trpRoleIdx":-1,"trpIsCanChooseRole":true,"trpHpPercent":1.0}]}]})");
}

TEST_F(RecordBodiesTest, formations) {
    EXPECT_EQ(Creator::getUnlockPolicyJson(), R"({"policyMap":{},"policySn":-1})");

    CharacterData hero;
    hero.m_saveInstanceId = 7;
    // Just the second of three content maps is filled. The others are sent as empty objects, since
    // position tells the server which formation is meant.
    hero.m_savePolicyContentDataMaps[1] = {{2, 30}};
    hero.m_policyColorNums = {1, 2, 3, 4};
    record.m_saveCurActiveSetIds[0] = {"set"};
    EXPECT_EQ(Creator::getPolicyMapDataJson(hero),
              R"({"id":"7","policyContentMaps":[{"policyContentMap":{}},{"policyContentMap":{"2":30}},)"
              R"({"policyContentMap":{}}],"curUsePolicyId":[0,0,0],"policyColorNums":[1,2,3,4],)"
              R"("curPolicyIdxs":0,"curPolicyActiveSetVec":[{"PolicyActiveList":["set"]},)"
              R"({"PolicyActiveList":[]},{"PolicyActiveList":[]}]})");

    record.m_curRoleIdMap[StageType::TeamRaid] = {7, -1, -1};
    PolicyMgr::getInstance()->m_policyColorNums[1] = {1, 0, 0, 2};
    // This version reads the colours and maps from PolicyMgr, not from a character. The map is
    // filled with 10 before 0 but written in key order.
    PolicyMgr::getInstance()->m_policyMaps[2] = {{10, 31}, {0, 7}};
    EXPECT_EQ(
        Creator::getPolicyMapDataJsonV3(StageType::TeamRaid),
        R"({"aidId":[-1,-1,-1],"roleIdType":"4","roleId":[7,-1,-1],)"
        R"("policy_color_nums":[[0,0,0,0],[1,0,0,2],[0,0,0,0]],"policy_maps":[{},{},{"0":7,"10":31}]})");
}

TEST_F(RecordBodiesTest, shopsKnowWhereThePlayerBuys) {
    WebServers::getInstance()->setAccountName("ann#11");
    // The store channel is asked for and not written out, as it depends on the build.
    const std::string store = StoreMgr::getInstance()->getStoreChannel();
    // Two channels appear here: the platform's own, c9, and the one handed in, c1. The user id is
    // the account name and the server id is text.
    EXPECT_EQ(
        Creator::getJsonOfShopChannelId("c1"),
        R"({"store_channel":")" + store +
            R"(","platChannel":"c9","channel_id":"c1","aso_endfix":"gold","serverId":"-1","userId":"ann#11",)"
            R"("device_info":")" +
            getDeviceInfo() + "\"}");
    // Here user and server come from the arguments, and the server id is a number.
    EXPECT_EQ(Creator::getCheckPayJson("ann", 12, "o1"),
              R"({"user_id":"ann","server_id":12,"order_id":"o1","store_channel":")" + store + "\"}");
}

}  // namespace
}  // namespace Orvanta
