#include "record/json/parsers/ServerRecordSteps.h"

#include <cstdlib>

#include "app/platform/channels/PublisherRoleData.h"
#include "app/platform/channels/YSDKInterface.h"
#include "app/platform/payment/StoreMgr.h"
#include "app/platform/services/ShareMgr.h"
#include "app/start/GameIniter.h"
#include "battle/ui/sweep/TowerSweepModel.h"
#include "config/OnlineConfig.h"
#include "core/base/FindRecord.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/activities/ForenoticeMgr.h"
#include "features/activities/missions/DayMissionManager.h"
#include "features/activities/missions/MissionManager.h"
#include "features/activities/titles/TitleMgr.h"
#include "features/characters/growth/TalentManager.h"
#include "features/companions/souls/SoulMgr.h"
#include "features/equipment/dhamma/DhammaManager.h"
#include "features/items/ExtraItemMgr.h"
#include "features/policy/PolicyMgr.h"
#include "features/shop/offers/CopperTreeMgr.h"
#include "features/shop/offers/VipGiftManager.h"
#include "features/social/ranks/OnlineFakePlayerMgr.h"
#include "record/AccountObservable.h"
#include "record/FreeDraws.h"
#include "record/GameRecord.h"
#include "record/KeptFormation.h"
#include "record/PlayerScoped.h"
#include "record/StageRecordManager.h"
#include "record/Untold.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/ReplyParts.h"
#include "record/types/AidEntData.h"
#include "record/types/FirstChargeData.h"
#include "record/types/ForgeEntData.h"
#include "record/types/FulikaData.h"
#include "record/types/PetData.h"
#include "record/types/PolicyChartData.h"
#include "record/types/PolicyEntData.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/PvpOppProfileData.h"
#include "record/types/RaidTeammateData.h"
#include "record/types/RoleHistoryStageData.h"
#include "record/types/ServerCardData.h"
#include "record/types/SevenDayTargetData.h"
#include "record/types/ShenqiData.h"
#include "record/types/StudyRoomData.h"
#include "record/types/SystemBroadcastData.h"
#include "record/types/TalentOnlineData.h"
#include "record/types/TowerFloorReward.h"
#include "record/types/TowerParam.h"
#include "server/NetWorkTime.h"
#include "server/ServerSession.h"

namespace Orvanta {

namespace {

GameRecord& player() {
    return *GameRecord::getInstance();
}

void takeRecordId(const ReplyObject& record) {
    serverSession().loadRecordIdFromRecordId(record.get("record_id", ""));
}

void takeServerTime(const ReplyObject& record) {
    constexpr int kUnset = 10;
    const int time = record.get("serverCurTime", -1);
    if (time > kUnset) NetWorkTime::onInitDiffTime(true, time);
}

// The level that comes with the record is no level-up to report.
void takeTeamLevel(const ReplyObject& record) {
    record.read("teamLevel", player().m_teamLevel);
    player().m_reportedTeamLevel = player().m_teamLevel;
}

void takeAids(const ReplyObject& record) {
    const auto aids = record.get<std::vector<int>>("curAidId");
    for (std::size_t slot = 0; slot < aids.size() && slot < player().m_curAidId.size(); ++slot) {
        player().setCurAidId(aids[slot], static_cast<int>(slot));
    }
    if (!aids.empty()) KeptFormation::getInstance()->aids = player().m_curAidId;
}

void takeHeadIcon(const ReplyObject& record) {
    const std::string icon = record.get("playerHeadIconIdx", "");
    if (!icon.empty()) player().setPlayerHeadIconIdx(JsonReader::toInt(icon.c_str()));
}

void takeLastSignUpTime(const ReplyObject& record) {
    player().m_lastSignUpTime = record.get("lastSignUpTime", static_cast<int>(player().m_lastSignUpTime));
}

void takeSectionDifficulty(const ReplyObject& record) {
    const int difficulty = record.get("curSectionStatus", 0);
    if (difficulty == 0 || difficulty == 1) {
        StageRecordManager::getInstance()->setCurSectionDif(static_cast<SectionDifficulty>(difficulty));
    }
}

void takeActivities(const ReplyObject& record) {
    for (auto& [id, activity] : readActivityMap(record)) {
        ActivityRecord::getInstance()->m_activityContainer[id] = activity;
    }
}

// Who is gone leaves all teams. Someone must stand in the main one: without a choice it is the oldest
// character.
void takeLineups(const ReplyObject& record) {
    record.read("curRoleIdMap", player().m_curRoleIdMap);
    if (JsonReader::find(record.json(), "curRoleIdMap"))
        KeptFormation::getInstance()->team = player().m_curRoleIdMap[StageType::Normal];
    const auto& characters = player().m_characterDataMap;
    for (auto& [stage, team] : player().m_curRoleIdMap)
        std::ranges::replace_if(
            team, [&](int id) { return !characters.contains(id); }, -1);
    for (const int id : player().m_curRoleIdMap[StageType::Normal]) {
        if (id != -1) return;
    }
    player().setCurRoleId(characters.empty() ? -1 : characters.begin()->first, StageType::Normal, 0);
    player().setCurRoleId(-1, StageType::Normal, 1);
    player().setCurRoleId(-1, StageType::Normal, 2);
}

void takeTowerRuns(const ReplyObject& record) {
    record.read("rcTowerParam", player().m_curTowerParams);
    if (player().m_curTowerParams.empty()) player().m_curTowerParams.emplace_back();
}

// Each list that comes replaces its former content.
void takePolicySets(const ReplyObject& record) {
    const JsonValue* boards = JsonReader::find(record.json(), "curPolicyActiveSetVec");
    if (!boards || !boards->IsArray()) return;
    auto& lists = player().m_saveCurActiveSetIds;
    for (rapidjson::SizeType i = 0; i < boards->Size() && i < lists.size(); ++i) {
        lists[i].clear();
        JsonReader::autoConvert((*boards)[i], lists[i]);
    }
}

void takeCreationTime(const ReplyObject& record) {
    constexpr std::int64_t kJustNow = 10;
    int& createdAt = serverSession().m_CreateRecordTime;
    record.read("createRecordTime", createdAt);
    const std::int64_t now = record.get("serverCurTime", -1);
    if (now > 0 && std::abs(now - createdAt) < kJustNow) logTovixRoleCreate();
}

void takeTowerSweep(const ReplyObject& record) {
    TowerSweepModel::getInstance()->syncByServer(
        record.get("rcTowerSweepStartFloor", -1), record.get("rcTowerSweepEndFloor", 0),
        record.get("rcTowerSweepStartTime", -1), record.get("rcTowerSweepEndTime", 0),
        record.get<std::vector<TowerFloorReward>>("rcTowerSweepFloorsRewards"));
}

void takeTalents(const ReplyObject& record) {
    TalentManager::getInstance()->applyOnlineData(record.get<TalentOnlineData>("talent"));
}

void takeDayMissions(const ReplyObject& record) {
    constexpr int kChests = 8;
    DayMissionManager* missions = DayMissionManager::getInstance();
    const int vitality = missions->m_vitality;
    missions->loadOnlineRecord(record.json());
    // Only a whole record without it means none.
    const bool isWhole = JsonReader::find(record.json(), "record_id");
    if (!isWhole && !record.hasNumber("daymission_vitality")) missions->m_vitality = vitality;
    if (missions->m_hasGetChestRecord.empty()) missions->m_hasGetChestRecord.resize(kChests);
}

void takeOnlineConfig(const ReplyObject& record) {
    const ReplyObject settings = record.object("configData");
    if (settings) JsonParser::parseCustomDict(settings.json(), OnlineConfig::getInstance()->m_values);
}

void takeDuelist(const ReplyObject&) {
    player().setCurRoleId(player().getCurDuelCharInstanceId(), StageType::PveDuel, 0);
}

void takeFreeLimitedDraw(const ReplyObject& record) {
    record.read("nextFreeLimitGachaTime", FreeDraws::getInstance()->FreeGachaCoolDownTime, 0);
}

auto freeDrawIn(const char* key, GachaType type) {
    return [=](const ReplyObject& record) {
        if (const int seconds = record.get(key, -1); seconds >= 0)
            FreeDraws::getInstance()->setWait(type, seconds);
    };
}

// Nothing of the former list or map is left when the key comes.
template <class Container>
auto replacing(const char* key, Container GameRecord::*place) {
    return [=](const ReplyObject& record) {
        if (JsonReader::find(record.json(), key)) player().*place = record.get<Container>(key);
    };
}

std::map<std::string, Value> s_announced;

// What the next player's record may lack.
const PlayerScoped kForget([] {
    s_announced.clear();
    serverSession().m_DataAb.clear();
    OnlineConfig::getInstance()->m_values.clear();
});

// What pops up in the town is news once for each login, however often the record comes.
RecordStep announcing(RecordStep step) {
    step.apply = [name = step.name, announce = step.apply](JsonValue& record, JsonAllocator& allocator) {
        Value news;
        if (const JsonValue* member = JsonReader::find(record, name))
            JsonReader::getCustomValue(*member, news);
        const auto [former, isFirst] = s_announced.try_emplace(name, news);
        if (std::exchange(former->second, news) != news || isFirst) announce(record, allocator);
    };
    return step;
}

// A broadcast that was shown is shown again only with other words.
RecordStep takeBroadcasts() {
    RecordStep step("dataMap", &GameRecord::m_systemBroadcastDataMap);
    step.replace = [](const ReplyObject& broadcasts) {
        if (!broadcasts.object("dataMap")) return;
        const auto table = broadcasts.get<std::map<int, SystemBroadcastData>>("dataMap");
        std::erase_if(player().m_systemBroadcastDataMap, [&table](const auto& known) {
            const SystemBroadcastData* now = findRecord(table, known.first);
            return !now || now->msg != known.second.msg;
        });
    };
    return step;
}

RecordSteps makeSteps() {
    return {
        {"record_id", takeRecordId},
        {"chargeUserCount", &GameRecord::m_ServerUserChargeCount, 0},
        {"serverCurTime", takeServerTime},
        {"energy", &GameRecord::m_saveEnergy},
        {"gold", &GameRecord::m_saveGold},
        {"copper", &GameRecord::m_saveCopper},
        {"teamLevel", takeTeamLevel},
        {"teamExp", &GameRecord::m_teamExp},
        {"curUnlockSkillIdx", &GameRecord::m_CurSkillUnlockIdx},
        {"curAidId", takeAids},
        {"curItemId", &GameRecord::s_curItemId},
        {"playerHeadIconIdx", takeHeadIcon},
        {"changedRecordName", &GameRecord::m_ChangedPlayerName, 0},

        {"characterEntSn", &GameRecord::m_SaveCharacterDataInstanceSn},
        {"aidEntSn", &GameRecord::m_SaveAidEntDataInstanceSn},
        {"policyEntSn", &GameRecord::m_SavePolicyEntDataInstanceSn},
        {"forgeEntSn", &GameRecord::m_SaveForgeEntDataInstanceSn},
        {"equipSn", &GameRecord::m_SaveEquipDataInstanceSn},
        {"policySn", &GameRecord::m_SavePolicyDataInstanceSn},
        {"firstRoleId", &GameRecord::m_FirstRoleId},
        {"recordName", &GameRecord::m_PlayerName},
        {"vipLev", &GameRecord::m_VipLev},
        {"vipExp", &GameRecord::m_VipExp},
        {"card_map", &GameRecord::m_serverCardDataMap},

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
        // Elite stages and team raids share their limit.
        {"maxTeamRaidTimes", &GameRecord::m_SC_MaxJYStageEnterTimes},
        {"curJYStageResetTimes", &GameRecord::m_SC_CurJYStageResetTimes},
        {"maxJYStageResetTimes", &GameRecord::m_SC_MaxJYStageResetTimes},
        {"curCoinStageResetTimes", &GameRecord::m_SC_CurCoinStageResetTimes},
        {"maxCoinStageResetTimes", &GameRecord::m_SC_MaxCoinStageResetTimes},
        {"curTTStageResetTimes", &GameRecord::m_SC_CurTTStageResetTimes},
        {"maxTTStageResetTimes", &GameRecord::m_SC_MaxTTStageResetTimes},
        {"teamRaidEnterTimes", &GameRecord::m_SC_CurTeamRaidEnterTimes},
        {"maxTeamRaidTimes", &GameRecord::m_SC_MaxTeamRaidEnterTimes},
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
        {"lastSignUpTime", takeLastSignUpTime},
        {"curTotalPlayTime", &GameRecord::m_TotalPlayTimeOneDay},
        {"weekSignInStatusMap", &GameRecord::m_weekSignInStatusMap},
        {"getSendVipStatusMap", &GameRecord::m_getSendVipStatusMap},
        {"hasSignedAMonth", &GameRecord::m_hasSignedAMonth},
        {"vipTequanStatusMap", &GameRecord::m_vipTequanStatusMap},

        {"characterEntMap", &GameRecord::m_characterDataMap},
        {"aidEntMap", &GameRecord::m_aidEntDataMap},
        {"policyEntMap", &GameRecord::m_policyEntDataMap},
        {"forgeEntMap", &GameRecord::m_forgeEntDataMap},
        {"equipMap", &GameRecord::m_equipDataMap},
        {"policyMap", &GameRecord::m_policyDataMap},
        {"materialMap", &GameRecord::firstAttr_ownMaterialMap},
        {"itemMap", &GameRecord::firstAttr_ownItemMap},
        {"fragmentMap", &GameRecord::firstAttr_ownFragmentMap, {}},
        {"ownTreasureBoxMap", &GameRecord::m_ownTreasureBoxMap, {}},
        merging("guideStatusMap", &GameRecord::m_guideStatusMap),
        merging("funcUnlockStatusMap", &GameRecord::m_funcUnlockStatusMap),
        merging("achMap", &MissionManager::m_allAchievementMap),
        {"achPoint", &MissionManager::m_totalAchPoint},

        {"curSectionIdx", &StageRecordManager::m_curSectionIdx},
        {"maxSectionIdx", &StageRecordManager::m_MaxUnlockSectionIdx},
        {"maxHardSectionIdx", &StageRecordManager::m_MaxHardUnlockSectionIdx},
        {"maxStageIdx", &StageRecordManager::m_MaxUnlockStageIdx},
        {"curSectionStatus", takeSectionDifficulty},
        merging("recordInfos", &StageRecordManager::m_stageRecordInfos),
        filling("activityMap", &ActivityRecord::m_activityContainer, takeActivities),
        {"curRoleIdMap", takeLineups},
        {"charPropsMap", takeCharPropsMap},
        {"policyProps", [](const ReplyObject& record) { JsonParser::parsePolicyProps(record.json()); }},
        {"rcTowerParam", takeTowerRuns},
        {"curPolicyActiveSetVec", takePolicySets},
        {"leftNormalFreeTime", freeDrawIn("leftNormalFreeTime", GachaType::Normal)},
        {"leftRareFreeTime", freeDrawIn("leftRareFreeTime", GachaType::Rare)},
        {"createRecordTime", takeCreationTime},
        announcing({"webBulletinURL",
                    [](const ReplyObject& all) {
                        all.read("webBulletinURL", serverSession().m_WebBulletinURL, "");
                    }}),

        {"pvpCharMap", &GameRecord::m_pvpCharMap},
        {"pvpCoin",
         [](const ReplyObject& record) { player().setPvpCoin(record.get("pvpCoin", player().m_PvpCoin)); }},
        {"pvpWinningStreak", &GameRecord::m_PvpContinueWin, 0},
        {"pvpOppList", &GameRecord::m_pvpOppList},
        {"growthMoney", &GameRecord::m_GrowthMoney, 0},
        {"rcTowerFightCnt", &GameRecord::m_TowerFightCnt},
        {"rcTowerMaxPassedFloorIdx", &GameRecord::m_MaxPassedFloorIdx},
        {"rcTowerSweepStartFloor", takeTowerSweep},
        {"data_ab", [](const ReplyObject& all) { all.read("data_ab", serverSession().m_DataAb); }},
        {"talent", takeTalents},
        filling("dayMissionMap", &DayMissionManager::m_dayMissions, takeDayMissions),
        loadedBy<DhammaManager>("DhammaManager"),
        {"sections_rd", [](const ReplyObject& record) { JsonParser::coverSectionRecord(record.json()); }},
        {"configData", takeOnlineConfig},

        inObject("duelData",
                 {
                     {"pveDuelStageDataMap", &GameRecord::m_pveDuelStageDataMap},
                     {"pveDuelCharDataMap", &GameRecord::m_pveDuelCharDataMap},
                     {"pveDuelCoin",
                      [](const ReplyObject& duel) {
                          if (!duel.hasNumber("pveDuelCoin")) return;
                          noteTold("pveDuelCoin");
                          player().setPveDuelCoin(duel.get("pveDuelCoin", 0));
                      }},
                     {"curPveDuelResetTimes", &GameRecord::m_CurPveDuelResetTimes},
                     {"curDuelLevel", &GameRecord::m_CurDuelLevel},
                     {"curDuelCharInstanceId", &GameRecord::m_CurDuelCharInstanceId},
                 }),
        {"duelist", takeDuelist},
        {"curRankHighestLev", &GameRecord::m_CurRankHighestLev},
        inObject("thumbUp",
                 {
                     {"user", &GameRecord::m_CurUserFavorRecordId},
                     {"guild", &GameRecord::m_CurGuildFavorRecordId},
                 }),
        inObject("reduce", {{"reduceTime", &GameRecord::m_DiscountChargeEntTime, -1}}),
        inObject("limitTimeCharge",
                 {
                     {"haveLimitTimeCharge", &GameRecord::m_HaveLimitTimeCharge, false},
                     {"limitTimeChargeEndTime", &GameRecord::m_LimitTimeChargeEndTime, -1},
                     {"limitTimeChargeDesc", &GameRecord::m_LimitTimeChargeDesc},
                     {"limitTimeChargeRewards", &GameRecord::m_LimitTimeChargeRewards},
                 }),
        inObject("onlineReward",
                 {
                     {"onlineRewardEndTime", &GameRecord::m_OnlineRewardEndTime},
                     {"onlineRewardIds", &GameRecord::m_OnlineRewardIds},
                 }),
        inObject("offlineReward", takeOfflineReward),
        inObject("sevenDayTargetData",
                 {filling("sevenDayTargetStatusMap", &GameRecord::m_sevenDayTargetStatusMap,
                          takeSevenDayTargets)}),
        inObject("skillPoints", {{"lastGetSkillPointTime", &GameRecord::m_LastGetSkillPointTime}}),
        {"roleHistoryDataMap", &GameRecord::m_roleHistoryDataMap},
        {"studyRoomDataMap", &GameRecord::m_studyRoomDataMap},
        inObject("TravelData", {{"curTravelTimes", &GameRecord::m_CurTravelTimes}}),
        {"maxEnterFortTimes", &GameRecord::m_SC_MaxEnterFortTimes},
        inObject("FortData",
                 {
                     {"curEnterFortTimes", &GameRecord::m_SC_CurEnterFortTimes},
                     {"fortOpenTime", &GameRecord::m_FortOpenTime},
                     {"fortCloseTime", &GameRecord::m_FortCloseTime},
                     {"isFortOpen", &GameRecord::m_IsFortOpen},
                     {"curSelfFortInspireTimes", &GameRecord::m_CurSelfFortInspireTimes},
                     {"curGuildFortInspireTimes", &GameRecord::m_CurGuildFortInspireTimes},
                 }),
        inObject("charge", takeChargePrices),
        {"chargeRewards", &GameRecord::m_firstChargeDataMap},
        {"card_map", &GameRecord::m_fulikaDataMap},
        inObject("carnival", {filling("data", &GameRecord::m_carnivalInfoDataMap, takeCarnival)}),
        inObject("systemBroadcast", {takeBroadcasts()}),
        {"forbidChat",
         [](const ReplyObject& record) { player().setIsForbidChat(record.get("forbidChat", 0) != 0); }},
        inObject("curDayStatis",
                 {
                     {"curDayShopBuyTimes", &GameRecord::m_curDayShopBuyTimes},
                     {"curDayEnergyBuyTimes", &GameRecord::m_curDayEnergyBuyTimes},
                 }),
        inObject("sevenDaySignData", takeSevenDaySigns),
        inObject("assistant", {{"stage", &GameRecord::m_RaidTeammateDataVec}}),
        {"enableGameInitRelogin", &GameIniter::m_EnableRelogin},

        loadedBy<VipGiftManager>("gift"),
        loadedBy<TitleMgr>("UserTitle"),
        loadedBy<PolicyMgr>("policy"),
        loadedBy<CopperTreeMgr>("box_reward"),
        {"curCopperBuyTimes", &GameRecord::m_SC_CurCopperBuyTimes},
        {"copperBuyTimes", &GameRecord::m_SC_CurCopperBuyTimes},
        {"maxCopperBuyTimes", &GameRecord::m_SC_MaxCopperBuyTimes},
        loadedBy<OnlineFakePlayerMgr>("showPlayers"),
        {"ownExtraItemMap",
         [](const ReplyObject& record) { ExtraItemMgr::getInstance()->loadRecord(record.json()); }},
        loadedBy<YSDKInterface>("ysdkSaveReceipt"),
        {"petDataList", replacing("petDataList", &GameRecord::m_petDataVec)},
        {"ownPetExp", &GameRecord::m_OwnPetExp},
        {"ownPetGemMap", replacing("ownPetGemMap", &GameRecord::m_petGemMap)},
        {"shenqiDataList", replacing("shenqiDataList", &GameRecord::m_shenqiDataVec)},
        {"soul",
         [](const ReplyObject& record) { SoulMgr::getInstance()->loadSoulRecord(record.json(), "soul"); }},
        {"charge_item_time_map",
         [](const ReplyObject& record) { StoreMgr::getInstance()->loadOnlineRecord(record.json()); }},
        announcing({"activitylink",
                    [](const ReplyObject& record) {
                        ForenoticeMgr::getInstance()->loadOnlineRecord(record.json());
                    }}),
        {"shareInfo",
         [](const ReplyObject& record) { ShareMgr::getInstance()->loadOnlineRecord(record.json()); }},
        {"observers", [](const ReplyObject&) { AccountObservable::getInstance()->notifyRecordLoaded(); }},
        {"nextFreeLimitGachaTime", takeFreeLimitedDraw},
    };
}

// Members that the step of another one reads.
const std::multimap<std::string, const char*> kReadAlong{
    {"dayMissionMap", "daymission_vitality"},          {"dayMissionMap", "daymission_chestClaimed"},
    {"dayMissionMap", "daymission_fresh_time"},        {"rcTowerSweepStartFloor", "rcTowerSweepEndFloor"},
    {"rcTowerSweepStartFloor", "rcTowerSweepEndTime"}, {"rcTowerSweepStartFloor", "rcTowerSweepStartTime"},
};

bool isTouched(const RecordStep& step, const JsonValue& part) {
    const auto [first, last] = kReadAlong.equal_range(step.name);
    return part.HasMember(step.name) ||
           std::any_of(first, last, [&](const auto& entry) { return part.HasMember(entry.second); });
}

}  // namespace

const RecordSteps& serverRecordSteps() {
    static const RecordSteps steps = makeSteps();
    return steps;
}

void coverMembers(const std::string& part) {
    Reply reply(part);
    coverMembers(reply.forManagers(), reply.allocator());
}

void coverMembers(JsonValue& part, JsonAllocator& allocator) {
    for (const RecordStep& step : serverRecordSteps())
        if (isTouched(step, part)) step.apply(part, allocator);
}

}  // namespace Orvanta
