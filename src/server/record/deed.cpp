#include "server/record/deed.h"

#include <map>
#include <set>
#include <sstream>

#include "core/base/ClampedNumbers.h"
#include "core/text/TimeTexts.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/missions/DayMissionManager.h"
#include "features/activities/missions/MissionManager.h"
#include "features/activities/titles/TitleMgr.h"
#include "features/characters/growth/TalentManager.h"
#include "features/companions/souls/SoulMgr.h"
#include "features/equipment/dhamma/DhammaManager.h"
#include "features/items/ExtraItemMgr.h"
#include "features/policy/PolicyMgr.h"
#include "features/shop/offers/CopperTreeMgr.h"
#include "record/GameRecord.h"
#include "record/GuessedIds.h"
#include "record/MaterialsInForge.h"
#include "record/StageRecordManager.h"
#include "record/types/FirstChargeData.h"
#include "record/types/PetData.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/SevenDaySignData.h"
#include "record/types/SevenDayTargetData.h"
#include "record/types/ShenqiData.h"
#include "record/types/StudyRoomData.h"
#include "record/types/TowerParam.h"
#include "server/NetWorkTime.h"
#include "server/record/RecordWatch.h"
#include "server/transport/ServerRequest.h"

namespace Orvanta {
namespace {

// The game's clock and the server's may differ a little, in seconds.
constexpr int kClockSlack = 30;

template <class... Values>
void tell(std::ostream& text, const Values&... values) {
    ((text << values << ' '), ...);
}

// A count of 0 may stay behind in the game.
void tellCounts(std::ostream& text, const char* name, const std::map<std::string, int>& counts) {
    tell(text, "\n", name);
    for (const auto& [id, count] : counts)
        if (count != 0) tell(text, id, count);
}

void tellMaterials(std::ostream& text, const GameRecord& record) {
    std::map<std::string, int> materials = record.firstAttr_ownMaterialMap;
    for (const auto& [id, count] : MaterialsInForge::getInstance()->counts)
        materials[id] = clampedSum(materials[id], count);
    tellCounts(text, "materials", materials);
}

void tellThings(std::ostream& text, const GameRecord& record) {
    tell(text, "name", record.m_PlayerName, "\n");
    tell(text, "gold", record.m_saveGold, "copper", record.m_saveCopper, "vip", record.m_VipLev);
    tell(text, "coins", record.m_PvpCoin, record.m_PveDuelCoin, record.m_GrowthMoney, record.m_OwnPetExp);
    tellCounts(text, "items", record.firstAttr_ownItemMap);
    tellMaterials(text, record);
    tellCounts(text, "fragments", record.firstAttr_ownFragmentMap);
    tellCounts(text, "boxes", record.m_ownTreasureBoxMap);
    tellCounts(text, "gems", record.m_petGemMap);
    tellCounts(text, "extras", ExtraItemMgr::getInstance()->getCounts());
    tell(text, "\nequips");
    for (const auto& [id, equip] : record.m_equipDataMap)
        tell(text, id, equip.m_infoId, equip.m_level, equip.m_strengtheningLv, equip.m_refiningExp, ';');
}

// Nobody owns two of a kind, and game and server may number them otherwise.
template <class Companion>
void tellKinds(std::ostream& text, const std::map<int, Companion>& companions) {
    std::set<std::string> kinds;
    for (const auto& [id, companion] : companions) kinds.insert(companion.m_infoId);
    for (const std::string& kind : kinds) tell(text, kind);
}

void tellCharacters(std::ostream& text, const GameRecord& record) {
    tell(text, "\ncharacters");
    for (const auto& [id, character] : record.m_characterDataMap) {
        tell(text, id, character.m_infoId, character.m_saveLevel, character.m_saveStarLevel,
             character.m_advanceLv);
        for (const auto& [skill, level] : character.m_saveSkillMap) tell(text, skill, level);
    }
    tellKinds(text, record.m_aidEntDataMap);
    tellKinds(text, record.m_policyEntDataMap);
    for (const PetData& pet : record.m_petDataVec) tell(text, "pet", pet.infoId, pet.curLevel, pet.curExp);
    for (const ShenqiData& artifact : record.m_shenqiDataVec) {
        tell(text, "artifact", artifact.infoId, artifact.curLevel, artifact.curExp);
        for (const PropSlotData& slot : artifact.slotDataVec)
            tell(text, slot.atkPer, slot.defPer, slot.hpPer, slot.skillPer);
    }
    for (const Dhamma& dhamma : DhammaManager::getInstance()->m_kinds) {
        tell(text, "dhamma", dhamma.curLevel, dhamma.curForge);
        for (const int slot : dhamma.curSlotEquipped) tell(text, slot);
    }
    tell(text, "talent", TalentManager::getInstance()->getCurNodeIndex());
    tell(text, "slots", PolicyMgr::getInstance()->getActivedSlotCount());
}

std::map<std::string, bool> listClaimsOfOffers(const GameRecord& record) {
    std::map<std::string, bool> claims;
    const auto add = [&claims](const std::string& offer, const auto& id, std::size_t index, bool isClaimed) {
        std::ostringstream name;
        tell(name, offer, id, index);
        claims[name.str()] = isClaimed;
    };
    for (const auto& [day, targets] : record.m_sevenDayTargetStatusMap)
        for (std::size_t index = 0; index < targets.size(); ++index) {
            add("target", day, index, targets[index].getNormal);
            add("limited target", day, index, targets[index].getLimit);
        }
    // At its end the server pays by mail what is left.
    const int end = record.m_CarnivalEndTime;
    if (end > 0 && NetWorkTime::getTime() + kClockSlack >= end) return claims;
    add("carnival", "last", 0, record.m_carnivalFinalRewardData.status == ActivityExtraInfo::kClaimed);
    for (const auto& [type, group] : record.m_carnivalInfoDataMap)
        for (std::size_t index = 0; index < group.task.size(); ++index)
            add("carnival", type, index, group.task[index].status == ActivityExtraInfo::kClaimed);
    return claims;
}

void tellClaims(std::ostream& text, const GameRecord& record) {
    const std::vector<std::string>& titles = TitleMgr::getInstance()->titles;
    tell(text, "\nclaimed");
    for (const auto& [type, achievement] : MissionManager::getInstance()->m_allAchievementMap)
        if (achievement.m_isClaimed) tell(text, type);
    for (const std::string& id : std::set(titles.begin(), titles.end())) tell(text, "title", id);
    for (const auto& [chapter, chests] : StageRecordManager::getInstance()->m_rewardGetStatusMap)
        for (const int isTaken : chests)
            if (isTaken) tell(text, "chest", chapter);
    for (const auto& [chapter, rewards] : StageRecordManager::getInstance()->m_sectionTotalRewardStatusMap)
        for (std::size_t kind = 0; kind < rewards.size(); ++kind)
            if (rewards[kind]) tell(text, "chapter", chapter, kind);
    std::set<std::string> firstClears;
    for (const auto& [name, stage] : StageRecordManager::getInstance()->m_stageRecordInfos)
        if (stage.extra_reward > 0) firstClears.insert(name);
    for (const std::string& name : firstClears) tell(text, "first", name);
    for (const auto& [id, isTaken] : record.m_getSendVipStatusMap) tell(text, "gift", id, isTaken);
    tell(text, "last", record.m_hasGetFinalReward);
    for (const auto& [id, charge] : record.m_firstChargeDataMap) tell(text, id, charge.status);
}

void tellProgress(std::ostream& text, const GameRecord& record) {
    std::map<std::string, int> stars;
    for (const auto& [name, stage] : StageRecordManager::getInstance()->m_stageRecordInfos)
        stars[name] = std::max(stage.passLevel, 0);
    tellCounts(text, "stages", stars);
    for (const TowerParam& run : record.m_curTowerParams)
        tell(text, "tower", run.curFloorIdx, run.curRoleIdx);
    for (const auto& [id, room] : record.m_studyRoomDataMap)
        tell(text, "study", id, room.curLevel, room.curStudyCharId);
}

// With the hour a meal becomes claimable again, and the calendar's day. The game sees that by itself.
int getClaim(const ActivityInfo& activity, const ActivityExtraInfo& step) {
    switch (activity.getType()) {
        case ActivityType::Meal:
            return step.curProcess;
        case ActivityType::SignIn:
            return 0;
        default:
            return step.isClaimed();
    }
}

void tellClaimsOfTheDay(std::ostream& text, const GameRecord& record) {
    DayMissionManager& today = *DayMissionManager::getInstance();
    for (const auto& [id, mission] : today.getDayMissionRecordInfo())
        if (mission.m_isClaimed) tell(text, id);
    for (const bool isTaken : today.m_hasGetChestRecord) tell(text, isTaken);
    const auto& activities = ActivityRecord::getInstance()->m_activityContainer;
    for (const auto& [id, activity] : std::map(activities.begin(), activities.end())) {
        // The game forgets them before the server does.
        if (activity.hasEnded()) continue;
        for (const ActivityExtraInfo& step : activity.extras) tell(text, id, getClaim(activity, step));
        if (activity.getType() == ActivityType::OneTimeGift)
            tell(text, id, activity.basic.cost == ActivityExtraInfo::kClaimed);
    }
    const CopperTreeMgr& tree = *CopperTreeMgr::getInstance();
    for (int chest = 0; tree.getChestBuyTimes(chest) >= 0; ++chest) tell(text, tree.getChestStatus(chest));
    for (const auto& [type, card] : record.m_fulikaDataMap)
        tell(text, "cards", type, card.next_reward_time > NetWorkTime::getTime());
    for (const auto* taken : {&record.m_weekSignInStatusMap, &record.m_vipTequanStatusMap})
        for (const auto& [id, isTaken] : *taken) tell(text, "gift", id, isTaken);
    for (const SevenDaySignData& day : record.m_sevenDaySignDataVec) tell(text, day.haveGet);
    tell(text, record.m_SaveSignInDays, record.m_OnlineRewardIds);
}

void tellProgressOfTheDay(std::ostream& text, const GameRecord& record) {
    tell(text, "resets", record.m_SC_CurTTStageResetTimes);
    const int duel = record.m_CurDuelLevel;
    tell(text, "duel", duel, record.getPveDuelBossDataByLevel(duel).bossLeftHp);
    for (const auto& [id, duelist] : record.m_pveDuelCharDataMap)
        if (duelist.leftHp >= 0) tell(text, id, duelist.leftHp);
}

template <class... Tellers>
std::string describe(Tellers... tellers) {
    std::ostringstream text;
    (tellers(text, *GameRecord::getInstance()), ...);
    return text.str();
}

struct EnergyLevel {
    int points = GameRecord::getInstance()->m_saveEnergy;
    std::int64_t time = NetWorkTime::getTime();
};

// Some comes back meanwhile, much while the phone sleeps.
bool hasPaidEnergy(const EnergyLevel& present, const EnergyLevel& former) {
    const std::int64_t elapsed = std::max<std::int64_t>(present.time - former.time - kClockSlack, 0);
    const std::int64_t refilled =
        former.points + elapsed / std::max(GameRecord::getEnergyTimePerOneEnergy(), 1);
    return present.points <
           std::min<std::int64_t>(refilled, std::max(former.points, GameRecord::getMaxEnergyNum()));
}

}  // namespace

const Silence entry([] { return EnergyLevel(); }, hasPaidEnergy);

Silence shownBy(const std::string& function, const std::string& body,
                const std::function<bool(const std::string&)>& isDone) {
    return Silence([=](const std::string&, const Silence::Verdict& tell) {
        const auto take = [=](const ServerReply& reply) {
            reply.isOk() && !reply.isSilence() ? tell(isDone(reply.body)) : tell(std::nullopt);
        };
        ServerRequest(function, body, {Failure::silent, harmless}, take, take).unseen().send();
    });
}

bool isOfTheSameDay(std::int64_t recordTime) {
    return recordTime >= getNetworkTimeAtTotay(0, 0, kClockSlack) &&
           NetWorkTime::getTime() < getNetworkTimeAtTotay(24, 0, -kClockSlack);
}

bool ClaimsOfOffers::operator==(const ClaimsOfOffers& earlier) const {
    return std::ranges::all_of(claims, [&](const auto& claim) {
        const auto former = earlier.claims.find(claim.first);
        return former == earlier.claims.end() || former->second == claim.second;
    });
}

TraceOfDeed::TraceOfDeed()
    : isRecordOld(!RecordWatch::getInstance()->isSure() || !GuessedIds::getInstance()->isEmpty()) {
    const GameRecord& own = *GameRecord::getInstance();
    money = {own.m_saveGold, own.m_saveCopper, own.m_PvpCoin, own.m_PveDuelCoin};
}

bool TraceOfDeed::operator==(const TraceOfDeed& earlier) const {
    if (!earlier.isRecordOld) return player == earlier.player;
    return std::ranges::equal(money, earlier.money, std::greater_equal());
}

PlayerDescription describePlayer() {
    return {describe(tellThings, tellCharacters, tellClaims, tellProgress),
            {describe(tellClaimsOfTheDay, tellProgressOfTheDay)},
            {listClaimsOfOffers(*GameRecord::getInstance())}};
}

}  // namespace Orvanta
