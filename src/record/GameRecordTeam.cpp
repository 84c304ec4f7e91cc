#include "config/ConfigDataManager.h"
#include "core/ResourceFiles.h"
#include "record/GameRecord.h"

namespace Orvanta {

EquipData* GameRecord::getEquipDataByInstanceId(int equipInstanceId) {
    const auto equip = m_equipDataMap.find(equipInstanceId);
    return equip == m_equipDataMap.end() ? nullptr : &equip->second;
}

PolicyEntData* GameRecord::getPolicyEntDataByInstanceId(int instanceId) {
    const auto piece = m_policyEntDataMap.find(instanceId);
    return piece == m_policyEntDataMap.end() ? nullptr : &piece->second;
}

const PolicyEntInfo* GameRecord::getPolicyEntInfoByInstanceId(int instanceId) const {
    const auto piece = m_policyEntDataMap.find(instanceId);
    if (piece == m_policyEntDataMap.end()) return nullptr;
    return ConfigDataManager::getInstance()->getPolicyEntInfoById(piece->second.m_infoId);
}

void GameRecord::updateMaxCharPower(int power) {
    if (power <= statistics_maxCharPower) return;
    statistics_maxCharPower = power;
    if (!isOfflineVer()) setTmpCacheStatisticsMap("statistics_maxCharPower", power);
}

}  // namespace Orvanta
