#include <algorithm>

#include "app/platform/analytics/umengadapter.h"
#include "app/platform/channels/PublisherRoleData.h"
#include "config/ConfigDataManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "features/activities/missions/MissionManager.h"
#include "player/rules/askForDueFunctions.h"
#include "record/GameRecord.h"
#include "record/json/JsonCreator.h"
#include "record/types/TeamProgress.h"
#include "server/pending/CacheWebserversData.h"

namespace Orvanta {

namespace {

constexpr int kMaxStarLevel = 5;

// Where a server's row names no level, these open at once, and the others by their stage.
constexpr FuncUIType kOpenAtAnyLevel[] = {
    FuncUIType::Talent,      FuncUIType::Policy,      FuncUIType::Character,  FuncUIType::EquipReinforce,
    FuncUIType::Dhamma,      FuncUIType::Gacha,       FuncUIType::Travel,     FuncUIType::PveHub,
    FuncUIType::SpecialRaid, FuncUIType::RoleHistory, FuncUIType::PveDuel,    FuncUIType::ArenaPvp,
    FuncUIType::Guild,       FuncUIType::PubBoss,     FuncUIType::Tower,      FuncUIType::RandomShop,
    FuncUIType::Wanted,      FuncUIType::Soul,        FuncUIType::WorldMatch, FuncUIType::GoldMine,
};

int vipLimit(const GameRecord& record, int VipInfo::*limit) {
    const VipInfo* info = record.getCurVipInfo();
    return info ? info->*limit : 0;
}

}  // namespace

int GameRecord::getUserLevel() {
    return getInstance()->m_teamLevel;
}

int GameRecord::getNeedTeamExp(int level) const {
    return ConfigDataManager::getInstance()->getTeamGrowExpByLevel(level);
}

int GameRecord::getNeedTeamExpToLevelUp() const {
    return TeamProgress{m_teamLevel, m_teamExp}.missing();
}

float GameRecord::getTeamLevelExpPercentage() const {
    return TeamProgress{m_teamLevel, m_teamExp}.share();
}

int GameRecord::addTeamExp(int count) {
    const TeamProgress next = TeamProgress{m_teamLevel, m_teamExp}.after(count);
    const int levels = next.level - m_teamLevel;
    m_teamExp = next.experience;
    while (m_teamLevel < next.level) setTeamLevel(m_teamLevel + 1);
    return levels;
}

int GameRecord::addVipExp(int count) {
    const ConfigDataManager& config = *ConfigDataManager::getInstance();
    int need = config.getVipGrowExpByLevel(clampedSum(m_VipLev, 1));
    if (need < 0) return 0;
    m_VipExp = clampedSum(m_VipExp, count);
    int levels = 0;
    for (; need >= 0 && m_VipExp >= need; need = config.getVipGrowExpByLevel(clampedSum(m_VipLev, 1))) {
        if (m_VipLev == std::numeric_limits<int>::max()) break;
        ++m_VipLev;
        m_VipExp -= need;
        ++levels;
    }
    return levels;
}

void GameRecord::setTeamLevel(int level) {
    m_teamLevel = level;
    umengadapter::setUserLevel(level);
    umengadapter::logEventAttribs("TeamLevelInfo", {{"TeamLevel", std::to_string(level)}});
    logTovixRoleLevel();
    checkLevelFuncUnlock();
}

const VipInfo* GameRecord::getCurVipInfo() const {
    return findRecord(ConfigDataManager::getInstance()->m_vipInfoMap, m_VipLev);
}

int GameRecord::getCopperBuyTimes() const {
    return vipLimit(*this, &VipInfo::copperBuyNumber);
}

int GameRecord::getEnergyBuyTimes() const {
    return vipLimit(*this, &VipInfo::vitalityBuyNumber);
}

int GameRecord::getJYEnterTimes() const {
    return vipLimit(*this, &VipInfo::JYEnterTimes);
}

int GameRecord::getJYResetTimes() const {
    return vipLimit(*this, &VipInfo::JYResetTimes);
}

int GameRecord::getShopRefreshFreeTimes() const {
    return vipLimit(*this, &VipInfo::shopRefreshFreeTimes);
}

int GameRecord::getTTEnterTimes() const {
    return vipLimit(*this, &VipInfo::TTEnterTimes);
}

int GameRecord::getMaxTowerFightCnt() const {
    return getTTEnterTimes();
}

int GameRecord::getTTResetTimes() const {
    return vipLimit(*this, &VipInfo::TTResetTimes);
}

int GameRecord::getFreeRebornTimes() const {
    return vipLimit(*this, &VipInfo::rebornFreeTimes);
}

int GameRecord::getPvpEnterTimes() const {
    return vipLimit(*this, &VipInfo::PvpEnterTimes);
}

bool GameRecord::upgradeCharStarLevelByInstanceId(int charInstanceId) {
    CharacterData* character = findRecord(m_characterDataMap, charInstanceId);
    if (!character || character->m_saveStarLevel >= kMaxStarLevel) return false;
    ++character->m_saveStarLevel;
    return true;
}

void GameRecord::setFuncIsUnlock(FuncUIType function) {
    m_funcUnlockStatusMap.emplace(function, true);
    const std::string body = JsonCreator::getUnlockFuncStatusMapJson(m_funcUnlockStatusMap);
    CacheWebserversData::getInstance()->insertOper(OPTYPE_UNLOCK_MAP, body, true);
}

bool GameRecord::getFuncIsUnlock(FuncUIType function) const {
    return m_funcUnlockStatusMap.contains(function);
}

void GameRecord::checkLevelFuncUnlock() {
    MissionManager::getInstance()->finishAchievementRow(2300, m_teamLevel);
    for (const auto& [function, condition] : ConfigDataManager::getInstance()->m_funcUnlockMap) {
        const int lowest = std::ranges::count(kOpenAtAnyLevel, function) > 0 ? 0 : 1;
        if (condition.unlockLevel < lowest || m_teamLevel < condition.unlockLevel) continue;
        if (!getFuncIsUnlock(function)) setFuncIsUnlock(function);
    }
    askForDueFunctions();
}

}  // namespace Orvanta
