#include "record/types/CharacterData.h"

#include <algorithm>

#include "app/platform/analytics/umengadapter.h"
#include "config/ConfigDataManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/files/ResourceFiles.h"
#include "features/activities/missions/MissionManager.h"
#include "features/activities/missions/StatisticsManager.h"
#include "features/characters/growth/CharAdvanceRarityMgr.h"
#include "player/notices/GlobalObservableCenter.h"
#include "record/GameRecord.h"
#include "record/JobAchievement.h"
#include "record/types/CharPropsData.h"
#include "record/types/RecordStream.h"

namespace Orvanta {

namespace {

auto streamed(auto& character) {
    return std::tie(character.m_infoId, character.m_saveInstanceId, character.m_saveTitle,
                    character.m_saveLevel, character.m_saveExp, character.m_saveStarLevel,
                    character.m_saveEquipInstanceIdMap, character.m_saveSkillMap, character.m_saveColorMap,
                    character.m_saveUsePolicyDataInstanceIds, character.m_savePolicyContentDataMaps,
                    character.m_savePolicyContentIdx);
}

void raiseHighestLevel(const CharacterData& character, int level) {
    GameRecord* record = GameRecord::getInstance();
    if (record->statistics_maxCharLevel >= level) return;
    record->statistics_maxCharLevel = level;
    if (!isOfflineVer()) record->setTmpCacheStatisticsMap("statistics_maxCharLevel", level);
    if (character.m_infoId != CharacterData::kPlaceholderId) {
        record->updateMaxCharPower(character.getVisualBattlePoint());
    }
    umengadapter::setUserLevel(level);
}

}  // namespace

void CharacterData::loadFromeRecord(IStreamIO& stream, int, int) {
    loadFields(stream, streamed(*this));
}

void CharacterData::saveToRecord(IStreamIO& stream) {
    saveFields(stream, streamed(*this));
}

int CharacterData::getNeedExp(int level) {
    return ConfigDataManager::getInstance()->getCharGrowExpByLevel(level);
}

int CharacterData::getNeedExpToLevelUp() const {
    return std::max(0, clampToInt(std::int64_t{getNeedExp(m_saveLevel)} - m_saveExp));
}

float CharacterData::getLevelExpPercentage() const {
    const int need = getNeedExp(m_saveLevel);
    return need > 0 ? static_cast<float>(m_saveExp) / static_cast<float>(need) : 0;
}

int CharacterData::addExp(int amount, bool& capped) {
    m_saveExp = clampedSum(m_saveExp, amount);
    capped = false;
    int levels = 0;
    // Past the end of the growth table the need is negative.
    for (int need = getNeedExp(m_saveLevel); need >= 0 && m_saveExp >= need; need = getNeedExp(m_saveLevel)) {
        if (m_saveLevel >= GameRecord::getUserLevel()) {
            m_saveExp = std::max(0, need - 1);
            capped = true;
            break;
        }
        setCurLevel(m_saveLevel + 1);
        m_saveExp -= need;
        ++levels;
    }
    return levels;
}

void CharacterData::setCurLevel(int level) {
    raiseHighestLevel(*this, level);
    umengadapter::logEventAttribs("CharLevelInfo",
                                  {{"charID", m_infoId}, {"charLevel", std::to_string(level)}});

    const int oldLevel = std::exchange(m_saveLevel, level);
    MissionManager& missions = *MissionManager::getInstance();
    missions.finishAchievementRow(3300, level);
    const CharacterEntInfo* info = ConfigDataManager::getInstance()->getCharacterEntInfoById(m_infoId);
    const int jobAchievement = info ? getJobAchievement(info->CharacterType) : -1;
    if (jobAchievement >= 0) missions.finishAchievementRow(jobAchievement, level);

    GlobalObservableCenter::getInstance()->notifyCharacterLevelChanged();
    if (oldLevel >= 1 && level > oldLevel) StatisticsManager::getInstance()->addUpgrageCharTimes(1);
}

void CharacterData::setPropsData(const CharPropsData& props) {
    m_totalAtk = props.atk;
    m_totalDef = props.def;
    m_totalHp = props.hp;
    m_totalSkill = props.skill;
    m_power = props.power;
}

int CharacterData::getVisualBattlePoint() const {
    MissionManager::getInstance()->finishAchievementRow(2700, m_power);
    return m_power;
}

int CharacterData::getTmpVisualBattlePoint() const {
    return m_power;
}

int CharacterData::calcFightScoreWithStarLevel(int starLevel) {
    return clampedProduct(starLevel, 100);
}

int CharacterData::getRaritySpotNum() const {
    return CharAdvanceRarityMgr::getInstance()->getAdvanceSpotNum(*this);
}

void CharacterData::setSaveEquipData(CharacterEquipType slot, int equipInstanceId) {
    m_saveEquipInstanceIdMap.emplace(slot, equipInstanceId);
}

void CharacterData::changeSaveEquipData(CharacterEquipType slot, int equipInstanceId) {
    m_saveEquipInstanceIdMap[slot] = equipInstanceId;
    if (EquipData* equip = GameRecord::getInstance()->getEquipDataByInstanceId(equipInstanceId)) {
        equip->m_equipCharInstanceId = m_saveInstanceId;
    }
}

void CharacterData::setSaveSkillData(const std::string& skillId, int level) {
    for (auto& [id, oldLevel] : m_saveSkillMap) {
        if (id != skillId) continue;
        oldLevel = level;
        return;
    }
    m_saveSkillMap.emplace_back(skillId, level);
}

int CharacterData::getSkillLevelById(const std::string& skillId) const {
    for (const auto& [id, level] : m_saveSkillMap) {
        if (id == skillId) return level;
    }
    return -1;
}

void CharacterData::setSavePolicyData(int key, int value, int layout) {
    if (layout < 0 || layout >= static_cast<int>(m_savePolicyContentDataMaps.size())) return;
    m_savePolicyContentDataMaps[layout][key] = value;
}

void CharacterData::clearPolicyContentDataMap(int layout) {
    m_tmpPolicyContentDataMap.clear();
    if (layout < 0 || layout >= static_cast<int>(m_savePolicyContentDataMaps.size())) return;
    m_savePolicyContentDataMaps[layout].clear();
}

}  // namespace Orvanta
