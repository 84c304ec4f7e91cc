/*
 * Checks how a whole record from the server is taken into the game by coverRecord and
 * replaceRecord, and how checkRecordError finds things missing from one. A test usually feeds one
 * or more JSON replies and then compares the record and the managers beside it. The replies within
 * a test work on the same state, so a later one often shows what an earlier one has left behind.
 * coverRecord keeps characters that a reply does not name, whereas replaceRecord drops entries
 * that the server no longer has. After resetLoginState() the next record counts as the first of a
 * login.
 */
#include "app/platform/channels/ThirdPlugin.h"
#include "core/audio/AudioManager.h"
#include "features/activities/missions/DayMissionManager.h"
#include "record/AccountObservable.h"
#include "record/RecordHelper.h"
#include "record/json/JsonTexts.h"
#include "record/json/parsers/ReplyTest.h"
#include "record/json/parsers/ServerRecordSteps.h"
#include "record/storage/OnlineLocalStorage.h"
#include "record/types/FirstChargeData.h"
#include "record/types/FulikaData.h"
#include "record/types/PetData.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/RaidTeammateData.h"
#include "record/types/RepairErrorInfo.h"
#include "record/types/RoleHistoryStageData.h"
#include "record/types/ServerCardData.h"
#include "record/types/SevenDaySignData.h"
#include "record/types/SevenDayTargetData.h"
#include "record/types/ShenqiData.h"
#include "record/types/StudyRoomData.h"
#include "record/types/SystemBroadcastData.h"
#include "record/types/TowerParam.h"
#include "server/WebServers.h"

namespace Orvanta {
namespace {

class ServerRecordTest : public ReplyTest {};

TEST_F(ServerRecordTest, itsPartsAreAppliedInTheOrderInWhichTheyBuildOnEachOther) {
    std::vector<std::string> calls;
    RecordSteps steps = serverRecordSteps();
    for (RecordStep& step : steps) {
        // Wraps each step so that it notes its name and then does its work. The old function is
        // captured by value before the assignment; calling step.apply from inside would call the
        // wrapper itself without end.
        step.apply = [&calls, name = step.name, apply = step.apply](JsonValue& value,
                                                                    JsonAllocator& allocator) {
            calls.push_back(name);
            apply(value, allocator);
        };
    }
    // The reply is empty, yet the names are expected in the list, so steps have to run whether or
    // not their member is there.
    JsonDocument reply = parsed("{}");
    applySteps(steps, reply, reply.GetAllocator());

    // Not a full list of steps but a sequence that must be found in this order, with others
    // allowed in between. characterEntMap has to come before curRoleIdMap and charPropsMap, for
    // instance, because those are matched against the characters the player has. maxTeamRaidTimes
    // and card_map stand here twice, since two steps bear each name.
    const std::vector<std::string> expected{"record_id",
                                            "chargeUserCount",
                                            "serverCurTime",
                                            "teamLevel",
                                            "curAidId",
                                            "curItemId",
                                            "characterEntSn",
                                            "card_map",
                                            "statistics_maxCharPower",
                                            "maxTeamRaidTimes",
                                            "maxTeamRaidTimes",
                                            "characterEntMap",
                                            "equipMap",
                                            "fragmentMap",
                                            "guideStatusMap",
                                            "achMap",
                                            "curSectionStatus",
                                            "recordInfos",
                                            "activityMap",
                                            "curRoleIdMap",
                                            "charPropsMap",
                                            "policyProps",
                                            "rcTowerParam",
                                            "curPolicyActiveSetVec",
                                            "createRecordTime",
                                            "pvpCharMap",
                                            "rcTowerSweepStartFloor",
                                            "data_ab",
                                            "talent",
                                            "dayMissionMap",
                                            "DhammaManager",
                                            "sections_rd",
                                            "configData",
                                            "duelData",
                                            "duelist",
                                            "reduce",
                                            "card_map",
                                            "carnival",
                                            "assistant",
                                            "enableGameInitRelogin",
                                            "gift",
                                            "UserTitle",
                                            "policy",
                                            "box_reward",
                                            "showPlayers",
                                            "ownExtraItemMap",
                                            "ysdkSaveReceipt",
                                            "soul",
                                            "charge_item_time_map",
                                            "activitylink",
                                            "shareInfo",
                                            "observers",
                                            "nextFreeLimitGachaTime"};
    auto call = calls.begin();
    for (const std::string& name : expected) {
        // The search goes on from the entry after the last match, so a step that ran too early is
        // not found, and the second card_map needs a call of its own.
        call = std::find(call, calls.end(), name);
        ASSERT_NE(call, calls.end()) << name;
        ++call;
    }
}

TEST_F(ServerRecordTest, whatItDoesNotNameStaysOrHasItsMeaning) {
    // Old values for fields that the next reply, with nothing but gold, leaves out. The checks
    // below show two outcomes: some stay, such as the energy of 77 and the items, while for others
    // a missing key has a meaning, such as no fragments, no winning streak and chat allowed.
    record.m_saveEnergy = 77;
    record.firstAttr_ownFragmentMap["shard"] = 2;
    record.m_ownTreasureBoxMap["box"] = 2;
    record.firstAttr_ownItemMap["potion"] = 2;
    record.setPvpContinueWin(4);
    record.setIsForbidChat(true);
    record.setDiscountChargeEntTime(9);
    record.setHaveLimitTimeCharge(true);
    StageRecordManager::getInstance()->setCurSectionDif(SectionDifficulty::Hard);
    JsonParser::coverRecord(R"({"gold":120})");
    EXPECT_EQ(record.m_saveGold, 120);
    EXPECT_EQ(record.m_saveEnergy, 77);
    EXPECT_TRUE(record.firstAttr_ownFragmentMap.empty());
    EXPECT_TRUE(record.m_ownTreasureBoxMap.empty());
    EXPECT_EQ(record.firstAttr_ownItemMap.at("potion"), 2);
    EXPECT_EQ(record.getPvpContinueWin(), 0);
    EXPECT_FALSE(record.getIsForbidChat());
    EXPECT_EQ(record.getDiscountChargeEntTime(), 9);
    EXPECT_TRUE(record.getHaveLimitTimeCharge());
    EXPECT_EQ(StageRecordManager::getInstance()->getCurSectionDif(), SectionDifficulty::Normal);

    // Here the objects are present but lack members, which differs from a missing object: reduce
    // without its reduceTime gives -1, where the first reply without reduce left the 9.
    // haveLimitTimeCharge counts as false because it is the number 1 and not true.
    JsonParser::coverRecord(
        R"({"limitTimeCharge":{"haveLimitTimeCharge":1},"curSectionStatus":2,"reduce":{}})");
    EXPECT_FALSE(record.getHaveLimitTimeCharge());
    EXPECT_EQ(record.getLimitTimeChargeEndTime(), -1);
    EXPECT_EQ(record.getDiscountChargeEntTime(), -1);
}

TEST_F(ServerRecordTest, itPatchesEntitiesAndDropsNone) {
    // Powers are applied once the characters are in place: 3 gets its 90, and 99, who is not in
    // the record, gets no entry. A policy set may be written as an object with PolicyActiveList or
    // as a bare list; both forms are used here.
    JsonParser::coverRecord(R"({"characterEntMap":{"3":{"id":3,"level":5,"infoId":"hero"},"8":{"id":8}},)"
                            R"("charPropsMap":{"3":{"power":90},"99":{"power":1}},)"
                            R"("curPolicyActiveSetVec":[{"PolicyActiveList":["a"]},["b","c"]]})");
    // Names only the level of character 3 and only the first policy set. The infoId and power of
    // 3, character 8 and the second set, b and c, must survive this.
    JsonParser::coverRecord(R"({"characterEntMap":{"3":{"level":6}},"curPolicyActiveSetVec":[["d"]]})");
    ASSERT_EQ(record.m_characterDataMap.size(), 2u);
    EXPECT_EQ(record.m_characterDataMap[3].m_infoId, "hero");
    EXPECT_EQ(record.m_characterDataMap[3].m_saveLevel, 6);
    EXPECT_EQ(record.m_characterDataMap[3].m_power, 90);
    EXPECT_EQ(record.m_saveCurActiveSetIds[0], (std::list<std::string>{"d"}));
    EXPECT_EQ(record.m_saveCurActiveSetIds[1], (std::list<std::string>{"b", "c"}));
}

TEST_F(ServerRecordTest, theMainTeamIsNeverEmptyWhileThereIsSomeone) {
    const std::string characters = R"("characterEntMap":{"3":{"id":3},"8":{"id":8}},)";
    // The first case has to stay first: characters are kept from reply to reply, so only there is
    // nobody available. In the others an id that is not the player's, 4, becomes -1, while 8 keeps
    // its place. If nobody is left, character 3 is put in front: [4,-1,-1] turns into [3,-1,-1].
    for (auto [reply, lineup] : std::vector<std::pair<std::string, std::vector<int>>>{
             {R"({"curRoleIdMap":{"0":{"roleIdList":[-1,-1,-1]}}})", {-1, -1, -1}},
             {"{" + characters + R"("curRoleIdMap":{"0":{"roleIdList":[-1,-1,8]}}})", {-1, -1, 8}},
             {"{" + characters + R"("curRoleIdMap":{"0":{"roleIdList":[4,8,-1]}}})", {-1, 8, -1}},
             {"{" + characters + R"("curRoleIdMap":{"0":{"roleIdList":[4,-1,-1]}}})", {3, -1, -1}},
             {"{" + characters + R"("curRoleIdMap":{"0":{"roleIdList":[-1,-1,-1]}}})", {3, -1, -1}}}) {
        JsonParser::coverRecord(reply);
        EXPECT_EQ(record.getCurRoleIds(StageType::Normal), lineup) << reply;
    }
}

TEST_F(ServerRecordTest, aidsTakeTheirThreeSlots) {
    // Four ids arrive for an array of three, so the last one, 11, must be dropped.
    JsonParser::coverRecord(R"({"curAidId":[5,7,9,11]})");
    EXPECT_EQ(record.m_curAidId, (std::array{5, 7, 9}));
}

TEST_F(ServerRecordTest, chestsOfChaptersAreTold) {
    StageRecordManager& stages = *StageRecordManager::getInstance();
    // With normal alone nothing is taken, so chapter 1 keeps its zeros. The next reply has normal
    // and hard together, and then both count.
    JsonParser::coverRecord(R"({"sections_reward":{"normal":{"1":true}}})");
    EXPECT_EQ(stages.getSectionTotalRewardStatus(1), (std::array{0, 0}));
    JsonParser::coverRecord(
        R"({"sections_rd":{"3":{"box_status":[1,2]}},"sections_reward":{"normal":{"1":true},"hard":{"1":true,"2":true}}})");
    // Two states were sent; the other four of the six are 0.
    EXPECT_EQ(stages.getSectionRewardStatus(3), (std::array{1, 2, 0, 0, 0, 0}));
    EXPECT_EQ(stages.getSectionTotalRewardStatus(1), (std::array{1, 1}));
    // The first number is for normal and the second for hard; chapter 2 was named under hard only.
    EXPECT_EQ(stages.getSectionTotalRewardStatus(2), (std::array{0, 1}));
}

TEST_F(ServerRecordTest, listenersHearOfEachRecordButNotOfABrokenOne) {
    struct Listener : IAccountObserver {
        void OBS_OnRecoardLoaded() override { ++calls; }
        int calls = 0;
    } listener;
    AccountObservable::getInstance()->AddObserver(&listener);
    // An empty list parses, so it counts as a record just as the empty object does, while the text
    // that ends too early does not. That makes two calls for three replies.
    for (const char* reply : {"{}", "{", "[]"}) JsonParser::coverRecord(reply);
    // The listener lives on the stack of this test and must not stay registered after it.
    AccountObservable::getInstance()->RemoveObserver(&listener);
    EXPECT_EQ(listener.calls, 2);
}

// The settings of the device, the chat and the tutorial.
TEST_F(ServerRecordTest, onlyTheFirstRecordOfALoginBeginsASession) {
    const auto settings = [] { return OnlineLocalStorage::getInstance(); };
    const auto difficulty = [] { return StageRecordManager::getInstance()->getCurSectionDif(); };
    // A setting from before the login. The first record clears it and also stores its own
    // curItemId, which is why cur_prefight_item is there afterwards while former falls back to the
    // default 0.
    settings()->SetValueT("former", 1, false);
    JsonParser::coverRecord(R"({"curItemId":"potion","guideStatusMap":{"guide_out_hard":true}})");
    EXPECT_EQ(settings()->GetInt("former", 0), 0);
    EXPECT_EQ(settings()->GetString("cur_prefight_item", ""), "potion");
    EXPECT_EQ(difficulty(), SectionDifficulty::Hard);

    settings()->SetValueT("new", 1, false);
    // The second record of the same login. It leaves the new setting alone, and the difficulty
    // goes back to Normal, although guide_out_hard was true in the record before.
    JsonParser::coverRecord("{}");
    EXPECT_EQ(settings()->GetInt("new", 0), 1);
    EXPECT_EQ(difficulty(), SectionDifficulty::Normal);

    // From here the next record is a first one again, so it clears the settings. Music is switched
    // off beforehand to show that such a record also turns it back on.
    JsonParser::resetLoginState();
    AudioManager::getInstance()->Setting_enableMusic(false);
    JsonParser::coverRecord("{}");
    EXPECT_EQ(settings()->GetInt("new", 0), 0);
    EXPECT_TRUE(AudioManager::getInstance()->isBgEnable());
}

TEST_F(ServerRecordTest, eachLoginStartsWithoutWhatWasThereBefore) {
    const auto login = [](const char* account, const char* reply) {
        JsonParser::resetLoginState();
        WebServers::getInstance()->setAccountName(account);
        JsonParser::coverRecord(reply);
    };
    // Runs twice: ann logs in again as herself, then bob comes after ann. Both times nothing of
    // the first reply may be left.
    for (const char* next : {"ann", "bob"}) {
        SCOPED_TRACE(next);
        login("ann", R"({"firstRoleId":1,"characterEntMap":{"1":{"id":1}},"itemMap":{"potion":3},)"
                     R"("recordInfos":{"stage7":{"stageName":"stage7"}},"activityMap":{"feast":{}}})");
        EXPECT_TRUE(StageRecordManager::getInstance()->checkStageIsUnlock("stage7"));
        // This gold goes through the helper and not straight into the record. Syncing after the
        // second login must not bring the 50 back, hence the 0 expected below.
        RecordHelper::getInstance()->changeGold(50);
        // Not part of either reply, and expected to be still false after the second login, unlike
        // the other things checked.
        GameRecord::getInstance()->setIsOpenAntiAddiction(false);

        login(next, R"({"firstRoleId":2,"characterEntMap":{"2":{"id":2}}})");
        RecordHelper::getInstance()->syncWithGameRecord();
        const GameRecord& second = *GameRecord::getInstance();
        EXPECT_EQ(second.m_characterDataMap.size(), 1u);
        // The reply names no team, so the first place goes to the only character, 2, who is also
        // its firstRoleId.
        EXPECT_EQ(second.getCurRoleId(StageType::Normal, 0), 2);
        EXPECT_EQ(second.getItemInfoItemCount("potion"), 0);
        EXPECT_EQ(second.m_saveGold, 0);
        EXPECT_FALSE(second.getIsOpenAntiAddiction());
        EXPECT_TRUE(ActivityRecord::getInstance()->m_activityContainer.empty());
        EXPECT_FALSE(StageRecordManager::getInstance()->checkStageIsUnlock("stage7"));
        EXPECT_TRUE(StageRecordManager::getInstance()->checkStageIsUnlock("stage1"));
    }
    // forget() in the fixture does not clear the account name, so it is emptied here for the tests
    // that follow.
    login("", "{}");
}

TEST_F(ServerRecordTest, thePublisherHearsOfNewPlayersOnly) {
    struct Listener : ThirdPlugin {
        bool submitExtraData(const std::string&) override { return ++calls > 0; }
        int calls = 0;
    };
    // What counts is the server's time less the time when the record was made: 1000 - 995 = 5 is
    // new enough to report, 1010 - 995 = 15 is not. A creation time of 0 is not reported either.
    for (auto [reply, reports] :
         std::vector<std::pair<const char*, int>>{{R"({"serverCurTime":1000,"createRecordTime":995})", 1},
                                                  {R"({"serverCurTime":1010,"createRecordTime":995})", 0},
                                                  {R"({"createRecordTime":0})", 0}}) {
        auto listener = std::make_unique<Listener>();
        // Taken before the move below. Only the pointer moves, not the listener, so the count can
        // still be read here until another setInstance() replaces it.
        const int& calls = listener->calls;
        ThirdPlugin::setInstance(std::move(listener));
        JsonParser::coverRecord(reply);
        EXPECT_EQ(calls, reports) << reply;
    }
    // Lets go of the last listener so that later tests do not report to it.
    ThirdPlugin::setInstance(nullptr);
}

TEST_F(ServerRecordTest, charactersWhoseThingsAreMissingAreReported) {
    const auto errors = [](const std::string& reply) {
        std::vector<RepairErrorInfo> found;
        JsonParser::checkRecordError(reply, found);
        std::string text;
        for (const RepairErrorInfo& error : found) text += error.tp + error.err_info + " ";
        return text;
    };
    const std::string characters = R"("characterEntMap":{"2":{"id":2,"equipMap":{"0":40,"1":41}},)"
                                   R"("5":{"id":5,"policyContentMaps":[{},{"policyContentMap":{"1":6}}]}})";
    EXPECT_EQ(errors("{" + characters + "}"), "equip2 policy5 ");
    // Piece 40 is there now but 41 still is not, so the report for character 2 stays. Findings are
    // per character and not per piece: with both pieces missing there was only one above, too.
    EXPECT_EQ(errors("{" + characters + R"(,"equipMap":{"40":{}}})"), "equip2 policy5 ");
    EXPECT_EQ(errors("{" + characters + R"(,"equipMap":{"40":{},"41":{}},"policyEntMap":{"6":{}}})"), "");
    // The closing brace is missing. A reply that cannot be parsed gives no findings, rather than
    // reporting everything as missing.
    EXPECT_EQ(errors("{" + characters), "");
}

TEST_F(ServerRecordTest, eachNumberComesFromItsOwnKey) {
    // Take the pairs from here and not from the likeness of names, since key and member can
    // differ: pvpWinningStreak fills m_PvpContinueWin, and changedRecordName fills
    // m_ChangedPlayerName.
    const std::vector<std::pair<std::string, int GameRecord::*>> numbers{
        {"chargeUserCount", &GameRecord::m_ServerUserChargeCount},
        {"energy", &GameRecord::m_saveEnergy},
        {"gold", &GameRecord::m_saveGold},
        {"copper", &GameRecord::m_saveCopper},
        {"teamExp", &GameRecord::m_teamExp},
        {"curUnlockSkillIdx", &GameRecord::m_CurSkillUnlockIdx},
        {"changedRecordName", &GameRecord::m_ChangedPlayerName},
        {"characterEntSn", &GameRecord::m_SaveCharacterDataInstanceSn},
        {"aidEntSn", &GameRecord::m_SaveAidEntDataInstanceSn},
        {"policyEntSn", &GameRecord::m_SavePolicyEntDataInstanceSn},
        {"forgeEntSn", &GameRecord::m_SaveForgeEntDataInstanceSn},
        {"equipSn", &GameRecord::m_SaveEquipDataInstanceSn},
        {"policySn", &GameRecord::m_SavePolicyDataInstanceSn},
        {"firstRoleId", &GameRecord::m_FirstRoleId},
        {"vipLev", &GameRecord::m_VipLev},
        {"vipExp", &GameRecord::m_VipExp},
        {"statistics_maxCharPower", &GameRecord::statistics_maxCharPower},
        {"statistics_maxCharLevel", &GameRecord::statistics_maxCharLevel},
        {"statistics_perfectPassStageTime", &GameRecord::statistics_perfectPassStageTime},
        {"statistics_forgeSuccessTimes", &GameRecord::statistics_forgeSuccessTimes},
        {"statistics_reinforceTimes", &GameRecord::statistics_reinforceTimes},
        {"statistics_reinforceMaxLevel", &GameRecord::statistics_reinforceMaxLevel},
        {"statistics_totalCostCopper", &GameRecord::statistics_totalCostCopper},
        {"statistics_totalCostGold", &GameRecord::statistics_totalCostGold},
        {"statistics_killEnemyNum", &GameRecord::statistics_killEnemyNum},
        {"statistics_findTreasureTimes", &GameRecord::statistics_findTreasureTimes},
        {"statistics_deadTimes", &GameRecord::statistics_deadTimes},
        {"statistics_rebornTimes", &GameRecord::statistics_rebornTimes},
        {"statistics_policyColorMaxTimes", &GameRecord::statistics_policyColorMaxTimes},
        {"statistics_normalGatyaTimes", &GameRecord::statistics_normalGatyaTimes},
        {"statistics_rareGatyaTimes", &GameRecord::statistics_rareGatyaTimes},
        {"statistics_chargeTimes", &GameRecord::statistics_chargeTimes},
        {"statistics_duelPassedTimes", &GameRecord::statistics_duelPassedTimes},
        {"statistics_worldBossKillTimes", &GameRecord::statistics_worldBossKillTimes},
        {"curCoinStageEnterTimes", &GameRecord::m_SC_CurCoinStageEnterTimes},
        {"maxCoinStageEnterTimes", &GameRecord::m_SC_MaxCoinStageEnterTimes},
        {"curJYStageEnterTimes", &GameRecord::m_SC_CurJYStageEnterTimes},
        {"maxTeamRaidTimes", &GameRecord::m_SC_MaxJYStageEnterTimes},
        {"curJYStageResetTimes", &GameRecord::m_SC_CurJYStageResetTimes},
        {"maxJYStageResetTimes", &GameRecord::m_SC_MaxJYStageResetTimes},
        {"curCoinStageResetTimes", &GameRecord::m_SC_CurCoinStageResetTimes},
        {"maxCoinStageResetTimes", &GameRecord::m_SC_MaxCoinStageResetTimes},
        {"curTTStageResetTimes", &GameRecord::m_SC_CurTTStageResetTimes},
        {"maxTTStageResetTimes", &GameRecord::m_SC_MaxTTStageResetTimes},
        {"teamRaidEnterTimes", &GameRecord::m_SC_CurTeamRaidEnterTimes},
        {"coinRaidEnterTimes", &GameRecord::m_SC_CurCoinRaidEnterTimes},
        {"maxCoinRaidTimes", &GameRecord::m_SC_MaxCoinRaidEnterTimes},
        {"expRaidEnterTimes", &GameRecord::m_SC_CurExpRaidEnterTimes},
        {"maxExpRaidTimes", &GameRecord::m_SC_MaxExpRaidEnterTimes},
        {"nextCoinRaidEnterTime", &GameRecord::m_NextCoinRaidEnterTime},
        {"nextExpRaidEnterTime", &GameRecord::m_NextExpRaidEnterTime},
        {"curEnergyBuyTimes", &GameRecord::m_SC_CurEnergyBuyTimes},
        {"maxEnergyBuyTimes", &GameRecord::m_SC_MaxEnergyBuyTimes},
        {"curRebornFreeTimes", &GameRecord::m_SC_CurFreeRebornTimes},
        {"maxRebornFreeTimes", &GameRecord::m_SC_MaxFreeRebornTimes},
        {"curPvpEnterTimes", &GameRecord::m_SC_CurPvpEnterTimes},
        {"maxPvpEnterTimes", &GameRecord::m_SC_MaxPvpEnterTimes},
        {"curStudyTimes", &GameRecord::m_SC_CurStudyTimes},
        {"maxStudyTimes", &GameRecord::m_SC_MaxStudyTimes},
        {"curSkillPoint", &GameRecord::m_SC_CurSkillPoint},
        {"maxSkillPoint", &GameRecord::m_SC_MaxSkillPoint},
        {"curSkillPointBuyTimes", &GameRecord::m_SC_CurSkillPointBuyTimes},
        {"maxSkillPointBuyTimes", &GameRecord::m_SC_MaxSkillPointBuyTimes},
        {"nextPvpCanEnterTime", &GameRecord::m_nextPvpCanEnterTime},
        {"saveSignInDays", &GameRecord::m_SaveSignInDays},
        {"curTotalPlayTime", &GameRecord::m_TotalPlayTimeOneDay},
        {"pvpWinningStreak", &GameRecord::m_PvpContinueWin},
        {"growthMoney", &GameRecord::m_GrowthMoney},
        {"rcTowerFightCnt", &GameRecord::m_TowerFightCnt},
        {"rcTowerMaxPassedFloorIdx", &GameRecord::m_MaxPassedFloorIdx},
        {"curRankHighestLev", &GameRecord::m_CurRankHighestLev},
        {"maxEnterFortTimes", &GameRecord::m_SC_MaxEnterFortTimes},
        {"teamLevel", &GameRecord::m_teamLevel},
        {"pvpCoin", &GameRecord::m_PvpCoin},
    };
    constexpr int kFirst = 1000;
    std::string text;
    int value = kFirst;
    // Each key gets a number of its own, counted in list order: chargeUserCount 1000, energy 1001,
    // gold 1002. If a key were read into the wrong member, the number found there would tell which
    // key it was. The text begins with a comma, which substr(1) cuts off below.
    for (const auto& [key, member] : numbers) text += ",\"" + key + "\":" + std::to_string(value++);
    JsonParser::coverRecord("{" + text.substr(1) + "}");
    value = kFirst;
    for (const auto& [key, member] : numbers) EXPECT_EQ(record.*member, value++) << key;
}

TEST_F(ServerRecordTest, eachNumberOfAnObjectComesFromItsOwnKey) {
    // The key alone would not do here: endTime is found in both carnival and sevenDaySignData.
    struct Number {
        const char* object;
        const char* key;
        int GameRecord::*member;
    };
    const std::vector<Number> numbers{
        {"duelData", "pveDuelCoin", &GameRecord::m_PveDuelCoin},
        {"duelData", "curPveDuelResetTimes", &GameRecord::m_CurPveDuelResetTimes},
        {"duelData", "curDuelLevel", &GameRecord::m_CurDuelLevel},
        {"duelData", "curDuelCharInstanceId", &GameRecord::m_CurDuelCharInstanceId},
        {"reduce", "reduceTime", &GameRecord::m_DiscountChargeEntTime},
        {"limitTimeCharge", "limitTimeChargeEndTime", &GameRecord::m_LimitTimeChargeEndTime},
        {"onlineReward", "onlineRewardEndTime", &GameRecord::m_OnlineRewardEndTime},
        {"offlineReward", "offlineCopperNum", &GameRecord::m_OfflineCopperNum},
        {"offlineReward", "offlineExpNum", &GameRecord::m_OfflineExpNum},
        {"offlineReward", "offlineDoubleCopperNum", &GameRecord::m_OfflineDoubleCopperNum},
        {"offlineReward", "offlineDoubleExpNum", &GameRecord::m_OfflineDoubleExpNum},
        {"offlineReward", "offlineGetDoubleCopperCost", &GameRecord::m_OfflineGetDoubleCopperCost},
        {"offlineReward", "offlineGetDoubleExpCost", &GameRecord::m_OfflineGetDoubleExpCost},
        {"sevenDayTargetData", "sevenDayTargetEndTime", &GameRecord::m_sevenDayTargetEndTime},
        {"skillPoints", "lastGetSkillPointTime", &GameRecord::m_LastGetSkillPointTime},
        {"TravelData", "curTravelTimes", &GameRecord::m_CurTravelTimes},
        {"FortData", "curEnterFortTimes", &GameRecord::m_SC_CurEnterFortTimes},
        {"FortData", "fortOpenTime", &GameRecord::m_FortOpenTime},
        {"FortData", "fortCloseTime", &GameRecord::m_FortCloseTime},
        {"FortData", "curSelfFortInspireTimes", &GameRecord::m_CurSelfFortInspireTimes},
        {"FortData", "curGuildFortInspireTimes", &GameRecord::m_CurGuildFortInspireTimes},
        {"charge", "charge_totalPrice", &GameRecord::m_ChargeTotalPrice},
        {"charge", "charge_dayPrice", &GameRecord::m_ChargeDayPrice},
        {"charge", "charge_monthPrice", &GameRecord::m_ChargeMonthPrice},
        {"carnival", "endTime", &GameRecord::m_CarnivalEndTime},
        {"curDayStatis", "curDayShopBuyTimes", &GameRecord::m_curDayShopBuyTimes},
        {"curDayStatis", "curDayEnergyBuyTimes", &GameRecord::m_curDayEnergyBuyTimes},
        {"sevenDaySignData", "endTime", &GameRecord::m_SevenDaySignNextTime},
    };
    constexpr int kFirst = 1000;
    ValueMap reply;
    int value = kFirst;
    for (const Number& number : numbers) {
        // The map is a copy, so it is changed and stored back, and an object seen before keeps its
        // earlier members. The four numbers of duelData are thus 1000 to 1003 in one object,
        // reduceTime gets 1004, and the two endTime keys get 1024 for carnival and 1027 for
        // sevenDaySignData.
        ValueMap object = reply[number.object].asMap();
        object[number.key] = value++;
        reply[number.object] = object;
    }
    JsonParser::coverRecord(JsonCreator::getCustomDictJson(reply));
    value = kFirst;
    for (const Number& number : numbers) EXPECT_EQ(record.*number.member, value++) << number.key;
}

TEST_F(ServerRecordTest, objectsHoldTextsFlagsAndLists) {
    JsonParser::coverRecord(
        R"({"thumbUp": {"user": "u", "guild": "g"}, "FortData": {"isFortOpen": true},
        "limitTimeCharge": {"haveLimitTimeCharge": true, "limitTimeChargeDesc": "d", "limitTimeChargeRewards": "r"},
        "onlineReward": {"onlineRewardIds": "o"}, "card_map": {"7": {"type": 11, "end_time": 5, "buyStatus": 2}},
        "duelData": {"pveDuelStageDataMap": {"2": {"stageId": "s"}}, "pveDuelCharDataMap": {"3": {"leftHp": 4}}},
        "sevenDayTargetData": {"sevenDayTargetStatusMap": {"1": {"targetDataList": [{"num": 6}]}},
                               "finalReward": "f", "hasGetFinalReward": true},
        "roleHistoryDataMap": {"hero": {"storyList": [{"stageId": "h"}]}}, "chargeRewards": {"c": {"money": 6}},
        "carnival": {"data": {"page": {"task": [{"num": 8}]}}, "finalRewardData": {"totalProcess": 9}},
        "systemBroadcast": {"dataMap": {"4": {"msg": "m"}}}, "sevenDaySignData": {"signDatas": [{"rewardId": "w"}]},
        "assistant": {"stage": [{"tmName": "t"}]}, "rcTowerParam": [{"tpFloorIdx": 5}], "petDataList": [{"infoId": "p"}],
        "shenqiDataList": [{"infoId": "a", "slotDataVec": [{"atk": 2}]}]})");
    EXPECT_EQ((std::vector{record.m_CurUserFavorRecordId, record.m_CurGuildFavorRecordId,
                           record.m_LimitTimeChargeDesc, record.m_LimitTimeChargeRewards,
                           record.m_OnlineRewardIds, record.m_sevenDayFinalReward}),
              (std::vector<std::string>{"u", "g", "d", "r", "o", "f"}));
    EXPECT_TRUE(record.m_IsFortOpen && record.m_HaveLimitTimeCharge && record.m_hasGetFinalReward);
    // One entry of card_map fills two maps, one by the text 7 and one by the number 7; its type of
    // 11 is not the key. at() throws when an entry is missing, where [] would quietly add an empty
    // one.
    EXPECT_EQ(record.m_serverCardDataMap.at("7").end_time, 5);
    EXPECT_EQ(record.m_fulikaDataMap.at(7).buyStatus, 2);
    EXPECT_EQ(record.m_pveDuelStageDataMap.at(2).stageId, "s");
    EXPECT_EQ(record.m_pveDuelCharDataMap.at(3).leftHp, 4);
    EXPECT_EQ(record.m_sevenDayTargetStatusMap.at(1).at(0).num, 6);
    EXPECT_EQ(record.m_roleHistoryDataMap.at("hero").at(0).stageId, "h");
    EXPECT_EQ(record.m_firstChargeDataMap.at("c").money, 6);
    EXPECT_EQ(record.m_carnivalInfoDataMap.at("page").task.at(0).num, 8);
    EXPECT_EQ(record.m_carnivalFinalRewardData.totalProcess, 9);
    EXPECT_EQ(record.m_systemBroadcastDataMap.at(4).msg, "m");
    EXPECT_EQ(record.m_sevenDaySignDataVec.at(0).rewardId, "w");
    EXPECT_EQ(record.m_RaidTeammateDataVec.at(0).name, "t");
    EXPECT_EQ(record.m_curTowerParams.at(0).curFloorIdx, 5);
    EXPECT_EQ(record.m_petDataVec.at(0).infoId, "p");
    EXPECT_EQ(record.m_shenqiDataVec.at(0).slotDataVec.at(0).atk, 2);
}

TEST_F(ServerRecordTest, eachCollectionComesFromItsOwnKeyAndLosesWhatTheServerHasLost) {
    const StageRecordManager& stages = *StageRecordManager::getInstance();
    const DayMissionManager& days = *DayMissionManager::getInstance();
    // Whether each has its entry.
    const auto found = [&] {
        // Serves twice: it gives the keys from which the replies below are built, and on each call
        // it looks again at the current state. card_map counts as found when both maps that it
        // fills have the entry.
        return std::vector<std::pair<std::string, bool>>{
            {"characterEntMap", record.m_characterDataMap.contains(1)},
            {"aidEntMap", record.m_aidEntDataMap.contains(1)},
            {"policyEntMap", record.m_policyEntDataMap.contains(1)},
            {"forgeEntMap", record.m_forgeEntDataMap.contains(1)},
            {"equipMap", record.m_equipDataMap.contains(1)},
            {"policyMap", record.m_policyDataMap.contains(1)},
            {"pvpCharMap", record.m_pvpCharMap.contains(1)},
            {"materialMap", record.firstAttr_ownMaterialMap.contains("1")},
            {"itemMap", record.firstAttr_ownItemMap.contains("1")},
            {"fragmentMap", record.firstAttr_ownFragmentMap.contains("1")},
            {"ownTreasureBoxMap", record.m_ownTreasureBoxMap.contains("1")},
            {"ownPetGemMap", record.m_petGemMap.contains("1")},
            {"weekSignInStatusMap", record.m_weekSignInStatusMap.contains(1)},
            {"getSendVipStatusMap", record.m_getSendVipStatusMap.contains(1)},
            {"vipTequanStatusMap", record.m_vipTequanStatusMap.contains(1)},
            {"card_map", record.m_serverCardDataMap.contains("1") && record.m_fulikaDataMap.contains(1)},
            {"chargeRewards", record.m_firstChargeDataMap.contains("1")},
            {"roleHistoryDataMap", record.m_roleHistoryDataMap.contains("1")},
            {"studyRoomDataMap", record.m_studyRoomDataMap.contains(1)},
            {"activityMap", ActivityRecord::getInstance()->m_activityContainer.contains("1")},
            {"dayMissionMap", days.m_dayMissions.contains("1")},
        };
    };
    const auto recordWith = [&](const char* entries) {
        std::string text;
        for (const auto& [key, isThere] : found()) text += ",\"" + key + "\":{" + entries + "}";
        return "{" + text.substr(1) + "}";
    };
    // The order is needed: the first reply puts an entry 1 into each collection, and the second
    // names each as empty and must remove it again.
    for (const auto& [entries, isExpected] : {std::pair{R"("1":1)", true}, {"", false}}) {
        JsonParser::replaceRecord(recordWith(entries));
        for (const auto& [key, isThere] : found()) EXPECT_EQ(isThere, isExpected) << key;
    }

    // The game may be ahead of the server in these.
    for (const char* body : {R"({"guideStatusMap": {"g": true}, "funcUnlockStatusMap": {"8": true},)"
                             R"("recordInfos": {"s": {}}, "maxStageIdx": 15})",
                             R"({"guideStatusMap": {}, "funcUnlockStatusMap": {}, "recordInfos": {}})"}) {
        // The second time the maps are empty and maxStageIdx is missing, yet the checks are the
        // same: progress that the game already has is not taken back, unlike the collections
        // above.
        JsonParser::replaceRecord(body);
        EXPECT_TRUE(record.m_guideStatusMap.contains("g"));
        EXPECT_TRUE(record.m_funcUnlockStatusMap.contains(FuncUIType{8}));
        EXPECT_TRUE(stages.m_stageRecordInfos.contains("s"));
        EXPECT_EQ(stages.m_MaxUnlockStageIdx, 15);
    }
}

TEST_F(ServerRecordTest, aBroadcastIsNewsOnce) {
    // Sends broadcast 1 with the given words; nothing in the reply says how often it was shown.
    const auto take = [](const std::string& words) {
        JsonParser::replaceRecord(R"({"systemBroadcast": {"dataMap": {"1": {"msg": ")" + words + R"("}}}})");
    };
    auto& broadcasts = record.m_systemBroadcastDataMap;
    take("Fair today");
    // Stands for a broadcast already shown once. With the same words the count must stay at 1, but
    // new words under the same number make it news again and set it to 0.
    broadcasts.at(1).shownTimes = 1;
    take("Fair today");
    EXPECT_EQ(broadcasts.at(1).shownTimes, 1);
    take("Fair tomorrow");
    EXPECT_EQ(broadcasts.at(1).shownTimes, 0);
    JsonParser::replaceRecord(R"({"systemBroadcast": {"dataMap": {}}})");
    EXPECT_TRUE(broadcasts.empty());
}

TEST_F(ServerRecordTest, aPieceTakenOffElsewhereIsWornNoLonger) {
    JsonParser::replaceRecord(R"({"characterEntMap": {"1": {"id": 1, "equipMap": {"0": 40, "1": 41}}}})");
    // The character stays, but the equipMap sent is taken as the full list, so one piece is left.
    // Merging it into the old map would leave two.
    JsonParser::replaceRecord(R"({"characterEntMap": {"1": {"id": 1, "equipMap": {"0": 40}}}})");
    EXPECT_EQ(record.m_characterDataMap.at(1).m_saveEquipInstanceIdMap.size(), 1u);
}

TEST_F(ServerRecordTest, itsTimeIsTheServersWhateverTheDevicesClockSays) {
    constexpr int kDay = 86400;
    JsonParser::replaceRecord(R"({"serverCurTime": 900000})");
    // The device's clock goes back a day between the replies. If the first reply's time were
    // carried on with that clock, it would be 900000 - 86400 = 813600; the second reply must win
    // with 900010.
    engine::clock_control::setNow(engine::now() - kDay);
    JsonParser::replaceRecord(R"({"serverCurTime": 900010})");
    EXPECT_EQ(JsonParser::getRecordTime(), 900010);
}

TEST_F(ServerRecordTest, theTimeOfTheLastSignInMayBeMinusOne) {
    // The order matters: 500 is set, a missing key keeps it, and -1 is stored as sent. So -1 must
    // not be taken as a sign that the key is missing.
    for (const auto& [text, time] :
         {std::pair{R"({"lastSignUpTime": 500})", 500}, {"{}", 500}, {R"({"lastSignUpTime": -1})", -1}}) {
        JsonParser::coverRecord(text);
        EXPECT_EQ(record.m_lastSignUpTime, time) << text;
    }
}

}  // namespace
}  // namespace Orvanta
