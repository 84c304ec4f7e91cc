#include "features/equipment/growth/EquipFuncMgr.h"

#include "config/LocaleManager.h"
#include "config/tables/EquipTables.h"
#include "config/tables/ParameterTables.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "features/activities/missions/MissionManager.h"
#include "features/activities/missions/StatisticsManager.h"
#include "features/equipment/EquipLookups.h"
#include "player/money/DeedPrice.h"
#include "player/money/Payment.h"
#include "player/notices/GlobalObservableCenter.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/json/DescribeRecord.h"
#include "server/functions/WebServersCustom.h"
#include "server/transport/DeedQueue.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

constexpr int kSparedRarity = 60;
constexpr int kTimesAchievement = 3900;
constexpr int kLevelAchievement = 3600;

const GrowthFormulas kFormulas(getFormulaParam);

const PlayerScoped kForget([] { EquipFuncMgr::getInstance()->m_curEquipId = -1; });

int levelOf(int equipId) {
    const EquipData* equip = findEquip(equipId);
    return equip ? equip->m_strengtheningLv : 0;
}

int numberIn(const Value& reply, const std::string& key, int missing) {
    const Value* number = findRecord(reply.asMap(), key);
    return number ? number->asInt() : missing;
}

void takeCopper(const Value& reply) {
    if (const Value* copper = findRecord(reply.asMap(), "copper")) takeCopperTotal(copper->asInt());
}

void takeRefining(EquipData& equip, const std::vector<int>& eatenIds, const Value& reply) {
    equip.m_refiningExp = numberIn(reply, "refining_exp", equip.m_refiningExp);
    takeCopper(reply);
    equip.refreshProperty();
    for (const int id : eatenIds)
        if (id >= 0) GameRecord::getInstance()->removeEquipDataFromMapByInstanceId(id);
}

void reportTotal(const char* statistic, int firstAchievement, int total) {
    GameRecord::getInstance()->setTmpCacheStatisticsMap(statistic, total);
    MissionManager::getInstance()->finishAchievementRow(firstAchievement, total);
}

}  // namespace

template <>
RecordFields<EquipForceCfg> describe() {
    return {{"add", &EquipForceCfg::add}, {"cost", &EquipForceCfg::cost}};
}

EquipFuncMgr* EquipFuncMgr::getInstance() {
    static EquipFuncMgr instance;
    return &instance;
}

void EquipFuncMgr::loadConfig(const JsonValue& config) {
    m_forceCfgMap.clear();
    JsonReader::getValueByKey(config, "equipForceCfg", m_forceCfgMap);
    m_maxForceLevel = m_forceCfgMap.empty() ? 0 : std::max(m_forceCfgMap.rbegin()->first, 0);
}

void EquipFuncMgr::onGameInited() {
    for (auto& [id, equip] : GameRecord::getInstance()->m_equipDataMap) refreshEquipProperty(&equip);
}

EquipForceCfg EquipFuncMgr::getForceCfg(int level) const {
    if (level < 0) return {};
    const EquipForceCfg* entry = findRecord(m_forceCfgMap, level);
    if (!entry) entry = findRecord(m_forceCfgMap, m_maxForceLevel);
    return entry ? *entry : EquipForceCfg();
}

void EquipFuncMgr::refreshEquipProperty(EquipData* equip) {
    equip->m_level = getRefiningLevelByTotalExp(equip->m_refiningExp, equip->m_rarity).level;
    clientFakeProperty(equip);
}

void EquipFuncMgr::refreshEquipProperty(EquipData* equip, int strengtheningLevel, int refiningLevel) {
    const EquipBaseDataInfo* kind = findEquipKind(equip->m_infoId);
    const float add = getForceCfg(strengtheningLevel).add;
    equip->m_atk = kFormulas.grownValue(kind ? kind->Atk : equip->m_baseAtk, add, refiningLevel);
    equip->m_def = kFormulas.grownValue(kind ? kind->Def : equip->m_baseDef, add, refiningLevel);
    equip->m_hp = kFormulas.grownValue(kind ? kind->Hp : equip->m_baseHp, add, refiningLevel);
    equip->m_skill = kFormulas.grownValue(kind ? kind->Skill : equip->m_baseSkill, add, refiningLevel);
}

void EquipFuncMgr::clientFakeProperty(EquipData* equip) {
    refreshEquipProperty(equip, equip->m_strengtheningLv, equip->m_level);
}

int EquipFuncMgr::getRefiningNeedExp(int level, int rarity) const {
    return kFormulas.refiningNeedExp(level, rarity);
}

RefiningProgress EquipFuncMgr::getRefiningLevelByTotalExp(int totalExp, int rarity) const {
    return kFormulas.refiningProgress(totalExp, rarity);
}

bool EquipFuncMgr::isMaxRefinLevel(int level) const {
    return kFormulas.isMaxRefiningLevel(level);
}

int EquipFuncMgr::getEatExp(const EquipData* equip) const {
    return equip ? kFormulas.eatExp(equip->m_rarity, equip->m_refiningExp) : 0;
}

int EquipFuncMgr::getEatExp(const std::vector<const EquipData*>& equips) const {
    int sum = 0;
    for (const EquipData* equip : equips) sum = clampedSum(sum, getEatExp(equip));
    return sum;
}

int EquipFuncMgr::getEatExp(std::span<const int> instanceIds) const {
    std::vector<const EquipData*> equips;
    for (const int id : instanceIds)
        if (id >= 0) equips.push_back(findEquip(id));
    return getEatExp(equips);
}

std::vector<int> EquipFuncMgr::getAllEatableEquip() const {
    std::vector<int> ids;
    for (auto& [id, equip] : GameRecord::getInstance()->m_equipDataMap)
        if (id != m_curEquipId && equip.getEquipCharInstanceId() < 0) ids.push_back(id);
    return ids;
}

std::vector<int> EquipFuncMgr::getAllEatableEquip(int maxCount, int excludedId) const {
    std::vector<int> ids;
    for (auto& [id, equip] : GameRecord::getInstance()->m_equipDataMap) {
        if (std::ssize(ids) >= maxCount) break;
        if (id != excludedId && equip.m_rarity < kSparedRarity && equip.getEquipCharInstanceId() < 0)
            ids.push_back(id);
    }
    return ids;
}

int EquipFuncMgr::getNeedTransferMaterialCount(const EquipData* source, const EquipData* target) const {
    return kFormulas.transferMaterialCount(source->m_strengtheningLv, target->m_rarity);
}

std::pair<std::string, std::string> EquipFuncMgr::makeAttrAddString(const EquipData* equip) const {
    if (!equip) return {};
    const std::tuple<int, const char*, const char*> attributes[] = {{equip->m_atk, "Atk", "Weapon"},
                                                                    {equip->m_def, "Def", "Body"},
                                                                    {equip->m_hp, "Hp", "Hat"},
                                                                    {equip->m_skill, "Skill", "Acc"}};
    std::string first;
    for (const auto& [value, key, part] : attributes) {
        if (value < 1) continue;
        const std::string text = localized(key) + "+" + std::to_string(value);
        if (first.empty()) {
            first = text;
            continue;
        }
        const EquipBaseDataInfo* kind = findEquipKind(equip->m_infoId);
        return kind && kind->ApartName == part ? std::pair(text, first) : std::pair(first, text);
    }
    return {first, ""};
}

bool EquipFuncMgr::reqForce(int equipId, const ForceDone& done) {
    const DeedPrice price(Value(getForceCfg(levelOf(equipId)).cost).asInt(), CoinType::Copper);
    const auto handle = [this, equipId, done, price, before = levelOf(equipId)](bool isOk,
                                                                                const Value& reply) {
        if (!isOk) countUnheardGrowth(equipId, before);
        EquipData* equip = isOk ? findEquip(equipId) : nullptr;
        const int critLevel = equip ? takeStrengthening(*equip, reply) : 0;
        if (equip) price.take();
        if (done) done(isOk, critLevel);
        notify(&IEquipFuncObserver::OBS_forceResult, isOk, equipId, critLevel);
    };
    return send("strengtheningEquip", {{"equipId", equipId}}, handle, [&done] {
        if (done) done(false, 0);
    });
}

bool EquipFuncMgr::reqAutoForce(int equipId, const ForceDone& done) {
    const auto handle = [this, equipId, done, before = levelOf(equipId)](bool isOk, const Value& reply) {
        if (!isOk) countUnheardGrowth(equipId, before);
        EquipData* equip = isOk ? findEquip(equipId) : nullptr;
        const int critLevel = equip ? takeStrengthening(*equip, reply) : 0;
        // Some levels come for nothing.
        if (equip) countCopperSpentByDeed();
        if (done) done(isOk, critLevel);
        notify(&IEquipFuncObserver::OBS_autoForceResult, isOk, equipId, critLevel);
    };
    return send("autoStrengtheningEquip", {{"equipId", equipId}}, handle, [&done] {
        if (done) done(false, 0);
    });
}

bool EquipFuncMgr::reqRefin(int equipId, const std::vector<int>& materialIds, const Done& done) {
    const auto handle = [this, equipId, materialIds, done](bool isOk, const Value& reply) {
        if (EquipData* equip = isOk ? findEquip(equipId) : nullptr) takeRefining(*equip, materialIds, reply);
        if (done) done(isOk);
        notify(&IEquipFuncObserver::OBS_refinResult, isOk, equipId);
    };
    ValueList cost;
    for (const int id : materialIds)
        if (id >= 0) cost.emplace_back(id);
    return send("refiningEquip", {{"refining_id", equipId}, {"cost", cost}}, handle, [&done] {
        if (done) done(false);
    });
}

bool EquipFuncMgr::reqTransfer(int sourceId, int targetId, const Done& done) {
    const auto handle = [this, sourceId, targetId, done](bool isOk, const Value&) {
        EquipData* source = findEquip(sourceId);
        EquipData* target = findEquip(targetId);
        if (isOk && source && target) takeTransfer(*source, *target);
        if (done) done(isOk);
        notify(&IEquipFuncObserver::OBS_transferResult, isOk, sourceId, targetId);
    };
    return send("equipStrengtheningTransfer", {{"fEquipId", sourceId}, {"tEquipId", targetId}}, handle,
                [&done] {
                    if (done) done(false);
                });
}

// The answer may be lost, and the new record have the higher level.
void EquipFuncMgr::countUnheardGrowth(int equipId, int levelBefore) {
    if (const int level = levelOf(equipId); level > levelBefore)
        statisticsForce(level, clampedDifference(level, levelBefore));
}

void EquipFuncMgr::statisticsForce(int newLevel, int levelsGained) {
    if (levelsGained < 1) return;
    GameRecord& record = *GameRecord::getInstance();
    record.statistics_reinforceTimes = clampedSum(record.statistics_reinforceTimes, levelsGained);
    reportTotal("statistics_reinforceTimes", kTimesAchievement, record.statistics_reinforceTimes);
    if (newLevel > record.statistics_reinforceMaxLevel) {
        record.statistics_reinforceMaxLevel = newLevel;
        reportTotal("statistics_reinforceMaxLevel", kLevelAchievement, newLevel);
    }
    StatisticsManager::getInstance()->addReinforceTimes(levelsGained);
}

bool EquipFuncMgr::send(const std::string& function, const ValueMap& values, const ReplyHandler& handle,
                        const std::function<void()>& refuse) {
    if (DeedQueue::isBusy()) {
        refuse();
        return false;
    }
    WebServersCustom::sendCustomMsg(function, values, handle);
    return true;
}

int EquipFuncMgr::takeStrengthening(EquipData& equip, const Value& reply) {
    const int oldLevel = equip.m_strengtheningLv;
    const int newLevel = numberIn(reply, "lev", oldLevel);
    takeCopper(reply);
    equip.setStrengtheningLv(newLevel);
    statisticsForce(newLevel, clampedDifference(newLevel, oldLevel));
    NoticeManager::getInstance()->updateEquipRefinceNotice();
    GlobalObservableCenter::getInstance()->notifyEquipReinforeced(&equip);
    return numberIn(reply, "crit_lv", 0);
}

void EquipFuncMgr::takeTransfer(EquipData& source, EquipData& target) {
    const int materialCount = getNeedTransferMaterialCount(&source, &target);
    target.setStrengtheningLv(source.m_strengtheningLv);
    source.setStrengtheningLv(0);
    GameRecord::getInstance()->addItems(getStringParam("equipShiftItem"), -materialCount);
}

}  // namespace Orvanta
